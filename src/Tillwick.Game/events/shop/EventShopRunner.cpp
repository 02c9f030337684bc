/*
 * Sells an item for gems, or sends the player to get more if too few can be spent. A sale takes
 * the price, raises the item's purchase count and grants the rewards within one SaveAsOne call.
 * Rewards of the event group are left out there, since the raised count is what makes them work.
 */
#include "Tillwick.Game/events/shop/EventShopRunner.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Text.h"
#include "Tillwick.Core/Consts.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/money/Funds.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/gems/NotEnoughGemsPopup.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

static std::string NamesOf(const std::vector<Reward>& rewards) {
    std::vector<std::string> names;
    for (const auto& reward : rewards)
        names.push_back(Kiln::EnumText(reward.Type));
    return Kiln::Join(names, ",");
}

void EventShopRunner::Buy(const EventShopItemData& item) {
    // Looked up first, so that an unknown item throws before gems are taken.
    auto& purchases = PurchasesOf(item);
    if (_game.Funds.SpendableGems() < item.Price) return GoForGems(item.Price);
    _saveLoad.SaveAsOne(_game.Player, Consts::SaveReasonEventShop, [&] {
        _game.Funds.SpendFunds(item.Price, CurrencyType::Gem, "EventShop", NamesOf(item.Rewards));
        purchases.PurchasedAmount.Set(purchases.PurchasedAmount.Value() + 1);
        for (const auto& reward : item.Rewards)
            if (!isEventOnlyReward(reward.Type)) _rewards.GiveReward(reward, IncomeType::Event);
    });
}

EventShopPurchaseState& EventShopRunner::PurchasesOf(const EventShopItemData& item) const {
    // Items are matched by ID, so a different object with the same ID finds the same count.
    for (const auto& purchases : _game.CurrentLocation.Purchases)
        if (purchases->ItemData->ID == item.ID) return *purchases;
    throw Kiln::KeyError("Couldn't find event shop item " + item.ID);
}

bool EventShopRunner::isEventOnlyReward(RewardType type) {
    return RewardKind::Of(type).Group == RewardGroup::Event;
}

// Offers gem packs, and then leads back to this shop, unless the player must first choose between two farms.
void EventShopRunner::GoForGems(std::int32_t price) {
    constexpr double pause = 0.1;
    _uiState.MenuOpen.Set(Menu::None);
    // The subscription is kept in a member because the answer may come after this method has
    // returned. The conflict is read only then, not when the popup opens.
    _subscriptions.Add(NotEnoughGemsPopup::Of(_game).OpenUntilLeft(price, pause).Subscribe([this](bool) {
        if (!_game.Player.CloudSyncConflict.Value()) _uiState.MenuOpen.Set(Menu::EventShopMenu);
    }));
}

} // namespace Quorvel::Tillwick
