/*
 * Converts dates and time spans to text and back, and tests the limits of their arithmetic. Most
 * date cases start from one shared moment, whose fraction of a second shows whether a pattern or a
 * parser keeps or drops it. Dates outside the calendar give an ArgumentError, while spans that
 * don't fit give an OverflowError.
 */
#include "Kiln/base/DateTime.h"

#include "Kiln/base/Error.h"

#include <gtest/gtest.h>
#include <limits>
#include <vector>

using namespace Kiln;

namespace {

// 5 March 2024, 14:07:09.123. Day and month differ, so a text that swaps them is noticed.
const DateTime afternoon = DateTime(2024, 3, 5, DateTimeKind::Utc) +
                           TimeSpan(14 * ticksPerHour + 7 * ticksPerMinute) + TimeSpan::FromSeconds(9.123);

} // namespace

TEST(DateTime, FormatsByEveryPatternInUse) {
    const std::vector<std::pair<std::string, std::string>> cases = {
        {"", "05/03/2024 14:07:09"},
        {"o", "2024-03-05T14:07:09.1230000Z"},
        {"dd.MM HH:mm:ss.fff", "05.03 14:07:09.123"},
        {"MMM d, yyyy HH:mm", "Mar 5, 2024 14:07"},
        {"yyyy-MM-dd HH:mm:ss 'UTC'", "2024-03-05 14:07:09 UTC"},
        {"yy_MM", "24_03"},
        {"MMMM", "March"}};
    for (const auto& [format, text] : cases)
        EXPECT_EQ(afternoon.ToString(format), text);
    // The pattern hh is rejected with an error instead of being copied into the text.
    EXPECT_THROW(afternoon.ToString("hh:mm"), FormatError);
}

TEST(DateTime, ReadsItsOwnTextsAndIso) {
    const auto second = afternoon - TimeSpan::FromSeconds(0.123);
    // An offset is subtracted to get UTC: 16:37:09 at +02:30 is 14:07:09. The 847 minutes are 14 *
    // 60 + 7.
    const std::vector<std::pair<std::string, DateTime>> cases = {
        {"05/03/2024 14:07:09", second},
        {"2024-03-05T14:07:09.123Z", afternoon},
        {"2024-03-05T16:37:09.1230000+02:30", afternoon},
        {"2024-03-05T14:07:09", second},
        {"2024-03-05T14:07", DateTime(2024, 3, 5) + TimeSpan::FromMinutes(847)},
        {"2024-03-05", DateTime(2024, 3, 5)},
        {"9999-12-31T23:59:59.9999999", DateTime(DateTime::maxTicks)}};
    for (const auto& [text, date] : cases)
        EXPECT_EQ(DateTime::Parse(text), date) << text;
    EXPECT_EQ(DateTime::Parse("2024-03-05T14:07:09Z").Kind(), DateTimeKind::Utc);
    // The pattern has no seconds, so the expected time is 14:07:00.
    EXPECT_EQ(DateTime::TryParse("Mar 5, 2024 14:07", "MMM d, yyyy HH:mm"),
              second - TimeSpan::FromSeconds(9));

    // With its offset subtracted, the date in year 1 would lie an hour before the calendar starts.
    // The last text fails because of the space at its end.
    for (const auto* text : {"", "x", "31/02/2024 00:00:00", "05/03/2024 24:00:00", "05/03/2024",
                             "2024-03-05T14:07:09Zx", "2024-03-05T14:07:09.", "2024-03-05T14:07:09.1x",
                             "2024-13-05", "0001-01-01T00:00:00+01:00", "05/03/2024 14:07:09 "})
        EXPECT_THROW(DateTime::Parse(text), FormatError) << text;
}

TEST(DateTime, DatesOutsideTheCalendarAreErrors) {
    EXPECT_THROW(DateTime(-1), ArgumentError);
    EXPECT_THROW(DateTime(2023, 2, 29), ArgumentError);
    EXPECT_THROW(DateTime(DateTime::maxTicks) + TimeSpan(1), ArgumentError);
    // The sum doesn't fit into 64 bits, so it must be caught rather than wrap around to a valid
    // date.
    EXPECT_THROW(afternoon + TimeSpan(std::numeric_limits<std::int64_t>::max()), ArgumentError);
    // The smallest 64-bit number has no positive counterpart, so subtracting can't be done by
    // negating the span first.
    EXPECT_THROW(afternoon - TimeSpan(std::numeric_limits<std::int64_t>::min()), ArgumentError);
}

TEST(TimeSpan, ConvertsToTextAndUnits) {
    EXPECT_EQ(TimeSpan::FromHours(9).ToString(), "09:00:00");
    EXPECT_EQ(TimeSpan::FromDays(31).ToString(), "31.00:00:00");
    EXPECT_EQ(TimeSpan::FromSeconds(-61.5).ToString(), "-00:01:01.5000000");
    EXPECT_EQ(TimeSpan(std::numeric_limits<std::int64_t>::min()).ToString(), "-10675199.02:48:05.4775808");
    // Hours is the part left beside whole days: 25.5 hours are one day and 1.5 hours. TotalHours
    // converts the whole span.
    EXPECT_EQ(TimeSpan::FromHours(25.5).Hours(), 1);
    EXPECT_EQ(TimeSpan::FromMinutes(90).TotalHours(), 1.5);
    // The range ends at about 10.7 million days, as the text of the smallest span above shows.
    EXPECT_THROW(TimeSpan::FromDays(1e8), OverflowError);
    EXPECT_THROW(TimeSpan::FromSeconds(std::numeric_limits<double>::quiet_NaN()), OverflowError);
    EXPECT_THROW(TimeSpan(std::numeric_limits<std::int64_t>::max()) + TimeSpan(1), OverflowError);
}
