#pragma once

#include "Kiln/streams/Property.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

class PlayerData;

// Answers what the levels of the research tree mean together.
class TechTreeRunner {
public:
    explicit TechTreeRunner(PlayerData& player) : _player(player) {}

    // True while one of these nodes, or more, is fully upgraded. An unknown node is an error.
    Kiln::ReadOnlyProperty<bool> IsAtleastOneNodeActive(const std::vector<std::string>& ids) const;

private:
    PlayerData& _player;
};

} // namespace Quorvel::Tillwick
