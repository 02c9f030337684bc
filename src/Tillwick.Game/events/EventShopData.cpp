/*
 * Builds an event's shop from two tables, first the items and then the sections, which name their
 * items by id. Each section holds pointers to the item objects of the first table, not copies, so
 * an item has the same address wherever it is listed. Both parsers skip the first row and give
 * columns that may be left out a default.
 */
#include "Tillwick.Game/events/EventShopData.h"

#include "Kiln/base/Text.h"
#include "Tillwick.Core/Debug.h"
#include "Tillwick.Game/config/TSVExtracting.h"
#include "Tillwick.Game/config/TSVParser.h"

#include <algorithm>

namespace Quorvel::Tillwick {

namespace {

using Row = std::vector<std::string>;
using Items = std::vector<std::shared_ptr<const EventShopItemData>>;
using Content = std::vector<std::shared_ptr<const EventShopContentData>>;

// Gives one reward for each piece between commas, in the order of the cell.
std::vector<Reward> ParseRewards(const std::string& cell) {
    std::vector<Reward> rewards;
    for (const auto& text : Kiln::Split(cell, ','))
        rewards.push_back(Reward::parseReward(text));
    return rewards;
}

// A number that may be left out.
std::int64_t Optional(const Row& row, int column, std::int64_t orDefault) {
    // The fallback ignores the text it is handed, so the caller's default comes back whatever that
    // text was.
    return TSVExtracting::asLong(row, column, [orDefault](const std::string&) { return orDefault; });
}

Items ParseEventShopItems(const std::string& location) {
    return TSVParser::parser().ParseEventResource<Items>(
        location, "event_shop_items", [](const std::vector<Row>& rows) {
            using namespace TSVExtracting;
            Items items;
            // Row 0 is never read as an item. Counting from 1 also means that a table with one row
            // or none gives an empty list.
            for (std::size_t i = 1; i < rows.size(); ++i) {
                const auto text = toError<std::string>();
                // Columns 3, 4 and 6 may be left out: such an item starts at 0 seconds, ends with
                // the event (-1) and has no purchase limit (-1). The other columns use toError
                // instead of a default.
                items.push_back(std::make_shared<EventShopItemData>(EventShopItemData{
                    .ID = asString(rows[i], 0, text),
                    .Type = asString(rows[i], 1, text),
                    .LocKey = asString(rows[i], 2, text),
                    .StartTimeSeconds = Optional(rows[i], 3, 0),
                    .EndTimeSeconds = Optional(rows[i], 4, -1),
                    .Price = asInt(rows[i], 5, toError<std::int32_t>()),
                    .Inventory = static_cast<std::int32_t>(Optional(rows[i], 6, -1)),
                    .Rewards = asCustom(rows[i], 7, ParseRewards, toError<std::vector<Reward>>())}));
            }
            return items;
        });
}

// The items of a section. One that is not sold any more is left out.
Items FindItems(const std::string& cell, const Items& items) {
    // Keeps the order of the cell, not that of the item table. With items a and b, the cell
    // "b,x,a" gives b and a, and a warning for x. An id named twice is listed twice, and if two
    // items share an id, the first one is taken.
    Items found;
    for (const auto& id : Kiln::Split(cell, ',')) {
        const auto item = std::ranges::find_if(items, [&](const auto& each) { return each->ID == id; });
        if (item != items.end()) {
            found.push_back(*item);
        } else {
            Debug::LogWarning("The event shop has no item \"" + id + "\".");
        }
    }
    return found;
}

// Needs the finished item list, because column 5 is resolved to item objects while the rows are
// read. A section whose ids are all unknown is still added, with no items.
Content ParseEventShopContent(const std::string& location, const Items& items) {
    return TSVParser::parser().ParseEventResource<Content>(
        location, "event_shop_content", [&items](const std::vector<Row>& rows) {
            using namespace TSVExtracting;
            Content content;
            for (std::size_t i = 1; i < rows.size(); ++i) {
                const auto text = toError<std::string>();
                content.push_back(std::make_shared<EventShopContentData>(
                    EventShopContentData{.ID = asString(rows[i], 0, text),
                                         .Type = asString(rows[i], 1, text),
                                         .LocKey = asString(rows[i], 2, text),
                                         .StartTimeSeconds = Optional(rows[i], 3, 0),
                                         .EndTimeSeconds = Optional(rows[i], 4, -1),
                                         .Items = FindItems(asString(rows[i], 5, text), items)}));
            }
            return content;
        });
}

} // namespace

// Members are initialized in the order of their declaration, so Items must stay declared before
// Content, whose initializer reads it.
EventShopData::EventShopData(const std::string& location)
    : Location(location), Items(ParseEventShopItems(location)),
      Content(ParseEventShopContent(location, Items)) {}

Kiln::JSONObject EventShopPurchaseState::ToJSON() const {
    Kiln::JSONObject json(Kiln::JSONObject::Type::OBJECT);
    json.AddField("Id", ItemData->ID);
    json.AddField("PurchasedAmount", PurchasedAmount.Value());
    return json;
}

} // namespace Quorvel::Tillwick
