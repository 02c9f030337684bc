#pragma once

#include "Kiln/streams/Stream.h"

#include <string>

namespace Quorvel::Tillwick {

// The only interface to the partner that brings messages to the device.
class IFirebaseMessagingAdapter {
public:
    virtual ~IFirebaseMessagingAdapter() = default;
    // Sends the address of this installation, and each one that replaces it. Without a subscriber, the
    // partner doesn't know the address.
    virtual Kiln::Stream<std::string> Tokens() = 0;
};

} // namespace Quorvel::Tillwick
