/*
 * Tests reading typed fields from JSON with a fallback. A missing field quietly gives the default,
 * while a field of the wrong kind or a failed conversion also writes one log line. The default
 * comes from a function, which may throw instead and so makes a field required. LinesOf collects
 * the log lines of one call, which lets the tests check both the result and what was or wasn't
 * logged.
 */
#include "Tillwick.Core/data/JSONExtracting.h"

#include "Kiln/base/Log.h"

#include <gtest/gtest.h>

#include <limits>

using namespace Quorvel;
using Kiln::Json;
using Kind = Json::Kind;

namespace {

// The log lines of one call, without time and hash.
std::vector<std::string> LinesOf(const std::function<void()>& call) {
    const Kiln::LogSink log;
    call();
    std::vector<std::string> lines;
    for (const auto& entry : log.Entries()) {
        EXPECT_NE(entry.text.find(" Json ("), std::string::npos) << entry.text;
        // Skips the 3 characters of "): " to leave the message itself.
        lines.push_back(entry.text.substr(entry.text.find("): ") + 3));
    }
    return lines;
}

const Json json = Json::ParseSave(
    R"({"big":3000000000,"part":5.5,"minus":-5,"huge":1e40,"text":"abc","number":"1.5E+40","on":true,"list":["a"]})");

} // namespace

TEST(JSONExtracting, ConvertsWhatFits) {
    const auto lines = LinesOf([] {
        // The value wraps around in 32 bits: 3000000000 - 4294967296 = -1294967296. Neither the
        // default nor a log line appears.
        EXPECT_EQ(JSONExtracting::asInt(json, "big", [] { return 1; }), -1294967296);
        EXPECT_EQ(JSONExtracting::asLong(json, "big", [] { return 1; }), 3000000000);
        // A number with a fraction read as an int gives 0, neither 5 nor the default 1.
        EXPECT_EQ(JSONExtracting::asInt(json, "part", [] { return 1; }), 0);
        EXPECT_EQ(JSONExtracting::asInt(json, "minus", [] { return 1; }), -5);
        // 1e40 is beyond the largest float, about 3.4e38.
        EXPECT_EQ(JSONExtracting::asFloat(json, "huge", [] { return 1; }),
                  std::numeric_limits<float>::infinity());
        EXPECT_EQ(JSONExtracting::asFloat(json, "none", [] { return 0.1; }), 0.1f);
        // A number written as text is accepted here, which keeps sizes beyond the range of
        // ordinary numbers.
        EXPECT_EQ(JSONExtracting::asBigDouble(json, "number", [] { return BigDouble(); }),
                  BigDouble::Parse("1.5E+40"));
        EXPECT_TRUE(JSONExtracting::asBool(json, "on", [] { return false; }));
        EXPECT_EQ(JSONExtracting::asJSONObject(json, "list", Kind::Array).Items().size(), 1u);
        EXPECT_EQ(JSONExtracting::asString(json, "none", [] { return "default"; }), "default");
    });
    EXPECT_TRUE(lines.empty());
}

TEST(JSONExtracting, LogsAndReturnsTheDefaultForWhatDoesNotFit) {
    const auto lines = LinesOf([] {
        EXPECT_EQ(JSONExtracting::asString(json, "minus", [] { return "default"; }), "default");
        EXPECT_EQ(JSONExtracting::asJSONObject(json, "list", Kind::Object).PrintSave(), "{}");
        EXPECT_EQ(
            JSONExtracting::asCustom(
                json, "text", [](const Json& field) { return std::stoi(field.Text()); }, [] { return 7; }),
            7);
    });
    ASSERT_EQ(lines.size(), 3u);
    EXPECT_EQ(lines[0], "Tried to get field 'minus':\"-5\"  as STRING, but it is incompatible (NUMBER). "
                        "Returning default value.");
    // The inner quotes belong to the printed JSON text. The word "stoi" is the exception's own
    // message, which depends on the standard library in use.
    EXPECT_EQ(lines[2], "Exception during converting 'text':\"\"abc\"\" e:  stoi. Returning default value.");
}

TEST(JSONExtracting, AMissingRequiredFieldIsAnError) {
    const auto lines = LinesOf([] {
        // The default function made by toError throws. The error is logged and still reaches the
        // caller, even though the line speaks of returning a default. Its two dots are the one in
        // "No level." and the one the log adds.
        EXPECT_THROW(JSONExtracting::asInt(json, "none", JSONExtracting::toError<int>(json, "No level.")),
                     Kiln::Error);
    });
    EXPECT_EQ(lines,
              std::vector<std::string>{"Exception during converting 'none':\"\" e:  Could not get the field. "
                                       "No level.. Returning default value."});
}
