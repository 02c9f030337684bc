/*
 * Checks that JsonToken reads strict JSON and prints it again without loss. The tests parse a
 * text, look at kinds and texts through Find, compare whole trees, and print them with or without
 * null members. Damaged text must raise a FormatError.
 */
#include "Kiln/json/JsonToken.h"

#include "Kiln/base/Error.h"

#include <gtest/gtest.h>

using namespace Kiln;
using Kind = JsonToken::Kind;

TEST(JsonToken, KeepsOrderKindsAndTexts) {
    // Covers what is easily lost on the way: 10 against 10.0, an integer beyond the 53 bits of a
    // double, escapes, and empty or null values.
    const std::string text =
        R"({"z":10,"a":10.0,"big":9007199254740993,"tiny":1e-07,"t":"q\"\\\n\u0001é","n":null,"l":[true,{}]})";
    const JsonToken token = JsonToken::Parse(text);
    EXPECT_EQ(token.Print(), text);
    EXPECT_STREQ(token.Find("z")->KindName(), "Integer");
    EXPECT_STREQ(token.Find("a")->KindName(), "Float");
    EXPECT_EQ(token.Find("t")->Text(), "q\"\\\n\x01é");
    EXPECT_EQ(JsonToken::Parse(R"({"n":null,"m":[{"n":null}]})").Print(false), R"({"m":[{}]})");
}

TEST(JsonToken, ReadsOddButValidText) {
    // The second a replaces the first and moves to the end.
    EXPECT_EQ(JsonToken::Parse(R"( {"a":1, "b":2, "a":3} )").Print(), R"({"b":2,"a":3})");
    // An overflow prints as null, an underflow keeps its sign, and an integer beyond int64 becomes
    // a double.
    EXPECT_EQ(JsonToken::Parse("[1e999,-1E-999,18446744073709551615]").Print(),
              "[null,-0.0,18446744073709551616.0]");
    // A number whose last bit is easily lost.
    EXPECT_EQ(JsonToken::Parse("111111111111111111111111111111111111111111111191").Print(),
              "1.1111111111111111e+47");
}

TEST(JsonToken, EqualityIsDeepAndKnowsKinds) {
    const JsonToken token = JsonToken::Parse(R"({"a":[1,{"b":2}],"c":null})");
    EXPECT_EQ(token, JsonToken::Parse(R"({"c":null,"a":[1,{"b":2}]})"));
    // None of these is equal: 2.0 isn't 2, lists are ordered, and a null member isn't the same as
    // none.
    for (const char* other :
         {R"({"a":[1,{"b":2.0}],"c":null})", R"({"a":[{"b":2},1],"c":null})", R"({"a":[1,{"b":2}]})"})
        EXPECT_NE(token, JsonToken::Parse(other)) << other;
}

TEST(JsonToken, DamagedTextIsAnErrorWithThePosition) {
    for (const std::string& text :
         {std::string(), std::string("{\"a\":1"), std::string("[1,]"), std::string("1 2"),
          std::string("{\"a\":\"\xff\"}"), std::string(100000, '[')})
        EXPECT_THROW(JsonToken::Parse(text), FormatError) << text.substr(0, 20);
    try {
        JsonToken::Parse("{\"a\": x}");
        FAIL();
    } catch (const FormatError& e) {
        // The colon makes the match exact, so that a position such as 60 wouldn't pass. The count
        // starts at 0.
        EXPECT_NE(std::string(e.what()).find("character 6:"), std::string::npos) << e.what();
    }
}
