#pragma once

namespace Quorvel::Tillwick {

// Would show and reset achievements in the device's game service, but this game has none. Achievements in
// older saves are kept.
class AchievementService {
public:
    void ShowAchievementsUI() const {}
    void ResetAchievements() const {}
};

} // namespace Quorvel::Tillwick
