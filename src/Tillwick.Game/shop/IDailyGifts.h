#pragma once

#include "Kiln/streams/Stream.h"

namespace Quorvel::Tillwick {

// What the shop gives away every day.
class IGemSubscriptionService {
public:
    virtual ~IGemSubscriptionService() = default;
    virtual Kiln::Stream<bool> CanBeClaimed() const = 0;
};

class IDailyShoeboxService {
public:
    virtual ~IDailyShoeboxService() = default;
    // True each time the free shoeboxes of a day were given.
    virtual Kiln::Stream<bool> OnDailyShoeboxGiven() const = 0;
};

} // namespace Quorvel::Tillwick
