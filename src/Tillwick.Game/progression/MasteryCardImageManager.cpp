#include "Tillwick.Game/progression/MasteryCardImageManager.h"

#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

Kiln::SceneObject&
MasteryCardImageManager::GetOriginalPlotObjectWithLevelsAdded(const std::string& crop, int levels,
                                                              Kiln::SceneObject& parent) const {
    const auto data = GetTempCardData(crop);
    AddCardLevels(*data, levels);
    auto& card = _instantiator.InstantiateWithSubContext(
        "Cards/Card", [&](Kiln::Container& container) { container.BindInstance(data); }, &parent);
    card.SetName("Card" + crop);
    return card;
}

std::shared_ptr<CardData> MasteryCardImageManager::GetTempCardData(const std::string& crop) const {
    const auto& own = *CardData::Of(_player.CardDatas, crop);
    auto card = std::make_shared<CardData>(crop);
    card->CardLevels.Set(own.CardLevels.Value());
    card->PlatinumLevels.Set(own.PlatinumLevels.Value());
    for (const int piece : own.UnlockedPieces)
        card->UnlockedPieces.Add(piece);
    return card;
}

void MasteryCardImageManager::AddCardLevels(const CardData& card, int levels) {
    for (int i = 0; i < levels; ++i)
        card.LevelUp();
}

} // namespace Quorvel::Tillwick
