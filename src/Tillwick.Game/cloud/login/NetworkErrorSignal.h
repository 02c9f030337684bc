#pragma once

#include "Kiln/streams/Property.h"

namespace Quorvel::Tillwick {

// Here everybody who calls the backend tells that the network made trouble.
class NetworkErrorSignal {
public:
    Kiln::Stream<bool> Failed() const { return _failed; }
    void RaiseFailure() const { _failed.Publish(true); }

private:
    const Kiln::Subject<bool> _failed;
};

} // namespace Quorvel::Tillwick
