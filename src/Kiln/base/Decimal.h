#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

namespace Kiln {

// An exact decimal number for prices. It keeps its decimals as given: 4.90 stays "4.90", and equals 4.9.
class Decimal {
public:
    constexpr Decimal() = default;
    // Units of the last decimal: Decimal(499, 2) is 4.99. Up to 18 decimals.
    explicit Decimal(std::int64_t units, int decimals = 0);

    // Reads "4.99"; raises FormatError.
    static Decimal Parse(std::string_view text);
    std::string ToString() const;
    double ToDouble() const;

    friend std::strong_ordering operator<=>(Decimal a, Decimal b);
    friend bool operator==(Decimal a, Decimal b) { return a <=> b == 0; }

private:
    std::int64_t _units = 0;
    int _decimals = 0;
};

} // namespace Kiln
