/*
 * Turns numbers into text and back without consulting the locale. On the way out, a value is split
 * into its decimal digits and the place of the decimal point, then rounded and laid out on those
 * digits, so the formats share one rounding rule. On the way in, the text is trimmed and checked
 * before std::from_chars converts it. The readers report an Outcome instead of throwing, which
 * lets Parse and TryParse share them and differ only in how they treat a failure.
 */
#include "Kiln/base/NumberText.h"

#include "Kiln/base/Error.h"
#include "Kiln/base/Text.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>

namespace Kiln {

namespace {

// ---- To text

// A number as its decimal digits: 0.DIGITS x 10^point, without zeros at either end. Zero has no digits.
struct Decimals {
    bool negative = false;
    std::string digits;
    // Where the decimal point stands, counted from the start of the digits: 1234.5 has the digits
    // 12345 and point 4, 0.05 the digit 5 and point -1.
    int point = 0;
};

// Empties a text that has only zeros: find_last_not_of then returns npos, and npos + 1 wraps to 0.
void DropTrailingZeros(std::string& digits) { digits.resize(digits.find_last_not_of('0') + 1); }

Decimals Split(std::int64_t value) {
    Decimals number{value < 0, std::to_string(value), 0};
    if (value < 0) number.digits.erase(0, 1);
    // Counted before the zeros are dropped, because they still hold places: 1200 becomes the
    // digits 12 with point 4.
    number.point = static_cast<int>(number.digits.size());
    DropTrailingZeros(number.digits);
    return number;
}

// Splits a finite value, rounded to this many significant digits.
Decimals Split(double value, int count) {
    if (value == 0) return {};
    std::array<char, 32> text;
    const char* end = std::to_chars(text.data(), text.data() + text.size(), std::abs(value),
                                    std::chars_format::scientific, count - 1)
                          .ptr;
    const std::string_view all(text.data(), end); // such as 1.2340e+03
    const auto exponentAt = all.find('e');
    Decimals number{value < 0, std::string(1, all[0]), 0};
    if (count > 1) number.digits += all.substr(2, exponentAt - 2);
    DropTrailingZeros(number.digits);
    const auto sign = all[exponentAt + 1];
    // Skips the sign, since std::from_chars rejects a plus. The 1 added below is there because
    // Decimals has its point before the first digit, not after it: 1.2340e+03 gets point 4.
    std::from_chars(all.data() + exponentAt + 2, end, number.point);
    number.point = (sign == '-' ? -number.point : number.point) + 1;
    return number;
}

// Rounds to this many digits, halves away from zero.
void Round(Decimals& number, int keep) {
    auto& digits = number.digits;
    if (keep >= static_cast<int>(digits.size())) return;
    // A negative keep means that even the first digit lies below the rounding place, so the result
    // is zero. With keep 0 the first digit still decides: 0.5 without decimals becomes 1.
    const bool up = keep >= 0 && digits[static_cast<std::size_t>(keep)] >= '5';
    digits.resize(static_cast<std::size_t>(std::max(keep, 0)));
    if (up) {
        // A 9 that is rounded up becomes a 0 and carries, and zeros at the end aren't stored, so
        // it is dropped. If no digit remains, the carry becomes a new first digit: 9.96 with one
        // decimal goes from 996 with point 1 to 1 with point 2, which is 10.
        while (!digits.empty() && digits.back() == '9')
            digits.pop_back();
        if (digits.empty()) {
            digits = "0";
            ++number.point;
        }
        ++digits.back();
    }
    DropTrailingZeros(digits);
}

// Writes the number without an exponent, filling up with zeros on both sides. 0.05 with three
// fixed decimals has the digit 5 and point -1, and becomes "0", ".", a zero for the point, "5" and
// a zero to reach three decimals: "0.050".
std::string PlainText(Decimals number, int minWhole, int minDecimals, int maxDecimals) {
    Round(number, number.point + maxDecimals);
    const auto& digits = number.digits;
    // A value rounded to zero would keep its old point: for 0.0004 with one decimal that is -3,
    // which would add three zeros after the decimal point.
    if (digits.empty()) number.point = 0;
    const int count = static_cast<int>(digits.size());
    const auto split = static_cast<std::size_t>(std::clamp(number.point, 0, count));
    std::string text = number.negative && !digits.empty() ? "-" : "";
    const auto addZeros = [&text](int n) { text.append(static_cast<std::size_t>(std::max(n, 0)), '0'); };
    addZeros(minWhole - std::max(number.point, 0));
    text.append(digits, 0, split);
    addZeros(number.point - count);
    const int decimals = count - number.point;
    if (std::max(decimals, minDecimals) <= 0) return text;
    text += '.';
    addZeros(-number.point);
    text.append(digits, split);
    addZeros(minDecimals - std::max(decimals, 0));
    return text;
}

std::string GeneralText(Decimals number, int precision) {
    // Has to come before the exponent is read, because rounding can raise it: 999.6 with three
    // digits becomes 1000, whose exponent 3 is no longer below the precision, so the text is
    // "1E+03".
    Round(number, precision);
    if (number.digits.empty()) return "0";
    const int exponent = number.point - 1;
    // The number is already rounded, and 400 decimals are more than it can have here, so PlainText
    // doesn't round it again.
    if (exponent > -5 && exponent < precision) return PlainText(std::move(number), 1, 0, 400);
    std::string text = number.negative ? "-" : "";
    text += number.digits[0];
    if (number.digits.size() > 1) (text += '.').append(number.digits, 1);
    text += exponent < 0 ? "E-" : "E+";
    if (std::abs(exponent) < 10) text += '0';
    text += std::to_string(std::abs(exponent));
    return text;
}

// In "00.0##", 0 is a digit that is always written, and # a decimal only if needed.
std::string PatternText(Decimals number, std::string_view pattern) {
    const auto point = std::min(pattern.find('.'), pattern.size());
    const auto decimals = pattern.substr(std::min(point + 1, pattern.size()));
    const auto whole = pattern.substr(0, point);
    // The zeros before the first "#" are the decimals that are always written: "0.0##" has one of
    // them, and three decimals at most.
    const auto fixed = std::min(decimals.find('#'), decimals.size());
    if (whole.find_first_not_of('0') != whole.npos || whole.empty() ||
        decimals.substr(0, fixed).find_first_not_of('0') != decimals.npos ||
        decimals.substr(fixed).find_first_not_of('#') != decimals.npos)
        throw FormatError("\"" + std::string(pattern) + "\" isn't a number format.");
    return PlainText(std::move(number), static_cast<int>(whole.size()), static_cast<int>(fixed),
                     static_cast<int>(decimals.size()));
}

std::string FormattedText(Decimals number, std::string_view format, int precision, bool isWhole) {
    if (format.empty()) return GeneralText(std::move(number), precision);
    const char kind = format[0];
    if (kind == '0') return PatternText(std::move(number), format);
    int count = 0;
    const auto [end, error] = std::from_chars(format.data() + 1, format.data() + format.size(), count);
    const bool hasCount = error == std::errc() && end == format.data() + format.size() && count <= 99;
    if (kind == 'G' && (hasCount || format.size() == 1))
        return GeneralText(std::move(number), count > 0 ? count : precision);
    if (kind == 'F' && hasCount) return PlainText(std::move(number), 1, count, count);
    if (kind == 'D' && hasCount && isWhole) return PlainText(std::move(number), count, 0, 0);
    throw FormatError("\"" + std::string(format) + "\" isn't a number format.");
}

std::string RealText(double value, std::string_view format, int precision) {
    if (std::isnan(value)) return "NaN";
    if (std::isinf(value)) return value > 0 ? "Infinity" : "-Infinity";
    // Formats work on the digits rounded here, not on the binary value: 0.15 is stored slightly
    // below 0.15, but its 15 digits come out as exactly 0.15, so "F1" gives "0.2".
    return FormattedText(Split(value, precision), format, precision, false);
}

// ---- From text

enum class Outcome { Good, BadForm, OutOfRange };

bool IsDigit(char c) { return c >= '0' && c <= '9'; }

// Removes a leading plus, which std::from_chars doesn't accept.
std::string_view WithoutPlus(std::string_view text) {
    return text.size() > 1 && text[0] == '+' && text[1] != '-' ? text.substr(1) : text;
}

// The number must fill the whole trimmed text. std::from_chars moves past the digits even if the
// value doesn't fit, so "99999999999" as a 32-bit number is OutOfRange, but BadForm with a letter
// after it.
template <class T> Outcome ReadWhole(std::string_view text, T& value) {
    text = WithoutPlus(Trim(text));
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error == std::errc::invalid_argument || end != text.data() + text.size()) return Outcome::BadForm;
    return error == std::errc() ? Outcome::Good : Outcome::OutOfRange;
}

// The text without the "," between the digits before the decimal point.
std::string WithoutGroups(std::string_view text) {
    std::string plain;
    bool inWhole = true;
    for (const char c : text) {
        inWhole = inWhole && (IsDigit(c) || c == ',' || c == '-');
        // The sizes of the groups aren't checked: "12,34" reads as 1234. A "," after the whole
        // part stays, and makes the text invalid.
        if (!inWhole || c != ',' || plain.empty() || !IsDigit(plain.back())) plain += c;
    }
    return plain;
}

template <class T> Outcome ReadReal(std::string_view text, T& value) {
    text = WithoutPlus(Trim(text));
    std::string plain;
    if (text.find(',') != text.npos) text = plain = WithoutGroups(text);
    const auto first = text.substr(text.starts_with('-') ? 1 : 0, 1);
    // std::from_chars would also take spellings such as "inf" or "nan", so only these exact words
    // are let through.
    const bool isWord = text == "NaN" || text == "Infinity" || text == "-Infinity";
    if (!isWord && (first.empty() || (!IsDigit(first[0]) && first[0] != '.'))) return Outcome::BadForm;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error == std::errc::invalid_argument || end != text.data() + text.size()) return Outcome::BadForm;
    if (error == std::errc()) return Outcome::Good;
    // std::from_chars leaves the value alone if it is out of range, so "1e-400" yields the 0 that
    // Parse and TryParse start with. The search begins at 1 to skip the sign of the number itself.
    const bool isTiny = text.find('-', 1) != text.npos; // a negative exponent: too small to tell from zero
    return isTiny ? Outcome::Good : Outcome::OutOfRange;
}

