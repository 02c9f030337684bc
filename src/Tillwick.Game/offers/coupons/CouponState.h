#pragma once

#include "Tillwick.Game/offers/CampaignOffer.h"
#include "Tillwick.Game/offers/CouponGrant.h"

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

class CouponProgress;
class ILocalizationService;
class SegmentationService;
class ServerTimeSyncRetry;

// The player's coupon: for some days, some packs of gems hold more. It is found on the main farm, and counts
// on all of them.
class CouponState : public CampaignOffer {
public:
    static void Describe(Kiln::ClassInfo& info);
    CouponState(GameService& game, CampaignProgressStore& store, const IConfigProvider& configs,
                ICampaignLifecycles& lifecycles, const IServerTimeSync& serverTime, ISaveLoad& saveLoad,
                ServerTimeSyncRetry& timeRetry, const SegmentationService& segments,
                const ILocalizationService& texts);
    void Initialize() override;

    // The coupon that the player has, taken or not, or null.
    std::shared_ptr<CouponProgress> Current() const;
    // The player takes it. Answers false when there is none any more.
    bool Claim();
    // By how many percent the packs are bigger now, or 0.
    Kiln::ReadOnlyProperty<int> Bonus() const { return _bonus; }
    Kiln::Stream<bool> IsActive() const;
    // The same as a text, also before it is taken.
    Kiln::Stream<std::string> BonusText() const;
    // What it adds to a pack that is bought now.
    std::optional<CouponGrant> CreateGrantIfEligible(const IAPItem& item) const;

protected:
    void Update() override;
    bool CanCreate(const Campaign& campaign) const override;
    Record Create(const Campaign& campaign) override;

private:
    ServerTimeSyncRetry& _timeRetry;
    const SegmentationService& _segments;
    const ILocalizationService& _texts;
    const Kiln::Property<int> _bonus;
    std::string _loggedState = "none";
};

} // namespace Quorvel::Tillwick
