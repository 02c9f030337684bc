#pragma once

namespace Quorvel {

// The margins of the screen that notches and rounded corners may hide.
struct Insets {
    float left = 0;
    float right = 0;
    float top = 0;
    float bottom = 0;

    // The current margins of the screen, in units of this many pixels.
    static Insets OfScreen(float pixelsPerUnit = 1);

    friend bool operator==(const Insets&, const Insets&) = default;
};

} // namespace Quorvel
