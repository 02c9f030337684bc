/*
 * Checks JsonObject by sending values and text through Print and Parse and comparing what comes
 * out. Most tests build an object or parse a text, print it and compare, so that writer and reader
 * are held to the same format. That format keeps backslashes and the spelling of numbers as they
 * are, and can leave nested values unparsed as baked text. Damaged input has to end in a
 * FormatError that names a position.
 */
#include "Kiln/json/JsonObject.h"

#include "Kiln/base/Error.h"

#include <gtest/gtest.h>

#include <limits>

using namespace Kiln;
using Type = JsonObject::Type;

TEST(JsonObject, PrintsMembersInOrderWithExactNumbers) {
    JsonObject json(Type::OBJECT);
    json.AddField("ticks", 638000000000000001);
    // Must print as 0.1, though the same float widened to a double would print as
    // 0.10000000149011612.
    json.AddField("float", 0.1f);
    json.AddField("on", true);
    json.AddField("name", "Hühner");
    json.AddField("nothing", JsonObject());
    json.AddField("raw", JsonObject::Baked("[1, 2]"));
    // Setting a field that exists removes it and appends the new value, so ticks is expected last,
    // as 5.
    json.SetField("ticks", 5.0);
    EXPECT_EQ(json.Print(),
              R"({"float":0.1,"on":true,"name":"Hühner","nothing":null,"raw":[1, 2],"ticks":5})");
}

TEST(JsonObject, AListThatStartedAsAnObjectPrintsAsOneWhileItIsEmpty) {
    JsonObject list(Type::OBJECT);
    EXPECT_EQ(list.Print(), "{}");
    list.Add("a");
    list.Add("b");
    EXPECT_EQ(list.Print(), R"(["a","b"])");
    EXPECT_EQ(JsonObject(Type::ARRAY).Print(), "[]");
}

TEST(JsonObject, EveryTextReadsBack) {
    for (const std::string text :
         {"", "plain", "a \"quoted\" name", "\"", "\\", "\\\\", "\\\"", "a\\nb", "a\\\\b", "line\nbreak",
          "ends with \\", "\"\\\"\\\\\"", "\\u0041 stays"}) {
        JsonObject json(Type::OBJECT);
        json.AddField(text, text);
        // The field behind the text shows that the reader stopped at the right closing quote and
        // not at one inside the text.
        json.AddField("next", 1);
        const JsonObject read = JsonObject::Parse(json.Print());
        ASSERT_EQ(read.Members().size(), 2u) << text;
        EXPECT_EQ(read.Members()[0].name, text);
        EXPECT_EQ(read.Members()[0].value.Text(), text);
    }
}

TEST(JsonObject, OldSavesArePrintedAsTheyWere) {
    for (const std::string save :
         {R"({"PlayerId":"7d","path":"C:\games\new","odd":"a\\b \u0041","list":{},"none":[],"off":false})",
          R"({"a":1.50,"b":-3,"c":1E+20,"d":9223372036854775807,"e":0.1,"twice":1,"twice":null})"})
        EXPECT_EQ(JsonObject::Parse(save).Print(), save);
}

TEST(JsonObject, OnlyPlainWholeNumbersAreIntegers) {
    struct Case {
        const char* text;
        bool isInteger;
        std::int64_t integer;
        double number;
    };
    // Integer() gives 0 for whatever isn't written as a plain int64, even for 10.0, while Number()
    // still gives the value. The largest int64 is 9223372036854775807, so one more is read as a
    // double only.
    for (const Case& c :
         {Case{"-5", true, -5, -5}, Case{"5.5", false, 0, 5.5}, Case{"10.0", false, 0, 10},
          Case{"9223372036854775807", true, std::numeric_limits<std::int64_t>::max(), 9223372036854775807.0},
          Case{"9223372036854775808", false, 0, 9223372036854775808.0}, Case{"1e2", false, 0, 100},
          Case{"1e999", false, 0, std::numeric_limits<double>::infinity()}, Case{"1e-999", false, 0, 0}}) {
        const JsonObject json = JsonObject::Parse(c.text);
        EXPECT_EQ(json.IsInteger(), c.isInteger) << c.text;
        EXPECT_EQ(json.Integer(), c.integer) << c.text;
        EXPECT_EQ(json.Number(), c.number) << c.text;
    }
}

TEST(JsonObject, NumbersThatJSONDoesNotKnowDoNotDamageTheSave) {
    const float infinity = std::numeric_limits<float>::infinity();
    EXPECT_EQ(static_cast<float>(JsonObject::Parse(JsonObject(-infinity).Print()).Number()), -infinity);
    EXPECT_TRUE(
        JsonObject::Parse(JsonObject(std::numeric_limits<double>::quiet_NaN()).Print()).Is(Type::NULL_));
}

TEST(JsonObject, ReadsOnlyTheTopLevelWhenAsked) {
    // The brace inside the string would end "deep" too early if nested values were skipped by
    // counting braces without regard to quotes.
    const char* text = R"( { "deep" : {"a":["}"]} , "SaveFileVersion" : 46 } )";
    const JsonObject json = JsonObject::Parse(text, JsonObject::topLevelOnly);
    EXPECT_EQ(json.Find("SaveFileVersion")->Integer(), 46);
    EXPECT_TRUE(json.Find("deep")->Is(Type::BAKED));
    EXPECT_EQ(json.Print(), R"({"deep":{"a":["}"]},"SaveFileVersion":46})");
}

TEST(JsonObject, DamagedTextIsAnErrorWithThePosition) {
    for (const std::string text : {"", "{", "{\"a\"", "{\"a\":", "{\"a\":1", "{\"a\":1,}", "{a:1}", "[1,2",
                                   "\"abc", "tru", "1 2", "--1", "+", "{\"a\":\"b\\\"}"}) {
        EXPECT_THROW(JsonObject::Parse(text), FormatError) << text;
        EXPECT_THROW(JsonObject::Parse("[" + text, JsonObject::topLevelOnly), FormatError) << text;
    }
    // The reader has to give up with its own error here; recursion without a limit could exhaust
    // the stack before the missing ends are noticed.
    EXPECT_THROW(JsonObject::Parse(std::string(1000000, '[')), FormatError);
    try {
        JsonObject::Parse("{\"a\": x}");
        FAIL();
    } catch (const FormatError& e) {
        // Positions count from 0 in this message: six characters stand before the x.
        EXPECT_STREQ(e.what(), "Damaged JSON at character 6: a value was expected.");
    }
}
