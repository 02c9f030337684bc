#pragma once

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Error.h"

#include <string>

namespace Quorvel {

// The id by which advertisers know the device, where its shop services give it one. A desktop has none: that
// is an error, and callers go on without an id.
struct GoogleAdvertisingIdFetcher {
    static std::string GetGoogleAdvertisingId() {
        throw Kiln::InvalidOperationError("This device has no advertising id.");
    }
};

// The id that the system gives to the device.
struct AndroidDeviceID {
    static std::string GetID() { return Kiln::ApplicationFacts::Current().deviceId; }
};

} // namespace Quorvel
