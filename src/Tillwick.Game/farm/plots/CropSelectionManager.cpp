/*
 * Fills the menu in which the player chooses a crop for a plot. Each time it is enabled, it
 * removes the old cards and builds new ones for the plot in SelectCropForPlot, which has to be set
 * beforehand. A tap on a card leads to SelectCrop, which clears that selection, has the plot
 * unlocked with the crop and closes the menu one frame later.
 */
#include "Tillwick.Game/farm/plots/CropSelectionManager.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/controls/Button.h"
#include "Kiln/input/Input.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/log/Debuggable.h"
#include "Tillwick.Core/scene/SceneBinding.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/crops/PlotDatas.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<CropSelectionManager> listed;

void CropSelectionManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<CropSelectionManager>(info)
        .Field("selectableCardPrefab", &CropSelectionManager::_selectableCardPrefab)
        .Field("cardContainer", &CropSelectionManager::_cardContainer)
        .Field("m_cardTitle", &CropSelectionManager::_cardTitle);
}

void CropSelectionManager::OnEnabled() {
    Kiln::Input::Current().strayTaps.AwaitPause(); // a quick second tap on the bed doesn't choose yet
    RXExt::DestroyAndNotifyChildren(*_cardContainer);
    const auto plot = _game->Plots.SelectCropForPlot.Value();
    // Without a selected plot the menu stays empty, as the old cards are removed first.
    if (!plot) return;
    const auto defaultCrop = _game->Plots.PlotData.getDefaultPlotNameForPosition(plot->Data->FarmPosition);
    ShowTitle(defaultCrop);
    for (const auto& card : CardsFor(plot->Data->FarmPosition, defaultCrop)) {
        const bool isKnown = card->CurrentCardLevel.Value() != CardLevel::Locked;
        // Has to come before ShowCard, so that the card is built when its crop is already
        // discovered.
        if (card->IngredientName == defaultCrop && !isKnown) card->Discover(); // the default is never locked
        ShowCard(card);
    }
}

void CropSelectionManager::ShowTitle(const std::string& defaultCrop) {
    // A name that isn't in the table leaves the title as it was.
    const auto* crop = _game->Plots.PlotData.NameToData.Find(defaultCrop);
    if (crop)
        _cardTitle->SetText(_texts->Text("CropSelectionMenu." + Kiln::EnumText((*crop)->Rarity) + "Title"));
}

std::vector<std::shared_ptr<CardData>> CropSelectionManager::CardsFor(int position,
                                                                      const std::string& defaultCrop) const {
    const auto names = _game->Plots.PlotData.getPlotNamesForPosition(position);
    std::vector<std::shared_ptr<CardData>> cards;
    for (const auto& card : _game->Player.CardDatas)
        if (std::ranges::find(names, card->IngredientName) != names.end()) cards.push_back(card);
    // false sorts before true, so the default crop comes first and the others follow by name: with
    // default b, the names a, b, c become b, a, c.
    std::ranges::sort(cards, {}, [&](const auto& card) {
        return std::pair(card->IngredientName != defaultCrop, card->IngredientName);
    });
    return cards;
}

void CropSelectionManager::ShowCard(const std::shared_ptr<CardData>& card) {
    auto& object =
        _instantiator->InstantiateWithObjectContext(_selectableCardPrefab, card, _cardContainer.Get());
    object.SetName("Card" + card->IngredientName);
    // The subscription is added to the button rather than to the menu, which outlives its cards.
    auto& button = *object.Get<Kiln::Button>();
    button.Add(
        button.OnClick.Raised().Subscribe([this, name = card->IngredientName](auto) { SelectCrop(name); }));
}

void CropSelectionManager::SelectCrop(const std::string& cropName) {
    const auto plot = _game->Plots.SelectCropForPlot.Value();
    if (!plot) return; // another card was tapped within this frame
    // Cleared before the purchase, so that a second tap finds no plot and can't buy again; the
    // local plot keeps the value for the lines below.
    _game->Plots.SelectCropForPlot.Set({});
    Debuggable::debug(*this, "SelecCrop " + plot->Data->Name + " " + cropName);
    _purchases->ActivateAndUnlockPlotWithCrop(*plot, cropName);
    Add(Kiln::NextFrame().Subscribe([this](auto) { _game->UI->CloseChooseCropMenu("PlotChosen"); }));
}

} // namespace Quorvel::Tillwick
