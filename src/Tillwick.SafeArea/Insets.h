#pragma once

namespace Quorvel {

// The margins of the screen that notches and rounded corners may hide.
struct Insets {
    float left = 0;
    float right = 0;
    float top = 0;
    float bottom = 0;

    // Those of the screen as it is now, at this many pixels a unit.
    static Insets OfScreen(float pixelsPerUnit = 1);

    friend bool operator==(const Insets&, const Insets&) = default;
};

} // namespace Quorvel
