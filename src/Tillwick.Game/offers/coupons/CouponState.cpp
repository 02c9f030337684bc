#include "Tillwick.Game/offers/coupons/CouponState.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Consts.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/boot/clock/ServerTimeSyncRetry.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgressStore.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/offers/coupons/CouponOfferConfig.h"
#include "Tillwick.Game/offers/coupons/CouponProgress.h"
#include "Tillwick.Game/offers/segments/SegmentationService.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/store/IAPItem.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/texts/LocalizeKey.h"

#include <algorithm>
#include <utility>

namespace Quorvel::Tillwick {

static const Kiln::Listed<CouponState> listed;

void CouponState::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<CouponState>(info)
        .Member("TimeLeft", &CouponState::TimeLeft)
        .Member("BonusText", &CouponState::BonusText)
        .Member("IsActive", &CouponState::IsActive);
}

CouponState::CouponState(GameService& game, CampaignProgressStore& store, const IConfigProvider& configs,
                         ICampaignLifecycles& lifecycles, const IServerTimeSync& serverTime,
                         ISaveLoad& saveLoad, ServerTimeSyncRetry& timeRetry,
                         const SegmentationService& segments, const ILocalizationService& texts)
    : CampaignOffer(CouponOfferConfig::FrameworkId, game, store, configs, lifecycles, serverTime, saveLoad),
      _timeRetry(timeRetry), _segments(segments), _texts(texts) {}

// Who has started the game without a connection gets offers as soon as there is one.
void CouponState::Initialize() {
    _timeRetry.Begin();
    KeepUpdating(); // on the farms of events, too: it counts there
}

std::shared_ptr<CouponProgress> CouponState::Current() const {
    return std::static_pointer_cast<CouponProgress>(ActiveInstance().Value());
}

Kiln::Stream<bool> CouponState::IsActive() const {
    return _bonus.Map([](int bonus) { return bonus > 0; });
}

Kiln::Stream<std::string> CouponState::BonusText() const {
    return ActiveInstance().Map([this](const auto& coupon) {
        return coupon ? _texts.Text(LocalizeKey::CouponCardBadge, {Current()->BonusPercent}) : "";
    });
}

void CouponState::Update() {
    CampaignOffer::Update();
    const auto coupon = Current();
    _bonus.Set(coupon && coupon->IsClaimed() && IsTimeSure() ? coupon->BonusPercent : 0);
    const auto state = coupon ? coupon->CampaignId + " " + Kiln::EnumText(coupon->State) : "none";
    if (std::exchange(_loggedState, state) != state) Debug::Log("[Coupon] " + state);
}

bool CouponState::CanCreate(const Campaign& campaign) const {
    const auto& content = campaign.As<CouponOfferConfig>();
    const auto secondsLeft = (campaign.EndTimeUtc - Game.timeService.NowUTC()).TotalSeconds();
    return Game.IsMainLocation() && secondsLeft >= content.MinRemainingSeconds &&
           std::ranges::all_of(content.Requirements,
                               [this](const auto& each) { return each.IsMetBy(Game.Player); });
}

CampaignOffer::Record CouponState::Create(const Campaign& campaign) {
    const auto& content = campaign.As<CouponOfferConfig>();
    const auto coupon =
        std::make_shared<CouponProgress>(campaign.CampaignId, campaign.StartTimeUtc, campaign.EndTimeUtc);
    coupon->OfferId = content.OfferId;
    coupon->SegmentAtCreation = _segments.CurrentSegment.Value();
    coupon->BonusPercent = std::min(content.BonusPercent, CouponProgress::MostPercent);
    coupon->NotificationsEnabled = content.NotificationsEnabled;
    coupon->MinRemainingSeconds = content.MinRemainingSeconds;
    Store.Upsert(coupon);
    return coupon;
}

bool CouponState::Claim() {
    const auto coupon = Current();
    if (!coupon || IsOver(*coupon) || SaveLoad.SuppressPlayerWrites()) return false;
    coupon->State = CouponInstanceState::Claimed;
    SaveLoad.Save(Game.Player, Consts::SaveReasonCoupon);
    Update();
    return true;
}

std::optional<CouponGrant> CouponState::CreateGrantIfEligible(const IAPItem& item) const {
    const auto coupon = Current();
    const bool counts = coupon && _bonus.Value() > 0 && !IsOver(*coupon);
    if (!counts || !EligibleGemPacks::Contains(item)) return std::nullopt;
    const auto gems = CouponMath::BaseGemsOf(item);
    return CouponGrant{coupon->CampaignId,
                       coupon->OfferId,
                       item.BundleId,
                       coupon->BonusPercent,
                       gems,
                       CouponMath::BoostedGems(gems, coupon->BonusPercent),
                       Game.timeService.NowTicks(),
                       coupon->EndUtc.Ticks()};
}

} // namespace Quorvel::Tillwick
