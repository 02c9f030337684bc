#pragma once

#include <cstdint>

namespace Quorvel::Tillwick {

enum class TutorialGuidanceTarget { None, PlantingToggle, AddStackButton, ShopButton, Cloud, Sun };

// What the tutorial points out at a step.
struct TutorialGuidance {
    TutorialGuidanceTarget Target = TutorialGuidanceTarget::None; // what the hand points at
    bool DimsHud = false;
    bool ShowsCowsEdgeLight = false;
    bool HighlightsCoinCounter = false;
    friend bool operator==(const TutorialGuidance& a, const TutorialGuidance& b) = default;

    static TutorialGuidance For(std::int32_t step, bool wasShopOpened, bool hasCows, bool canAffordCows);
};

} // namespace Quorvel::Tillwick
