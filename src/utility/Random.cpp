#include "utility/Random.h"

#include "utility/Cipher.h"

#include <mutex>
#include <numeric>
#include <random>

namespace Extensions::RandomUtility {

namespace {

class Source
{
public:
    void SetSeed(std::optional<uint32_t> seed)
    {
        std::scoped_lock lock(mutex);
        repeated = seed ? std::optional(std::mt19937(*seed)) : std::nullopt;
    }

    uint32_t Next()
    {
        std::scoped_lock lock(mutex);
        return repeated ? (*repeated)() : NextFromSystem();
    }

private:
    uint32_t NextFromSystem()
    {
        if (next == stock.size())
        {
            std::memcpy(stock.data(), RandomBytes(sizeof stock).data(), sizeof stock);
            next = 0;
        }
        return stock[next++];
    }

    std::mutex mutex;
    std::optional<std::mt19937> repeated;
    std::array<uint32_t, 256> stock{};  ///< the system gives many at once in the time of one
    size_t next = stock.size();
};

Source& TheSource()
{
    static Source source;
    return source;
}

template <class Int>
Int DrawInt(Int min, Int max)
{
    if (min > max)
        throw std::out_of_range(fmt::format("there is no number from {} to {}", min, max));
    Generator generator;
    return std::uniform_int_distribution<Int>(min, max)(generator);
}

}

Generator::result_type Generator::operator()() const
{
    return TheSource().Next();
}

void SetRandomSeed(std::optional<uint32_t> seed)
{
    TheSource().SetSeed(seed);
}

int RandomInRange(int min, int max)
{
    return DrawInt(min, max);
}

int64_t RandomInRange(int64_t min, int64_t max)
{
    return DrawInt(min, max);
}

float RandomInRange(float min, float max)
{
    return float(RandomInRange(double(min), double(max)));
}

double RandomInRange(double min, double max)
{
    Generator generator;
    return min + (max - min) * std::generate_canonical<double, 53>(generator);
}

int RandomInt()
{
    return RandomInRange(std::numeric_limits<int>::min(), std::numeric_limits<int>::max());
}

float RandomFloat()
{
    return float(RandomInRange(-1.0, 1.0) * std::numeric_limits<float>::max());
}

double RandomDouble()
{
    return RandomInRange(-1.0, 1.0) * std::numeric_limits<double>::max();
}

bool RandomBool()
{
    return RandomInRange(0, 1) == 0;
}

bool IsPercentageHit(int percentage, int max)
{
    return percentage > 0 && (percentage >= max || percentage >= RandomInRange(1, max));
}

bool IsPercentageHit(float percentage, float max)
{
    return percentage > 0 && percentage >= RandomInRange(0.0f, max);
}

std::string RandomString(int length)
{
    constexpr std::string_view characters = "ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";
    std::string text;
    for (int i = 0; i < length; ++i)
        text += characters[size_t(RandomInRange(0, int(characters.size()) - 1))];
    return text;
}

int GetRandomIndexByWeight(std::span<int const> weights)
{
    int64_t const total = std::accumulate(weights.begin(), weights.end(), int64_t(0));
    if (total == 0)
        return -1;

    int64_t drawn = RandomInRange(int64_t(1), total);
    int index = 0;
    while (drawn > weights[size_t(index)])
        drawn -= weights[size_t(index++)];
    return index;
}

}
