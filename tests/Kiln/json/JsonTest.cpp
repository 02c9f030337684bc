/*
 * Checks the two text forms of Json: the strict one of Parse and Print, and the form of saves,
 * read by ParseSave and written by PrintSave. The first tests cover strict JSON, equality and the
 * conversion between the forms; the SavedJson tests then send values and old saves through the
 * second. The forms differ in escapes, in repeated names and in how numbers are spelled, so a text
 * of one form must not be handed to the reader of the other without thought. Both readers report
 * damage as a FormatError.
 */
#include "Kiln/json/Json.h"

#include "Kiln/base/Error.h"

#include <gtest/gtest.h>

#include <limits>

using namespace Kiln;
using Kind = Json::Kind;

TEST(Json, ParsedTextPrintsUnchanged) {
    // The large number is 2^53 + 1, which a double can't hold, so it survives only as an integer.
    // The 10 and 10.0 must stay different kinds.
    const std::string text =
        R"({"z":10,"a":10.0,"big":9007199254740993,"tiny":1e-07,"t":"q\"\\\n\u0001é","n":null,"l":[true,{}]})";
    const Json json = Json::Parse(text);
    EXPECT_EQ(json.Print(), text);
    EXPECT_STREQ(json.Find("z")->KindName(), "Integer");
    EXPECT_STREQ(json.Find("a")->KindName(), "Float");
    EXPECT_EQ(json.Find("t")->Text(), "q\"\\\n\x01é");
    // Print(false) leaves out null members at every depth shown, here also inside the object in
    // the list.
    EXPECT_EQ(Json::Parse(R"({"n":null,"m":[{"n":null}]})").Print(false), R"({"m":[{}]})");
}

TEST(Json, ReadsOddButValidText) {
    // Of a repeated name the last value wins and takes the last place, so a moves behind b.
    EXPECT_EQ(Json::Parse(R"( {"a":1, "b":2, "a":3} )").Print(), R"({"b":2,"a":3})");
    // Infinity has no JSON form and prints as null, and the tiny number keeps its sign as -0.0.
    // 2^64 - 1 is too large for an int64 and becomes the nearest double, 2^64.
    EXPECT_EQ(Json::Parse("[1e999,-1E-999,18446744073709551615]").Print(),
              "[null,-0.0,18446744073709551616.0]");
    // A number whose last bit is easily lost.
    EXPECT_EQ(Json::Parse("111111111111111111111111111111111111111111111191").Print(),
              "1.1111111111111111e+47");
}

TEST(Json, EqualityComparesAllValuesAndTheirKinds) {
    const Json json = Json::Parse(R"({"a":[1,{"b":2}],"c":null})");
    EXPECT_EQ(json, Json::Parse(R"({"c":null,"a":[1,{"b":2}]})"));
    // Each text differs in one respect that counts: the kind of a number, the order of a list, and
    // a missing member in place of a null one. The order of members doesn't count.
    for (const char* other :
         {R"({"a":[1,{"b":2.0}],"c":null})", R"({"a":[{"b":2},1],"c":null})", R"({"a":[1,{"b":2}]})"})
        EXPECT_NE(json, Json::Parse(other)) << other;
}

TEST(Json, ConvertsToTheSaveFormatAndBack) {
    const Json json = Json::Parse(R"(["\u00e9\ud83d\ude00\/","C:\\new\n",1.50])");
    EXPECT_EQ(json.Items()[0].Text(), "é😀/");
    // The save form writes the backslash and the line break as they are, and keeps 1.50 as it was
    // spelled, where Print writes 1.5.
    EXPECT_EQ(json.PrintSave(), "[\"é😀/\",\"C:\\new\n\",1.50]");
    EXPECT_EQ(Json::ParseSave(json.PrintSave()), json);
    EXPECT_EQ(Json::ParseSave(json.PrintSave()).Print(), R"(["é😀/","C:\\new\n",1.5])");
}

TEST(Json, DamagedTextIsAnErrorWithThePosition) {
    for (const std::string text : {"", "{", "{\"a\"", "{\"a\":", "{\"a\":1", "{\"a\":1,}", "{a:1}", "[1,]",
                                   "[1,2", "\"abc", "\"\xc3", "tru", "1 2", "--1", "+", "{\"a\":\"b\\\"}"}) {
        EXPECT_THROW(Json::Parse(text), FormatError) << text;
        EXPECT_THROW(Json::ParseSave(text), FormatError) << text;
        // The extra bracket opens a list that none of these texts closes, so reading only the top
        // level has to fail as well.
        EXPECT_THROW(Json::ParseSave("[" + text, Json::topLevelOnly), FormatError) << text;
    }
    // Saves escape only quotes, and may contain any bytes.
    for (const std::string text :
         {"\"\xff\"", "\"\n\"", R"("\x")", R"("\u12")", R"("\ud83d")", R"("\ud83d\u0041")"}) {
        // Strict JSON refuses an invalid UTF-8 byte, a raw line break, an unknown or short escape,
        // and half of a surrogate pair. To the save reader these are ordinary characters.
        EXPECT_THROW(Json::Parse(text), FormatError) << text;
        EXPECT_NO_THROW(Json::ParseSave(text)) << text;
    }
    // So many open lists must give a FormatError and not a stack overflow.
    EXPECT_THROW(Json::Parse(std::string(1000000, '[')), FormatError);
    try {
        Json::Parse("{\"a\": x}");
        FAIL();
    } catch (const FormatError& e) {
        // Characters count from 1 in this message, which makes the x the seventh.
        EXPECT_STREQ(e.what(), "Damaged JSON in line 1 at character 7: a value was expected.");
    }
}

