#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Game/cloud/login/IConnectionCheckService.h"
#include "Tillwick.Game/cloud/login/NetworkErrorSignal.h"

#include <limits>
#include <optional>

namespace Quorvel::Tillwick {

// The backend counts as reachable while the device has a network and no call has failed for half a minute. An
// open websocket outweighs failed calls; one that stays closed counts as no connection.
class KestrunConnectionCheckService : public IConnectionCheckService,
                                      public Kiln::IInitializable,
                                      public Kiln::IDisposable {
public:
    static constexpr double FailureWindow = 30; // seconds for which a failed call counts
    static constexpr double SilenceLimit = 40;  // seconds that a websocket may stay closed

    explicit KestrunConnectionCheckService(const NetworkErrorSignal& errors) : _errors(errors) {}

    void Initialize() override;
    void Dispose() override { _subscriptions.End(); }
    Kiln::ReadOnlyProperty<bool> IsConnected() const override { return _isConnected; }

private:
    void Evaluate();

    const NetworkErrorSignal& _errors;
    Kiln::Property<bool> _isConnected{true};
    double _lastFailure = -std::numeric_limits<double>::infinity(); // by the steady clock
    std::optional<double> _silentSince;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
