#pragma once

#include "Tillwick.Core/scene/GameInstantiator.h"

#include <memory>
#include <string>

namespace Quorvel::Tillwick {

class CardData;
class PlayerData;

// Shows what a card would be with more levels, for offers that sell them. The player's own card stays as it
// is.
class MasteryCardImageManager {
public:
    MasteryCardImageManager(const PlayerData& player, const GameInstantiator& instantiator)
        : _player(player), _instantiator(instantiator) {}

    Kiln::SceneObject& GetOriginalPlotObjectWithLevelsAdded(const std::string& crop, int levels,
                                                            Kiln::SceneObject& parent) const;
    std::shared_ptr<CardData> GetTempCardData(const std::string& crop) const; // a copy of the player's card

private:
    const PlayerData& _player;
    const GameInstantiator& _instantiator;
};

} // namespace Quorvel::Tillwick
