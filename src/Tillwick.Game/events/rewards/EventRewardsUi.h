#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"

#include <string>

namespace Quorvel::Tillwick {

class EventRewardService;
class GameService;
class ILocalizationService;

// Texts and actions of the screens about an event's rewards.
class EventRewardsUi : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Stream<std::string> MissedGoalsText() const;
    void GiveRewards();
    void Continue(); // back to the main farm

private:
    Kiln::Need<EventRewardService> _rewards{*this};
    Kiln::Need<GameService> _game{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
};

} // namespace Quorvel::Tillwick
