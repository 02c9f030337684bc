/*
 * Runs campaign requests as a chain of tasks: Run() waits for the task before it and for the gate,
 * then sends one of two requests. Fetch() sends the signature of the last campaigns,
 * FetchForAttributes() the player's attributes. Accepted campaigns go through Hold() to
 * ConfigsSettingsManager. Counters sort out what is late: _publicationVersion rises with a change
 * of account or a refresh without a login, while _refreshId and _fetchId tell the newest refresh
 * and request from older ones.
 */
#include "Tillwick.Game/cloud/config/ConfigsRunner.h"

#include "Quorvel.Kestrun/api/IConfigApi.h"
#include "Quorvel.Kestrun/rest/HttpStatus.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/log/NonFatalException.h"
#include "Tillwick.Core/player/IAccountManager.h"
#include "Tillwick.Game/cloud/config/CampaignRequestGate.h"
#include "Tillwick.Game/cloud/config/ConfigsSettingsManager.h"
#include "Tillwick.Game/cloud/login/SegmentationAttributes.h"

#include <utility>

namespace Quorvel::Tillwick {

using Kestrun::EventsResponse;
using Outcome = CampaignRefreshOutcome;

ConfigsRunner::ConfigsRunner(Kestrun::IConfigApi& api, const CampaignRequestGate& gate,
                             const ILoginManager& login, const IAccountManager& account,
                             const SegmentationAttributes& attributes, ConfigsSettingsManager& settings)
    : _api(api), _gate(gate), _login(login), _account(account), _attributes(attributes), _settings(settings),
      _playerId(account.PrivatePlayerId()), _sentAttributesVersion(attributes.Version()) {}

void ConfigsRunner::Initialize() {
    _logins = _login.CurrentState().Subscribe([this](LoginState state) {
        UpdateAccount();
        if (state == LoginState::Authenticated)
            _sentAttributesVersion = _attributes.Version(); // the login has sent them
    });
}

void ConfigsRunner::Dispose() {
    _isDisposed = true;
    _logins.End();
}

void ConfigsRunner::UpdateAccount() {
    const std::string playerId = _account.PrivatePlayerId();
    if (std::exchange(_playerId, playerId) == playerId) return;
    // Responses still on their way for the previous player now fail in MayPublish(). With the task
    // forgotten, the next refresh doesn't wait for them either.
    ++_publicationVersion;
    _refreshTask.reset();
    _campaignSelectionSignature.clear();
    _segmentIds.Set({});
    _settings.ClearForAccountChange();
}

// Requests

Kiln::Task<Outcome> ConfigsRunner::RefreshAsync(bool onlyIfNeeded) {
    UpdateAccount();
    const bool isUnderWay = _refreshTask && !_refreshTask->IsDone();
    // Get() is only reached once the task is done. A failed refresh doesn't count, so the request
    // is made again.
    if (onlyIfNeeded && _refreshTask && !isUnderWay && _refreshTask->Get() != Outcome::Failed)
        return *_refreshTask;
    if (!_login.IsLoggedIn()) {
        // A request still running can't publish any more: the new version has its response
        // dropped, and the new fetch number keeps it from overwriting the Failed status.
        _refreshTask.reset();
        ++_publicationVersion;
        ++_fetchId;
        _fetchStatus.Set(CampaignFetchStatus::Failed);
        return Kiln::Finished(Outcome::Failed);
    }
    // A running plain refresh is shared, and the flag below has Run() try again if it fails. One
    // started for attributes isn't shared; the new refresh queues behind it.
    if (!isUnderWay || _refreshTaskUsesProperties) return Start(false);
    _refreshRequestedWhileInFlight = true;
    return *_refreshTask;
}

Kiln::Task<Outcome> ConfigsRunner::RefreshCampaignsAsync() {
    UpdateAccount();
    // Starts a refresh even if one is under way, since that one may have sent older attributes.
    return Start(true);
}

Kiln::Task<Outcome> ConfigsRunner::Start(bool usesProperties) {
    _refreshRequestedWhileInFlight = false;
    _refreshTaskUsesProperties = usesProperties;
    // The argument copies the earlier task before the assignment replaces it. This links the
    // refreshes into a chain.
    _refreshTask = Run(++_refreshId, _refreshTask, usesProperties);
    return *_refreshTask;
}

Kiln::Task<Outcome> ConfigsRunner::Run(int refreshId, std::optional<Kiln::Task<Outcome>> before,
                                       bool usesProperties) {
    // Taken before the waits, so that a change of account while this refresh queues makes its
    // result out of date.
    const int publication = _publicationVersion;
    if (before) co_await before->Completion();
    co_await Kiln::Signal(_gate.IsOpen.Filter(RXExt::IsTrue));
    if (_isDisposed) co_return Outcome::Failed;
    // If refresh 4 is for attributes and 5 was started while it waited, 4 finds _refreshId at 5
    // and ends without a request. A plain refresh isn't skipped.
    if (usesProperties && refreshId != _refreshId) co_return Outcome::Unchanged; // a newer refresh follows

    const int fetchId = ++_fetchId;
    _fetchStatus.Set(CampaignFetchStatus::Fetching);
    // A plain refresh sends the attributes too if they have changed since the backend last got
    // them.
    const bool isForAttributes = usesProperties || _attributes.Version() != _sentAttributesVersion;
    const auto outcome = co_await (isForAttributes ? FetchForAttributes(publication) : Fetch(publication));
    // Tries again if another refresh was requested during this failed one.
    if (outcome == Outcome::Failed && refreshId == _refreshId && _refreshRequestedWhileInFlight) {
        // This task isn't done yet. If it were kept, RefreshAsync() could take it for one under
        // way and merely hand it back.
        _refreshTask.reset();
        (void)RefreshAsync();
    }
    // Only the latest request sets the status. A newer one, or a refresh without a login, has
    // raised _fetchId.
    if (fetchId == _fetchId && !_isDisposed)
        _fetchStatus.Set(outcome == Outcome::Failed ? CampaignFetchStatus::Failed
                                                    : CampaignFetchStatus::Received);
    co_return outcome;
}

Kiln::Task<Outcome> ConfigsRunner::Fetch(int publication) {
    // Decided before the wait, because the response answers the signature sent now, whatever the
    // settings hold when it arrives.
    const bool isFullFetch = !_settings.HasReceived();
    const auto request = _api.GetCampaigns(_settings.LastReceivedSignature());
    co_await request.Completion();
    const auto error = request.Error();
    // Comes before the error check: Fail() clears the selection signature, which may by now belong
    // to another account.
    if (!MayPublish(publication)) co_return Outcome::Failed;
    if (error) co_return Fail("[RemoteConfig] Campaign fetch failed: " + Kiln::ErrorMessage(error));
    PublishSegmentIds(request.Get());
    co_return isFullFetch ? HandleFullResponse(request.Get()) : HandleUpdate(request.Get());
}

Kiln::Task<Outcome> ConfigsRunner::FetchForAttributes(int publication) {
    if (!MayPublish(publication)) co_return Outcome::Failed;
    // Both may change during the request. If the attributes go from version 3 to 4 meanwhile, 3 is
    // noted as sent, and the next refresh sends them again.
    const std::string playerId = _playerId;
    const int attributes = _attributes.Version();
    const auto request =
        _api.RefreshCampaigns(_attributes.GetPlayerAttributes(), _campaignSelectionSignature);
    co_await request.Completion();
    const auto error = request.Error();
    // Comes before MayPublish(), so that it also counts if the response is dropped after a refresh
    // without a login.
    if (!error && playerId == _playerId) _sentAttributesVersion = attributes;
    if (!MayPublish(publication)) co_return Outcome::Failed;
    if (error) co_return Fail("[RemoteConfig] Segmentation refresh failed: " + Kiln::ErrorMessage(error));

    const EventsResponse& answer = request.Get();
    if (answer.ResponseStatus == Kestrun::HttpStatus::NoContent) co_return Outcome::Unchanged;
    PublishSegmentIds(answer);
    if (!answer.ContentUnchanged) co_return Hold(answer);
    if (!answer.CampaignSelectionSignature.empty())
        _campaignSelectionSignature = answer.CampaignSelectionSignature;
    co_return Outcome::Unchanged;
}

bool ConfigsRunner::MayPublish(int publication) {
    // Notices a change of player during the request, because UpdateAccount() then raises the
    // version.
    UpdateAccount();
    return !_isDisposed && publication == _publicationVersion;
}

// Responses

void ConfigsRunner::PublishSegmentIds(const EventsResponse& answer) {
    if (answer.SegmentIds) _segmentIds.Set(*answer.SegmentIds);
}

Outcome ConfigsRunner::HandleFullResponse(const EventsResponse& answer) {
    // First campaigns are taken even without a signature. Later requests then send an empty one.
    if (answer.AllEvents() && answer.ContentSignature.empty())
        ReportContractAnomaly("no signature on full fetch");
    return Hold(answer);
}

// Ignores campaigns without a signature, because they may be the ones in use. Taking them again would reload
// the farm every hour.
Outcome ConfigsRunner::HandleUpdate(const EventsResponse& answer) {
    if (answer.ResponseStatus != Kestrun::HttpStatus::OK) return Hold(answer);
    if (answer.ContentUnchanged) return Outcome::Unchanged;
    if (!answer.ContentSignature.empty()) return Hold(answer);
    const auto campaigns = answer.AllEvents();
    if (campaigns && !campaigns->empty()) ReportContractAnomaly("lists with empty signature");
    return Outcome::Unchanged;
}

Outcome ConfigsRunner::Hold(const EventsResponse& answer) {
    auto campaigns = answer.AllEvents();
    // An empty list is valid and is held like a full one; only a missing list fails.
    if (!campaigns) return Fail("[RemoteConfig] Campaign fetch returned no valid response.");
    // Stored even if the campaigns prove to be the same, because the next request for attributes
    // sends it.
    _campaignSelectionSignature = answer.CampaignSelectionSignature;
    // The same campaigns again are no reason to reload the farm.
    const std::string& signature = answer.ContentSignature;
    if (!signature.empty() && signature == _settings.LastReceivedSignature()) return Outcome::Unchanged;
    _settings.Hold(std::move(*campaigns), answer.ContentSignature);
    return Outcome::Held;
}

Outcome ConfigsRunner::Fail(const std::string& reason) {
    _campaignSelectionSignature.clear();
    Debug::LogWarning(reason);
    return Outcome::Failed;
}

void ConfigsRunner::ReportContractAnomaly(const std::string& anomaly) {
    const std::string text = "[RemoteConfig] Signature contract anomaly: " + anomaly;
    Debug::LogWarning(text);
    // The warning comes each time, the exception once per ConfigsRunner.
    if (!std::exchange(_contractAnomalyReported, true)) Debug::LogException(NonFatalException(text));
}

} // namespace Quorvel::Tillwick
