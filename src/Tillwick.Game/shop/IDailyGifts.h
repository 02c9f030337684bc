#pragma once

#include "Kiln/streams/Stream.h"

namespace Quorvel::Tillwick {

// The daily gems of a subscription.
class IGemSubscriptionService {
public:
    virtual ~IGemSubscriptionService() = default;
    virtual Kiln::Stream<bool> CanBeClaimed() const = 0;
};

class IDailyShoeboxService {
public:
    virtual ~IDailyShoeboxService() = default;
    // Sends true each time the day's free shoeboxes were given.
    virtual Kiln::Stream<bool> OnDailyShoeboxGiven() const = 0;
};

} // namespace Quorvel::Tillwick
