#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"

#include <string>

namespace Quorvel::Tillwick {

class EventGoalItemsFactory;
class EventRewardService;
class EventRunner;
class GameService;
class ILocalizationService;
class MasteryCardImageManager;
struct Reward;

// Texts and actions of the screens about an event's rewards.
class EventRewardsUi : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Stream<std::string> MissedGoalsText() const;
    Kiln::Stream<std::string> MissedRewardsText() const; // also names a new crop, its pieces and its bed
    void GiveRewards();
    void Continue(); // back to the main farm

private:
    std::string CardLines(const Reward& reward) const;

    Kiln::Need<const EventRunner> _event{*this};
    Kiln::Need<const EventGoalItemsFactory> _goals{*this};
    Kiln::Need<EventRewardService> _rewards{*this};
    Kiln::Need<const MasteryCardImageManager> _cards{*this};
    Kiln::Need<GameService> _game{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
};

} // namespace Quorvel::Tillwick
