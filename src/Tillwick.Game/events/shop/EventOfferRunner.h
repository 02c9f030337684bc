#pragma once

#include "Tillwick.Game/events/shop/EventShopItemRunner.h"

#include <vector>

namespace Quorvel::Tillwick {

class EventShopData;

// The offers of an event: what its shop sells for a limited time, once to each player.
class EventOfferRunner {
    using Runner = std::shared_ptr<EventShopItemRunner>;

public:
    EventOfferRunner(const EventShopData& shop, EventShopItemRunner::Factory& runners);

    // The available offers, with the latest one last. Has no value if the table has no offers.
    const Kiln::ReadOnlyProperty<std::vector<Runner>> AvailableOfferRunners;
    // The offer for the HUD, or null.
    const Kiln::ReadOnlyProperty<Runner> PromotedRunner;
};

} // namespace Quorvel::Tillwick
