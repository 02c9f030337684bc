#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Core/network/ITimeService.h"

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

class GameSettings;
class PlayerData;
class TechTreeMultipliers;

// The bird that brings rewards: each ad that is watched for it makes it bring more, and come later.
class Bird {
public:
    static void Describe(Kiln::ClassInfo& info);

    Bird(const PlayerData& player, const GameSettings& settings, const ITimeService& timeService,
         const TechTreeMultipliers& research);

    void BirdAdFinished();
    const Kiln::ReadOnlyProperty<float> BirdSecondsLeft;
    const Kiln::ReadOnlyProperty<bool> BirdCollectable;

    // Which of its rewards the player picked, and how many pieces of a card there are among them.
    const Kiln::Property<int> BirdSelection{-1};
    const Kiln::ReadOnlyProperty<int> CurrentPuzzlePieceSelectionAmount;
    const Kiln::Subject<int> OnBirdRewardsCollected; // its level

private:
    const PlayerData& _player;
    const GameSettings& _settings;
    const ITimeService& _timeService;
    const TechTreeMultipliers& _research;
};

} // namespace Quorvel::Tillwick
