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

// The bird that brings rewards. Each ad that the player watches for the bird adds rewards, and delays its
// return.
class Bird {
public:
    static void Describe(Kiln::ClassInfo& info);

    Bird(PlayerData& player, const GameSettings& settings, const ITimeService& timeService,
         const TechTreeMultipliers& research);

    void BirdAdFinished();
    const Kiln::ReadOnlyProperty<float> BirdSecondsLeft;
    const Kiln::ReadOnlyProperty<bool> BirdCollectable;

    // The crop that the player picked, as its position in PuzzlePieceChoices, or -1; and the number of card
    // pieces that the bird brings for that crop.
    Kiln::Property<int> BirdSelection{-1};
    const Kiln::ReadOnlyProperty<int> CurrentPuzzlePieceSelectionAmount;
    const Kiln::Subject<int> OnBirdRewardsCollected; // the bird's level

private:
    PlayerData& _player;
    const GameSettings& _settings;
    const ITimeService& _timeService;
    const TechTreeMultipliers& _research;
};

} // namespace Quorvel::Tillwick
