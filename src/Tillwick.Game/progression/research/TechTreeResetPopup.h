#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/numbers/BigDouble.h"

namespace Quorvel::Tillwick {

class GameSettings;
class PlayerData;
class RewardService;
class TechTreeRunner;

// The popup that resets all research for gems, and gives back every token.
class TechTreeResetPopup : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Stream<std::int32_t> ResetGemPrice() const;

    void ResetTechTree();
    void OpenPopup() { Object().Parent()->SetActive(true); }
    void ClosePopup() { Object().Parent()->SetActive(false); }

private:
    // Resets all levels. Returns how many tokens they had cost.
    BigDouble TakeBackLevels();

    Kiln::Need<PlayerData> _player{*this};
    Kiln::Need<const GameSettings> _settings{*this};
    Kiln::Need<RewardService> _rewards{*this};
    Kiln::Need<TechTreeRunner> _runner{*this};
};

} // namespace Quorvel::Tillwick
