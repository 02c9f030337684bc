#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Game/campaigns/lifecycle/ILiveCampaigns.h"
#include "Tillwick.Game/offers/coupons/CouponStatus.h"
#include "Tillwick.Game/shop/store/CouponGrant.h"

namespace Kiln {
class ClassInfo;
}

namespace Quorvel {
class IServerTimeSync;
class ITimeService;
} // namespace Quorvel

namespace Quorvel::Tillwick {

class CampaignProgressStore;
class CouponWriteGuard;
class ILocalizationService;
class ISaveLoad;
class KestrunCouponCampaigns;
class PlayerData;

// The player's coupon: for some days, some packs of gems hold more. There is at most one. CouponLifecycle
// finds it on the main farm, and it counts on all of them.
class CouponState : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    static constexpr const char* ExpiredRetireReason = "expired";
    static constexpr const char* DuplicateRetireReason = "duplicate live coupon";

    static void Describe(Kiln::ClassInfo& info);
    CouponState(PlayerData& player, CampaignProgressStore& store, const KestrunCouponCampaigns& campaigns,
                const CouponWriteGuard& writeGuard, const ITimeService& time,
                const IServerTimeSync& serverTime, ISaveLoad& saveLoad, const ILocalizationService& texts);
    void Initialize() override;
    void Dispose() override { _updates.End(); }

    // The coupon that the player has, taken or not, or null.
    std::shared_ptr<CouponProgress> Current() const;
    Kiln::ReadOnlyProperty<CouponStatus> Status() const { return _status; }
    std::int64_t SecondsUntilEnd() const;
    // A player gets each campaign's coupon once.
    bool IsConsumed(const std::string& campaignId) const;
    LiveCampaignSource LiveCampaign() const;

    // For scenes. The bonus stays when the coupon has ended.
    Kiln::Stream<bool> IsActive() const;
    Kiln::Stream<std::string> BonusText() const;
    Kiln::Stream<std::string> TimeLeft() const;

    // These answer whether they have done it.
    bool Create(const Campaign& campaign, const std::string& segment);
    bool Claim(); // the player takes it
    bool RetireExpired();

    // What it adds to a pack that is bought now.
    std::optional<CouponGrant> CreateGrantIfEligible(const IAPItem& item) const;

private:
    std::vector<std::shared_ptr<CouponProgress>> FindAll() const;
    void DropDebugInstances() const;
    void RetireDuplicates() const;
    void RemoveWithdrawn();
    CouponStatus StatusNow() const;
    void SaveAndRefresh();

    PlayerData& _player;
    CampaignProgressStore& _store;
    const KestrunCouponCampaigns& _campaigns;
    const CouponWriteGuard& _writeGuard;
    const ITimeService& _time;
    const IServerTimeSync& _serverTime;
    ISaveLoad& _saveLoad;
    const ILocalizationService& _texts;
    const Kiln::Property<CouponStatus> _status;
    const Kiln::Property<std::int64_t> _secondsLeft;
    Kiln::Subscription _updates;
};

} // namespace Quorvel::Tillwick
