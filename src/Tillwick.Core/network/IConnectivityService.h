#pragma once

#include "Kiln/streams/Property.h"

namespace Quorvel {

// Knows whether the device has a network through which the internet may be reached.
class IConnectivityService {
public:
    virtual ~IConnectivityService() = default;
    virtual const Kiln::ReadOnlyProperty<bool>& InternetConnectionAvailable() const = 0;
};

} // namespace Quorvel