Outcome Read(std::string_view text, bool& value) {
    text = Trim(text);
    value = EqualsInAnyCase(text, "true");
    return value || EqualsInAnyCase(text, "false") ? Outcome::Good : Outcome::BadForm;
}

Outcome Read(std::string_view text, std::int32_t& value) { return ReadWhole(text, value); }
Outcome Read(std::string_view text, std::int64_t& value) { return ReadWhole(text, value); }
Outcome Read(std::string_view text, float& value) { return ReadReal(text, value); }
Outcome Read(std::string_view text, double& value) { return ReadReal(text, value); }

} // namespace

std::string NumberText(double value, std::string_view format) { return RealText(value, format, 15); }
std::string NumberText(float value, std::string_view format) { return RealText(value, format, 7); }

std::string NumberText(std::int64_t value, std::string_view format) {
    if (format.empty()) return std::to_string(value);
    // Doesn't go through a double, which couldn't hold every digit. 19 is the most digits that the
    // type can have, so "G" rounds nothing away.
    return FormattedText(Split(value), format, 19, true);
}

template <class T> T Parse(std::string_view text) {
    T value{};
    const Outcome outcome = Read(text, value);
    if (outcome == Outcome::OutOfRange) throw OverflowError("\"" + std::string(text) + "\" is out of range.");
    if (outcome == Outcome::BadForm)
        throw FormatError("\"" + std::string(text) + "\" isn't " +
                          (std::is_same_v<T, bool> ? "\"True\" or \"False\"." : "a number."));
    return value;
}

template <class T> std::optional<T> TryParse(std::string_view text) {
    T value{};
    return Read(text, value) == Outcome::Good ? std::optional(value) : std::nullopt;
}

// The templates are defined here and only declared in the header, so other files can link only
// with the types in this list.
template bool Parse(std::string_view);
template std::int32_t Parse(std::string_view);
template std::int64_t Parse(std::string_view);
template float Parse(std::string_view);
template double Parse(std::string_view);
template std::optional<bool> TryParse(std::string_view);
template std::optional<std::int32_t> TryParse(std::string_view);
template std::optional<std::int64_t> TryParse(std::string_view);
template std::optional<float> TryParse(std::string_view);
template std::optional<double> TryParse(std::string_view);

} // namespace Kiln
