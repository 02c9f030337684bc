#pragma once

namespace Quorvel::Tillwick {

// Where achievements of the device's game service would be shown and reset. This game has none; those of
// older saves are kept as they are.
class AchievementService {
public:
    void ShowAchievementsUI() const {}
    void ResetAchievements() const {}
};

} // namespace Quorvel::Tillwick
