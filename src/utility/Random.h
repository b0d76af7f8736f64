// The program's shared random numbers, for any thread.
#pragma once

#include "Common.h"

#include <random>
#include <ranges>

namespace Extensions::RandomUtility {

/// For what the standard library does with random numbers: std::ranges::shuffle(cards, RandomUtility::Generator())
struct Generator
{
    using result_type = uint32_t;
    static constexpr result_type min() { return 0; }
    static constexpr result_type max() { return UINT32_MAX; }
    result_type operator()() const;
};

/// The same seed gives the same numbers. Without one, nobody can foresee them: what players win hangs on that.
void SetRandomSeed(std::optional<uint32_t> seed = {});

/// Both ends can come.
int RandomInRange(int min, int max);
int64_t RandomInRange(int64_t min, int64_t max);
/// The upper end never comes.
float RandomInRange(float min, float max);
double RandomInRange(double min, double max);

/// Any number of its type, all equally likely.
int RandomInt();
float RandomFloat();
double RandomDouble();
bool RandomBool();

/// True `percentage` times in `max`.
bool IsPercentageHit(int percentage, int max = 100);
bool IsPercentageHit(float percentage, float max = 100);

/// Capital letters and digits.
std::string RandomString(int length);

/// A place, as likely as its weight says; -1 if nothing weighs anything.
int GetRandomIndexByWeight(std::span<int const> weights);

}

namespace Extensions {

/// One element, or the default if there is none. Drawn by the shared numbers, unless the caller has a generator of his own.
template <std::ranges::random_access_range Range, class Random = RandomUtility::Generator>
std::ranges::range_value_t<Range> SampleOne(Range const& source, std::ranges::range_value_t<Range> defaultValue = {}, Random&& random = Random())
{
    auto const size = int64_t(std::ranges::size(source));
    return size ? source[size_t(std::uniform_int_distribution<int64_t>(0, size - 1)(random))] : std::move(defaultValue);
}

/// That many elements; one may come more than once.
template <std::ranges::random_access_range Range, class Random = RandomUtility::Generator>
std::vector<std::ranges::range_value_t<Range>> Sample(Range const& source, int sampleCount, Random&& random = Random())
{
    if (sampleCount <= 0)
        throw std::out_of_range("sampleCount");
    std::vector<std::ranges::range_value_t<Range>> drawn;
    for (int i = 0; i < sampleCount && !std::ranges::empty(source); ++i)
        drawn.push_back(SampleOne(source, {}, random));
    return drawn;
}

/// One element, as likely as its weight says, or the default if nothing weighs anything.
template <std::ranges::random_access_range Range, class Weight>
std::ranges::range_value_t<Range> WeightSample(Range const& source, Weight weight, std::ranges::range_value_t<Range> defaultValue = {})
{
    std::vector<int> weights;
    for (auto const& element : source)
        weights.push_back(std::invoke(weight, element));

    int const index = RandomUtility::GetRandomIndexByWeight(weights);
    return index < 0 ? std::move(defaultValue) : source[size_t(index)];
}

}
