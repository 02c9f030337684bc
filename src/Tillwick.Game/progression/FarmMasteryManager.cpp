#include "Tillwick.Game/progression/FarmMasteryManager.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/boot/MainArguments.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/cards/shoeboxes/GachaService.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/plots/PlotDatasFactory.h"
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

void FarmMasteryManager::Init(const GameService& game, const GachaService& gacha, PlotDatasFactory& crops,
                              const GameInstantiator& instantiator) {
    _game = &game;
    _gacha = &gacha;
    _crops = crops.Create(MainArguments::DEFAULT_ID).get();
    _instantiator = &instantiator;
    const auto all = "/" + std::to_string(_crops->NameToData.Size());
    const Kiln::Property<int> counts[] = {gacha.UnlockedIngredients, gacha.BronzeIngredients,
                                          gacha.SilverIngredients, gacha.GoldIngredients,
                                          gacha.PlatinumIngredients};
    for (std::size_t i = 0; i < std::size(counts); ++i)
        Object().Add(counts[i].Subscribe(
            [text = _counts.at(i), all](int count) { text->SetText(std::to_string(count) + all); }));
}

Kiln::Routine FarmMasteryManager::SetupCards() {
    constexpr int atATime = 3;
    const auto loading = _game->UI->OpenBlockingLoadingPopUp();
    int made = 0;
    for (const auto& crop : orderedIngredients()) {
        SetupCardImageObject(crop);
        if (++made % atATime == 0) co_await Kiln::Frames(1);
    }
}

std::vector<std::string> FarmMasteryManager::orderedIngredients() const {
    std::vector<std::string> crops;
    for (int position = 1; position <= 9; ++position)
        std::ranges::copy(_crops->getPlotNamesForPosition(position), std::back_inserter(crops));
    return crops;
}

void FarmMasteryManager::SetupCardImageObject(const std::string& crop) {
    const auto rarity = static_cast<std::size_t>(_gacha->RarityOf(crop));
    auto& card = _instantiator->InstantiateWithSubContext(
        _cardPrefab,
        [&](Kiln::Container& container) {
            container.BindInstance(CardData::Of(_game->Player.CardDatas, crop));
        },
        _cardContainers.at(rarity).Get());
    card.SetName("Card" + crop);
}

} // namespace Quorvel::Tillwick
