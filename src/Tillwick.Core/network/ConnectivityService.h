/*
 * Turns a one-second timer into a property that tells whether the network is reachable. Readers
 * get a reference to that property, which follows the timer from Initialize on.
 */
#pragma once

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Core/network/IConnectivityService.h"

namespace Kiln {
class ClassInfo;
}

namespace Quorvel {

// Asks the device every second, without sending anything.
class ConnectivityService : public IConnectivityService, public Kiln::IInitializable {
public:
    static void Describe(Kiln::ClassInfo& info);

    const Kiln::ReadOnlyProperty<bool>& InternetConnectionAvailable() const override { return _isAvailable; }

    void Initialize() override {
        // StartWith(0) adds a check ahead of the first tick.
        _isAvailable.Follow(Kiln::Interval(1).StartWith(0).Map(
            [](std::int64_t) { return Kiln::ApplicationFacts::Current().isNetworkReachable(); }));
    }

private:
    Kiln::Derived<bool> _isAvailable;
};

} // namespace Quorvel
