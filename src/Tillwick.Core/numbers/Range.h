/*
 * Tests values and whole ranges against two bounds that can be set freely, so Minimum may lie
 * above Maximum.
 */
#pragma once

#include "Kiln/base/Format.h"

#include <string>

namespace Quorvel {

// The values from one bound to the other, both included.
template <class T> class Range {
public:
    T Minimum{};
    T Maximum{};

    bool IsValid() const { return Minimum <= Maximum; }
    bool ContainsValue(const T& value) const { return Minimum <= value && value <= Maximum; }
    bool IsInsideRange(const Range& other) const { return other.ContainsRange(*this); }
    // A range with crossed bounds neither contains another nor lies in one: 1 to 5 contains 2 to
    // 5, but not 4 to 3.
    bool ContainsRange(const Range& other) const {
        return IsValid() && other.IsValid() && ContainsValue(other.Minimum) && ContainsValue(other.Maximum);
    }
    std::string ToString() const { return Kiln::Format("[{0} - {1}]", Minimum, Maximum); }
};

} // namespace Quorvel
