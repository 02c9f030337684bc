#pragma once

#include "Tillwick.Core/numbers/BigDouble.h"
#include "Tillwick.Game/config/CachingFactory.h"
#include "Tillwick.Game/events/shop/SaleTime.h"

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

class EventShopPurchaseState;
class EventShopRunner;
class FarmPlots;
class ILocalizationService;
class PlayerData;
class RewardService;
struct EventShopItemData;
struct Reward;

// An item in the shop of the shown event: whether it is available, and what views show of it.
class EventShopItemRunner {
public:
    // Creates one runner for each item, and keeps it as long as the farm is shown.
    class Factory;

    static void Describe(Kiln::ClassInfo& info);
    EventShopItemRunner(const EventShopItemData& item, const EventState& farm, EventShopRunner& shop,
                        const PlayerData& player, const FarmPlots& plots, const RewardService& rewards,
                        const ILocalizationService& texts, const ITimeService& time);
    EventShopItemRunner(const EventShopItemRunner&) = delete;
    EventShopItemRunner& operator=(const EventShopItemRunner&) = delete;

    const EventShopItemData& ItemData;
    const EventShopPurchaseState& Purchases;
    const SaleTime Time;

    const Kiln::ReadOnlyProperty<int> AmountLeft;   // the largest int if there is no limit
    const Kiln::ReadOnlyProperty<bool> IsAvailable; // on sale, not sold out, and of use to the player
    const Kiln::ReadOnlyProperty<bool> IsVisible;   // stays true for a second longer
    Kiln::Stream<bool> BecomesUnAvailable() const { return WhenUnavailable(IsAvailable); }
    Kiln::Stream<bool> ItemPurchased() const; // sends true for each purchase
    Kiln::Stream<bool> CanAfford() const;

    // Does nothing if the item is no longer available.
    void Buy();

    // Texts and pictures
    Kiln::Stream<std::string> TitleText() const;
    Kiln::Stream<std::string> LocKeyDescription() const;
    Kiln::Stream<std::string> TypeDescription() const; // the same for all items of its type
    Kiln::Stream<std::string> ArtPath() const;         // path of the template with its picture
    Kiln::Stream<BigDouble> RewardAmount() const;      // present amount of the first reward
    Kiln::Stream<std::string> RewardAmountText() const;
    Kiln::Stream<std::int32_t> Price() const;
    Kiln::Stream<std::string> PriceText() const;
    Kiln::Stream<std::string> AmountLeftText() const;
    Kiln::Stream<std::string> TimeLeftString() const { return Time.TimeLeftString(); }
    Kiln::Stream<std::int64_t> TimeLeftSeconds() const { return Time.TimeLeftSeconds; }
    Kiln::Stream<std::int64_t> TimeToStartSeconds() const { return Time.TimeToStartSeconds; }
    Kiln::Stream<bool> IsTimeLimited() const { return Kiln::Just(Time.IsLimited); }
    Kiln::Stream<bool> IsAmountLimited() const;

private:
    Kiln::Stream<bool> makesSenseToBuy(const FarmPlots& plots) const;
    static bool willProvideValue(const Reward& reward, const FarmPlots& plots);
    Kiln::Stream<std::string> Description(const std::string& key) const;

    EventShopRunner& _shop;
    const PlayerData& _player;
    const RewardService& _rewards;
    const ILocalizationService& _texts;
};

class EventShopItemRunner::Factory
    : public CachingIFactory<std::shared_ptr<const EventShopItemData>, std::shared_ptr<EventShopItemRunner>> {
public:
    explicit Factory(Kiln::Container& container) : _container(container) {}

protected:
    std::shared_ptr<EventShopItemRunner>
    CreateNew(const std::shared_ptr<const EventShopItemData>& item) override;

private:
    Kiln::Container& _container;
};

} // namespace Quorvel::Tillwick
