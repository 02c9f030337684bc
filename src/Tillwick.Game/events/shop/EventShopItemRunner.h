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

// One thing that the shop of the shown event sells: whether it can be had now, and what views tell about it.
class EventShopItemRunner {
public:
    // Makes one for each thing, and keeps it as long as the farm is shown.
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

    const Kiln::ReadOnlyProperty<int> AmountLeft;   // the largest number where there is no end of it
    const Kiln::ReadOnlyProperty<bool> IsAvailable; // it is sold now, some are left, and it would help
    const Kiln::ReadOnlyProperty<bool> IsVisible;   // a sold-out one stays for a second
    Kiln::Stream<bool> BecomesUnAvailable() const { return WhenGone(IsAvailable); }
    Kiln::Stream<bool> ItemPurchased() const; // each time
    Kiln::Stream<bool> CanAfford() const;

    // Unless it isn't available any more.
    void Buy();

    // What it is
    Kiln::Stream<std::string> TitleText() const;
    Kiln::Stream<std::string> LocKeyDescription() const;
    Kiln::Stream<std::string> TypeDescription() const; // of all of its kind
    Kiln::Stream<std::string> ArtPath() const;         // of the template with its picture
    Kiln::Stream<BigDouble> RewardAmount() const;      // how much the first reward is now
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
