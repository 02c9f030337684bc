/*
 * Brings the minimum supported versions into the GameSettings during the start of the game. The
 * first login sends the request, and ParseAndOverrideConfigs() later waits for its response, picks
 * the running override campaign and caches its versions. The settings are then filled by way of
 * the cache, so that new and earlier versions take the same path. A timeout, a failed request or
 * invalid JSON leaves the cache as it was.
 */
#include "Tillwick.Game/cloud/config/ForceUpdateRunner.h"

#include "Quorvel.Kestrun/api/IConfigApi.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/cloud/config/KestrunEventParser.h"
#include "Tillwick.Game/cloud/config/RemoteOverrideConfig.h"
#include "Tillwick.Game/cloud/login/ILoginManager.h"
#include "Tillwick.Game/config/AppVersion.h"
#include "Tillwick.Game/config/GameSettingsFactory.h"

namespace Quorvel::Tillwick {

static constexpr const char* fallback = "using cached/default settings";

void ForceUpdateRunner::Initialize() {
    _logins = _login.CurrentState()
                  .First([](LoginState state) { return state == LoginState::Authenticated; })
                  .Subscribe([this](LoginState) { _answer = _api.GetCampaigns(""); });
}

Kiln::Task<> ForceUpdateRunner::ParseAndOverrideConfigs() {
    // A later login can't send the request any more. If there was none so far, the kept versions
    // apply without a wait.
    _logins.End();
    if (_answer) co_await TakeOverrides();
    ApplyKeptVersions();
}

Kiln::Task<> ForceUpdateRunner::TakeOverrides() {
    // Covers KeepVersions() as well, so that ApplyKeptVersions() still runs after an error.
    try {
        const auto response = co_await Kiln::OrTimeout(*_answer, FetchBudget);
        if (const auto events = response.AllEvents())
            KeepVersions(FindOverride(*events));
        else
            Debug::LogWarningFormat("[ForceUpdate] Config fetch returned no valid response; {0}.", fallback);
    } catch (const Kiln::TimeoutError&) {
        Debug::LogWarningFormat("[ForceUpdate] Config wait exceeded {0} seconds; {1}.", FetchBudget,
                                fallback);
    } catch (const std::exception& error) {
        Debug::LogWarningFormat("[ForceUpdate] Config fetch failed; {0}: {1}", fallback, error.what());
    }
}

std::string ForceUpdateRunner::FindOverride(const std::vector<Kestrun::EventData>& events) const {
    const RemoteOverrideCampaignFactory factory;
    const auto now = _time.NowUTC();
    // The result if no campaign is running. As a valid object without settings, it removes the
    // kept versions.
    std::string otherwise = "{}";
    for (const auto& event : events) {
        if (event.Type != factory.FrameworkId()) continue;
        try {
            const auto campaign = KestrunEventParser::ParseCampaign(event, factory);
            // Both ends belong to the running time. The first such campaign in the list wins.
            if (campaign->StartTimeUtc <= now && now <= campaign->EndTimeUtc)
                return campaign->As<RemoteOverrideConfig>().JsonData;
        } catch (const ConfigParsingException& error) {
            Debug::LogWarningFormat("[ForceUpdate] Override campaign '{0}' rejected: {1}", event.CampaignId,
                                    error.what());
            // A running campaign that can't be parsed is not the same as none: KeepVersions()
            // refuses the empty text as JSON, so the earlier versions stay. A valid running
            // campaign further down the list still wins.
            if (event.StartAt <= now && now <= event.EndAt) otherwise.clear();
        }
    }
    return otherwise;
}

void ForceUpdateRunner::KeepVersions(const std::string& document) {
    Kiln::Json kept(Kiln::Json::Kind::Object);
    try {
        const auto json = Kiln::Json::Parse(document);
        if (!json.Is(Kiln::Json::Kind::Object)) throw Kiln::FormatError("It isn't a JSON object.");
        const auto* settings = json.Find("Settings");
        for (const char* key : {"MinimumSupportedVersionIos", "MinimumSupportedVersionAndroid"}) {
            const auto* version = settings ? settings->Find(key) : nullptr;
            // A missing or unreadable version is left out and thus also leaves the cache. If only
            // the iOS one is valid, only that is kept.
            if (version && ParseVersion(version->Text())) kept.Add(key, *version);
        }
    } catch (const Kiln::FormatError& error) {
        return Debug::LogWarningFormat("[ForceUpdate] Invalid override JSON; {0}: {1}", fallback,
                                       error.what());
    }
    const std::string text = kept.Print();
    // Writes only what differs. A missing entry counts as an empty object, so having no override
    // and no entry causes no write.
    if (text != (_cache.Exists("Settings") ? _cache.Get("Settings") : "{}")) _cache.Cache("Settings", text);
}

void ForceUpdateRunner::ApplyKeptVersions() {
    // Only the two versions are taken from the created settings; its other values are dropped.
    const auto kept = GameSettingsFactory(_accounts, _cache).Create();
    _settings.MinimumSupportedVersionIos = kept->MinimumSupportedVersionIos;
    _settings.MinimumSupportedVersionAndroid = kept->MinimumSupportedVersionAndroid;
}

} // namespace Quorvel::Tillwick
