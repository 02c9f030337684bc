/*
 * Keeps at most one campaign offer of a type active, and counts down its time. A timer runs
 * Evaluate every second, and Evaluate keeps errors in Update from getting out. Update looks in the
 * store for a running offer; if there is none, it picks a campaign that passes FailedGate, and
 * creates it once its content is ready. The result goes to _activeInstance, from which the
 * showable state, the start time and the live campaign's id are derived. Subclasses supply
 * CanCreate and Create.
 */
#include "Tillwick.Game/offers/CampaignOffer.h"

#include "Kiln/base/Error.h"
#include "Tillwick.Core/data/TextUtils.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/network/IServerTimeSync.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignCreationOrder.h"
#include "Tillwick.Game/campaigns/lifecycle/OfferContentReadiness.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgressStore.h"
#include "Tillwick.Game/cloud/config/IConfigProvider.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <tuple>
#include <utility>

namespace Quorvel::Tillwick {

using Record = CampaignOffer::Record;

static std::string IdOf(const Record& offer) { return offer ? offer->CampaignId : ""; }

// _activeInstance must stay declared before _isShowable and _campaignStartUtc, which are built
// from it. GetCampaigns gets the member _frameworkId, since the parameter has been moved from by
// then.
CampaignOffer::CampaignOffer(std::string frameworkId, GameService& game, CampaignProgressStore& store,
                             const IConfigProvider& configs, ICampaignLifecycles& lifecycles,
                             const IServerTimeSync& serverTime, ISaveLoad& saveLoad)
    : Game(game), Store(store), SaveLoad(saveLoad), _frameworkId(std::move(frameworkId)), _configs(configs),
      _campaigns(configs.GetCampaigns(_frameworkId)), _lifecycles(lifecycles), _serverTime(serverTime),
      _isShowable(OfferContentReadiness(lifecycles, _activeInstance.Map(IdOf)).ToProperty()),
      _campaignStartUtc(
          _activeInstance
              .Map([](const Record& offer) { return offer ? std::optional(offer->StartUtc) : std::nullopt; })
              .ToProperty()),
      _next(lifecycles) {}

// Checks once a second: offers change rarely, and a short delay doesn't matter.
void CampaignOffer::Initialize() {
    if (!Game.IsMainLocation()) return;
    _rejections = _configs.ReportRejections(_frameworkId, LogTag());
    _updates = Kiln::Timer(0, 1).Subscribe([this](std::int64_t) { Evaluate(); });
}

void CampaignOffer::Dispose() {
    // The timer ends first, so that no Update can set _next again after it is cleared.
    _updates.End();
    _rejections.End();
    _next.Set(nullptr);
}

// Logs an error only once if it repeats every second.
void CampaignOffer::Evaluate() {
    try {
        Update();
        // Success clears the stored text, so an error that comes back after a good second is
        // logged again: A, A, success, A gives two log entries.
        _lastEvaluationError.clear();
    } catch (const std::exception& error) {
        const auto text = Kiln::ErrorTypeName(error) + " " + error.what();
        if (std::exchange(_lastEvaluationError, text) != text)
            Debug::LogError(LogTag() + " evaluation failed: " + text);
    }
}

// Returns a tag such as "[GemOffer]".
std::string CampaignOffer::LogTag() const {
    // The id needs at least one character, since substr(1) throws on an empty string.
    return std::string("[") + static_cast<char>(std::toupper(_frameworkId[0])) + _frameworkId.substr(1) + "]";
}

LiveCampaignSource CampaignOffer::LiveCampaign() const { return {_frameworkId, _activeInstance.Map(IdOf)}; }

bool CampaignOffer::CanBuildPopup(MenuId popup) const {
    const auto& offer = _activeInstance.Value();
    return offer && _isShowable.Value() && _lifecycles.CanBuildPopup(offer->CampaignId, popup);
}

Kiln::Stream<std::string> CampaignOffer::TimeLeft() const {
    return _secondsLeft.Map(TextUtils::FormatSecondsShortWithDays);
}

void CampaignOffer::Update() {
    auto offer = FindActive();
    const auto next = offer ? nullptr : ChooseNext();
    // While the content isn't ready nothing is created, but _next below holds the campaign, and
    // Update tries again a second later.
    if (next && _lifecycles.IsContentReady(next->CampaignId)) offer = TryCreate(*next);
    _activeInstance.Set(offer);
    _next.Set(offer ? nullptr : next);
    // Without an offer the old end stays, so the countdown of the last one runs on to zero.
    if (offer) _endUtc = offer->EndUtc;
    const double seconds = (_endUtc - Game.timeService.NowUTC()).TotalSeconds();
    // Rounds up, so that 0.2 seconds still count as 1, and zero appears only once the end is
    // reached.
    _secondsLeft.Set(static_cast<std::int64_t>(std::ceil(std::max(seconds, 0.0))));
}

bool CampaignOffer::IsOver(const CampaignProgress& offer) const {
    // The end itself is already outside: an offer that ends at 12:00:00 is over at 12:00:00.
    return offer.IsTerminal() || offer.EndUtc <= Game.timeService.NowUTC();
}

bool CampaignOffer::IsTimeConfirmed() const { return _serverTime.IsServerTimeSyncedThisSession().Value(); }

Campaign::Pointer CampaignOffer::FindCampaign(const std::string& campaignId) const {
    const auto& campaigns = _campaigns.Value();
    const auto found = std::ranges::find(campaigns, campaignId, &Campaign::CampaignId);
    return found == campaigns.end() ? nullptr : *found;
}

// Of the active offers whose campaigns are published, returns the one that began first. An offer of another
// type may have used the same campaign id.
Record CampaignOffer::FindActive() const {
    Record active;
    // The id breaks a tie between equal start times, so the choice doesn't depend on the order of
    // the published campaigns.
    const auto rank = [](const Record& offer) { return std::tie(offer->StartUtc, offer->CampaignId); };
    for (const auto& campaign : _campaigns.Value()) {
        const auto offer = Store.TryGet<CampaignProgress>(campaign->CampaignId);
        const bool isOurs = offer && offer->FrameworkId() == _frameworkId;
        if (isOurs && !IsOver(*offer) && (!active || rank(offer) < rank(active))) active = offer;
    }
    return active;
}

// A record under this id counts even if it is of another type, unlike in FindActive.
bool CampaignOffer::HasHad(const Campaign& campaign) const { return Store.Contains(campaign.CampaignId); }

// Returns why the player can't get this campaign, or null.
const char* CampaignOffer::FailedGate(const Campaign& campaign) const {
    // Only the first gate that fails is reported. CanCreate comes last, so it is asked only when
    // the general conditions hold.
    if (!campaign.IsOn(Game.timeService.NowUTC())) return "it hasn't begun, or is over";
    if (HasHad(campaign)) return "the player has it already";
    if (!IsTimeConfirmed()) return "the server's time isn't known";
    if (!Game.UI->TutorialDone.Value()) return "the tutorial isn't done";
    if (SaveLoad.SuppressPlayerWrites() || Game.Player.CloudSyncConflict.Value())
        return "the farm is about to be replaced";
    return CanCreate(campaign) ? nullptr : "the player doesn't meet its requirements";
}

std::string CampaignOffer::DebugGateReports() const {
    std::string report;
    // A campaign whose creation failed isn't listed for that, because FailedGate doesn't look at
    // _creationFailedCampaignIds.
    for (const auto& campaign : _campaigns.Value())
        if (const char* gate = FailedGate(*campaign)) report += campaign->CampaignId + ": " + gate + "\n";
    return report;
}

Campaign::Pointer CampaignOffer::ChooseNext() const {
    // Passes over campaigns that failed in TryCreate, or Update could run into the same error
    // every second.
    return CampaignCreationOrder::Choose(_lifecycles, _campaigns.Value(), [this](const Campaign& each) {
        return !_creationFailedCampaignIds.contains(each.CampaignId) && !FailedGate(each);
    });
}

// After an error, the campaign isn't tried again during this visit.
Record CampaignOffer::TryCreate(const Campaign& campaign) {
    try {
        return Create(campaign);
    } catch (const std::exception& error) {
        _creationFailedCampaignIds.insert(campaign.CampaignId);
        Debug::LogError(LogTag() + " campaign " + campaign.CampaignId +
                        " not created: " + Kiln::ErrorTypeName(error) + " " + error.what());
        return nullptr;
    }
}

} // namespace Quorvel::Tillwick
