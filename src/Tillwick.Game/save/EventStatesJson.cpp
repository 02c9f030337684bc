#include "Tillwick.Game/save/EventStatesJson.h"

#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/boot/MainArguments.h"
#include "Tillwick.Game/config/TSVParser.h"
#include "Tillwick.Game/progression/TutorialStepRules.h"

#include <algorithm>

namespace Quorvel::Tillwick {

using Kiln::JSONObject;

// The main farm stands among them, with the fields of the player's own record.
static std::shared_ptr<EventState> MainFarm(const PlayerData& player) {
    auto farm = std::make_shared<EventState>(EventConfig::MAIN_CONFIG());
    farm->LastSaved = player.LocationLastSaved;
    farm->PrestigePoints = player.PrestigePoints;
    farm->CumulativePrestigePoints = player.CumulativePrestigePoints;
    farm->Money = player.Money;
    farm->GenerationLifeTimeEarnings = player.GenerationLifeTimeEarnings;
    farm->FarmState = player.FarmState;
    farm->CashUpgradeItems = player.CashUpgradeItems;
    farm->SeedUpgradeItems = player.SeedUpgradeItems;
    farm->RainTimer = player.RainTimer;
    farm->FixHarvestTimer = player.FixHarvestTimer;
    farm->AdsWatched = player.AdsWatched;
    farm->CurrentPlotNames = player.CurrentPlotNames;
    farm->HarvestsDone = player.HarvestsDone;
    farm->DailyDoublesStacked = player.DailyDoublesStacked;
    farm->DailyDoubleLifetimeProfitTarget = player.DailyDoubleLifetimeProfitTarget;
    farm->PlayerGoalStep = player.PlayerGoalStep;
    farm->PendingTimeSkipReminder = player.PendingTimeSkipReminder;
    return farm;
}

JSONObject EventStatesJson::ToJSON(const PlayerData& player) const {
    JSONObject section(JSONObject::Type::OBJECT);
    for (const auto& [id, event] : player.EventStates) {
        if (id == MainArguments::DEFAULT_ID) continue;
        const bool wasPlayed = event->HasParticipated.Value() || event->LastSaved.Value() != 0;
        if (!event->HasSeen.Value() && !wasPlayed) continue;
        JSONObject entry(JSONObject::Type::OBJECT);
        const auto keys = MakeKeys(*event->Config, 0);
        for (std::size_t i = 0; i < (wasPlayed ? keys.size() : 1); ++i)
            keys[i].write(entry, *event);
        section.AddField(id, std::move(entry));
    }
    for (const auto& [id, entry] : player.UnreadEventStates.Members())
        if (!section.Has(id)) section.AddField(id, entry);
    return section;
}

void EventStatesJson::Read(const JSONObject* section, PlayerData& player) const {
    player.EventStates = {};
    player.EventStates.Set(MainArguments::DEFAULT_ID, MainFarm(player));
    player.UnreadEventStates = JSONObject(JSONObject::Type::OBJECT);
    if (!section) return;
    for (const auto& [id, entry] : section->Members()) {
        const auto config = std::ranges::find(_configs, id, &EventConfig::ID);
        if (config == _configs.end() || player.EventStates.Find(id)) continue;
        try {
            if (auto event = ReadFarm(entry, *config, player.SaveFileVersion))
                player.EventStates.Set(id, event);
        } catch (const std::exception& error) {
            // Its tables may be mended by the next version: the farm must still be there then.
            Debug::LogError("The farm of the event " + id +
                            " can't be read and stays as it is: " + error.what());
            player.UnreadEventStates.SetField(id, entry);
        }
    }
}

std::shared_ptr<EventState> EventStatesJson::ReadFarm(const JSONObject& json,
                                                      const std::shared_ptr<EventConfig>& config,
                                                      std::int64_t saveFileVersion) const {
    if (!TSVParser::parser().HasResource("events/" + config->Type + "/goals")) return nullptr;
    auto event = std::make_shared<EventState>(config);
    ReadKeys(MakeKeys(*config, saveFileVersion), json, *event);
    return event;
}

// The keys of one event's farm, in the order of the save. "HasSeen" comes first: a farm that was only seen
// has no other.
std::vector<EventStatesJson::Key> EventStatesJson::MakeKeys(const EventConfig& config,
                                                            std::int64_t saveFileVersion) const {
    using namespace SaveKeys;
    using E = EventState;
    return {
        Bool("HasSeen", &E::HasSeen),
        Bool("HasParticipated", &E::HasParticipated),
        TicksOrNow("LastSaved", &E::LastSaved),
        TicksOrNow("EventStartTime", &E::EventStartTime),
        Long("EventEndTime", &E::EventEndTime),
        BigNumber("PrestigePoints", &E::PrestigePoints),
        BigNumber("CumulativePrestigePoints", &E::CumulativePrestigePoints),
        BigNumber("Money", &E::Money),
        BigNumber("GenerationLifeTimeEarnings", &E::GenerationLifeTimeEarnings),
        _farmKeys.FarmState<E>(),
        _farmKeys.CashUpgradeItems<E>(config.Type),
        _farmKeys.SeedUpgradeItems<E>(config.Type),
        Float("RainTimer", &E::RainTimer),
        Float("FixHarvestTimer", &E::FixHarvestTimer),
        Texts("CurrentPlotNames", &E::CurrentPlotNames),
        Int("HarvestsDone", &E::HarvestsDone),
        AdsWatched<E>(_timeService),
        Int("DDStacked", &E::DailyDoublesStacked),
        BigNumber("DDLifetime", &E::DailyDoubleLifetimeProfitTarget),
        Bool("RewardsClaimed", &E::RewardsClaimed),
        GoalStates(config),
        Purchases(config),
        PlayerGoalStep(saveFileVersion),
        Bool("PendingTimeSkipReminder", &E::PendingTimeSkipReminder),
    };
}

// A moment that is now when the save doesn't tell it.
EventStatesJson::Key EventStatesJson::TicksOrNow(std::string name,
                                                 Kiln::Property<std::int64_t> EventState::* field) const {
    auto key = SaveKeys::Long(name, field);
    key.read = [this, name, field](const JSONObject& json, EventState& event) {
        (event.*field).Set(JSONExtracting::asLong(json, name, [this] { return _timeService.NowTicks(); }));
    };
    return key;
}

EventStatesJson::Key EventStatesJson::GoalStates(const EventConfig& config) const {
    return {"GoalStates",
            [](JSONObject& json, const EventState& event) {
                json.AddField("GoalStates", LocationGoalState::ToJSONArray(event.GoalStates));
            },
            [this, type = config.Type](const JSONObject& json, EventState& event) {
                const auto rows = _goals.Create(type);
                event.GoalStates =
                    JSONExtracting::asCustom(json, "GoalStates", LocationGoalState::JSONToGoalStates,
                                             [] { return LocationGoalState::List(); });
                std::erase_if(event.GoalStates, [&](const auto& state) {
                    return std::ranges::none_of(rows, [&](const auto& row) { return row->id == state->id; });
                });
            }};
}

EventStatesJson::Key EventStatesJson::Purchases(const EventConfig& config) const {
    return {"Purchases",
            [](JSONObject& json, const EventState& event) {
                JSONObject list(JSONObject::Type::ARRAY);
                for (const auto& purchase : event.Purchases)
                    if (purchase->PurchasedAmount.Value() > 0) list.Add(purchase->ToJSON());
                json.AddField("Purchases", std::move(list));
            },
            [this, id = config.ID](const JSONObject& json, EventState& event) {
                const auto shop = _shops.Create(id);
                const auto* saved = json.Find("Purchases");
                for (const auto& entry : saved ? saved->Items() : std::vector<JSONObject>()) {
                    const auto itemId = JSONExtracting::asString(entry, "Id", [] { return ""; });
                    const auto item = std::ranges::find(shop->Items, itemId, &EventShopItemData::ID);
                    if (item == shop->Items.end()) continue;
                    event.Purchases.push_back(std::make_shared<EventShopPurchaseState>(
                        *item, JSONExtracting::asInt(entry, "PurchasedAmount", [] { return 0; })));
                }
                shop->AddDefaultPruchaseStates(event.Purchases);
            }};
}

EventStatesJson::Key EventStatesJson::PlayerGoalStep(std::int64_t saveFileVersion) {
    auto key = SaveKeys::Int("PlayerGoalStep", &EventState::PlayerGoalStep);
    key.read = [saveFileVersion](const JSONObject& json, EventState& event) {
        const auto* step = json.Find("PlayerGoalStep");
        if (!step || !step->Is(JSONObject::Type::NUMBER)) return; // as in a new farm
        const auto saved = JSONExtracting::asInt(json, "PlayerGoalStep", [] { return 0; });
        event.PlayerGoalStep.Set(saveFileVersion < TutorialStepRules::ThirteenStepSaveFileVersion
                                     ? TutorialStepRules::MigrateLegacyStep(saved)
                                     : saved);
    };
    return key;
}

} // namespace Quorvel::Tillwick
