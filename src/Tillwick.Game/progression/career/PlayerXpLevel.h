#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// One level of the player: the experience at which it begins, and its title.
struct PlayerXpLevel {
    static constexpr const char* XP_FILE = "player_xp";

    std::int64_t level = 0;
    std::string titleKey;

    // Returns at least one level: an empty table is an error.
    static std::vector<PlayerXpLevel> parseLevels();

    friend bool operator==(const PlayerXpLevel&, const PlayerXpLevel&) = default;
};

} // namespace Quorvel::Tillwick
