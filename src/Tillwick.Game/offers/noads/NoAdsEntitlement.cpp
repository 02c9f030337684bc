#include "Tillwick.Game/offers/noads/NoAdsEntitlement.h"

#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/ads/RewardedLoadPolicy.h"
#include "Tillwick.Game/offers/noads/NoAdsSkus.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/store/IAPItem.h"
#include "Tillwick.Game/shop/store/PurchaseNote.h"

#include <algorithm>

namespace Quorvel::Tillwick {

NoAdsEntitlement::NoAdsEntitlement(PlayerData& player, const ITimeService& time,
                                   RewardedLoadPolicy& loadPolicy)
    : _player(player), _time(time), _loadPolicy(loadPolicy), _isActive(HasDaysLeft()), _status(StatusNow()) {
    GrantWhatIsOwned();
}

void NoAdsEntitlement::GrantWhatIsOwned() {
    for (const auto& id : _player.OwnedDurableBundleIDs) {
        const auto item = NoAdsSkus::TryGetProductByBundleId(id);
        if (item && NoAdsSkus::IsLifetime(*item)) Grant({.Slot = NoAdsSlot::Lifetime}, "");
    }
}

void NoAdsEntitlement::Initialize() {
    _clock = Kiln::Timer(0, 1).Subscribe([this](std::int64_t) { Refresh(); });
}

std::optional<NoAdsPackage> NoAdsEntitlement::PackageOf(const IAPItem& item, const PurchaseNote* note,
                                                        bool isRestored) const {
    const auto& known = _player.NoAds.LastKnown;
    const auto offered = known.find(item.StoreProductId);
    auto package = note ? note->NoAds : std::nullopt;
    if (!package && offered != known.end()) package = offered->second;
    if (!package && NoAdsSkus::IsLifetime(item)) package = {.Slot = NoAdsSlot::Lifetime};
    if (package && item.NoAdsGems) package->Gems = *item.NoAdsGems;
    if (package && isRestored) package->Gems = 0; // the first delivery has already given them
    return package;
}

// Days add up, but nothing is added after a lifetime package. When a farm from the cloud replaces this one,
// payments may be delivered again. They add no days, because the new farm already has them.
void NoAdsEntitlement::Grant(const NoAdsPackage& package, const std::string& transactionId) {
    const auto lastEnd = _player.NoAds.Last().EndUtc;
    if (lastEnd == NoAdsGrant::Never) return;
    const auto begin = std::max(lastEnd, _time.NowTicks());
    const auto end =
        package.Slot == NoAdsSlot::Lifetime ? NoAdsGrant::Never : begin + package.Days * Kiln::ticksPerDay;
    _player.NoAds.Add({package, transactionId, end});
    Refresh();
}

bool NoAdsEntitlement::HasDaysLeft() const { return _time.NowTicks() < _player.NoAds.Last().EndUtc; }

// The days of one package begin after those of the others, but a lifetime package counts at once.
std::string NoAdsEntitlement::StatusNow() const {
    const auto& record = _player.NoAds;
    if (record.Last().EndUtc == NoAdsGrant::Never) return NoAdsSlotKeys::ToKey(NoAdsSlot::Lifetime);
    const auto active = std::ranges::find_if(
        record.Grants, [now = _time.NowTicks()](const auto& grant) { return now < grant.EndUtc; });
    return active == record.Grants.end() ? "none" : NoAdsSlotKeys::ToKey(active->Package.Slot);
}

void NoAdsEntitlement::Refresh() {
    _isActive.Set(HasDaysLeft());
    _status.Set(StatusNow());
    _loadPolicy.Allowed.Set(_player.NoAds.Last().EndUtc != NoAdsGrant::Never);
    for (auto& grant : _player.NoAds.Grants) {
        if (grant.IsEndTold || _time.NowTicks() < grant.EndUtc) continue;
        grant.IsEndTold = true;
        Expired.Publish(grant);
    }
}

} // namespace Quorvel::Tillwick
