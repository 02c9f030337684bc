/*
 * Converts between ticks, calendar dates and text. A DateTime stores only its ticks and a kind,
 * and works out year, month and day through std::chrono at each call. Formatting and parsing share
 * TakePiece, which cuts up a pattern, and Fields, which holds the number behind each letter.
 * Formatting fills Fields from a date and prints it; parsing fills it from the text and lets it
 * check and build the date. ReadIso splits off zone and fraction and leaves the rest to the same
 * parser.
 */
#include "Kiln/base/DateTime.h"

#include "Kiln/base/Error.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <chrono>
#include <fmt/format.h>

namespace Kiln {

namespace {

// Ticks count from the first day of year 1, sys_days from 1970-01-01. This is the distance between
// them in days.
constexpr std::int64_t unixEpochDays = DateTime::unixEpochTicks / ticksPerDay;
constexpr std::array<std::string_view, 12> monthNames = {"January",   "February", "March",    "April",
                                                         "May",       "June",     "July",     "August",
                                                         "September", "October",  "November", "December"};
// The index is the exponent. It ends at 7 because a second has ten million ticks, so a fraction
// has at most seven digits.
constexpr std::array powersOfTen = {1, 10, 100, 1'000, 10'000, 100'000, 1'000'000, 10'000'000};

std::chrono::year_month_day Calendar(std::int64_t ticks) {
    // The integer division drops the time of day.
    return std::chrono::sys_days(std::chrono::days(ticks / ticksPerDay - unixEpochDays));
}

// Ticks at the start of the day, or nothing if the calendar has no such day.
std::optional<std::int64_t> TicksOfDay(int year, int month, int day) {
    // Has to come before the conversions below, because std::chrono's month and day can't hold
    // every int. Days such as 30 February pass here and are caught by ok().
    if (year < 1 || year > 9999 || month < 1 || month > 12 || day < 1 || day > 31) return std::nullopt;
    const std::chrono::year_month_day date{std::chrono::year(year),
                                           std::chrono::month(static_cast<unsigned>(month)),
                                           std::chrono::day(static_cast<unsigned>(day))};
    if (!date.ok()) return std::nullopt;
    return (std::chrono::sys_days(date).time_since_epoch().count() + unixEpochDays) * ticksPerDay;
}

// The values that the letters of a pattern stand for.
struct Fields {
    int year = 1;
    int month = 1;
    int day = 1;
    int hour = 0;
    int minute = 0;
    int second = 0;
    int fraction = 0; // in ticks

    explicit Fields(DateTime date)
        : year(date.Year()), month(date.Month()), day(date.Day()), hour(date.TimeOfDay().Hours()),
          minute(date.TimeOfDay().Minutes()), second(date.TimeOfDay().Seconds()),
          fraction(static_cast<int>(date.Ticks() % ticksPerSecond)) {}

    // Returns a reference, so that parsing can write through it. An unknown letter raises an error
    // even from TryParse, since the pattern is at fault and not the text.
    int& Of(char letter) {
        switch (letter) {
        case 'y':
            return year;
        case 'M':
            return month;
        case 'd':
            return day;
        case 'H':
            return hour;
        case 'm':
            return minute;
        case 's':
            return second;
        case 'f':
            return fraction;
        default:
            throw FormatError(fmt::format("\"{}\" has no meaning in a date format.", letter));
        }
    }

    std::optional<DateTime> Date(DateTimeKind kind) const {
        const auto midnight = TicksOfDay(year, month, day);
        // Lower bounds aren't needed: TakeNumber reads digits only, so no field becomes negative.
        const bool isTime = hour < 24 && minute < 60 && second < 60 && fraction < ticksPerSecond;
        if (!midnight || !isTime) return std::nullopt;
        return DateTime(*midnight + hour * ticksPerHour + minute * ticksPerMinute + second * ticksPerSecond +
                            fraction,
                        kind);
    }
};

// A piece of a pattern: one letter repeated, or literal text.
struct Piece {
    // 0 marks literal text, and only then does the member text count.
    char letter = 0;
    std::size_t count = 0;
    std::string_view text;
};

// Removes the pattern's first piece and returns it.
Piece TakePiece(std::string_view& pattern) {
    Piece piece;
    // The pattern must not be empty; both callers check this in their loops.
    const char first = pattern[0];
    if (first == '\'') {
        // "'T'HH" gives "T" and removes three characters, quotes included. If the closing quote is
        // absent, the rest of the pattern is literal, and std::min keeps the removal within its
        // length.
        piece.text = pattern.substr(1, pattern.find('\'', 1) - 1);
        pattern.remove_prefix(std::min(pattern.size(), piece.text.size() + 2));
    } else if ((first >= 'a' && first <= 'z') || (first >= 'A' && first <= 'Z')) {
        piece.letter = first;
        // If the letter runs to the end of the pattern, the search returns npos and std::min takes
        // the whole length.
        piece.count = std::min(pattern.find_first_not_of(first), pattern.size());
        pattern.remove_prefix(piece.count);
    } else {
        piece.text = pattern.substr(0, 1);
        pattern.remove_prefix(1);
    }
    return piece;
}

// "MMM" is the short name of a month, "MMMM" the full one.
std::string_view MonthName(std::size_t month, std::size_t letters) {
    // Here months count from 0, in Fields from 1. The callers convert.
    return letters == 3 ? monthNames[month].substr(0, 3) : monthNames[month];
}

std::string PatternText(DateTime date, std::string_view pattern) {
    Fields fields(date);
    std::string text;
    while (!pattern.empty()) {
        const Piece piece = TakePiece(pattern);
        if (piece.letter == 0) {
            text += piece.text;
            continue;
        }
        int value = fields.Of(piece.letter);
        if (piece.letter == 'M' && piece.count > 2) {
            text += MonthName(static_cast<std::size_t>(value - 1), piece.count);
            continue;
        }
        // Cuts and doesn't round: for "ff", 1'234'567 ticks are divided by 10^5 and give 12.
        if (piece.letter == 'f') value /= powersOfTen[7 - std::min<std::size_t>(piece.count, 7)];
        if (piece.letter == 'y' && piece.count == 2) value %= 100;
        // The count is a minimum width: 5 becomes "05" with "MM" and "5" with "M", while 12 stays
        // "12" with both.
        text += fmt::format("{:0{}}", value, piece.count);
    }
    return text;
}

// Removes a number from the start of the text, with as many digits as the pattern has letters; a single
// letter stands for one or two.
bool TakeNumber(std::string_view& text, std::size_t letters, int& value) {
    // From "12/3", "d" takes "12". From "5/3", "d" takes "5", but "dd" fails because only one
    // digit is there.
    const auto most = text.substr(0, letters == 1 ? 2 : letters);
    const auto count = std::min(most.find_first_not_of("0123456789"), most.size());
    if (count < letters) return false;
    std::from_chars(text.data(), text.data() + count, value);
    text.remove_prefix(count);
    return true;
}

bool TakeMonthName(std::string_view& text, std::size_t letters, int& month) {
    for (std::size_t i = 0; i < monthNames.size(); ++i) {
        // Upper and lower case must match. "MMM" takes just "Mar" from "March", and the rest of
        // the pattern then has to match "ch".
        if (!text.starts_with(MonthName(i, letters))) continue;
        text.remove_prefix(MonthName(i, letters).size());
        month = static_cast<int>(i) + 1;
        return true;
    }
    return false;
}

// Reads "2024-03-05", optionally with a time of day, a fraction of a second and a time zone.
std::optional<DateTime> ReadIso(std::string_view text) {
    auto kind = DateTimeKind::Unspecified;
    std::int64_t zone = 0;
    // Starts behind the ten characters of the date, whose hyphens would otherwise pass for a
    // zone's sign.
    const auto zoneAt = text.find_first_of("Z+-", 10);
    if (zoneAt != text.npos) {
        kind = DateTimeKind::Utc;
        // Read as a time on the first day of year 1, so its ticks are the offset itself. After a
        // plain "Z" nothing is left to read, and the branch below accepts that.
        const auto offset = DateTime::TryParse(text.substr(zoneAt + 1), "HH:mm");
        if (offset)
            zone = text[zoneAt] == '-' ? -offset->Ticks() : offset->Ticks();
        else if (text.substr(zoneAt) != "Z")
            return std::nullopt;
        text = text.substr(0, zoneAt);
    }
    int fraction = 0;
    const auto point = text.find('.');
    if (point != text.npos) {
        // With the zeros appended, ".5" yields "5000000", half a second in ticks. Digits after the
        // seventh are ignored. A length of 7 means that no digit followed the point.
        auto digits = std::string(text.substr(point + 1)) + "0000000";
        if (digits.size() == 7 || digits.find_first_not_of("0123456789") != digits.npos) return std::nullopt;
        std::from_chars(digits.data(), digits.data() + 7, fraction);
        text = text.substr(0, point);
    }
    const auto pattern = text.size() == 10   ? "yyyy-MM-dd"
                         : text.size() == 16 ? "yyyy-MM-dd'T'HH:mm"
                                             : "yyyy-MM-dd'T'HH:mm:ss";
    const auto date = DateTime::TryParse(text, pattern, kind);
    // Subtracting the zone gives UTC: 01:00 at +02:00 is 23:00 on the day before. A failed parse
    // becomes -1 and is refused with the other values out of range.
    const auto ticks = date ? date->Ticks() + fraction - zone : -1;
    // Near the first or last day the zone can push the date out of range. The constructor would
    // raise an error there, but this function returns nothing.
    if (ticks < 0 || ticks > DateTime::maxTicks) return std::nullopt;
    return DateTime(ticks, kind);
}

} // namespace

DateTime::DateTime(std::int64_t ticks, DateTimeKind kind) : _ticks(ticks), _kind(kind) {
    if (ticks < 0 || ticks > maxTicks)
        throw ArgumentError(fmt::format("{} ticks are outside the years 1 to 9999.", ticks));
}

DateTime::DateTime(int year, int month, int day, DateTimeKind kind) : _kind(kind) {
    const auto ticks = TicksOfDay(year, month, day);
    if (!ticks)
        throw ArgumentError(fmt::format("There is no day {} of month {} in year {}.", day, month, year));
    _ticks = *ticks;
}

int DateTime::Year() const { return static_cast<int>(Calendar(_ticks).year()); }
int DateTime::Month() const { return static_cast<int>(static_cast<unsigned>(Calendar(_ticks).month())); }
int DateTime::Day() const { return static_cast<int>(static_cast<unsigned>(Calendar(_ticks).day())); }

int DateTime::DaysInMonth() const {
    const auto date = Calendar(_ticks);
    // Respects leap years: 29 for February 2024, 28 for February 2023.
    const auto last = date.year() / date.month() / std::chrono::last;
    return static_cast<int>(static_cast<unsigned>(last.day()));
}

DateTime DateTime::Date() const { return DateTime(_ticks - _ticks % ticksPerDay, _kind); }

std::string DateTime::ToString(std::string_view format) const {
    if (format.empty()) return PatternText(*this, "dd/MM/yyyy HH:mm:ss");
    // "o" has to be handled apart, because as a pattern its letter has no meaning and would raise
    // an error.
    if (format != "o" && format != "O") return PatternText(*this, format);
    const auto text = PatternText(*this, "yyyy-MM-dd'T'HH:mm:ss.fffffff");
    return _kind == DateTimeKind::Utc ? text + "Z" : text;
}

DateTime DateTime::Parse(std::string_view text) {
    if (const auto date = TryParse(text)) return *date;
    throw FormatError("\"" + std::string(text) + "\" isn't a date.");
}

std::optional<DateTime> DateTime::TryParse(std::string_view text) {
    // The length is tested first, so that text[4] exists. A hyphen there tells "2024-03-05" from
    // "05/03/2024".
    if (text.size() >= 10 && text[4] == '-') return ReadIso(text);
    // A single "d" or "M" takes one or two digits, so this also reads what ToString writes by
    // default.
    return TryParse(text, "d/M/yyyy HH:mm:ss");
}

std::optional<DateTime> DateTime::TryParse(std::string_view text, std::string_view pattern,
                                           DateTimeKind kind) {
    // Fields that the pattern doesn't mention keep the values of DateTime(). ReadIso relies on
    // this for offsets.
    Fields fields{DateTime()};
    while (!pattern.empty()) {
        const Piece piece = TakePiece(pattern);
        if (piece.letter == 0) {
            if (!text.starts_with(piece.text)) return std::nullopt;
            text.remove_prefix(piece.text.size());
            continue;
        }
        int& value = fields.Of(piece.letter);
        const bool isName = piece.letter == 'M' && piece.count > 2;
        if (!(isName ? TakeMonthName(text, piece.count, value) : TakeNumber(text, piece.count, value)))
            return std::nullopt;
        if (piece.letter == 'f') value *= powersOfTen[7 - std::min<std::size_t>(piece.count, 7)];
    }
    // Text left over after the pattern's end makes the parse fail.
    return text.empty() ? fields.Date(kind) : std::nullopt;
}

DateTime operator+(DateTime date, TimeSpan span) {
    std::int64_t ticks = 0;
    // Signed overflow would be undefined. The -1 makes the constructor raise the same
    // ArgumentError as for other dates out of range.
    if (__builtin_add_overflow(date._ticks, span.Ticks(), &ticks)) ticks = -1;
    return DateTime(ticks, date._kind);
}

DateTime operator-(DateTime date, TimeSpan span) {
    std::int64_t ticks = 0;
    // A result before year 1 is negative as well, so the constructor refuses both cases.
    if (__builtin_sub_overflow(date._ticks, span.Ticks(), &ticks)) ticks = -1;
    return DateTime(ticks, date._kind);
}

} // namespace Kiln
