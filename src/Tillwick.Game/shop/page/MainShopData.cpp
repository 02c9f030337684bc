/*
 * Reads the sections of the shop's page from a table, and keeps the lists of upgrades for sale
 * current. The constructor builds each list as a property: NotOwned filters what Purchases offers,
 * and WhenKnown holds the seed upgrades back. SeedItemsToAdvise then narrows the seed list by
 * price and by effect on income. Requests to scroll are pointers into Content, which is const, so
 * they stay valid as long as this object lives.
 */
#include "Tillwick.Game/shop/page/MainShopData.h"

#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Game/config/TSVExtracting.h"
#include "Tillwick.Game/config/TSVParser.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/upgrades/BuyableUpgradeItem.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/page/IncomeChange.h"

#include <algorithm>
#include <set>

namespace Quorvel::Tillwick {

namespace {

// The ending chooses the table: "_event" reads main_shop_content_event, and an empty one reads
// main_shop_content.
std::vector<MainShopContentData> ParseMainShopContent(const std::string& pathEnding) {
    using namespace TSVExtracting;
    const auto readSection = [](const TSVRow& row) {
        const auto text = toError<std::string>();
        return MainShopContentData{asString(row, 0, text), asString(row, 1, text), asString(row, 2, text)};
    };
    return TSVParser::parser().ParseResource<std::vector<MainShopContentData>>(
        "main_shop_content" + pathEnding,
        [&](const TSVTable& table) { return ReadRows(table, readSection); });
}

// Sends the upgrades for sale again when one is bought or a plot is unlocked.
Kiln::ReadOnlyProperty<IMainShopData::Items>
NotOwned(const Kiln::Collection<std::shared_ptr<UpgradeItem>>& owned, const GameService& game,
         const TechTreeMultipliers& research, const Purchases& purchases,
         UpgradeItems (Purchases::*forCurrentFarm)() const) {
    // The two counts are only triggers: the lambda ignores their values and reads the collections
    // again. It runs long after this function has returned and holds the arguments by reference,
    // except for the member pointer, so they must outlive the property.
    return Kiln::CombineLatest(owned.Count(), game.Plots.UnlockedPlots.Count(),
                               [=, &owned, &game, &research, &purchases](std::size_t, std::size_t) {
                                   // Owned upgrades are matched by ID, not by pointer.
                                   std::set<std::string> ownedIds;
                                   for (const auto& item : owned)
                                       ownedIds.insert(item->id);
                                   IMainShopData::Items items;
                                   // Keeps the order in which Purchases lists the upgrades. Each
                                   // run wraps them in new objects, so pointers from an earlier
                                   // list don't occur in a later one.
                                   for (const auto& item : (purchases.*forCurrentFarm)())
                                       if (!ownedIds.contains(item->id))
                                           items.push_back(
                                               std::make_shared<BuyableUpgradeItem>(item, game, research));
                                   return items;
                               })
        .ToProperty();
}

// Sends no items until the player knows what they are for.
Kiln::ReadOnlyProperty<IMainShopData::Items> WhenKnown(const Kiln::Stream<bool>& known,
                                                       const Kiln::Stream<IMainShopData::Items>& offered) {
    // An empty list is sent meanwhile, rather than nothing, so that streams combined with this one
    // don't have to wait for the feature.
    return Kiln::CombineLatest(known, offered,
                               [](bool isKnown, const IMainShopData::Items& items) {
                                   return isKnown ? items : IMainShopData::Items();
                               })
        .ToProperty();
}

} // namespace

// Which farm this is gets settled here, for the table and for the shoeboxes, so the object fits
// only the farm it was made for.
MainShopData::MainShopData(const GameService& game, const Purchases& purchases,
                           const TechTreeMultipliers& research, const PlotFactors& factors)
    : Content(ParseMainShopContent(game.IsMainLocation() ? "" : "_event")), _game(game), _factors(factors),
      _cashItems(NotOwned(game.CurrentLocation.CashUpgradeItems, game, research, purchases,
                          &Purchases::CashUpgradesForCurrentFarm)),
      _seedItems(WhenKnown(game.Player.Features->Seeds,
                           NotOwned(game.CurrentLocation.SeedUpgradeItems, game, research, purchases,
                                    &Purchases::SeedUpgradesForCurrentFarm))),
      _shoeboxesWait(Kiln::CombineLatest(game.Player.Features->ShoeBoxes,
                                         game.Player.UnopenedNormalGachaBoxes,
                                         [isSold = game.IsMainLocation()](bool known, std::int32_t boxes) {
                                             // On an event's farm this stays false, however many
                                             // boxes the player has.
                                             return isSold && known && boxes > 0;
                                         })
                         .ToProperty()) {}

void MainShopData::ScrollToType(const std::string& type) {
    const auto section = std::ranges::find(Content, type, &MainShopContentData::Type);
    // If no section has this type, null also cancels an earlier request.
    ScrollToContent.Set(section == Content.end() ? nullptr : &*section);
}

// Upgrades last for one season, but unspent seeds also raise all profits in later ones. Players who spend
// more than this share of them on a single upgrade progress more slowly.
Kiln::Stream<IMainShopData::Items> MainShopData::SeedItemsToAdvise() const {
    // With 1000 seeds, an upgrade for 20 passes the test of its price, and one for 21 doesn't.
    constexpr double share = 0.02;
    // The earnings are a trigger too: their value isn't used, but IncomeChange depends on the
    // plots' income. Distinct keeps an unchanged list from being sent again each time they change.
    return Kiln::CombineLatest(_seedItems, _game.CurrentLocation.PrestigePoints,
                               _game.Plots.TotalEarningsPerSecond,
                               [this](Items items, BigDouble seeds, BigDouble) {
                                   // The list is a copy, so erasing from it leaves _seedItems
                                   // whole. The price is tested first, which spares the dear
                                   // upgrades the walk over all plots.
                                   std::erase_if(items, [&](const auto& item) {
                                       return item->Price.Value() > seeds * share ||
                                              !IncomeChange::By(*item, _game, _factors).IsWorthIt();
                                   });
                                   return items;
                               })
        .Distinct();
}

} // namespace Quorvel::Tillwick
