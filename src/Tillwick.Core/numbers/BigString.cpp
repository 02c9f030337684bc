/*
 * Writes an amount as a few digits and a suffix. Its power of ten is split into a multiple of
 * three, which picks the suffix, and a rest of 0 to 2, which places the point. Suffixes come from
 * a table, and past its end from counted letters.
 */
#include "Tillwick.Core/numbers/BigString.h"

#include "Kiln/base/Error.h"
#include "Kiln/base/NumberText.h"

#include <array>
#include <cmath>
#include <string_view>

namespace Quorvel::BigString {

namespace {

// One suffix for each three digits.
constexpr auto names = std::to_array<std::string_view>(
    {"",   "K",  "M",  "B",  "T",  "aa", "bb", "cc", "dd", "ee", "ff", "gg", "hh", "ii", "jj", "kk",
     "ll", "mm", "nn", "oo", "pp", "qq", "rr", "ss", "tt", "uu", "vv", "ww", "xx", "yy", "zz"});
// The 31 names cover 10^0 to 10^92, so adding one shifts every lettered suffix.
constexpr std::int64_t maxExponent = names.size() * 3;
constexpr std::array<double, 3> multiplier_exponents = {1, 10, 100};

} // namespace

std::string ToString(BigDouble d, int precision) {
    if (precision < 2 || precision > 15) throw Kiln::ArgumentError("The precision must be from 2 to 15.");
    if (d == BigDouble::ZERO) return "0";
    // A negative exponent would make place negative and index outside multiplier_exponents.
    if (d.exponent() < 0) return "0.0";
    if (d == BigDouble::PositiveInfinity || d == BigDouble::NegativeInfinity) return "???";

    const auto place = d.exponent() % 3;
    const auto group = d.exponent() - place;
    // With precision 2, 12345 has place 1 and group 3: one decimal, 12.345 rounded to 12.3, then
    // K.
    const int decimals = precision - static_cast<int>(place);
    const double power = std::pow(10.0, decimals);
    const double scaled = d.numerator() * multiplier_exponents[static_cast<std::size_t>(place)];
    const double rounded = std::nearbyint(scaled * power) / power; // halves round to the even digit
    if (group == 0) return Kiln::NumberText(rounded);

    const std::string text = Kiln::NumberText(rounded, "F" + std::to_string(decimals));
    if (group >= maxExponent) return text + doubleLetterCurrency(group);
    return text + std::string(names[static_cast<std::size_t>(group / 3)]);
}

std::string doubleLetterCurrency(std::int64_t exp) {
    // The last letter is lower case. Those before it count like the columns of a spreadsheet.
    auto count = (exp - maxExponent) / 3;
    std::string text(1, static_cast<char>('a' + count % 26));
    // No letter stands for an empty column, hence the - 1: count 676 gives a, then 26 gives A and
    // leaves 0 for another A, so AAa.
    for (count /= 26;; count = count / 26 - 1) {
        text.insert(text.begin(), static_cast<char>('A' + count % 26));
        if (count < 26) return text;
    }
}

} // namespace Quorvel::BigString
