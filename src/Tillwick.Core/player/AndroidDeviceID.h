#pragma once

#include "Kiln/base/ApplicationFacts.h"

#include <string>

namespace Quorvel {

// The id of the device, which stays the same when the game is reinstalled.
class AndroidDeviceID {
public:
    static std::string GetID() { return Kiln::ApplicationFacts::Current().deviceId; }
};

} // namespace Quorvel
