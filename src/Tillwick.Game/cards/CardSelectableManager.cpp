/*
 * Fills one entry of a crop selection and switches it between locked and selectable. OnCreated
 * sets the picture and bonus once, prepares both texts, and lets IsSelectable follow the card's
 * highest level. A single subscription then updates name, button, padlock and colour together, so
 * they can't disagree.
 */
#include "Tillwick.Game/cards/CardSelectableManager.h"

#include "Kiln/motion/Animator.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Game/cards/CardBonus.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/crops/PlotDatas.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<CardSelectableManager> listed;

void CardSelectableManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<CardSelectableManager>(info)
        .Field("Picture", &CardSelectableManager::_picture)
        .Field("Name", &CardSelectableManager::_name)
        .Field("Button", &CardSelectableManager::_button)
        .Field("Padlock", &CardSelectableManager::_padlock)
        .Field("Bonus", &CardSelectableManager::_bonus)
        .Field("Unknown", &CardSelectableManager::_unknown)
        .Member("IsSelectable", &CardSelectableManager::IsSelectable);
}

void CardSelectableManager::OnCreated() {
    _picture->SetPicture({_card->IngredientName});
    ShowBonus();
    // Null if the farm's plot data doesn't have this crop. Like a legendary crop, it then shows
    // its own name while locked, not the general text.
    const auto* crop = _game->Plots.PlotData.NameToData.Find(_card->IngredientName);
    // Legendary crops aren't in shoeboxes until the player has a piece of them.
    const bool isInShoeboxes = crop && (*crop)->Rarity != PlotRarity::legendary;
    const auto name = _texts->Text(PlotData::NameKey(_card->IngredientName));
    const auto lockedText = isInShoeboxes ? _texts->Text("CropSelectionMenu.Locked") : name;
    // CurrentCardLevel never falls, so a crop that has become selectable stays so.
    IsSelectable.Follow(
        _card->CurrentCardLevel.Map([](CardLevel level) { return level != CardLevel::Locked; }));
    Add(IsSelectable.Subscribe([=, this](bool selectable) {
        _name->SetText(selectable ? name : lockedText);
        _button->SetInteractable(selectable);
        _padlock->SetActive(!selectable);
        _picture->SetColour(selectable ? Kiln::Colour() : _unknown);
    }));
    // Listens to presses on the button's object, because a locked card has to answer them although
    // its button isn't interactable.
    Add(Kiln::PointerDowns(_button->Object()).Subscribe([this](const Kiln::PointerEvent&) {
        if (!_button->Interactable) _padlock->Get<Kiln::Animator>()->Play("Refuse");
    }));
}

// Event farms have no bonus.
void CardSelectableManager::ShowBonus() {
    // Read once, when the entry is created: later changes of the card don't update this label.
    const auto percent =
        _game->IsMainLocation()
            ? BonusPercentage(_card->AchievedLevel.Value(), _card->PlatinumLevels.Value(), _game->settings)
            : 0;
    _bonus->Object().Parent()->SetActive(percent > 0);
    _bonus->SetText("+" + PlayerNumbers::Percent(percent));
}

} // namespace Quorvel::Tillwick
