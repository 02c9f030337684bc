#pragma once

#include "Tillwick.Core/scene/GameInstantiator.h"

#include <memory>
#include <string>

namespace Quorvel::Tillwick {

class CardData;
class FarmPlots;
class ILocalizationService;
class PlayerData;

// Shows what a card would be with more levels, for offers that sell them. The player's own card stays as it
// is.
class MasteryCardImageManager {
public:
    MasteryCardImageManager(const PlayerData& player, const FarmPlots& plots,
                            const GameInstantiator& instantiator, const ILocalizationService& texts)
        : _player(player), _plots(plots), _instantiator(instantiator), _texts(texts) {}

    Kiln::SceneObject& GetOriginalPlotObjectWithLevelsAdded(const std::string& crop, int levels,
                                                            Kiln::SceneObject& parent) const;
    std::shared_ptr<CardData> GetTempCardData(const std::string& crop) const; // a copy of the player's card
    // Returns a last line for the offer's sentence, which names the bed that the crop needs. Empty if the
    // crop is growing now, or never grows on this farm.
    std::string BedLine(const std::string& crop) const;

private:
    const PlayerData& _player;
    const FarmPlots& _plots;
    const GameInstantiator& _instantiator;
    const ILocalizationService& _texts;
};

} // namespace Quorvel::Tillwick
