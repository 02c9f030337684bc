#pragma once

namespace Quorvel::Tillwick {

// Would show and reset achievements in the device's game service. This game has none, but keeps those in
// older saves.
class AchievementService {
public:
    void ShowAchievementsUI() const {}
    void ResetAchievements() const {}
};

} // namespace Quorvel::Tillwick
