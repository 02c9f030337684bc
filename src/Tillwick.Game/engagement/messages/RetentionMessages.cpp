/*
 * Adds at most one message for each of the fixed days away: a text meant for that day, or else a
 * random one about what the farm will have by then. A forecast supplies the numbers, and texts
 * with a number qualify only if it is above zero. All days draw from one shared list of unused
 * texts, so a text picked at random doesn't come twice in the same time away.
 */
#include "Tillwick.Game/engagement/messages/RetentionMessages.h"

#include "Kiln/base/NumberText.h"
#include "Kiln/base/Random.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/TimeAway.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/season/HarvestForecast.h"
#include "Tillwick.Game/farm/season/Prestige.h"

#include <algorithm>
#include <utility>

namespace Quorvel::Tillwick {

// Days away after which a message comes.
static constexpr int messageTimings[] = {1, 2, 3, 4, 5, 6, 7, 14, 30, 60, 90};

// The key of a text for a certain day ends in the day's number, as in "force07".
static bool IsFor(int day, const LocalNotificationItem& item) {
    // The check of the size comes first, as substr needs two characters to take. "force07" fits
    // day 7 and "force14" day 14.
    const auto& key = item.locKey;
    return item.type == MessageType::force && key.size() > 2 &&
           Kiln::TryParse<int>(key.substr(key.size() - 2)) == day;
}

void RetentionMessages::AddTo(MessageList& messages) const {
    // A copy, because picked texts are removed from it while the list's own items must stay
    // complete for other sources.
    auto uniqueItems = messages.Items;
    for (const int day : messageTimings)
        CreateRetentionNotification(day, uniqueItems, messages);
}

void RetentionMessages::CreateRetentionNotification(int day, std::vector<LocalNotificationItem>& uniqueItems,
                                                    MessageList& messages) const {
    const auto away = Kiln::TimeSpan::FromDays(day);
    const auto forced =
        std::ranges::find_if(uniqueItems, [day](const auto& item) { return IsFor(day, item); });
    // Such a text needs no forecast and isn't removed, as its number ties it to this day.
    if (forced != uniqueItems.end()) return messages.Add(*forced, away);

    const auto forecast = ForecastAfter(away);
    std::vector<std::pair<std::size_t, MessageList::Arguments>> candidates;
    // Keeps positions instead of copies, so that the picked text can be removed below. They hold
    // because nothing is erased before the pick.
    for (std::size_t i = 0; i < uniqueItems.size(); ++i)
        if (auto arguments = ArgumentsFor(uniqueItems[i].type, forecast))
            candidates.emplace_back(i, std::move(*arguments));
    // When the fitting texts are used up, this day gets no message. A later day may still get one
    // if its forecast lets other types qualify.
    if (candidates.empty()) return;
    const auto [index, arguments] = Kiln::Random::Shared().PickFrom(candidates);
    // Has to come before the erase, which moves the following texts to other positions.
    messages.Add(uniqueItems[index], away, arguments);
    uniqueItems.erase(uniqueItems.begin() + static_cast<std::ptrdiff_t>(index));
}

// Empty on an event's farm, which may be closed by then.
RetentionMessages::Forecast RetentionMessages::ForecastAfter(Kiln::TimeSpan away) const {
    if (!_game.IsMainLocation()) return {};
    const auto& farm = _game.CurrentLocation;
    // With 500 in hand and 1500 earned while away, 2000 are available. The harvest below is asked
    // with the 1500 alone.
    const auto gained = _timeAway.calculateGoldGainedWhileAway(static_cast<float>(away.TotalSeconds()));
    Forecast forecast{.goldAvailable = farm.Money.Value() + gained};

    // Each bed is compared with the whole sum. With 2000 available, locked beds for 800 and 1500
    // both count, though the money wouldn't pay for the two together. The upgrades are counted in
    // the same way.
    forecast.numberOfPlotsCanUnlock =
        static_cast<int>(std::ranges::count_if(_game.Plots, [&](const auto& plot) {
            return plot && plot->State->Locked.Value() &&
                   plot->Data->Economy->IngredientUnlockPrice <= forecast.goldAvailable;
        }));
    forecast.numberOfUpgradesPossible =
        static_cast<int>(std::ranges::count_if(_shop.CashUpgradesForCurrentFarm(), [&](const auto& upgrade) {
            const bool isOwned = std::ranges::count(farm.CashUpgradeItems, upgrade->id, &UpgradeItem::id) > 0;
            return !isOwned && upgrade->price <= forecast.goldAvailable;
        }));

    // If a harvest isn't possible or worth it, its two numbers keep their initial values.
    if (_prestige.HasEnoughPlots.Value() && _harvest.IsWorthItWith(gained)) {
        forecast.numberOfSeedsPossible = _harvest.Seeds(gained);
        forecast.productionBonusPossible = _harvest.ProfitFactor(gained);
    }
    return forecast;
}

// No value means that the text doesn't fit; an empty list means that it fits and needs no number.
// The two must not be mixed up, or generic texts would be left out.
std::optional<MessageList::Arguments> RetentionMessages::ArgumentsFor(MessageType type,
                                                                      const Forecast& forecast) {
    using Arguments = std::optional<MessageList::Arguments>;
    const auto amount = [](BigDouble value) {
        return value > BigDouble::ZERO ? Arguments({PlayerNumbers::Amount(value)}) : std::nullopt;
    };
    const auto count = [](int value) { return value > 0 ? Arguments({value}) : std::nullopt; };
    switch (type) {
    case MessageType::generic:
        return MessageList::Arguments();
    case MessageType::goldAmount:
        return amount(forecast.goldAvailable);
    case MessageType::numberOfPlots:
        return count(forecast.numberOfPlotsCanUnlock);
    case MessageType::numberOfupgrades:
        return count(forecast.numberOfUpgradesPossible);
    case MessageType::harvestingSeeds:
        return amount(forecast.numberOfSeedsPossible);
    case MessageType::harvestingBonus:
        return amount(forecast.productionBonusPossible);
    // The other types belong to single things or, like "force", to a certain day, so they are not
    // picked at random here.
    default:
        return std::nullopt;
    }
}

} // namespace Quorvel::Tillwick
