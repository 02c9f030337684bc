#pragma once

#include <array>

namespace Quorvel::Tillwick {

// What a crop's card collects now: at Locked the pieces that discover the crop, at Bronze those of the Bronze
// picture, and so on. Saved by name.
enum class CardLevel { Locked, Bronze, Silver, Gold, Platinum };

namespace CardLevelExt {

inline constexpr std::array AllLevels{CardLevel::Locked, CardLevel::Bronze, CardLevel::Silver,
                                      CardLevel::Gold, CardLevel::Platinum};

// The level after this one; Platinum stays.
constexpr CardLevel Next(CardLevel level) {
    return level == CardLevel::Platinum ? level : static_cast<CardLevel>(static_cast<int>(level) + 1);
}
// The level before this one; Locked stays.
constexpr CardLevel Previous(CardLevel level) {
    return level == CardLevel::Locked ? level : static_cast<CardLevel>(static_cast<int>(level) - 1);
}

} // namespace CardLevelExt

} // namespace Quorvel::Tillwick
