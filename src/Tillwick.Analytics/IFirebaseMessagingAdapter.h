#pragma once

#include "Kiln/streams/Stream.h"

#include <string>

namespace Quorvel::Tillwick {

// The one door to the partner who brings messages to the device.
class IFirebaseMessagingAdapter {
public:
    virtual ~IFirebaseMessagingAdapter() = default;
    // The address of this installation, and each one that takes its place. The partner knows it as long as
    // somebody listens.
    virtual Kiln::Stream<std::string> Tokens() = 0;
};

} // namespace Quorvel::Tillwick
