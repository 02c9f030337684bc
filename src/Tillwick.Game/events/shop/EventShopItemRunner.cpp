/*
 * Combines sale time, remaining stock and usefulness into the availability of one shop item, and
 * supplies the streams that views bind to. The constructor looks up the item's purchase count in
 * the shop and derives the other states from it, from the clock and from the farm's plots. Buy
 * passes the sale on to the shop, which raises that same count, so AmountLeft, IsAvailable and
 * ItemPurchased follow without further calls. The item and the services are held by reference and
 * must outlive the runner.
 */
#include "Tillwick.Game/events/shop/EventShopItemRunner.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Game/events/shop/EventShopRunner.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

#include <algorithm>
#include <limits>

namespace Quorvel::Tillwick {

static const Kiln::Listed<EventShopItemRunner> listed;

void EventShopItemRunner::Describe(Kiln::ClassInfo& info) {
    using R = EventShopItemRunner;
    Kiln::Class<R>(info)
        .Member("AmountLeft", &R::AmountLeft)
        .Member("IsAvailable", &R::IsAvailable)
        .Member("BecomesUnAvailable", &R::BecomesUnAvailable)
        .Member("IsVisible", &R::IsVisible)
        .Member("ItemPurchased", &R::ItemPurchased)
        .Member("CanAfford", &R::CanAfford)
        .Member("TitleText", &R::TitleText)
        .Member("LocKeyDescription", &R::LocKeyDescription)
        .Member("TypeDescription", &R::TypeDescription)
        .Member("ArtPath", &R::ArtPath)
        .Member("RewardAmount", &R::RewardAmount)
        .Member("RewardAmountText", &R::RewardAmountText)
        .Member("Price", &R::Price)
        .Member("PriceText", &R::PriceText)
        .Member("AmountLeftText", &R::AmountLeftText)
        .Member("TimeLeftString", &R::TimeLeftString)
        .Member("TimeLeftSeconds", &R::TimeLeftSeconds)
        .Member("TimeToStartSeconds", &R::TimeToStartSeconds)
        .Member("IsTimeLimited", &R::IsTimeLimited)
        .Member("IsAmountLimited", &R::IsAmountLimited)
        .Operation("Buy", &R::Buy);
}

// With an inventory of 3 and 1 purchase, 2 are left. The max keeps the result at 0 if the count
// exceeds the inventory, such as 5 of 3.
static Kiln::ReadOnlyProperty<int> Left(const EventShopPurchaseState& purchases) {
    const int inventory = purchases.ItemData->Inventory;
    if (inventory < 0) return Kiln::Property(std::numeric_limits<int>::max());
    return purchases.PurchasedAmount.Map([inventory](int bought) { return std::max(0, inventory - bought); })
        .ToProperty();
}

// Members are initialized in the order of their declaration, and this chain depends on it:
// AmountLeft reads Purchases, IsAvailable reads Time and AmountLeft, and IsVisible reads
// IsAvailable. makesSenseToBuy runs before _shop and the members after it are set, so it may use
// only ItemData and its argument. PurchasesOf throws if the shop doesn't list the item.
EventShopItemRunner::EventShopItemRunner(const EventShopItemData& item, const EventState& farm,
                                         EventShopRunner& shop, const PlayerData& player,
                                         const FarmPlots& plots, const RewardService& rewards,
                                         const ILocalizationService& texts, const ITimeService& time)
    : ItemData(item), Purchases(shop.PurchasesOf(item)),
      Time(farm, time, item.StartTimeSeconds, item.EndTimeSeconds), AmountLeft(Left(Purchases)),
      IsAvailable(
          Kiln::CombineLatest(Time.IsNow(), AmountLeft, makesSenseToBuy(plots),
                              [](bool isNow, int left, bool helps) { return isNow && left > 0 && helps; })
              .ToProperty()),
      IsVisible(DelayHiding(IsAvailable, 1).ToProperty()), _shop(shop), _player(player), _rewards(rewards),
      _texts(texts) {}

Kiln::Stream<bool> EventShopItemRunner::ItemPurchased() const {
    // A property first sends its present value. Skipping it keeps old purchases from looking like
    // a new one.
    return Purchases.PurchasedAmount.Skip(1).Map([](int) { return true; });
}

Kiln::Stream<bool> EventShopItemRunner::CanAfford() const {
    // Distinct lets a value through only when the gems cross the price: at a price of 50, going
    // from 60 to 55 sends nothing, and 49 sends false.
    return _player.Gems.Map([price = ItemData.Price](BigDouble gems) { return gems >= price; }).Distinct();
}

void EventShopItemRunner::Buy() {
    if (!IsAvailable.Value()) return;
    // A player who has to get gems first comes back to this item.
    if (_player.Gems.Value() < ItemData.Price) _shop.ItemRunnerToScrollTo.Set(this);
    // This runs even when gems are short, because the shop then offers gems instead of selling.
    // The scroll target is set before, as that offer closes the menu.
    _shop.Buy(ItemData);
}

// Availability

Kiln::Stream<bool> EventShopItemRunner::makesSenseToBuy(const FarmPlots& plots) const {
    // The count only triggers a new check; its value isn't used. Every reward must be useful, so
    // one useless reward takes the whole bundle off sale. all_of is true for an empty list, hence
    // the separate test.
    return plots.UnlockedPlots.Count().Map([&rewards = ItemData.Rewards, &plots](std::size_t) {
        const auto isUseful = [&](const Reward& reward) { return willProvideValue(reward, plots); };
        return !rewards.empty() && std::ranges::all_of(rewards, isUseful);
    });
}

// Whether the reward is of any use. One that opens beds isn't if they are open already, or if the next one is
// the first, which is free.
bool EventShopItemRunner::willProvideValue(const Reward& reward, const FarmPlots& plots) {
    if (reward.Type == RewardType::openPlotsNext) return plots.CountLocked(1) == 0 && plots.CountLocked() > 0;
    if (reward.Type == RewardType::openPlotsFromStart) return plots.CountLocked(reward.IntAmount()) > 0;
    return true;
}

// Texts and pictures

Kiln::Stream<std::string> EventShopItemRunner::TitleText() const {
    return Kiln::Just(_texts.Text("Eventshop.Item.Title." + ItemData.LocKey));
}

Kiln::Stream<std::string> EventShopItemRunner::LocKeyDescription() const {
    return Description(ItemData.LocKey);
}

Kiln::Stream<std::string> EventShopItemRunner::TypeDescription() const { return Description(ItemData.Type); }

// The text may contain the present amount of the first reward.
Kiln::Stream<std::string> EventShopItemRunner::Description(const std::string& key) const {
    // The key is captured by copy, since the stream can outlive the reference passed in.
    return RewardAmountText().Map([this, key](const std::string& amount) {
        return _texts.Text("Eventshop.Item.Description." + key, {amount});
    });
}

Kiln::Stream<std::string> EventShopItemRunner::ArtPath() const {
    return Kiln::Just("Events/EventShop/ItemArt/" + ItemData.LocKey);
}

Kiln::Stream<BigDouble> EventShopItemRunner::RewardAmount() const {
    // The item needs at least one reward: at() throws on an empty list, already when the stream is
    // requested. Both descriptions and RewardAmountText pass through here too.
    return _rewards.RewardAmount(ItemData.Rewards.at(0), IncomeType::Event);
}

Kiln::Stream<std::string> EventShopItemRunner::RewardAmountText() const {
    return RewardAmount().Map([](BigDouble amount) { return PlayerNumbers::Amount(amount); });
}

Kiln::Stream<std::int32_t> EventShopItemRunner::Price() const { return Kiln::Just(ItemData.Price); }

Kiln::Stream<std::string> EventShopItemRunner::PriceText() const {
    return Kiln::Just(std::to_string(ItemData.Price));
}

Kiln::Stream<bool> EventShopItemRunner::IsAmountLimited() const { return Kiln::Just(ItemData.Inventory > 0); }

Kiln::Stream<std::string> EventShopItemRunner::AmountLeftText() const {
    return AmountLeft.Map([this](int left) { return _texts.Text("Eventshop.AmountLeft", {left}); });
}

std::shared_ptr<EventShopItemRunner>
EventShopItemRunner::Factory::CreateNew(const std::shared_ptr<const EventShopItemData>& item) {
    return _container.Create<EventShopItemRunner>(*item);
}

} // namespace Quorvel::Tillwick
