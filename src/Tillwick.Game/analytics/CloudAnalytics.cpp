/*
 * Reports how progress is restored from the cloud, how conflicts are settled and which uploads
 * fail. These things can happen before a farm exists, so Track sends an event at once if there is
 * a GameAnalytics and otherwise queues it for SendWaiting. User properties take another path: they
 * go directly to the Firebase adapter. The preferences keep what has to survive a restart, while
 * the other state lasts as long as this object.
 */
#include "Tillwick.Game/analytics/CloudAnalytics.h"

#include "Kiln/base/NumberText.h"
#include "Tillwick.Analytics/IFirebaseAnalyticsAdapter.h"
#include "Tillwick.Core/data/IPlayerPrefs.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Core/player/ICloudAuthService.h"
#include "Tillwick.Game/analytics/GameAnalytics.h"

#include <utility>

namespace Quorvel::Tillwick {

namespace {

constexpr std::size_t MaxBufferedEvents = 64;

constexpr const char* firstConflictShown = "qv_first_deferred_shown";
constexpr const char* lastSuccess = "qv_last_sync_success_utc"; // in ticks

// The names in reports, in the order of the enumerations.
constexpr const char* resultNames[] = {"Found", "Not_Found", "Timeout", "Server_Error", "Offline"};
constexpr const char* contextNames[] = {"first_launch_deferred", "launch_check", "in_session_reconnect"};
constexpr const char* sourceNames[] = {"Fresh", "Cloud_Auto_Restored", "Conflict_Chose_Cloud",
                                       "Conflict_Chose_Local"};
constexpr const char* errorNames[] = {"offline", "timeout", "server_error"};
// In the order of SyncReason. The reasons after these aren't reported.
constexpr const char* triggerNames[] = {"level_completion", "hard_currency", "shoe_box",       "daily_reward",
                                        "reward_bird",      "quest",         "event_location", "iap",
                                        "harvest",          "auto_5min",     "app_launch",     "app_launch"};

// The size comes from the array itself, so a value past its end gives an empty text instead of a
// read beyond it. ReportSaveFailed relies on this to leave out reasons: there are 12 triggers, so
// a reason with the value 12 isn't reported.
template <class E, std::size_t N> const char* NameOf(E value, const char* const (&names)[N]) {
    const auto index = static_cast<std::size_t>(value);
    return index < N ? names[index] : "";
}

} // namespace

CloudAnalytics::CloudAnalytics(IFirebaseAnalyticsAdapter& partner, const ICloudAuthService& cloudAuth,
                               const ITimeService& timeService, IPlayerPrefs& preferences,
                               const ISceneServiceProvider<GameAnalytics>& analytics)
    : _partner(partner), _cloudAuth(cloudAuth), _timeService(timeService), _preferences(preferences),
      _analytics(analytics) {
    _arrivals = analytics.Whenever().Subscribe([this](GameAnalytics*) {
        constexpr int untilSessionHasBegun = 2;
        // The global parameters contain the session's number and length, so events sent before the
        // session has begun would carry the values of the previous one.
        _sending = Kiln::AfterFrames(untilSessionHasBegun).Subscribe([this](std::int64_t) { SendWaiting(); });
    });
}

void CloudAnalytics::SendWaiting() {
    // The farm is looked up again, as it may have closed during the wait.
    auto* farm = _analytics.Current();
    if (!farm) return; // the next farm will send the events
    // The queue is emptied before the first event goes out, so none is sent twice, and events
    // queued meanwhile don't disturb the loop.
    for (const auto& [event, parameters] : std::exchange(_waiting, {}))
        farm->TrackEvent(event, parameters);
}

void CloudAnalytics::Track(const char* event, EventParameters parameters) {
    // During the frames before SendWaiting runs, a new event can therefore overtake the waiting
    // ones.
    if (auto* analytics = _analytics.Current()) return analytics->TrackEvent(event, parameters);
    // When the queue is full, the oldest event gives way to the newest.
    if (_waiting.size() == MaxBufferedEvents) _waiting.pop_front();
    _waiting.emplace_back(event, std::move(parameters));
}

// Restoring progress

void CloudAnalytics::ReportRestoreCheck(CloudRestoreResult result, bool isFirstLaunch, std::int64_t latencyMs,
                                        bool isDeferred) {
    // Of the checks that aren't deferred, just the first is reported. A deferred one is reported
    // each time, and because the condition stops at its first part, it doesn't use up the launch
    // check.
    if (!isDeferred && std::exchange(_isLaunchChecked, true)) return;
    Track("Cloud_Restore_Check", {{"Result", NameOf(result, resultNames)},
                                  {"Is_First_Launch", isFirstLaunch},
                                  {"Latency_Ms", std::max<std::int64_t>(0, latencyMs)},
                                  {"Deferred", isDeferred}});
}

void CloudAnalytics::ReportProgressRestored(std::int32_t level, std::int32_t harvestsDone,
                                            std::int64_t downloadMs) {
    Track("Cloud_Progress_Restored", {{"Restored_Player_Level", level},
                                      {"Restored_Harvests_Done", harvestsDone},
                                      {"Download_Ms", downloadMs}});
}

void CloudAnalytics::MarkCloudAutoRestored() { SetSource(ProgressSource::CloudAutoRestored); }

// Conflicts

void CloudAnalytics::ReportConflictShown(std::int32_t localLevel, std::int32_t cloudLevel,
                                         std::int64_t hoursSinceCloudSave, ConflictContext context) {
    MarkReturning();
    // Kept for ReportConflictResolved, which works out from it how long the decision took.
    _conflictShownAt = _timeService.NowTicks();
    if (context == ConflictContext::FirstLaunchDeferred) { // once on each device
        // The flag is read before it is set, so the first such conflict keeps its context. Later
        // ones are reported as in_session_reconnect, even after a restart.
        if (_preferences.GetInt(firstConflictShown, 0) == 1) context = ConflictContext::InSessionReconnect;
        _preferences.SetInt(firstConflictShown, 1);
    }
    Track("Progress_Conflict_Shown", {{"Local_Player_Level", localLevel},
                                      {"Cloud_Player_Level", cloudLevel},
                                      {"Hours_Since_Cloud_Save", hoursSinceCloudSave},
                                      {"Context", NameOf(context, contextNames)}});
}

void CloudAnalytics::ReportConflictResolved(ConflictChoice choice, std::int32_t localLevel,
                                            std::int32_t cloudLevel) {
    const bool isCloud = choice == ConflictChoice::Cloud;
    SetSource(isCloud ? ProgressSource::ConflictChoseCloud : ProgressSource::ConflictChoseLocal);
    // Zero means that no conflict was shown, and the decision then takes 0 seconds instead of all
    // the time since tick zero. A choice made 7.6 seconds after the conflict appeared is sent as
    // 7.
    const auto ticks = _conflictShownAt == 0 ? 0 : _timeService.NowTicks() - _conflictShownAt;
    // Levels_Discarded is the level given up minus the level kept. With 12 on the device and 9 in
    // the cloud, choosing the cloud gives 3 and choosing the device gives -3.
    Track("Progress_Conflict_Resolved",
          {{"Choice", choice},
           {"Local_Player_Level", localLevel},
           {"Cloud_Player_Level", cloudLevel},
           {"Levels_Discarded", isCloud ? localLevel - cloudLevel : cloudLevel - localLevel},
           {"Decision_Secs", std::max<std::int64_t>(0, ticks / Kiln::ticksPerSecond)}});
}

// Uploads

void CloudAnalytics::ReportSaveFailed(SyncReason reason, SaveErrorType error) {
    const std::string trigger = NameOf(reason, triggerNames);
    if (trigger.empty()) return;
    Track("Cloud_Save_Failed", {{"Trigger", trigger},
                                {"Error_Type", NameOf(error, errorNames)},
                                {"Mins_Since_Last_Success", MinutesSinceSuccess()}});
}

void CloudAnalytics::MarkSaveSucceeded() {
    // Stored as text, which MinutesSinceSuccess parses back, so the time since the last success
    // also counts across restarts.
    _preferences.SetString(lastSuccess, std::to_string(_timeService.NowTicks()));
}

// Returns -1 if there was none.
std::int64_t CloudAnalytics::MinutesSinceSuccess() const {
    // A missing or unreadable text becomes 0 and so counts as no success.
    const auto ticks = Kiln::TryParse<std::int64_t>(_preferences.GetString(lastSuccess, "")).value_or(0);
    if (ticks < 1) return -1;
    // If the clock was set back, this gives 0, as a negative result could be mistaken for the -1
    // above. Part minutes are dropped: 90 seconds give 1.
    return std::max<std::int64_t>(0, _timeService.NowTicks() - ticks) / Kiln::ticksPerMinute;
}

// User properties

void CloudAnalytics::MarkReturning() {
    // The property is sent just the first time, however many conflicts follow.
    if (!std::exchange(_isReturning, true)) _partner.SetUserProperty("Is_Returning_User", "True");
}

void CloudAnalytics::SetSource(ProgressSource source) {
    // The sources set here come from a restore or a resolved conflict, and both mean that the
    // player had progress in the cloud.
    MarkReturning();
    _progressSource = source;
    _partner.SetUserProperty("Progress_Source", NameOf(source, sourceNames));
}

void CloudAnalytics::PublishUserProperties(bool isFirstLaunch) const {
    // This gives new players a value too: not returning, and Fresh. At later launches the fields
    // are back at these defaults, and sending them would overwrite what the first launch recorded.
    if (isFirstLaunch) {
        _partner.SetUserProperty("Is_Returning_User", ReportText(_isReturning));
        _partner.SetUserProperty("Progress_Source", NameOf(_progressSource, sourceNames));
    }
    const auto publishId = [this](const char* name, const std::string& id) {
        _partner.SetUserProperty(name, id.empty() ? std::nullopt : std::optional(id));
    };
    publishId("Public_KID", _cloudAuth.PublicPlayerId());
    publishId("Private_KID", _cloudAuth.PlayerId());
}

} // namespace Quorvel::Tillwick
