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

// The player's coupon, which makes some packs of gems bigger for some days. There is at most one.
// CouponLifecycle creates it on the main farm, and it applies on all farms.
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

    // The player's coupon, claimed or not, or null.
    std::shared_ptr<CouponProgress> Current() const;
    Kiln::ReadOnlyProperty<CouponStatus> Status() const { return _status; }
    std::int64_t SecondsUntilEnd() const;
    // Whether the player has received this campaign's coupon, which is given only once.
    bool IsConsumed(const std::string& campaignId) const;
    LiveCampaignSource LiveCampaign() const;

    // For scenes. BonusText stays the same when the coupon has ended.
    Kiln::Stream<bool> IsActive() const;
    Kiln::Stream<std::string> BonusText() const;
    Kiln::Stream<std::string> TimeLeft() const;

    // These return whether they have changed anything.
    bool Create(const Campaign& campaign, const std::string& segment);
    bool Claim();
    bool RetireExpired();

    // Returns what the coupon adds to a pack that is bought now.
    std::optional<CouponGrant> CreateGrantIfEligible(const IAPItem& item) const;

private:
    std::vector<std::shared_ptr<CouponProgress>> FindAll() const;
    void DropDebugInstances();
    void RetireDuplicates();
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
    Kiln::Property<CouponStatus> _status;
    Kiln::Property<std::int64_t> _secondsLeft;
    Kiln::Subscription _updates;
};

} // namespace Quorvel::Tillwick
