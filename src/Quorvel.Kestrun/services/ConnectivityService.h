#pragma once

#include "Kiln/streams/Property.h"

#include <functional>

namespace Quorvel::Kestrun {

class ISdkScheduler;

// Checks once a second whether the device has a network. Sends nothing.
class ConnectivityService {
public:
    // The function says whether developers may pretend that the network is gone.
    ConnectivityService(ISdkScheduler& scheduler, std::function<bool()> disablingInternetAllowed);

    Kiln::ReadOnlyProperty<bool> ConnectionAvailable() const { return _connectionAvailable; }

    bool DebugInternetDisabled() const { return _debugInternetDisabled; }
    void DebugDisableInternet(bool disabled);

    void Dispose() { _pollConnectivitySchedule.End(); }

private:
    void UpdateConnectivityStatus();

    std::function<bool()> _disablingInternetAllowed;
    Kiln::Property<bool> _connectionAvailable;
    bool _debugInternetDisabled = false;
    Kiln::Subscription _pollConnectivitySchedule;
};

} // namespace Quorvel::Kestrun
