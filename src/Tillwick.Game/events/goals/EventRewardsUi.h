#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"

#include <string>

namespace Quorvel::Tillwick {

class EventRewardService;
class GameService;
class ILocalizationService;

// What the screen does on which the player takes an event's rewards.
class EventRewardsUi : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(EventRewardService& rewards, GameService& game, const ILocalizationService& texts);
    static constexpr auto Injection = &EventRewardsUi::Init;

    Kiln::Stream<std::string> MissedGoalsText;
    void GiveRewards();
    void Continue(); // back to the main farm

private:
    EventRewardService* _rewards = nullptr;
    GameService* _game = nullptr;
};

} // namespace Quorvel::Tillwick
