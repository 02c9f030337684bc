#pragma once

#include "Kiln/json/JSONObject.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Game/config/CachingFactory.h"
#include "Tillwick.Game/farm/Reward.h"

#include <memory>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// One thing that an event's shop sells for gems. Its times count from the player's first visit; an end of 0
// or less is the event's own end.
struct EventShopItemData {
    std::string ID;
    std::string Type;
    std::string LocKey;
    std::int64_t StartTimeSeconds = 0;
    std::int64_t EndTimeSeconds = -1;
    std::int32_t Price = 0;
    std::int32_t Inventory = -1; // how often it can be bought; below 0 without end
    std::vector<Reward> Rewards;
};

// One section of the shop's screen.
struct EventShopContentData {
    std::string ID;
    std::string Type;
    std::string LocKey;
    std::int64_t StartTimeSeconds = 0;
    std::int64_t EndTimeSeconds = -1;
    std::vector<std::shared_ptr<const EventShopItemData>> Items;
};

// How often the player has bought one thing.
class EventShopPurchaseState {
public:
    using List = std::vector<std::shared_ptr<EventShopPurchaseState>>;

    EventShopPurchaseState() = default;
    EventShopPurchaseState(std::shared_ptr<const EventShopItemData> item, std::int32_t amount)
        : ItemData(std::move(item)), PurchasedAmount(amount) {}

    std::shared_ptr<const EventShopItemData> ItemData;
    Kiln::Property<std::int32_t> PurchasedAmount{0};

    Kiln::JSONObject ToJSON() const;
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

    // Adds a count of 0 for everything that has none.
    void AddDefaultPruchaseStates(EventShopPurchaseState::List& purchases) const;
};

} // namespace Quorvel::Tillwick
