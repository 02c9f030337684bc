/*
 * Fills the album with counters and one card per crop of the main farm. The counters follow the
 * gacha service's properties, while a routine creates the cards over several frames, position by
 * position, and puts each into the container for its rarity. Both lists set up in the scene are
 * read by index, so their order is part of the contract.
 */
#include "Tillwick.Game/progression/FarmMasteryManager.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/cards/shoeboxes/GachaService.h"
#include "Tillwick.Game/config/MainArguments.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/crops/PlotDatasFactory.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"

#include <algorithm>
#include <iterator>

namespace Quorvel::Tillwick {

static const Kiln::Listed<FarmMasteryManager> listed;

void FarmMasteryManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<FarmMasteryManager>(info)
        .Field("Counts", &FarmMasteryManager::_counts)
        .Field("CardContainers", &FarmMasteryManager::_cardContainers)
        .Field("CardPrefab", &FarmMasteryManager::_cardPrefab);
}

void FarmMasteryManager::OnCreated() {
    ShowCounts();
    Play(SetupCards());
}

void FarmMasteryManager::ShowCounts() {
    // The total is read once, while the count before it follows its property: 12 of 30 crops show
    // as "12/30".
    const auto all = "/" + std::to_string(MainCrops().NameToData.Size());
    const Kiln::ReadOnlyProperty<int> counts[] = {_gacha->UnlockedIngredients, _gacha->BronzeIngredients,
                                                  _gacha->SilverIngredients, _gacha->GoldIngredients,
                                                  _gacha->PlatinumIngredients};
    // The order of the counts must match that of the Counts field; at() throws if the scene has
    // fewer texts.
    for (std::size_t i = 0; i < std::size(counts); ++i)
        Add(counts[i].Subscribe(
            [text = _counts.at(i), all](int count) { text->SetText(std::to_string(count) + all); }));
}

Kiln::Routine FarmMasteryManager::SetupCards() {
    constexpr int atATime = 3;
    // Held in a local, so that the loading popup lasts as long as the routine does.
    const auto loading = _game->UI->OpenBlockingLoadingPopUp();
    int made = 0;
    for (const auto& crop : orderedIngredients()) {
        SetupCardImageObject(crop);
        // Pauses for a frame after every third card: ten cards pause after 3, 6 and 9.
        if (++made % atATime == 0) co_await Kiln::Frames(1);
    }
}

const PlotDatas& FarmMasteryManager::MainCrops() const { return *_crops->Create(MainArguments::DEFAULT_ID); }

std::vector<std::string> FarmMasteryManager::orderedIngredients() const {
    std::vector<std::string> crops;
    // Crops at positions outside 1 to 9 get no card.
    for (int position = 1; position <= 9; ++position)
        std::ranges::copy(MainCrops().getPlotNamesForPosition(position), std::back_inserter(crops));
    return crops;
}

void FarmMasteryManager::SetupCardImageObject(const std::string& crop) {
    // The number of the rarity is the index of its container, so a new rarity needs a container at
    // that place.
    const auto rarity = static_cast<std::size_t>(_gacha->RarityOf(crop));
    const auto& card = CardData::Of(_game->Player.CardDatas, crop);
    _instantiator->InstantiateWithObjectContext(_cardPrefab, card, _cardContainers.at(rarity).Get())
        .SetName("Card" + crop);
}

} // namespace Quorvel::Tillwick
