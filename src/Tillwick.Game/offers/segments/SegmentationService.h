#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Game/offers/segments/SegmentDefinition.h"

namespace Quorvel {
class ITimeService;
}

namespace Quorvel::Tillwick {

class GameSettings;
class PlayerData;

// Tells players apart by what they have paid, so that each is offered what suits.
class SegmentationService {
    // CurrentSegment follows from these, so they come before it.
    const PlayerData& _player;
    const GameSettings& _settings;
    const ITimeService& _time;
    const std::vector<SegmentDefinition> _segments;

public:
    SegmentationService(const PlayerData& player, const GameSettings& settings, const ITimeService& time);

    // The name of the player's segment. It is looked up again after each purchase and in each session.
    const Kiln::ReadOnlyProperty<std::string> CurrentSegment;

private:
    PlayerMonetizationSnapshot BuildSnapshot() const;
    int ComputeAverageSpent() const;
    std::string ComputeSegment() const;
};

} // namespace Quorvel::Tillwick
