/*
 * Keeps the player's coupon in the campaign progress store and derives its status, countdown and
 * purchase grant from there. Initialize cleans up the loaded entries, then a timer removes
 * withdrawn coupons and refreshes the streams. Create, Claim, RetireExpired and RemoveWithdrawn
 * share one path: check the write guard and their own conditions, change the record, then save and
 * refresh. Readers look the coupon up again through Current instead of holding on to it.
 */
#include "Tillwick.Game/offers/coupons/CouponState.h"

#include "Kiln/base/Text.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Consts.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/network/IServerTimeSync.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/campaigns/DebugCampaignIds.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgressStore.h"
#include "Tillwick.Game/offers/coupons/CouponWriteGuard.h"
#include "Tillwick.Game/offers/coupons/campaigns/CouponOfferConfig.h"
#include "Tillwick.Game/offers/coupons/campaigns/KestrunCouponCampaigns.h"
#include "Tillwick.Game/offers/coupons/window/CouponCountdownFormat.h"
#include "Tillwick.Game/shop/store/IAPItem.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/texts/LocalizeKey.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<CouponState> listed;

void CouponState::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<CouponState>(info)
        .Member("TimeLeft", &CouponState::TimeLeft)
        .Member("BonusText", &CouponState::BonusText)
        .Member("IsActive", &CouponState::IsActive);
}

CouponState::CouponState(PlayerData& player, CampaignProgressStore& store,
                         const KestrunCouponCampaigns& campaigns, const CouponWriteGuard& writeGuard,
                         const ITimeService& time, const IServerTimeSync& serverTime, ISaveLoad& saveLoad,
                         const ILocalizationService& texts)
    : _player(player), _store(store), _campaigns(campaigns), _writeGuard(writeGuard), _time(time),
      _serverTime(serverTime), _saveLoad(saveLoad), _texts(texts) {}

// Checks once a second: coupons change rarely, and a short delay doesn't matter.
void CouponState::Initialize() {
    // Must run before the duplicates are retired. Otherwise a debug coupon with the latest end
    // could be the one that is kept, and the real one would be retired.
    DropDebugInstances();
    RetireDuplicates();
    _updates = Kiln::Timer(0, 1).Subscribe([this](std::int64_t) {
        // Comes first, so that the status and the countdown of the same tick already reflect the
        // removal.
        RemoveWithdrawn();
        _status.Set(StatusNow());
        _secondsLeft.Set(SecondsUntilEnd());
    });
}

// The coupon

std::vector<std::shared_ptr<CouponProgress>> CouponState::FindAll() const {
    return _store.All<CouponProgress>(CouponOfferConfig::FrameworkId);
}

// Of several coupons, returns the one that ends last.
std::shared_ptr<CouponProgress> CouponState::Current() const {
    // Returns null if there are none. If two end at the same time, the first in the store's order
    // wins, so repeated calls agree as long as that order stays the same.
    const auto all = FindAll();
    const auto last = std::ranges::max_element(all, {}, [](const auto& coupon) { return coupon->EndUtc; });
    return last == all.end() ? nullptr : *last;
}

// A retired campaign counts as used because its entry stays in the store. Removing the entry makes
// the campaign available again.
bool CouponState::IsConsumed(const std::string& campaignId) const { return _store.Contains(campaignId); }

void CouponState::DropDebugInstances() {
    // Entries of other campaign types and tombstones are left alone.
    const auto dropped = _store.PruneWhere([](const CampaignProgressEnvelope& entry) {
        return entry.FrameworkId == CouponOfferConfig::FrameworkId && !entry.IsTombstone() &&
               DebugCampaignIds::IsDebug(entry.CampaignId);
    });
    if (!dropped.empty())
        Debug::LogWarningFormat("[Coupon] Dropped {0} debug instance(s) outside development builds",
                                dropped.size());
}

void CouponState::RetireDuplicates() {
    const auto all = FindAll();
    if (all.size() < 2) return;
    // Current can't be null here, since at least two coupons were found.
    const auto kept = Current()->CampaignId;
    std::vector<std::string> retired;
    // The loop runs over its own list, so retiring entries in the store doesn't disturb it. The
    // log names just those that the store really retired.
    for (const auto& coupon : all)
        if (coupon->CampaignId != kept && _store.Retire(coupon->CampaignId, DuplicateRetireReason))
            retired.push_back(coupon->CampaignId);
    Debug::LogErrorFormat("[Coupon] {0} live coupons loaded; kept '{1}', retired {2}", all.size(), kept,
                          Kiln::Join(retired, ", "));
}

// Leaves no trace in the save, so that the player gets the coupon again when the campaign comes back.
void CouponState::RemoveWithdrawn() {
    const auto coupon = Current();
    // While writes are blocked, a withdrawn coupon stays; the timer tries again a second later.
    if (!coupon || _writeGuard.AreWritesBlocked() || !_campaigns.IsWithdrawn(coupon->CampaignId)) return;
    _store.Remove(coupon->CampaignId);
    SaveAndRefresh();
}

