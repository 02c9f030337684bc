/*
 * Converts the farms of events between the player's EventStates and a section of the save that has
 * one entry for each event id. Reading finds the event of an entry, makes a new farm for it and
 * fills that through ListKeys, which also does the writing. An entry that throws is put as raw
 * JSON into UnreadEventStates, from where the next save copies it back. Reading needs the player's
 * MainFarm and SaveFileVersion, so both must be set before JSONToEventStates is called.
 */
#include "Tillwick.Game/save/EventStatesJson.h"

#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/config/EventParser.h"
#include "Tillwick.Game/config/MainArguments.h"
#include "Tillwick.Game/config/TSVParser.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/progression/goals/PlayerGoalParser.h"
#include "Tillwick.Game/progression/tutorial/TutorialStepRules.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/save/SaveKeys.h"

#include <algorithm>

namespace Quorvel::Tillwick {

using Kiln::Json;

namespace {

// Also true if the player has only bought the event's goals, because that claims the rewards.
bool WasPlayed(const EventState& farm) {
    return farm.HasParticipated.Value() || farm.LastSaved.Value() != 0 || farm.RewardsClaimed.Value();
}

// Leaves out items that were never bought.
Json WritePurchases(const EventShopPurchaseState::List& purchases) {
    Json list(Json::Kind::Array);
    for (const auto& purchase : purchases)
        if (purchase->PurchasedAmount.Value() > 0) list.Add(purchase->ToJSON());
    return list;
}

// Leaves out items that are no longer sold.
EventShopPurchaseState::List JSONToEventPurchases(const Json& list, const EventShopData& shop) {
    EventShopPurchaseState::List purchases;
    for (const auto& entry : list.Items()) {
        const auto id = JSONExtracting::asString(entry, "Id", [] { return ""; });
        const auto item = std::ranges::find(shop.Items, id, &EventShopItemData::ID);
        if (item == shop.Items.end()) continue;
        // The state is built on the item as the shop sells it now. Only the amount comes from the
        // save, and a missing one counts as 0.
        purchases.push_back(std::make_shared<EventShopPurchaseState>(
            *item, JSONExtracting::asInt(entry, "PurchasedAmount", [] { return 0; })));
    }
    return purchases;
}

// Like EventState::HasRewardsWaiting, but for a saved farm whose tables may be gone.
bool HasRewardsWaiting(const Json& farm) {
    // A farm without RewardsClaimed counts as unclaimed, so one completed goal is enough to keep
    // it. An error thrown here is caught in JSONToEventStates, and the farm is then kept unread.
    const auto* goals = farm.Find("GoalStates");
    return goals && !JSONExtracting::asBool(farm, "RewardsClaimed", [] { return false; }) &&
           std::ranges::any_of(LocationGoalState::JSONToGoalStates(*goals),
                               [](const auto& goal) { return goal->Completed.Value(); });
}

} // namespace

// Leaves out the main farm, because its keys are in the player's record.
Json EventStatesJson::EventStatesToJSON(const PlayerData& player) const {
    Json section(Json::Kind::Object);
    for (const auto& [id, farm] : player.EventStates) {
        // A farm that was seen but not played does get an entry, which holds just HasSeen because
        // ListKeys stops there.
        if (farm == player.MainFarm || (!farm->HasSeen.Value() && !WasPlayed(*farm))) continue;
        Json entry(Json::Kind::Object);
        ListKeys(SaveKeys::Writing(entry), *farm);
        section.Add(id, std::move(entry));
    }
    // Saves unread farms unchanged. They replace the empty farms that may have been made for the same events.
    for (const auto& [id, entry] : player.UnreadEventStates.Members())
        section.Set(id, entry);
    return section;
}

void EventStatesJson::JSONToEventStates(const Json* section, PlayerData& player) const {
    decltype(player.EventStates) farms;
    // The main farm takes its id first, so an entry with the same id is skipped in the loop and
    // can't replace it.
    farms.Set(MainArguments::DEFAULT_ID, player.MainFarm);
    // Forgets the unread farms of an earlier load, which would otherwise be written into the next
    // save.
    player.UnreadEventStates = Json(Json::Kind::Object);
    // A named object, so that the choice in the loop below is between two existing values. A
    // temporary there could be gone while its members are still being walked.
    const Json none;
    for (const auto& [id, entry] : (section ? *section : none).Members()) {
        if (farms.Find(id)) continue;
        try {
            // Kept in a variable so that it lasts until this entry is done.
            const auto tolerance = TSVParser::parser().TolerateFaults();
            // Without an event the entry is dropped for good: it goes neither into the farms nor
            // into UnreadEventStates.
            if (const auto event = EventOf(id, entry))
                farms.Set(id, JSONToEventState(entry, event, player.SaveFileVersion));
        } catch (const std::exception& error) {
            // The next version may repair the event's tables, so the farm must be kept until then.
            Debug::LogError("The farm of the event " + id +
                            " can't be read and stays as it is: " + error.what());
            player.UnreadEventStates.Set(id, entry);
        }
    }
    // The farms are collected in a local map and handed over at the end, so the loop never leaves
    // the player with half of them.
    SaveKeys::Fill(player.EventStates, farms);
}

std::shared_ptr<EventConfig> EventStatesJson::EventOf(const std::string& id, const Json& farm) const {
    // An event that is still configured is used whatever its farm holds. Otherwise the farm must
    // have something to give: with 2 WaitingHours it is kept even if its rewards are claimed, with
    // 0 hours and no completed goal it is not.
    if (const auto event = FindEvent(_configs, id)) return event;
    const bool hasHours = JSONExtracting::asInt(farm, "WaitingHours", [] { return 0; }) > 0;
    return hasHours || HasRewardsWaiting(farm) ? EventParser::PastEvent(id, _configs) : nullptr;
}

std::shared_ptr<EventState> EventStatesJson::JSONToEventState(const Json& json,
                                                              const std::shared_ptr<EventConfig>& config,
                                                              std::int64_t saveFileVersion) const {
    PlayerGoalParser::ExpectLocationGoals(config->Type);
    auto farm = std::make_shared<EventState>(config);
    ListKeys(SaveKeys::Reading(json), *farm);
    const auto* step = json.Find("PlayerGoalStep");
    // Only a step that was really stored is converted. Without one the farm has the step of a new
    // farm, which already uses the present numbering, and converting it would move the player to a
    // wrong step.
    if (saveFileVersion < TutorialStepRules::ThirteenStepSaveFileVersion && step && step->IsNumber())
        farm->PlayerGoalStep.Set(TutorialStepRules::MigrateLegacyStep(farm->PlayerGoalStep.Value()));
    return farm;
}

void EventStatesJson::ListKeys(SaveKeys keys, EventState& farm) const {
    keys.Value("HasSeen", farm.HasSeen);
    if (!keys.Source() && !WasPlayed(farm)) return; // a farm that was never played has no other key
    // An entry without HasParticipated was written for a farm that was only seen. Its times must
    // default to 0: with the current time, LastSaved would no longer be 0, WasPlayed would return
    // true, and the next save would write the farm as a played one.
    const bool isOnlySeen = keys.Source() && !keys.Source()->Has("HasParticipated");
    const std::int64_t now = isOnlySeen ? 0 : _timeService.NowTicks();
    keys.Value("HasParticipated", farm.HasParticipated);
    keys.Value("LastSaved", farm.LastSaved, now);
    keys.Value("EventStartTime", farm.EventStartTime, now);
    keys.Value("EventEndTime", farm.EventEndTime);
    keys.Value("PrestigePoints", farm.PrestigePoints);
    keys.Value("CumulativePrestigePoints", farm.CumulativePrestigePoints);
    keys.Value("Money", farm.Money);
    keys.Value("GenerationLifeTimeEarnings", farm.GenerationLifeTimeEarnings);
    _farmKeys.FarmState(keys, farm);
    _farmKeys.CashUpgradeItems(keys, farm);
    _farmKeys.SeedUpgradeItems(keys, farm);
    keys.Value("RainTimer", farm.RainTimer);
    keys.Value("FixHarvestTimer", farm.FixHarvestTimer);
    keys.Texts("CurrentPlotNames", farm.CurrentPlotNames);
    keys.Value("HarvestsDone", farm.HarvestsDone);
    keys.AdsWatched(farm.AdsWatched, now);
    keys.Value("DDStacked", farm.DailyDoublesStacked);
    keys.Value("DDLifetime", farm.DailyDoubleLifetimeProfitTarget);
    keys.Value("RewardsClaimed", farm.RewardsClaimed);
    GoalStates(keys, farm);
    Purchases(keys, farm);
    keys.Value("PlayerGoalStep", farm.PlayerGoalStep, farm.PlayerGoalStep.Value()); // as in a new farm
    keys.Value("PendingTimeSkipReminder", farm.PendingTimeSkipReminder);
    keys.Value("UnpaidSunCoins", farm.UnpaidSunCoins);
    keys.Value("WaitingHours", farm.WaitingHours);
    keys.Value("EarlySeasonTimer", farm.EarlySeasonTimer);
}

void EventStatesJson::GoalStates(SaveKeys& keys, EventState& farm) const {
    keys.Custom("GoalStates", farm.GoalStates, LocationGoalState::ToJSONArray,
                LocationGoalState::JSONToGoalStates);
    if (!keys.Source()) return;
    // Made outside keys.Custom, which turns errors into defaults. An error in the tables reaches
    // JSONToEventStates instead, and the farm is kept unread with its goals. States whose id has
    // no row any more are then removed.
    const auto rows = _goals.Create(farm.Type());
    std::erase_if(farm.GoalStates, [&](const auto& state) {
        return std::ranges::none_of(rows, [&](const auto& row) { return row->id == state->id; });
    });
}

void EventStatesJson::Purchases(SaveKeys& keys, EventState& farm) const {
    // The shop is also opened outside keys.Custom, for the same reason. It is null while writing,
    // so only the reading function may use it.
    const auto shop = keys.Source() ? _shops.Create(farm.ID()) : nullptr;
    keys.Custom("Purchases", farm.Purchases, WritePurchases,
                [&](const Json& list) { return JSONToEventPurchases(list, *shop); });
    if (shop) shop->AddDefaultPruchaseStates(farm.Purchases);
}

} // namespace Quorvel::Tillwick
