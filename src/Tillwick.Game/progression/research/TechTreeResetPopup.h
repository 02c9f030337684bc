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
    void Init(const PlayerData& player, const GameSettings& settings, RewardService& rewards,
              TechTreeRunner& runner);
    static constexpr auto Injection = &TechTreeResetPopup::Init;

    Kiln::Stream<std::int32_t> ResetGemPrice() const;

    void ResetTechTree();
    void OpenPopup() { Object().Parent()->SetActive(true); }
    void ClosePopup() { Object().Parent()->SetActive(false); }

private:
    // Answers how many tokens were in it.
    BigDouble TakeBackLevels() const;

    const PlayerData* _player = nullptr;
    const GameSettings* _settings = nullptr;
    RewardService* _rewards = nullptr;
    TechTreeRunner* _runner = nullptr;
};

} // namespace Quorvel::Tillwick
