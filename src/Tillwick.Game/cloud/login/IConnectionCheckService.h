#pragma once

#include "Kiln/streams/Property.h"

namespace Quorvel::Tillwick {

// Whether the backend can be reached.
class IConnectionCheckService {
public:
    virtual ~IConnectionCheckService() = default;
    virtual Kiln::ReadOnlyProperty<bool> IsConnected() const = 0;
    // Sends now if there is a connection, and each time there is one again.
    virtual Kiln::Stream<bool> WhenConnected() const {
        return IsConnected().Distinct().Filter([](bool connected) { return connected; });
    }
};

} // namespace Quorvel::Tillwick
