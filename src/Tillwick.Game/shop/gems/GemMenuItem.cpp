/*
 * Fills a shop row from its GemItem and keeps it up to date. OnCreated sets the fixed parts once,
 * then subscribes to the amount, the purchases and the unlocked golden things, which redraw the
 * text, raise OnBought and update the badge. A tap goes through Buy to GemShopManager, and the
 * result comes back through these subscriptions.
 */
#include "Tillwick.Game/shop/gems/GemMenuItem.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/objects/Class.h"
#include "RxUi/DisclaimerToggle.h"
#include "Tillwick.Game/cards/shoeboxes/ShoeboxAnalytics.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/money/Funds.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/gems/GemShopManager.h"
#include "Tillwick.Game/shop/page/MainShopSection.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/parts/PriceButton.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<GemMenuItem> listed;

static constexpr const char* PopularProductId = "gemPurchasePack10";

void GemMenuItem::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<GemMenuItem>(info)
        .Field("Title", &GemMenuItem::_title)
        .Field("RewardText", &GemMenuItem::_rewardText)
        .Field("Price", &GemMenuItem::_price)
        .Field("Picture", &GemMenuItem::_picture)
        .Field("Badge", &GemMenuItem::_badge)
        .Field("TimeSkipInfoToggle", &GemMenuItem::_timeSkipInfoToggle)
        .Field("PopularRibbon", &GemMenuItem::_popularRibbon)
        .Field("OnBought", &GemMenuItem::OnBought)
        .Operation("Buy", &GemMenuItem::Buy);
}

Kiln::SceneObject& GemMenuItem::MakeRow(const MainShopSection& section, const GemItem& item,
                                        const char* row) {
    // The item is handed over with the row, because the new GemMenuItem looks for it in its
    // container.
    return section.MakeRow(row, item);
}

void GemMenuItem::OnCreated() {
    Object().SetName(_item->ProductID);
    _title->SetText(_texts->Text(_item->Title));
    _price->SetText(std::to_string(_item->Price));
    _picture->SetPicture({"GemItems/" + _item->ProductID});
    // The ribbon and the toggle exist only in some kinds of row, so both are tested before use.
    if (_popularRibbon) _popularRibbon->SetActive(_item->ProductID == PopularProductId);
    Add(_shop->AmountOf(*_item).Subscribe([this](const std::string& amount) { ShowAmount(amount); }));
    // The shop announces the purchases of all items, so each row picks out its own by ProductID.
    Add(_shop->OnGemItemPurchased.Subscribe([this](const GemItem& bought) {
        if (bought.ProductID == _item->ProductID) OnBought.Raise();
    }));
    // The count only signals a change. ShowBadge looks up for itself whether this item's thing is
    // among the unlocked ones.
    Add(_game->Player.UnlockedGoldenItemIDs.Count().Subscribe([this](std::size_t) { ShowBadge(); }));
    if (_timeSkipInfoToggle) ShowInfoOfTimeSkips();
}

// While the explanation of time skips is open, the badge is hidden. The explanation closes when the player
// returns to the shop.
void GemMenuItem::ShowInfoOfTimeSkips() {
    _timeSkipInfoToggle->Object().SetActive(_item->TimeSkipHours() > 0);
    Add(_timeSkipInfoToggle->IsDisclaimerEnabled().Subscribe([this](bool) { ShowBadge(); }));
    Add(_uiState->MenuIdOpen.Subscribe([this](MenuId menu) {
        if (menu == MenuId::FarmImprovementsFullscreen) _timeSkipInfoToggle->Hide();
    }));
}

void GemMenuItem::ShowAmount(const std::string& amount) {
    _rewardText->SetText(_texts->Text(_item->RewardText, {amount}));
    // AmountOf sends "0" when there are no seeds to claim. Items without a number send an empty
    // text, which differs from "0" and leaves them for sale.
    _price->SetReady(amount != "0"); // can't be bought while it brings nothing
}

void GemMenuItem::ShowBadge() {
    // The name of the enum value serves both as the id in the save and as the name of the picture,
    // so renaming a value affects both.
    const auto golden = Kiln::EnumText(_item->worldObject);
    const bool isNew =
        _item->worldObject != ObType::None && !_game->Player.UnlockedGoldenItemIDs.Contains(golden);
    const bool isInfoShown = _timeSkipInfoToggle && _timeSkipInfoToggle->IsDisclaimerEnabled().Value();
    _badge->Object().SetActive(isNew && !isInfoShown);
    if (isNew) _badge->SetPicture({"golden/" + golden});
}

void GemMenuItem::Buy() {
    // Comes before the purchase, so that analytics gets the gems the player had when tapping, not
    // what is left after paying.
    TrackShoeboxTap();
    _shop->BuyGemItem(*_item);
}

void GemMenuItem::TrackShoeboxTap() const {
    if (_item->IsShoeboxGemReward())
        _analytics->TrackItemTapped(
            ShoeboxEventParams::GemTap(_item->ProductID, _game->Funds.SpendableGems(), _item->Price));
}

} // namespace Quorvel::Tillwick
