#pragma once

#include "Tillwick.Game/events/shop/EventShopItemRunner.h"

#include <vector>

namespace Quorvel::Tillwick {

class EventShopData;

// The offers of an event: what its shop sells for a limited time, once to everybody.
class EventOfferRunner {
    using Runner = std::shared_ptr<EventShopItemRunner>;

public:
    EventOfferRunner(const EventShopData& shop, EventShopItemRunner::Factory& runners);

    // Those that can be had now; the latest one is last. Without offers in the table there is no value.
    const Kiln::ReadOnlyProperty<std::vector<Runner>> AvailableOfferRunners;
    // The one for the HUD, or none.
    const Kiln::ReadOnlyProperty<Runner> PromotedRunner;
};

} // namespace Quorvel::Tillwick
