#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Game/cloud/login/IConnectionCheckService.h"

#include <limits>

namespace Quorvel::Tillwick {

// The backend counts as reachable while the device has a network and no call has gone wrong for half a
// minute.
class KestrunConnectionCheckService : public IConnectionCheckService,
                                      public Kiln::IInitializable,
                                      public Kiln::IDisposable {
public:
    static constexpr double FailureWindow = 30; // seconds

    void Initialize() override;
    void Dispose() override { _checks.End(); }
    Kiln::ReadOnlyProperty<bool> IsConnected() const override { return _isConnected; }
    // A call of the backend got no answer, or none that is of use.
    void RaiseFailure();

private:
    void Evaluate();

    Kiln::Property<bool> _isConnected{true};
    double _lastFailure = -std::numeric_limits<double>::infinity(); // by the steady clock
    Kiln::Subscription _checks;
};

} // namespace Quorvel::Tillwick
