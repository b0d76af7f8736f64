#include "platform/MessagePack.h"

#include "platform/DateTime.h"

#include <gtest/gtest.h>
#include <msgpack.hpp>

#include <random>

using namespace platform;

namespace {

enum class Rarity { Common, Rare };

struct Part
{
    int id = 7;
    std::string name = "unnamed";
    FIELDS(Part, id, name)
};

struct Machine
{
    int id = 1;
    Rarity rarity = Rarity::Rare;
    float rate = 2;
    bool isOpen = true;
    std::string name;
    std::vector<int> costs;
    std::vector<Part> parts;
    glm::vec3 position{1, 2, 3};
    std::optional<std::string> note;
    std::map<std::string, int64_t> counts;
    DateTime opened;
    FIELDS(Machine, id, rarity, rate, isOpen, name, costs, parts, position, note, counts, opened)
};

template <class T>
std::string Hex(T const& value)
{
    std::string text;
    for (auto byte : ToMessagePack(value))
        text += fmt::format("{:02x}", byte);
    return text;
}

Bytes FromHex(std::string_view hex)
{
    Bytes bytes;
    for (size_t i = 0; i < hex.size(); i += 2)
        bytes.push_back(uint8_t(std::stoi(std::string(hex.substr(i, 2)), nullptr, 16)));
    return bytes;
}

Machine Example()
{
    return {.id = -40000, .rarity = Rarity(99), .rate = -0.5f, .isOpen = false, .name = std::string(300, 'x') + "機体",
            .costs = std::vector<int>(70000, 300), .parts = {{1, "腕"}, {2, ""}}, .position = {1.5f, 0, -2},
            .note = "n", .counts = {{"a", -1}, {"b", int64_t(1) << 40}}, .opened = DateTime::At(2024, 5, 1, 4)};
}

}

TEST(MessagePack, WritesTheShortestForms)
{
    std::pair<int, std::string_view> const numbers[] = {
        {0, "00"}, {127, "7f"}, {128, "cc80"}, {255, "ccff"}, {256, "cd0100"}, {65535, "cdffff"}, {65536, "ce00010000"},
        {-1, "ff"}, {-32, "e0"}, {-33, "d0df"}, {-128, "d080"}, {-129, "d1ff7f"}, {-32768, "d18000"}, {-32769, "d2ffff7fff"}};
    for (auto const& [number, bytes] : numbers)
    {
        EXPECT_EQ(Hex(number), bytes);
        EXPECT_EQ(FromMessagePack<int>(FromHex(bytes)), number);
    }
    EXPECT_EQ(Hex(glm::vec3(1.5f, 0, -2)), "93ca3fc00000ca00000000cac0000000");
    EXPECT_EQ(Hex(Part{5, "ab"}), "82a2696405a46e616d65a26162");
    EXPECT_EQ(Hex(DateTime()), "00");
}

TEST(MessagePack, ReadsWhatItWroteAndGivesMissingMembersTheirValue)
{
    auto example = Example();
    auto bytes = ToMessagePack(example);
    auto read = FromMessagePack<Machine>(bytes);
    EXPECT_EQ(ToMessagePack(read), bytes);
    EXPECT_EQ(read.parts[0].name, "腕");

    auto twoKeys = FromHex("83a2696405a778787878787878" "8201920203a1618101c0" "a2696406");  // id 5, a nested unknown value, id 6
    auto zero = FromMessagePack<Machine>(twoKeys);
    EXPECT_EQ(zero.id, 6);
    EXPECT_EQ(zero.rate, 0);
    EXPECT_EQ(zero.position, glm::vec3(0));
    EXPECT_FALSE(zero.isOpen);
    EXPECT_EQ(FromMessagePack<Machine>(twoKeys, MissingKeys::KeepValue).rate, 2);
}

