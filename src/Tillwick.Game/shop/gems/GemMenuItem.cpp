#include "Tillwick.Game/shop/gems/GemMenuItem.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/gems/GemShopManager.h"
#include "Tillwick.Game/shop/page/MainShopSection.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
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
        .Field("PopularRibbon", &GemMenuItem::_popularRibbon)
        .Field("OnBought", &GemMenuItem::OnBought)
        .Operation("Buy", &GemMenuItem::Buy);
}

Kiln::SceneObject& GemMenuItem::MakeRow(const MainShopSection& section, const GemItem& item,
                                        const char* row) {
    return section.MakeRow(row, [&](Kiln::Container& container) { container.BindInstance(item); });
}

void GemMenuItem::OnCreated() {
    Object().SetName(_item->ProductID);
    _title->SetText(_texts->Text(_item->Title));
    _price->SetText(std::to_string(_item->Price));
    _picture->SetPicture({"GemItems/" + _item->ProductID});
    if (_popularRibbon) _popularRibbon->SetActive(_item->ProductID == PopularProductId);
    Add(_shop->AmountOf(*_item).Subscribe([this](const std::string& amount) { ShowAmount(amount); }));
    Add(_shop->OnGemItemPurchased.Subscribe([this](const GemItem& bought) {
        if (bought.ProductID == _item->ProductID) OnBought.Raise();
    }));
    Add(_player->UnlockedGoldenItemIDs.Count().Subscribe([this](std::size_t) { ShowBadge(); }));
}

void GemMenuItem::ShowAmount(const std::string& amount) {
    _rewardText->SetText(_texts->Text(_item->RewardText, {amount}));
    _price->SetReady(amount != "0"); // nobody pays for nothing
}

void GemMenuItem::ShowBadge() {
    const auto golden = Kiln::EnumText(_item->worldObject);
    const bool isNew = _item->worldObject != ObType::None && !_player->UnlockedGoldenItemIDs.Contains(golden);
    _badge->Object().SetActive(isNew);
    if (isNew) _badge->SetPicture({"golden/" + golden});
}

void GemMenuItem::Buy() { _shop->BuyGemItem(*_item); }

} // namespace Quorvel::Tillwick
