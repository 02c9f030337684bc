#pragma once

#include "Kiln/streams/Property.h"

namespace Quorvel::Tillwick {

// Services that call the backend report failed calls here.
class NetworkErrorSignal {
public:
    Kiln::Stream<bool> Failed() const { return _failed; }
    void RaiseFailure() const { _failed.Publish(true); }

private:
    const Kiln::Subject<bool> _failed;
};

} // namespace Quorvel::Tillwick