bool CouponState::Create(const Campaign& campaign, const std::string& segment) {
    // Checked here again, whatever the caller has tested, so that there is at most one coupon and
    // no campaign is used twice. An ended coupon also stands in the way until it is retired.
    if (!campaign.IsOn(_time.NowUTC()) || _writeGuard.AreWritesBlocked() ||
        !_serverTime.IsServerTimeSyncedThisSession().Value() || Current() || IsConsumed(campaign.CampaignId))
        return false;
    _store.Upsert(std::make_shared<CouponProgress>(campaign, segment));
    SaveAndRefresh();
    return true;
}

bool CouponState::Claim() {
    const auto coupon = Current();
    // The coupon's own Claim must stay last, because it changes the record. If a later condition
    // failed, the coupon would be claimed in memory without being saved. At exactly EndUtc it is
    // too late to claim.
    if (!coupon || _writeGuard.AreWritesBlocked() || _time.NowUTC() >= coupon->EndUtc || !coupon->Claim())
        return false;
    SaveAndRefresh();
    return true;
}

// The retired campaign stays in the save, so that the player doesn't get its coupon twice.
bool CouponState::RetireExpired() {
    const auto coupon = Current();
    // Needs the server's confirmed time, because retiring uses up the campaign for good: a wrong
    // device clock could otherwise end a coupon early.
    if (!coupon || _writeGuard.AreWritesBlocked() || _time.NowUTC() < coupon->EndUtc ||
        !_serverTime.IsServerTimeSyncedThisSession().Value())
        return false;
    _store.Retire(coupon->CampaignId, ExpiredRetireReason);
    SaveAndRefresh();
    return true;
}

// Refreshes the status at once, so that a claim or a new coupon shows without waiting for the
// timer. The countdown isn't touched and follows at the next tick.
void CouponState::SaveAndRefresh() {
    _saveLoad.Save(_player, Consts::SaveReasonCoupon);
    _status.Set(StatusNow());
}

// Status

CouponStatus CouponState::StatusNow() const {
    // The pointer is valid just for this call, as the shared pointer behind it is a temporary.
    return CouponStatus::Of(Current().get(), _time.NowUTC(),
                            _serverTime.IsServerTimeSyncedThisSession().Value(),
                            _campaigns.IsConfigApplied());
}

std::int64_t CouponState::SecondsUntilEnd() const {
    const auto coupon = Current();
    // Whole seconds, rounded down: 90.9 seconds left give 90, and half a second gives 0. After the
    // end the difference is negative and is raised to 0.
    return coupon
               ? std::max<std::int64_t>(0, (coupon->EndUtc - _time.NowUTC()).Ticks() / Kiln::ticksPerSecond)
               : 0;
}

LiveCampaignSource CouponState::LiveCampaign() const {
    // The status says when to look, and the id is read from the coupon at that moment. An empty id
    // stands for no live campaign.
    return {CouponOfferConfig::FrameworkId, _status.Map([this](const CouponStatus& status) {
                const auto coupon = Current();
                return coupon && status.Kind != CouponStatusKind::None ? coupon->CampaignId : "";
            })};
}

Kiln::Stream<bool> CouponState::IsActive() const {
    // The status is set every second, so repeats are dropped and listeners hear of real changes.
    return _status.Map([](const CouponStatus& status) { return status.IsActive(); }).Distinct();
}

Kiln::Stream<std::string> CouponState::BonusText() const {
    // Without a bonus nothing is sent, rather than a text with 0 percent, so a listener keeps the
    // last text it got.
    return _status.Filter([](const CouponStatus& status) { return status.BonusPercent > 0; })
        .Map([this](const CouponStatus& status) {
            return _texts.Text(LocalizeKey::CouponCardBadge, {status.BonusPercent});
        });
}

Kiln::Stream<std::string> CouponState::TimeLeft() const {
    return _secondsLeft.Map(CouponCountdownFormat::Format);
}

std::optional<CouponGrant> CouponState::CreateGrantIfEligible(const IAPItem& item) const {
    // Works out the status anew, because the one in the stream can be up to a second old and the
    // coupon may have ended since.
    if (!EligibleGemPacks::Contains(item) || !StatusNow().IsActive()) return std::nullopt;
    const auto coupon = Current();
    const auto gems = CouponMath::BaseGemsOf(item);
    // Records the terms at this moment: the item, the bonus, the gems with and without it, the
    // current time and the coupon's end.
    return CouponGrant{coupon->CampaignId,
                       coupon->OfferId,
                       item.BundleId,
                       coupon->BonusPercent,
                       gems,
                       CouponMath::BoostedGems(gems, coupon->BonusPercent),
                       _time.NowTicks(),
                       coupon->EndUtc.Ticks()};
}

} // namespace Quorvel::Tillwick
