#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Game/offers/segments/SegmentDefinition.h"

namespace Quorvel {
class ITimeService;
}

namespace Quorvel::Tillwick {

class GameSettings;
class PlayerData;

// Assigns players to segments by what they have paid, so that each gets suitable offers.
class SegmentationService {
    // CurrentSegment is computed from these, so they are declared before it.
    const PlayerData& _player;
    const GameSettings& _settings;
    const ITimeService& _time;
    const std::vector<SegmentDefinition> _segments;

public:
    SegmentationService(const PlayerData& player, const GameSettings& settings, const ITimeService& time);

    // The name of the player's segment. It is updated after each purchase and at the start of each session.
    const Kiln::ReadOnlyProperty<std::string> CurrentSegment;

private:
    PlayerMonetizationSnapshot BuildSnapshot() const;
    int ComputeAverageSpent() const;
    std::string ComputeSegment() const;
};

} // namespace Quorvel::Tillwick