// The form of saves

TEST(SavedJson, PrintsMembersInOrderWithExactNumbers) {
    Json json(Kind::Object);
    json.Add("ticks", 638000000000000001);
    json.Add("float", 0.1f);
    json.Add("on", true);
    json.Add("name", "Hühner");
    json.Add("nothing", Json());
    // Set replaces the value in its place, so ticks stays first. In a save the 5.0 is written
    // without a fraction.
    json.Set("ticks", 5.0);
    EXPECT_EQ(json.PrintSave(), R"({"ticks":5,"float":0.1,"on":true,"name":"Hühner","nothing":null})");
}

TEST(SavedJson, EveryTextSurvivesSavingAndLoading) {
    // These texts mix quotes and backslashes in front of the closing quote, where a format that
    // escapes only quotes is easiest to misread.
    for (const std::string text :
         {"", "plain", "a \"quoted\" name", "\"", "\\", "\\\\", "\\\"", "a\\nb", "a\\\\b", "line\nbreak",
          "ends with \\", "\"\\\"\\\\\"", "\\u0041 stays"}) {
        Json json(Kind::Object);
        json.Add(text, text);
        json.Add("next", 1);
        const Json read = Json::ParseSave(json.PrintSave());
        // Stops the test before the index below could reach into an empty list.
        ASSERT_EQ(read.Members().size(), 2u) << text;
        EXPECT_EQ(read.Members()[0].name, text);
        EXPECT_EQ(read.Members()[0].value.Text(), text);
    }
}

TEST(SavedJson, OldSavesPrintUnchanged) {
    // A save keeps both members called "twice", whereas Parse keeps only the last one of a name.
    // The single backslashes and the spelling 1E+20 must come back too.
    for (const std::string save :
         {R"({"PlayerId":"7d","path":"C:\games\new","odd":"a\\b \u0041","list":{},"none":[],"off":false})",
          R"({"a":1.50,"b":-3,"c":1E+20,"d":9223372036854775807,"e":0.1,"twice":1,"twice":null})"})
        EXPECT_EQ(Json::ParseSave(save).PrintSave(), save);
}

TEST(SavedJson, OnlyPlainWholeNumbersAreIntegers) {
    struct Case {
        const char* text;
        bool isInteger;
        std::int64_t integer;
        double number;
    };
    // A fraction or an exponent makes a number a non-integer even if its value is whole. Integer()
    // then gives 0, and Number() gives infinity or 0 where the exponent is out of range.
    for (const Case& c :
         {Case{"-5", true, -5, -5}, Case{"5.5", false, 0, 5.5}, Case{"10.0", false, 0, 10},
          Case{"9223372036854775807", true, std::numeric_limits<std::int64_t>::max(), 9223372036854775807.0},
          Case{"9223372036854775808", false, 0, 9223372036854775808.0}, Case{"1e2", false, 0, 100},
          Case{"1e999", false, 0, std::numeric_limits<double>::infinity()}, Case{"1e-999", false, 0, 0}}) {
        const Json json = Json::ParseSave(c.text);
        EXPECT_EQ(json.Is(Json::Kind::Integer), c.isInteger) << c.text;
        EXPECT_EQ(json.Integer(), c.integer) << c.text;
        EXPECT_EQ(json.Number(), c.number) << c.text;
    }
}

TEST(SavedJson, NumbersThatJSONDoesNotKnowDoNotDamageTheSave) {
    const float infinity = std::numeric_limits<float>::infinity();
    // The cast allows the save to hold a number that is too large for a float instead of a true
    // infinity.
    EXPECT_EQ(static_cast<float>(Json::ParseSave(Json(-infinity).PrintSave()).Number()), -infinity);
    EXPECT_TRUE(Json::ParseSave(Json(std::numeric_limits<double>::quiet_NaN()).PrintSave()).Is(Kind::Null));
}

TEST(SavedJson, ReadsOnlyTheTopLevelWhenAsked) {
    const char* text = R"( { "deep" : {"a":["}"]} , "SaveFileVersion" : 46 } )";
    const Json json = Json::ParseSave(text, Json::topLevelOnly);
    EXPECT_EQ(json.Find("SaveFileVersion")->Integer(), 46);
    // The nested value stays raw text, which PrintSave writes out again without having parsed it.
    EXPECT_TRUE(json.Find("deep")->Is(Kind::Baked));
    EXPECT_EQ(json.PrintSave(), R"({"deep":{"a":["}"]},"SaveFileVersion":46})");
}