TEST(MessagePack, AcceptsOtherFormsOfAValueAndRefusesWrongOnes)
{
    EXPECT_EQ(FromMessagePack<int>(FromHex("cf0000000000000005")), 5);
    EXPECT_EQ(FromMessagePack<float>(FromHex("03")), 3.f);
    EXPECT_EQ(FromMessagePack<float>(FromHex("cb3ff8000000000000")), 1.5f);
    EXPECT_EQ(FromMessagePack<glm::vec3>(FromHex("9401020304")), glm::vec3(1, 2, 3));
    EXPECT_EQ(FromMessagePack<std::vector<Part>>(FromHex("92c081a2696401")).size(), 1u);
    EXPECT_EQ(FromMessagePack<DateTime>(FromHex("aa323032342d30352d3031")), DateTime::At(2024, 5, 1));
    EXPECT_TRUE(FromMessagePack<std::vector<int>>(FromHex("c0")).empty());

    for (auto wrong : {"c0", "c3", "ca00000000", "a0", "ce80000000", "cd01", ""})
        EXPECT_THROW(FromMessagePack<int>(FromHex(wrong)), MessagePackError) << wrong;
    EXPECT_THROW(FromMessagePack<bool>(FromHex("01")), MessagePackError);
    EXPECT_THROW(FromMessagePack<glm::vec3>(FromHex("c0")), MessagePackError);
    EXPECT_THROW(FromMessagePack<std::vector<int>>(FromHex("ddffffffff00")), MessagePackError);
    EXPECT_THROW(FromMessagePack<Part>(Bytes(1000, 0x91)), MessagePackError);
    EXPECT_THROW(FromMessagePack<Part>("\x81\xa1x" + std::string(1000, '\x91')), MessagePackError);
}

TEST(MessagePack, ReadsDatesOfEveryClockAsTheSameMoment)
{
    // The two highest bits say: the program's clock, universal time, or universal time stored by a local clock.
    auto date = DateTime::At(2024, 5, 1, 9);
    auto universal = uint64_t((date - ZoneOffset).ticks);
    for (uint64_t packed : {uint64_t(date.ticks), universal | uint64_t(1) << 62, universal | uint64_t(1) << 63})
        EXPECT_EQ(FromMessagePack<DateTime>(ToMessagePack(int64_t(packed))), date);

    auto beforeTheFirstDay = -TimeSpan(std::chrono::hours(9)).count();
    EXPECT_EQ(FromMessagePack<DateTime>(ToMessagePack(beforeTheFirstDay)), DateTime());
    EXPECT_THROW(FromMessagePack<DateTime>(FromHex("cf3fffffffffffffff")), MessagePackError);
}

TEST(MessagePack, NamesTheMemberThatIsWrong)
{
    try
    {
        FromMessagePack<Part>(FromHex("81a26964c3"));
        FAIL();
    }
    catch (MessagePackError const& error)
    {
        EXPECT_STREQ(error.what(), "id: a whole number was expected (byte 5 of 5)");
    }
}

TEST(MessagePack, SpeaksWithAnotherLibrary)
{
    auto bytes = ToMessagePack(Example());
    auto handle = msgpack::unpack(reinterpret_cast<char const*>(bytes.data()), bytes.size());
    auto map = handle.get().as<std::map<std::string, msgpack::object>>();
    EXPECT_EQ(map.size(), Machine::Fields().size());
    EXPECT_EQ(map["costs"].as<std::vector<int>>().size(), 70000u);
    EXPECT_EQ(map["counts"].as<decltype(Machine::counts)>()["b"], int64_t(1) << 40);

    msgpack::sbuffer packed;
    msgpack::pack(packed, handle.get());
    EXPECT_EQ(ToMessagePack(FromMessagePack<Machine>(std::string_view(packed.data(), packed.size()))), bytes);
}

TEST(MessagePack, TheCompressedFormsGiveTheSameDataBack)
{
    for (size_t size : {0, 5, 100, 3'000'000, 40'000'000})
    {
        Bytes plain(size);
        for (size_t i = 0; i < size; ++i)
            plain[i] = uint8_t(i * i >> 7);
        auto packed = CompressMessagePack(plain);
        EXPECT_TRUE(DecompressMessagePack(packed) == plain) << size;
        if (size >= 100)
        {
            packed.resize(packed.size() - 1);
            EXPECT_THROW(DecompressMessagePack(packed), MessagePackError);
        }
    }
    auto plain = ToMessagePack(Part());
    EXPECT_EQ(DecompressMessagePack(plain), plain);
    EXPECT_EQ(DecompressMessagePack(FromHex("c70863d200000002" "206162")), FromHex("6162"));
}

TEST(MessagePack, DamagedDataNeverDoesMoreThanFail)
{
    auto example = Example();
    example.costs.resize(20);
    auto const good = ToMessagePack(example);
    std::mt19937 random(1);
    for (int i = 0; i < 200'000; ++i)
    {
        auto bytes = good;
        for (int changes = int(random() % 4) + 1; changes > 0; --changes)
            bytes[random() % bytes.size()] = uint8_t(random());
        bytes.resize(random() % 8 ? bytes.size() : random() % bytes.size());
        try
        {
            FromMessagePack<Machine>(bytes);
        }
        catch (MessagePackError const&)
        {
        }
    }
}
