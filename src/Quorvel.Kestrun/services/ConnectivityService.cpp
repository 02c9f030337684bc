/*
 * Polls the network state each second and publishes it as a property. The debug switch forces the
 * value to false.
 */
#include "Quorvel.Kestrun/services/ConnectivityService.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Quorvel.Kestrun/core/ISdkScheduler.h"

namespace Quorvel::Kestrun {

// The schedule is the last field, so the fields that its callback uses are already set up when it
// starts.
ConnectivityService::ConnectivityService(ISdkScheduler& scheduler,
                                         std::function<bool()> disablingInternetAllowed)
    : _disablingInternetAllowed(std::move(disablingInternetAllowed)),
      _pollConnectivitySchedule(scheduler.ScheduleRepeating([this] { UpdateConnectivityStatus(); },
                                                            Kiln::TimeSpan::FromSeconds(1), true)) {}

// Takes effect at the next poll. Without permission, the call changes nothing.
void ConnectivityService::DebugDisableInternet(bool disabled) {
    if (_disablingInternetAllowed()) _debugInternetDisabled = disabled;
}

void ConnectivityService::UpdateConnectivityStatus() {
    _connectionAvailable.Set(!_debugInternetDisabled &&
                             Kiln::ApplicationFacts::Current().isNetworkReachable());
}

} // namespace Quorvel::Kestrun
