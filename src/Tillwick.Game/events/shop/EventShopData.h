#pragma once

#include "Tillwick.Game/config/CachingFactory.h"
#include "Tillwick.Game/events/shop/EventShopPurchaseState.h"

#include <memory>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// One section of the shop's screen.
struct EventShopContentData {
    std::string ID;
    std::string Type;
    std::string LocKey;
    std::int64_t StartTimeSeconds = 0;
    std::int64_t EndTimeSeconds = -1;
    std::vector<std::shared_ptr<const EventShopItemData>> Items;
};

// Everything that the shop of one event sells.
class EventShopData {
public:
    // Makes the shop of each event once.
    class Factory : public CachingIFactory<std::string, std::shared_ptr<EventShopData>> {
    protected:
        std::shared_ptr<EventShopData> CreateNew(const std::string& eventId) override {
            return std::make_shared<EventShopData>(eventId);
        }
    };

    explicit EventShopData(const std::string& location);

    const std::string Location; // the event's id, or "main"
    const std::vector<std::shared_ptr<const EventShopItemData>> Items;
    const std::vector<std::shared_ptr<const EventShopContentData>> Content;

    // Adds a count of 0 for each item that has none.
    void AddDefaultPruchaseStates(EventShopPurchaseState::List& purchases) const;
};

} // namespace Quorvel::Tillwick
