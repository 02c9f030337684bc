#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/numbers/BigDouble.h"

namespace Quorvel::Tillwick {

class GameSettings;
class PlayerData;
class RewardService;
class TechTreeRunner;

// Takes all research back, for gems: the player gets every token again.
class TechTreeResetPopup : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Stream<std::int32_t> ResetGemPrice() const;

    void ResetTechTree();
    void OpenPopup() { Object().Parent()->SetActive(true); }
    void ClosePopup() { Object().Parent()->SetActive(false); }

private:
    // Answers how many tokens were in it.
    BigDouble TakeBackLevels() const;

    Kiln::Need<const PlayerData> _player{*this};
    Kiln::Need<const GameSettings> _settings{*this};
    Kiln::Need<RewardService> _rewards{*this};
    Kiln::Need<TechTreeRunner> _runner{*this};
};

} // namespace Quorvel::Tillwick
