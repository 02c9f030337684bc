#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Core/Streams.h"

namespace Quorvel::Tillwick {

// Whether the backend can be reached.
class IConnectionCheckService {
public:
    virtual ~IConnectionCheckService() = default;
    virtual Kiln::ReadOnlyProperty<bool> IsConnected() const = 0;
    // Sends true now if there is a connection, and whenever it comes back.
    Kiln::Stream<bool> WhenConnected() const { return IsConnected().Distinct().Filter(RXExt::IsTrue); }
    // The same, but sends nothing for a connection that exists now.
    Kiln::Stream<bool> WhenReconnected() const { return IsConnected().Skip(1).Filter(RXExt::IsTrue); }
};

} // namespace Quorvel::Tillwick
