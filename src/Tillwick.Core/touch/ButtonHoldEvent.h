#pragma once

#include <cstdint>

namespace Quorvel {

enum class ButtonHoldType { Down, Hold, Up };

// The press of a button, a repetition while it is held, or its release.
struct ButtonHoldEvent {
    ButtonHoldType Type = ButtonHoldType::Down;
    std::int64_t Amount = 1; // number of repetitions that are due

    bool isDownOrHold() const { return Type != ButtonHoldType::Up; }
};

} // namespace Quorvel
