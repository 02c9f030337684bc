#pragma once

#include "Kiln/json/Json.h"

#include <map>
#include <string>
#include <vector>

namespace Quorvel::Kestrun {

// A fact about the player, by which the backend chooses campaigns.
struct PlayerAttribute {
    std::vector<Kiln::Json> Values;
    bool operator==(const PlayerAttribute&) const = default;
};

// The attributes by name.
using PlayerAttributes = std::map<std::string, PlayerAttribute>;

// Returns JSON such as {"level": {"values": [12]}}.
Kiln::Json ToJson(const PlayerAttributes& attributes);

// Provides the player's current attributes.
class ISegmentationAttributeProvider {
public:
    virtual ~ISegmentationAttributeProvider() = default;
    virtual PlayerAttributes GetPlayerAttributes() const = 0;
};

} // namespace Quorvel::Kestrun
