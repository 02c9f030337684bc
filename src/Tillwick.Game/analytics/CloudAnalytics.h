#pragma once

#include "Tillwick.Analytics/EventParameters.h"
#include "Tillwick.Core/scene/SceneServiceProvider.h"
#include "Tillwick.Game/analytics/ICloudAnalytics.h"

#include <deque>

namespace Quorvel {
class ICloudAuthService;
class IPlayerPrefs;
class ITimeService;
} // namespace Quorvel

namespace Quorvel::Tillwick {

class GameAnalytics;
class IFirebaseAnalyticsAdapter;

// Where the player's progress is from.
enum class ProgressSource { Fresh, CloudAutoRestored, ConflictChoseCloud, ConflictChoseLocal };

// Reports what happens to the player's progress in the cloud. Events from the start of the game are sent as
// soon as there is a farm.
class CloudAnalytics : public ICloudAnalytics {
public:
    CloudAnalytics(IFirebaseAnalyticsAdapter& partner, const ICloudAuthService& cloudAuth,
                   const ITimeService& timeService, IPlayerPrefs& preferences,
                   const ISceneServiceProvider<GameAnalytics>& analytics);

    void ReportRestoreCheck(CloudRestoreResult result, bool isFirstLaunch, std::int64_t latencyMs,
                            bool isDeferred) override;
    void ReportProgressRestored(std::int32_t level, std::int32_t harvestsDone,
                                std::int64_t downloadMs) override;
    void ReportConflictShown(std::int32_t localLevel, std::int32_t cloudLevel,
                             std::int64_t hoursSinceCloudSave, ConflictContext context) override;
    void ReportConflictResolved(ConflictChoice choice, std::int32_t localLevel,
                                std::int32_t cloudLevel) override;
    void ReportSaveFailed(SyncReason reason, SaveErrorType error) override;
    void MarkSaveSucceeded() override;
    void MarkCloudAutoRestored() override;

    // Sends the player's backend ids and, at the first launch, where the progress is from.
    void PublishUserProperties(bool isFirstLaunch) const;

private:
    void Track(const char* event, EventParameters parameters);
    void SendWaiting();
    void MarkReturning();
    void SetSource(ProgressSource source);
    std::int64_t MinutesSinceSuccess() const;

    IFirebaseAnalyticsAdapter& _partner;
    const ICloudAuthService& _cloudAuth;
    const ITimeService& _timeService;
    IPlayerPrefs& _preferences;
    const ISceneServiceProvider<GameAnalytics>& _analytics;
    Kiln::Subscription _arrivals;
    Kiln::Subscription _sending;

    std::deque<std::pair<std::string, EventParameters>> _waiting; // waiting for a farm
    bool _isReturning = false;                                    // the player has progress in the cloud
    bool _isLaunchChecked = false;
    ProgressSource _progressSource = ProgressSource::Fresh;
    std::int64_t _conflictShownAt = 0;
};

} // namespace Quorvel::Tillwick
