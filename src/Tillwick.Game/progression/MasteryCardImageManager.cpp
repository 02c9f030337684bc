/*
 * Builds preview cards with extra levels for a crop, and the text about the bed it needs. The
 * preview works on a temporary copy of the card data.
 */
#include "Tillwick.Game/progression/MasteryCardImageManager.h"

#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

namespace Quorvel::Tillwick {

Kiln::SceneObject&
MasteryCardImageManager::GetOriginalPlotObjectWithLevelsAdded(const std::string& crop, int levels,
                                                              Kiln::SceneObject& parent) const {
    const auto data = GetTempCardData(crop);
    // The levels are added before the card is created, so that it starts out with the raised data.
    data->AddCardLevels(levels);
    auto& card = _instantiator.InstantiateWithObjectContext("Cards/Card", data, &parent);
    card.SetName("Card" + crop);
    return card;
}

std::shared_ptr<CardData> MasteryCardImageManager::GetTempCardData(const std::string& crop) const {
    const auto& own = *CardData::Of(_player.CardDatas, crop);
    // Passes the current values, not the player's own properties, so that adding levels leaves the
    // save alone.
    return std::make_shared<CardData>(crop, own.CardLevels.Value(), own.PlatinumLevels.Value(),
                                      own.UnlockedPieces.Items());
}

std::string MasteryCardImageManager::BedLine(const std::string& crop) const {
    const int bed = _plots.BedToOpenFor(crop);
    // The line break belongs to the result, so a caller can append it without checking whether it
    // is empty.
    return bed > 0 ? "\n" + _texts.Text("brusk.bundle.levelup.bed", {bed}) : "";
}

} // namespace Quorvel::Tillwick
