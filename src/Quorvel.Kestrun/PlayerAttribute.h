#pragma once

#include "Kiln/json/Json.h"

#include <map>
#include <string>
#include <vector>

namespace Quorvel::Kestrun {

// Something about the player by which the backend chooses campaigns.
struct PlayerAttribute {
    std::vector<Kiln::Json> Values;
    bool operator==(const PlayerAttribute&) const = default;
};

// The attributes by name.
using PlayerAttributes = std::map<std::string, PlayerAttribute>;

// {"level": {"values": [12]}}
Kiln::Json ToJson(const PlayerAttributes& attributes);

// Knows the attributes of the present.
class ISegmentationAttributeProvider {
public:
    virtual ~ISegmentationAttributeProvider() = default;
    virtual PlayerAttributes GetPlayerAttributes() const = 0;
};

} // namespace Quorvel::Kestrun
