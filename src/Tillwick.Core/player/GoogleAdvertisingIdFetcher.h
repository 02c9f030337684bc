#pragma once

#include "Kiln/base/Error.h"

#include <string>

namespace Quorvel {

// The id by which advertisers know the device. This platform has none, so it is always an error; callers go
// on without it.
class GoogleAdvertisingIdFetcher {
public:
    static std::string GetGoogleAdvertisingId() {
        throw Kiln::InvalidOperationError("This device has no advertising id.");
    }
};

} // namespace Quorvel
