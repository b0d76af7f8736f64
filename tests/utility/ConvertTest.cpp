#include "utility/Convert.h"
#include "utility/KnownTypes.h"
#include "utility/Methods.h"

#include <gtest/gtest.h>

using namespace Extensions;

namespace {

ENUM(Part, None, Arm = 1, Leg = 2, Head = 4)

struct Unit
{
    int id = 7;
    std::map<std::string, std::vector<float>> rates;

    int Plus(int more) const { return id + more; }
    void Rename(int newId) { id = newId; }

    METHODS(Unit, Plus, Rename)
    FIELDS(Unit, id, rates)
};

}

TEST(Convert, ReadsValuesFromTexts)
{
    EXPECT_EQ(To<int>(" -12 "), -12);
    EXPECT_EQ(To<std::optional<float>>("1.5"), 1.5f);
    EXPECT_EQ(To<DateTime>("2024/5/1"), DateTime::At(2024, 5, 1));
    EXPECT_TRUE(To<bool>("1") && To<bool>(" TRUE ") && !To<bool>("0", true));
    EXPECT_EQ(To<Part>("Leg"), Part::Leg);
    EXPECT_EQ(To<Part>("4"), Part::Head);
    EXPECT_EQ(To<Part>("Arm, Leg"), Part(3));
    EXPECT_TRUE(HasFlag(Part(3), Part(6)));
    EXPECT_FALSE(HasFlag(Part(3), Part::Head) || HasFlag(Part(3), Part::None));
}

TEST(Convert, GivesTheDefaultOrTellsWhatDoesNotFit)
{
    EXPECT_EQ(To("", 5), 5);
    EXPECT_EQ(To("99999999999", 5), 5);
    EXPECT_EQ(To("leg", Part::Arm), Part::Arm);
    EXPECT_THROW(To<bool>("yes"), std::invalid_argument);
    try
    {
        To<int>("abc");
        FAIL();
    }
    catch (std::invalid_argument const& error)
    {
        EXPECT_STREQ(error.what(), "Defined type and value type do not match.\nparam =abc value=int");
    }
}

TEST(Reflection, ReachesMembersByName)
{
    Unit unit;
    Reflection::GetField<int>(unit, "id") = 8;
    EXPECT_EQ(unit.id, 8);
    EXPECT_THROW(Reflection::GetField<float>(unit, "id"), std::invalid_argument);
    EXPECT_THROW(Reflection::GetField<int>(unit, "name"), std::invalid_argument);
    EXPECT_EQ(GetFormattedName(TypeOf<decltype(Unit::rates)>), "Dictionary<string, List<float>>");
}

TEST(Reflection, CallsMethodsByName)
{
    Unit unit;
    Reflection::InvokeMethod(unit, "Rename", {3});
    EXPECT_EQ(std::any_cast<int>(Reflection::InvokeMethod(unit, "Plus", {4})), 7);
    EXPECT_THROW(Reflection::InvokeMethod(unit, "Plus"), std::invalid_argument);
    EXPECT_THROW(Reflection::InvokeMethod(unit, "Plus", {1.5f}), std::bad_any_cast);
    EXPECT_THROW(Reflection::InvokeMethod(unit, "Minus", {4}), std::invalid_argument);
}

TEST(Reflection, KnowsTypesByTheirWrittenNames)
{
    EXPECT_EQ(FindType(" int[] ")->type, &TypeOf<std::vector<int>>);
    EXPECT_EQ(FindType("int??")->type, &TypeOf<std::optional<int>>);
    EXPECT_EQ(FindType("NoSuchType"), nullptr);
    EXPECT_TRUE(IsNullable(*FindType("DateTime?")->type) && !IsNullable(*FindType("DateTime")->type));

    GeneratedRecord const made({{"a", "int"}, {"b", "string"}});
    auto record = made;
    *record.Find<int>("a") = 5;
    EXPECT_EQ(*record.Find<int>("a"), 5);
    EXPECT_EQ(record.Find<int>("b"), nullptr);
    EXPECT_EQ(record.GetProperties(), (std::vector<std::string>{"a", "b"}));
}
