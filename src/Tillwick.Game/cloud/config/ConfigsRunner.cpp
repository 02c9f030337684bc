#include "Tillwick.Game/cloud/config/ConfigsRunner.h"

#include "Quorvel.Kestrun/api/IConfigApi.h"
#include "Quorvel.Kestrun/rest/HttpStatus.h"
#include "Tillwick.Core/Consts.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/player/IAccountManager.h"
#include "Tillwick.Game/cloud/config/CampaignRequestGate.h"
#include "Tillwick.Game/cloud/login/KestrunSessionEvents.h"
#include "Tillwick.Game/cloud/login/SegmentationAttributes.h"

namespace Quorvel::Tillwick {

static bool IsTrue(bool value) { return value; }

void ConfigsRunner::Initialize() {
    _subscriptions.Add(_login.CurrentState().Subscribe([this](LoginState state) {
        UpdateAccount();
        if (state == LoginState::Authenticated)
            _knownAttributes = _attributes.Version(); // the login sent them
    }));
    _subscriptions.Add(_gate.IsOpen.Filter(IsTrue).Subscribe([this](bool) { Refresh(); }));
    _subscriptions.Add(_session.SessionEvents().Subscribe([this](const std::string&) { Refresh(); }));
    _subscriptions.Add(RefreshWhenWanted());
}

Kiln::Routine ConfigsRunner::RefreshWhenWanted() {
    constexpr double cooldown = Consts::ConfigRefreshRetryCooldownSec;
    auto& scheduler = Kiln::MainThreadUnscaled();
    for (;;) {
        co_await Kiln::Signal(_isWanted.Filter(IsTrue));
        while (!_gate.IsOpen.Value()) {
            _login.RetryNow();
            const auto enough = Kiln::Timer(cooldown, scheduler).Map([](std::int64_t) { return true; });
            co_await Kiln::Signal(Kiln::Merge<bool>(_gate.IsOpen.Filter(IsTrue), enough));
        }
        _isWanted.Set(false);
        _fetchStatus.Set(CampaignFetchStatus::Fetching);
        const bool isAnswered = co_await Fetch();
        _fetchStatus.Set(isAnswered ? CampaignFetchStatus::Received : CampaignFetchStatus::Failed);
        if (isAnswered) continue;
        _isWanted.Set(true);
        co_await Kiln::Seconds(cooldown, scheduler);
    }
}

Kiln::Task<bool> ConfigsRunner::Fetch() {
    UpdateAccount();
    const std::string playerId = _playerId;
    const int attributes = _attributes.Version();
    const bool isForNewAttributes = attributes != _knownAttributes;
    const auto answer = isForNewAttributes ? _api.RefreshCampaigns(_attributes.GetPlayerAttributes(),
                                                                   _campaignSelectionSignature)
                                           : _api.GetCampaigns(_contentSignature);
    co_await answer.Completion();
    UpdateAccount();
    if (playerId != _playerId) co_return false;
    if (answer.HasFailed()) {
        Debug::LogWarning("[RemoteConfig] Campaign fetch failed: " +
                          Kiln::ErrorMessage(answer.State()->Error()));
        co_return false;
    }
    const bool isUseful = Take(answer.Get(), isForNewAttributes);
    if (isUseful) _knownAttributes = attributes;
    co_return isUseful;
}

// Answers whether the backend has said anything of use.
bool ConfigsRunner::Take(const Kestrun::EventsResponse& response, bool isForNewAttributes) {
    if (response.ResponseStatus == Kestrun::HttpStatus::NoContent) return true;
    const auto campaigns = response.AllEvents();
    if (!campaigns && !response.ContentUnchanged) {
        Debug::LogWarning("[RemoteConfig] Campaign fetch returned no valid response.");
        return false;
    }
    if (response.SegmentIds) _segmentIds.Set(*response.SegmentIds);
    if (!response.CampaignSelectionSignature.empty())
        _campaignSelectionSignature = response.CampaignSelectionSignature;

    // Campaigns without a signature may be those that are there: they must not disturb the farm every hour.
    const std::string& signature = response.ContentSignature;
    const bool isKnown =
        _received.Value() && (signature.empty() ? !isForNewAttributes : signature == _contentSignature);
    if (response.ContentUnchanged || isKnown) return true;
    _contentSignature = signature;
    _received.Set(std::make_shared<const std::vector<Kestrun::EventData>>(*campaigns));
    return true;
}

void ConfigsRunner::UpdateAccount() {
    const std::string playerId = _account.PrivatePlayerId();
    if (std::exchange(_playerId, playerId) == playerId) return;
    _contentSignature.clear();
    _campaignSelectionSignature.clear();
    _segmentIds.Set({});
    _received.Set(nullptr);
}

} // namespace Quorvel::Tillwick
