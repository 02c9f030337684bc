#pragma once

#include "Tillwick.Core/Consts.h"
#include "Tillwick.Game/analytics/ICloudAnalytics.h"
#include "Tillwick.Game/boot/LoadingManager.h"
#include "Tillwick.Game/cloud/login/IAppBootState.h"
#include "Tillwick.Game/cloud/login/ILoginManager.h"
#include "Tillwick.Game/cloud/sync/ISyncManager.h"

namespace Quorvel::Tillwick {

// The loading steps that ask the cloud for the player's farm. Together they take five seconds at most.
class CloudBootSteps {
public:
    CloudBootSteps(ILoginManager& login, ISyncManager& sync, const IAppBootState& boot,
                   ICloudAnalytics& analytics)
        : _login(login), _sync(sync), _boot(boot), _analytics(analytics) {}

    Kiln::Stream<LoadingStatus> CloudAuthorization();
    Kiln::Stream<LoadingStatus> CloudSaves();

private:
    // Waits until the state is no longer busy. Sends false if the time is up first.
    template <class State> Kiln::Stream<bool> WaitWhile(const Kiln::Stream<State>& state, State busy);
    // Reports that the cloud wasn't asked or didn't respond in time.
    void ReportLaunchRestoreCheck();

    ILoginManager& _login;
    ISyncManager& _sync;
    const IAppBootState& _boot;
    ICloudAnalytics& _analytics;
    double _remainingBudget = Consts::PreloaderBudgetSec; // seconds
    double _startTime = 0;                                // in monotonic seconds
};

} // namespace Quorvel::Tillwick
