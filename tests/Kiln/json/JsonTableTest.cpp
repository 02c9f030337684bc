/*
 * Maps JSON to C++ records and back through tables that each record type builds for itself.
 * FromJson walks the table of Offer, which leads on to the table of Reward for the list of
 * rewards, and ToJson writes the fields in the order in which the table names them. The kind of
 * entry decides what a missing, null or unreadable value does. Errors are nested, so a message
 * leads from the record and its property to the cause.
 */
#include "Kiln/json/JsonTable.h"

#include <gtest/gtest.h>

using namespace Kiln;

namespace {

// Read by name but written as a number: "Rain" comes back as 1, so the order of the values is part
// of the output.
enum class Weather { Sun, Rain };

struct Reward {
    std::string Name;
    int Amount = 1;

    // The table is built on the first call and then shared, so the returned reference stays valid.
    static const JsonTable<Reward>& JsonFields() {
        static const auto table =
            JsonTable<Reward>().Required("name", &Reward::Name).Optional("amount", &Reward::Amount);
        return table;
    }
};

struct Offer {
    std::optional<std::string> Title;
    Weather When = Weather::Sun;
    float Price = 0.5f;
    std::vector<Reward> Rewards;
    std::map<std::string, int> Counts;
    Json Data;
    std::optional<int> Limit;
    DateTime EndAt;

    // A Required entry must be present, and as a list not empty. A plain Field may be missing or
    // null and then keeps its default, but a wrong value is an error. An Optional entry ignores a
    // value that it can't read.
    static const JsonTable<Offer>& JsonFields() {
        static const auto table = JsonTable<Offer>()
                                      .Field("title", &Offer::Title)
                                      .Field("when", &Offer::When)
                                      .Field("price", &Offer::Price)
                                      .Required("rewards", &Offer::Rewards)
                                      .Field("counts", &Offer::Counts)
                                      .Field("data", &Offer::Data)
                                      .Optional("limit", &Offer::Limit)
                                      .Field("endAt", &Offer::EndAt);
        return table;
    }
};

// Returns the error's text with all its causes.
std::string FailureOf(const char* text) {
    try {
        FromJson<Offer>(Json::Parse(text));
        return "no error";
    } catch (const std::exception& e) {
        return ErrorText(e);
    }
}

} // namespace

TEST(JsonTable, ReadsAndWritesARecord) {
    const auto offer = FromJson<Offer>(Json::Parse(
        R"({"TITLE":"Eggs","when":"Rain","rewards":[{"name":"gems","amount":"x"},{"name":7,"amount":2.5}],)"
        R"("counts":{"a":1},"data":[1.0],"price":null,"unknown":1,"limit":[],"endAt":"2024-03-05T14:07:09Z"})"));
    // Names match in any case, and unknown ones are dropped. The amount "x" leaves the default 1,
    // 2.5 is cut to 2, the name 7 becomes text, and the unreadable limit stays empty and isn't
    // written.
    EXPECT_EQ(
        ToJson(offer).Print(),
        R"({"title":"Eggs","when":1,"price":0.5,"rewards":[{"name":"gems","amount":1},)"
        R"({"name":"7","amount":2}],"counts":{"a":1},"data":[1.0],"endAt":"2024-03-05T14:07:09.0000000Z"})");
}

TEST(JsonTable, NamesTheFieldThatFails) {
    EXPECT_EQ(FailureOf("[]"), "FormatError: Expected a JSON object for Offer.");
    EXPECT_EQ(FailureOf("{}"), "FormatError: Offer: required property 'rewards' is missing.");
    EXPECT_EQ(FailureOf(R"({"rewards":[]})"), "FormatError: Offer: invalid property 'rewards'. ---> "
                                              "FormatError: Required lists cannot be empty.");
    EXPECT_EQ(FailureOf(R"({"rewards":null})"),
              "FormatError: Offer: invalid property 'rewards'. ---> FormatError: Cannot map Null to Array.");
    EXPECT_EQ(FailureOf(R"({"when":"Snow"})"), "FormatError: Offer: invalid property 'when'. ---> "
                                               "ArgumentError: \"Snow\" isn't a value of Weather.");
}

TEST(JsonTable, WholeNumbersMustFit) {
    // Fractions are cut towards zero; rounding down would give -3.
    EXPECT_EQ(FromJson<int>(Json(-2.5)), -2);
    EXPECT_EQ(FromJson<int>(Json(" 12 ")), 12);
    // 3000000000 exceeds the largest 32-bit int, 2147483647. Null is an error for a bare value,
    // unlike for a plain field of a record.
    for (const Json& json : {Json(3000000000), Json(1e300), Json("12x"), Json()})
        EXPECT_THROW(FromJson<int>(json), FormatError) << json.Print();
}
