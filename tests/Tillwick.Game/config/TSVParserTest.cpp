#include "Tillwick.Game/config/TSVParser.h"

#include "Kiln/base/Log.h"
#include "Tillwick.Game/config/TSVExtracting.h"
#include "Tillwick.Game/config/TestTables.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

TEST(TSVParserTest, SplitsRowsAndCells) {
    const std::pair<const char*, TSVTable> cases[] = {
        {"", {}},
        {"a\tb\n", {{"a", "b"}}},
        {"a\tb", {{"a", "b"}}},
        {"a\t\tb\t", {{"a", "", "b", ""}}},
        {"a\t\nb", {{"a", ""}, {"b"}}},
        {"\n\n", {{""}, {""}}},
        {"x\r\n y \r\n", {{"x"}, {"y"}}},
        {"\"a\tb\nc\"\td\n", {{"a\tb\nc", "d"}}},
        {"a\t\"b\"\nc", {{"a", "b"}, {"c"}}},
        {" \"a\"\tb", {{"\"a\"", "b"}}},
        {"a\t\"b\tc\nd", {{"a", "b\tc\nd"}}},
        {"\"", {{""}}},
    };
    for (const auto& [text, rows] : cases)
        EXPECT_EQ(TSVParser::parse(text), rows) << text;
}

TEST(TSVParserTest, InvalidCellsGiveTheDefaultAndAReason) {
    const TSVRow row = {"1,000.5", " TRUE ", "1e3", "99999999999"};
    const auto fail = TSVExtracting::toError<int>();
    EXPECT_EQ(TSVExtracting::asFloat(row, 0, TSVExtracting::toError<float>()), 1000.5F);
    EXPECT_TRUE(TSVExtracting::asBool(row, 1, TSVExtracting::toError<bool>()));
    EXPECT_EQ(TSVExtracting::asLong(row, 3, TSVExtracting::toError<std::int64_t>()), 99999999999);
    EXPECT_EQ(TSVExtracting::asInt(row, 3, [](const std::string&) { return 7; }), 7);
    EXPECT_THROW(TSVExtracting::asInt(row, 2, fail), Kiln::FormatError);

    std::string reason;
    const auto keepReason = [&](const std::string& message) { return reason = message, 0; };
    TSVExtracting::asInt({"a", "b"}, 2, keepReason);
    EXPECT_EQ(reason,
              "Tried to get col 2 from a,b, it was not found, row length: 2. Returning default value.");
}

TEST(TSVParserTest, ReadsEachTableOnce) {
    const TestTables tables;
    const Kiln::LogSink log;
    tables.Ship("crops", "Corn");
    tables.Ship("prices", "1");
    tables.Ship("events/Island/prices", "2");
    tables.Ship("events/2030-03-02|Island/prices", "3");
    const auto read = [](const TSVTable& table) { return std::make_shared<std::string>(table[0][0]); };
    using Result = std::shared_ptr<std::string>;
    auto& parser = TSVParser::parser();

    const auto crops = parser.ParseResource<Result>("crops", read);
    EXPECT_EQ(parser.ParseEventResource<Result>("main", "crops", read), crops);
    EXPECT_EQ(parser.ParseEventResource<Result>("Island", "crops", read), crops);
    EXPECT_EQ(*parser.ParseEventResource<Result>("Island", "prices", read), "2");
    EXPECT_EQ(*parser.ParseEventResource<Result>("2030-03-02|Island", "prices", read), "3");
    EXPECT_EQ(*parser.ParseEventResource<Result>("2030-03-16|Island", "prices", read), "2");
    EXPECT_EQ(*parser.ParseEventResource<Result>("main", "prices", read), "1");

    EXPECT_THROW(parser.ParseResource<int>("crops", [](const TSVTable&) { return 1; }),
                 Kiln::InvalidOperationError);
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Information, "supports only one type of the same cacheKey"));
    parser.Remove("crops");
    EXPECT_NE(parser.ParseResource<Result>("crops", read), crops);
}

TEST(TSVParserTest, AnInvalidRequiredCellFailsItsTable) {
    const TestTables tables;
    const Kiln::LogSink log;
    const auto read = [](const TSVTable& table) {
        return TSVExtracting::asInt(table[0], 0, TSVExtracting::toError<int>());
    };
    tables.Ship("levels", "one");
    std::string told;
    const auto subscription =
        TSVParser::parser().Broken.Subscribe([&](const std::string& why) { told = why; });
    EXPECT_THROW(TSVParser::parser().ParseResource<int>("levels", read), Kiln::FormatError);
    EXPECT_TRUE(told.starts_with("The table levels.tsv can't be used: ")) << told;
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Information, "Exception while parsing input: levels"));
}

TEST(TSVParserTest, AnInvalidStoredTableIsReplacedByTheShippedOne) {
    const TestTables tables;
    const Kiln::LogSink log;
    tables.Ship("levels", "1");
    StringCache(tables.settings).Cache("Config/levels", "one");
    const auto read = [](const TSVTable& table) {
        return TSVExtracting::asInt(table[0], 0, TSVExtracting::toError<int>());
    };
    EXPECT_EQ(TSVParser::parser().ParseResource<int>("levels", read), 1);
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Error, "Config_levels was set aside"));
}

} // namespace Quorvel::Tillwick
