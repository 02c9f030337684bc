#include "Tillwick.Game/save/PlayerDataLoader.h"

#include "Kiln/base/EnumText.h"
#include "Tillwick.Core/Debug.h"
#include "Tillwick.Game/campaigns/CampaignProgressJson.h"
#include "Tillwick.Game/config/TSVParser.h"
#include "Tillwick.Game/engagement/SurveyHistory.h"
#include "Tillwick.Game/events/EventState.h"
#include "Tillwick.Game/offers/OfferPlacement.h"
#include "Tillwick.Game/progression/PlayerGoalState.h"
#include "Tillwick.Game/progression/PlayerXpLevel.h"
#include "Tillwick.Game/progression/TechTreeNodeProgress.h"
#include "Tillwick.Game/progression/TutorialStepRules.h"
#include "Tillwick.Game/save/PlayerCareerConfigParser.h"
#include "Tillwick.Game/save/SaveKeys.h"
#include "Tillwick.Game/shop/CardData.h"

#include <algorithm>
#include <numeric>

namespace Quorvel::Tillwick {

namespace {

using JSONExtracting::asCustom;
using Kiln::JSONObject;

const std::string mainLocation = "main";

template <class T> using Pointers = std::vector<std::shared_ptr<T>>;

// The plots of a farm, by crop name.
JSONObject PlotStatesToJSON(const Kiln::Dictionary<std::string, std::shared_ptr<PlotState>>& plots) {
    JSONObject json(JSONObject::Type::OBJECT);
    for (const auto& [name, plot] : plots) {
        JSONObject entry(JSONObject::Type::OBJECT);
        entry.AddField("Farming", plot->Farming.Value());
        entry.AddField("FarmingStarted", plot->FarmingStarted.Value().ToString());
        entry.AddField("FarmTimer", plot->FarmTimer.Value());
        entry.AddField("AccumulatedCrop", plot->AccumulatedCrop.Value());
        entry.AddField("ProductionAmount", plot->ProductionAmount.Value());
        entry.AddField("Locked", plot->Locked.Value());
        entry.AddField("Farmer", plot->Farmer.Value());
        entry.AddField("SeedUpgradeProfitMultiplier", plot->SeedUpgradeProfitMultiplier.Value());
        entry.AddField("PriceMultiplier", plot->PriceMultiplier.Value());
        if (plot->TimeSkipMarked.Value()) entry.AddField("TimeSkipMarked", true);
        json.AddField(name, std::move(entry));
    }
    return json;
}

// The plots as a record's field.
template <class Record>
SaveKey<Record> Plots(Kiln::Dictionary<std::string, std::shared_ptr<PlotState>> Record::* field) {
    return {"FarmState",
            [field](JSONObject& json, const Record& record) {
                json.AddField("FarmState", PlotStatesToJSON(record.*field));
            },
            [field](const JSONObject& json, Record& record) {
                record.*field = asCustom(json, "FarmState", PlotState::JSONToPlotStates, [] {
                    return Kiln::Dictionary<std::string, std::shared_ptr<PlotState>>();
                });
            }};
}

// Bought upgrades, by their ids. The function opens the location's catalog, which finds those that are still
// sold. It is opened outside the reading of the key: without a catalog the player must not lose them.
template <class Record>
SaveKey<Record> Upgrades(std::string name, Kiln::Collection<std::shared_ptr<UpgradeItem>> Record::* field,
                         std::function<std::function<UpgradeItems(const JSONObject& ids)>()> open) {
    return {name,
            [name, field](JSONObject& json, const Record& record) {
                JSONObject ids(JSONObject::Type::OBJECT);
                for (const auto& item : record.*field)
                    ids.Add(item->id);
                json.AddField(name, std::move(ids));
            },
            [name, field, open](const JSONObject& json, Record& record) {
                record.*field = Kiln::Collection<std::shared_ptr<UpgradeItem>>(
                    asCustom(json, name, open(), [] { return UpgradeItems(); }));
            }};
}

// A dictionary of texts whose names are made from the keys.
template <class K>
SaveKey<PlayerData> TextsByKey(std::string name, Kiln::Dictionary<K, std::string> PlayerData::* field,
                               std::function<std::string(const K&)> write,
                               std::function<K(const std::string&)> read) {
    using Texts = Kiln::Dictionary<K, std::string>;
    return {name,
            [name, field, write](JSONObject& json, const PlayerData& player) {
                JSONObject texts(JSONObject::Type::OBJECT);
                for (const auto& [key, text] : player.*field)
                    texts.AddField(write(key), text);
                json.AddField(name, std::move(texts));
            },
            [name, field, read](const JSONObject& json, PlayerData& player) {
                player.*field = asCustom(
                    json, name,
                    [&](const JSONObject& value) {
                        Texts texts;
                        for (const auto& [key, text] : value.Members())
                            texts.Set(read(key), text.Text());
                        return texts;
                    },
                    [] { return Texts(); });
            }};
}

SaveKey<PlayerData> OffersShown() {
    return {"OffersShown",
            [](JSONObject& json, const PlayerData& player) {
                JSONObject list(JSONObject::Type::OBJECT);
                for (const auto placement : player.OffersShown)
                    list.Add(Kiln::EnumText(placement));
                json.AddField("OffersShown", std::move(list));
            },
            [](const JSONObject& json, PlayerData& player) {
                player.OffersShown = asCustom(json, "OffersShown", OfferManager::JSONToOfferPlacements,
                                              [] { return std::vector<OfferPlacement>(); });
            }};
}

SaveKey<PlayerData> Campaigns() {
    return {
        "CampaignProgressById",
        [](JSONObject& json, const PlayerData& player) {
            json.AddField("CampaignProgressById", CampaignProgressJson::ToJSON(player.CampaignProgressById));
        },
        [](const JSONObject& json, PlayerData& player) {
            player.CampaignProgressById = CampaignProgressJson::FromJSON(json.Find("CampaignProgressById"));
        }};
}

SaveKey<PlayerData> Surveys() {
    return {"SurveyHistoryById",
            [](JSONObject& json, const PlayerData& player) {
                json.AddField("SurveyHistoryById", SurveyHistoryJson::ToJSON(player.SurveyHistoryById));
            },
            [](const JSONObject& json, PlayerData& player) {
                player.SurveyHistoryById = SurveyHistoryJson::FromJSON(json.Find("SurveyHistoryById"));
            }};
}

SaveKey<PlayerData> Features() {
    return {"Features",
            [](JSONObject& json, const PlayerData& player) {
                json.AddField("Features", player.Features->ToJson());
            },
            [](const JSONObject& json, PlayerData& player) {
                player.Features =
                    asCustom(json, "Features", GameFeatures::FromJson, [&] { return player.Features; });
            }};
}

// Saves from before each farm had its own time of saving have only the common one.
SaveKey<PlayerData> LocationLastSaved() {
    auto key = SaveKeys::Long("LocationLastSaved", &PlayerData::LocationLastSaved);
    key.read = [](const JSONObject& json, PlayerData& player) {
        player.LocationLastSaved.Set(
            JSONExtracting::asLong(json, "LocationLastSaved", [&] { return player.LastSaved.Value(); }));
    };
    return key;
}

// What finishing the planting still pays to a player who closed the game right then.
float ExitPlantingModeXp() {
    try {
        const auto rewards = PlayerCareerConfigParser::ParseTutorialRewards("tutorial_goal_rewards");
        return static_cast<float>(rewards.at(static_cast<std::size_t>(TutorialStep::exit_planting_mode)).XP);
    } catch (const std::exception& error) {
        Debug::LogError(std::string("[Tutorial] Failed to read exit planting mode XP, granting 0: ") +
                        error.what());
        return 0;
    }
}

// The level of a save that knows only the tutorial's step.
std::int32_t LevelForStep(const PlayerData& player) {
    const auto step = player.PlayerGoalStep.Value();
    if (step < 1) return 1;
    try {
        const auto rows = PlayerCareerConfigParser::ParseMigrationSteps("tutorial_migration");
        if (step >= static_cast<std::int32_t>(TutorialStep::completed)) {
            const auto levels = PlayerData::GetXpLevel(player, PlayerXpLevel::parseLevels());
            return std::max(rows.empty() ? 1 : rows.back().Level, levels - 1);
        }
        const auto row = std::ranges::find(rows, step, &TutorialMigrationStep::Step);
        if (row != rows.end()) return row->Level;
        Debug::LogError("[Tutorial] No level belongs to step " + std::to_string(step) + ", taking 1");
    } catch (const std::exception& error) {
        Debug::LogError(std::string("[Tutorial] Failed to read the level of a step, taking 1: ") +
                        error.what());
    }
    return 1;
}

// The experience that the finished steps have paid.
void RebuildExperience(PlayerData& player) {
    const auto step = player.PlayerGoalStep.Value();
    if (step < 1) return;
    std::vector<TutorialReward> rewards;
    try {
        rewards = PlayerCareerConfigParser::ParseTutorialRewards("tutorial_goal_rewards");
    } catch (const std::exception& error) {
        Debug::LogError(std::string("[Tutorial] Failed to read the rewards, keeping the experience: ") +
                        error.what());
        return;
    }
    const auto count = std::min(static_cast<std::size_t>(step), rewards.size());
    const auto sum = static_cast<float>(
        std::accumulate(rewards.begin(), rewards.begin() + static_cast<std::ptrdiff_t>(count), 0,
                        [](int total, const TutorialReward& reward) { return total + reward.XP; }));
    const bool isCompleted = step >= static_cast<std::int32_t>(TutorialStep::completed);
    player.Experience.Set(isCompleted ? std::max(sum, player.Experience.Value()) : sum);
}

} // namespace

PlayerDataLoader::PlayerDataLoader(ITimeService& timeService, EventConfigs& eventConfigs,
                                   TechTreeNodeConfigs& techTreeConfigs, PlotDatasFactory& plotDatasFactory,
                                   SeedUpgradesFactory& seedUpgradesFactory,
                                   CashUpgradesFactory& cashUpgradesFactory,
                                   EventShopData::Factory& eventShopDataFactory,
                                   LocationGoalDataFactory& locationGoalDataFactory)
    : LegacyBaseDataConverter(timeService), _eventConfigs(eventConfigs), _techTreeConfigs(techTreeConfigs),
      _plotDatasFactory(plotDatasFactory), _seedUpgradesFactory(seedUpgradesFactory),
      _cashUpgradesFactory(cashUpgradesFactory), _eventShopDataFactory(eventShopDataFactory),
      _locationGoalDataFactory(locationGoalDataFactory), _keys(MakeKeys()) {}

PlayerDataLoader::~PlayerDataLoader() = default;

std::shared_ptr<BaseData> PlayerDataLoader::Create() const {
    return std::make_shared<PlayerData>(timeService.NowTicks());
}

void PlayerDataLoader::fillJson(JSONObject& json, const BaseData& baseData) const {
    LegacyBaseDataConverter::fillJson(json, baseData);
    WriteKeys(_keys, json, dynamic_cast<const PlayerData&>(baseData));
}

void PlayerDataLoader::fillBaseData(const JSONObject& json, BaseData& baseData) const {
    LegacyBaseDataConverter::fillBaseData(json, baseData);
    ReadKeys(_keys, json, dynamic_cast<PlayerData&>(baseData));
}

// In the order of the save. Some keys build on what the ones before them have read.
std::vector<PlayerDataLoader::Key> PlayerDataLoader::MakeKeys() const {
    using namespace SaveKeys;
    using P = PlayerData;
    const auto now = [this] { return timeService.NowTicks(); };
    return {
        LocationLastSaved(),
        LongText("LastHarvestTime", &P::LastHarvestTime, now),
        LongText("MinutesSinceHarvest", &P::MinutesSinceHarvest),
        BigNumber("CoinGachaPrice", &P::CoinGachaPrice),
        IntText("UnopenedNormalGachaBoxes", &P::UnopenedNormalGachaBoxes, 5),
        IntText("gemBonusMultiplier", &P::gemBonusMultiplier, 1),
        IntText("HarvestsDone", &P::HarvestsDone),
        IntText("MostPlotsUnlocked", &P::MostPlotsUnlocked),
        Float("Experience", &P::Experience),
        BigNumber("PrestigePoints", &P::PrestigePoints),
        BigNumber("CumulativePrestigePoints", &P::CumulativePrestigePoints),
        BigNumber("Money", &P::Money),
        BigNumber("SessionEarnings", &P::SessionEarnings),
        BigNumber("LifetimeEarnings", &P::LifetimeEarnings),
        IntText("LTEDigits", &P::LTEDigits),
        BigNumber("Gems", &P::Gems),
        BigNumber("CumulativeGems", &P::CumulativeGems),
        BigNumber("GenerationLifeTimeEarnings", &P::GenerationLifeTimeEarnings),
        Plots(&P::FarmState),
        CardDataKey(),
        Upgrades("SeedUpgradeItems", &P::SeedUpgradeItems, SeedUpgradesOf(mainLocation)),
        Upgrades("CashUpgradeItems", &P::CashUpgradeItems, CashUpgradesOf(mainLocation)),
        Texts("UnlockedAchievementIDs", &P::UnlockedAchievementIDs),
        Texts("UnlockedGoldenItemIDs", &P::UnlockedGoldenItemIDs),
        Float("RainTimer", &P::RainTimer),
        Long("BirdTimer", &P::BirdTimestamp),
        Int("BirdLevel", &P::BirdLevel),
        Texts("PuzzlePieceChoices", &P::PuzzlePieceChoices),
        Float("RainbowTimer", &P::RainbowTimer),
        Float("FixHarvestTimer", &P::FixHarvestTimer),
        Float("PayDayTimer", &P::PayDayTimer, -1),
        Float("RudolfTimer", &P::RudolfTimer),
        Bool("ShowHarvestEndEvent", &P::ShowHarvestEndEvent),
        IntText("AdsInHarvest", &P::AdsInHarvest),
        IntText("TapsInSession", &P::TapsInSession),
        IntText("TapsInHarvest", &P::TapsInHarvest),
        IntText("TapsInLifetime", &P::TapsInLifetime),
        IntText("InvitesSent", &P::InvitesSent),
        PlayerGoalStepKey(),
        LevelKey(),
        Texts("CurrentPlotNames", &P::CurrentPlotNames),
        Texts("NonDefaultPlotsDiscoveredThisSeason", &P::NonDefaultPlotsDiscoveredThisSeason),
        Bool("AchievementServicePermissionState", &P::AchievementServicePermissionState),
        Text("AchievementPermissionAskedVersion", &P::AchievementPermissionAskedVersion, "none"),
        OffersShown(),
        Float("OfferTimer", &P::OfferTimer),
        Text("CurrentOfferBundleID", &P::CurrentOfferBundleID, "none"),
        Text("CurrentOfferOrigin", &P::CurrentOfferOrigin),
        Texts("OwnedDurableBundleIDs", &P::OwnedDurableBundleIDs),
        Text("CurrentOfferPlotName", &P::CurrentOfferPlotName),
        Float("DurableSunBonusMultiplier", &P::DurableSunBonusMultiplier, 1),
        Float("DurableCloudBonusMultiplier", &P::DurableCloudBonusMultiplier, 1),
        Float("DurableMarketSeedMultiplier", &P::DurableMarketSeedMultiplier, 1),
        Float("DurableOfflineCoinMultiplier", &P::DurableOfflineCoinMultiplier, 1),
        Float("DurableOnlineProfitsMultiplier", &P::DurableOnlineProfitsMultiplier, 1),
        Float("DurableProfitPerSeedMultiplier", &P::DurableProfitPerSeedMultiplier, 1),
        Float("DurableProductionTimeMultiplier", &P::DurableProductionTimeMultiplier, 1),
        Int("DurableFreeDailyShoeboxes", &P::DurableFreeDailyShoeboxes),
        Date("LastFreeDailyShoeboxTime", &P::LastFreeDailyShoeboxTime),
        Int("DurableAddToGachaSelection", &P::DurableAddToGachaSelection),
        Float("DurableShoeboxFromAdChance", &P::DurableShoeboxFromAdChance, -1),
        Int("AddToSunMultiplier", &P::AddToSunMultiplier),
        Int("AddToCloudMultiplier", &P::AddToCloudMultiplier),
        Int("LifeTimeGiftsSent", &P::LifeTimeGiftsSent),
        Int("LifeTimeGiftsOpened", &P::LifeTimeGiftsOpened),
        Long("GiftsPopUpTimeStamp", &P::GiftsPopUpTimeStamp),
        Texts("MoleGiftsOpened", &P::MoleGiftsOpened),
        PlayerGoalStatesKey(),
        Text("PlayerGoalMenuState", &P::PlayerGoalMenuState, "none"),
        Int("PlayerGoalsCompleted", &P::PlayerGoalsCompleted),
        Int("MegaPlayerGoalStep", &P::MegaPlayerGoalStep),
        Int("DailyLoginStep", &P::DailyLoginStep),
        Long("DailyClaimedTimeStamp", &P::DailyClaimedTimeStamp),
        Text("LastSeenGameVersion", &P::LastSeenGameVersion, "0.0.0"),
        Int("TutorialDifficulty", &P::TutorialDifficulty),
        TextsByKey<std::string>(
            "KilnMLAnswers", &P::KilnMLAnswers, [](const auto& key) { return key; },
            [](const auto& key) { return key; }),
        TextsByKey<std::int32_t>(
            "DefaultCropOverride", &P::DefaultCropOverride,
            [](std::int32_t key) { return std::to_string(key); },
            [](const std::string& key) { return Kiln::Parse<std::int32_t>(key); }),
        Int("LifetimeShoeboxes", &P::LifetimeShoeboxes),
        Bool("EnableHaptics", &P::EnableHaptics, true),
        Int("PurchasedSiloLevel", &P::PurchasedSiloLevel),
        Float("AccumulatedTimeInSilo", &P::AccumulatedTimeInSilo),
        Bool("PendingTimeSkipReminder", &P::PendingTimeSkipReminder),
        EventStatesKey(),
        Campaigns(),
        Surveys(),
        Long("GiftingNotificationSeen", &P::GiftingNotificationSeen),
        Int("DDStacked", &P::DailyDoublesStacked),
        BigNumber("DDLifetime", &P::DailyDoubleLifetimeProfitTarget),
        TechTreeKey(),
        BigNumber("ResearchTokens", &P::ResearchTokens),
        BigNumber("LifetimeResearchTokens", &P::LifetimeResearchTokens),
        Int("EventFTUESeen", &P::EventFTUESeen),
        Bool("TechTreeFTUESeen", &P::TechTreeFTUESeen),
        Bool("BirdFTUESeen", &P::BirdFTUESeen),
        Bool("AutomateCarrotsShopOpened", &P::AutomateCarrotsShopOpened),
        Bool("AutomateCarrotsTopUpUsed", &P::AutomateCarrotsTopUpUsed),
        Date("GemSubscriptionEndTime", &P::GemSubscriptionEndTime),
        Date("GemSubscriptionLastClaimTime", &P::GemSubscriptionLastClaimTime),
        Bool("HasSeenEarlyBundleOffer", &P::HasSeenEarlyBundleOffer),
        Int("CropOfferPurchasedMonthKey", &P::CropOfferPurchasedMonthKey),
        Features(),
    };
}

std::function<PlayerDataLoader::FindUpgrades()> PlayerDataLoader::SeedUpgradesOf(std::string location) const {
    return [this, location] {
        return [catalog = _seedUpgradesFactory.Create(location)](const JSONObject& ids) {
            return catalog->JSONToSeedUpgrades(&ids);
        };
    };
}

std::function<PlayerDataLoader::FindUpgrades()> PlayerDataLoader::CashUpgradesOf(std::string location) const {
    return [this, location] {
        return [catalog = _cashUpgradesFactory.Create(location)](const JSONObject& ids) {
            return catalog->JSONToCashUpgrades(ids);
        };
    };
}

PlayerDataLoader::Key PlayerDataLoader::CardDataKey() const {
    return {"CardData",
            [](JSONObject& json, const PlayerData& player) {
                JSONObject cards(JSONObject::Type::ARRAY);
                for (const auto& card : player.CardDatas) {
                    JSONObject entry(JSONObject::Type::OBJECT);
                    entry.AddField("Name", card->IngredientName);
                    entry.AddField("Level", Kiln::EnumText(card->CardLevels.Value()));
                    if (card->PlatinumLevels.Value() > 0)
                        entry.AddField("PlatinumLevel", card->PlatinumLevels.Value());
                    JSONObject pieces(JSONObject::Type::ARRAY);
                    for (const int piece : card->UnlockedPieces)
                        pieces.Add(piece);
                    entry.AddField("Unlocked", std::move(pieces));
                    cards.Add(std::move(entry));
                }
                json.AddField("CardData", std::move(cards));
            },
            [this](const JSONObject& json, PlayerData& player) {
                // Cards are those of the main farm's crops, whatever farm is shown.
                const auto crops = _plotDatasFactory.Create(mainLocation);
                player.CardDatas = Kiln::Collection<std::shared_ptr<CardData>>(asCustom(
                    json, "CardData",
                    [&](const JSONObject& cards) { return CardData::parseCurrent(*crops, cards); },
                    [&] { return CardData::createDatas(*crops); }));
            }};
}

PlayerDataLoader::Key PlayerDataLoader::PlayerGoalStatesKey() const {
    return {"PlayerGoalStates",
            [](JSONObject& json, const PlayerData& player) {
                JSONObject slots(JSONObject::Type::OBJECT);
                const auto count = static_cast<std::int32_t>(player.PlayerGoalStates.Size());
                for (std::int32_t slot = 1; slot <= count; ++slot) {
                    const auto* found = player.PlayerGoalStates.Find(slot);
                    if (!found) continue;
                    const PlayerGoalState& state = **found;
                    JSONObject entry(JSONObject::Type::OBJECT);
                    entry.AddField("id", state.id);
                    entry.AddField("TargetAmount", state.TargetAmount.ToString());
                    entry.AddField("CurrentAmount", state.CurrentAmount.Value().ToString());
                    entry.AddField("CooldownTimer", state.CooldownTimer.Value());
                    entry.AddField("ClaimedOrSkipped", state.ClaimedOrSkipped);
                    entry.AddField("GoalSeen", state.GoalSeen);
                    entry.AddField("CreatedTimeStamp", state.CreatedTimeStamp);
                    entry.AddField("CropName", state.CropName);
                    slots.AddField(std::to_string(slot), std::move(entry));
                }
                json.AddField("PlayerGoalStates", std::move(slots));
            },
            [](const JSONObject& json, PlayerData& player) {
                player.PlayerGoalStates =
                    asCustom(json, "PlayerGoalStates", PlayerGoals::JSONToPlayerGoalStates,
                             [] { return PlayerGoals::States(); });
            }};
}

PlayerDataLoader::Key PlayerDataLoader::TechTreeKey() const {
    using Progress = PlayerData::Records<std::string, TechTreeNodeProgress>;
    return {"TechTreeNodeProgress",
            [](JSONObject& json, const PlayerData& player) {
                JSONObject levels(JSONObject::Type::OBJECT);
                for (const auto& [id, progress] : player.TechTreeNodeProgress)
                    if (progress->Level.Value() > 0) levels.AddField(id, progress->Level.Value());
                json.AddField("TechTreeNodeProgress", std::move(levels));
            },
            [this](const JSONObject& json, PlayerData& player) {
                player.TechTreeNodeProgress = asCustom(
                    json, "TechTreeNodeProgress",
                    [this](const JSONObject& levels) {
                        Progress progress;
                        for (const auto& [id, config] : _techTreeConfigs)
                            progress.Set(id,
                                         std::make_shared<TechTreeNodeProgress>(
                                             config, JSONExtracting::asInt(levels, id, [] { return 0; })));
                        return progress;
                    },
                    [] { return Progress(); });
            }};
}

PlayerDataLoader::Key PlayerDataLoader::PlayerGoalStepKey() const {
    auto key =
        SaveKeys::IntText("PlayerGoalStep", &PlayerData::PlayerGoalStep, TutorialStepRules::NotStartedStep);
    key.read = [readStep = key.read](const JSONObject& json, PlayerData& player) {
        readStep(json, player);
        auto step = player.PlayerGoalStep.Value();
        if (player.SaveFileVersion < TutorialStepRules::ThirteenStepSaveFileVersion)
            step = TutorialStepRules::MigrateLegacyStep(step);
        const bool wasLeavingPlanting = step == static_cast<std::int32_t>(TutorialStep::exit_planting_mode);
        player.ExitPlantingModeAutoCompletedOnLoad = wasLeavingPlanting;
        player.PlayerGoalStep.Set(TutorialStepRules::RestoreInterruptedStep(step));
        if (wasLeavingPlanting) player.Experience.Set(player.Experience.Value() + ExitPlantingModeXp());
    };
    return key;
}

PlayerDataLoader::Key PlayerDataLoader::LevelKey() const {
    auto key = SaveKeys::Int("Level", &PlayerData::Level);
    key.read = [](const JSONObject& json, PlayerData& player) {
        player.Level.Set(JSONExtracting::asInt(json, "Level", [&] { return LevelForStep(player); }));
        if (!json.Has("Level")) RebuildExperience(player);
    };
    return key;
}

PlayerDataLoader::Key PlayerDataLoader::EventStatesKey() const {
    return {"EventStates",
            [this](JSONObject& json, const PlayerData& player) {
                json.AddField("EventStates", EventStatesToJSON(player));
            },
            [this](const JSONObject& json, PlayerData& player) {
                player.EventStates = Events();
                player.EventStates.Set(mainLocation, MainFarmToEventState(player));
                player.UnreadEventStates = JSONObject(JSONObject::Type::OBJECT);
                if (const auto* section = json.Find("EventStates")) ReadEventStates(*section, player);
            }};
}

JSONObject PlayerDataLoader::EventStatesToJSON(const PlayerData& player) const {
    JSONObject section(JSONObject::Type::OBJECT);
    for (const auto& [id, event] : player.EventStates) {
        if (id == mainLocation) continue;
        const bool wasPlayed = event->HasParticipated.Value() || event->LastSaved.Value() != 0;
        if (!event->HasSeen.Value() && !wasPlayed) continue;
        JSONObject entry(JSONObject::Type::OBJECT);
        const auto keys = MakeEventKeys(*event->Config, 0);
        for (std::size_t i = 0; i < (wasPlayed ? keys.size() : 1); ++i)
            keys[i].write(entry, *event);
        section.AddField(id, std::move(entry));
    }
    for (const auto& [id, entry] : player.UnreadEventStates.Members())
        if (!section.Has(id)) section.AddField(id, entry);
    return section;
}

void PlayerDataLoader::ReadEventStates(const JSONObject& section, PlayerData& player) const {
    for (const auto& [id, entry] : section.Members()) {
        const auto config =
            std::ranges::find_if(_eventConfigs, [&](const auto& each) { return each->ID == id; });
        if (config == _eventConfigs.end() || player.EventStates.Find(id)) continue;
        try {
            if (auto event = JSONToEventState(entry, *config, player.SaveFileVersion))
                player.EventStates.Set(id, event);
        } catch (const std::exception& error) {
            // Its tables may be mended by the next version: the farm must still be there then.
            Debug::LogError("The farm of the event " + id +
                            " can't be read and stays as it is: " + error.what());
            player.UnreadEventStates.SetField(id, entry);
        }
    }
}

std::shared_ptr<EventState> PlayerDataLoader::MainFarmToEventState(const PlayerData& player) {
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

std::shared_ptr<EventState> PlayerDataLoader::JSONToEventState(const JSONObject& json,
                                                               const std::shared_ptr<EventConfig>& config,
                                                               std::int64_t saveFileVersion) const {
    if (!TSVParser::parser().HasResource("events/" + config->Type + "/goals")) return nullptr;
    auto event = std::make_shared<EventState>(config);
    ReadKeys(MakeEventKeys(*config, saveFileVersion), json, *event);
    return event;
}

// The keys of one event's farm, in the order of the save. "HasSeen" comes first: a farm that was only seen
// has no other.
std::vector<PlayerDataLoader::EventKey> PlayerDataLoader::MakeEventKeys(const EventConfig& config,
                                                                        std::int64_t saveFileVersion) const {
    using namespace SaveKeys;
    using E = EventState;
    const auto now = [this] { return timeService.NowTicks(); };
    const auto ticksOrNow = [now](std::string name, Kiln::Property<std::int64_t> E::* field) {
        auto key = Long(name, field);
        key.read = [name, field, now](const JSONObject& json, E& event) {
            (event.*field).Set(JSONExtracting::asLong(json, name, now));
        };
        return key;
    };
    return {
        Bool("HasSeen", &E::HasSeen),
        Bool("HasParticipated", &E::HasParticipated),
        ticksOrNow("LastSaved", &E::LastSaved),
        ticksOrNow("EventStartTime", &E::EventStartTime),
        Long("EventEndTime", &E::EventEndTime),
        BigNumber("PrestigePoints", &E::PrestigePoints),
        BigNumber("CumulativePrestigePoints", &E::CumulativePrestigePoints),
        BigNumber("Money", &E::Money),
        BigNumber("GenerationLifeTimeEarnings", &E::GenerationLifeTimeEarnings),
        Plots(&E::FarmState),
        Upgrades("CashUpgradeItems", &E::CashUpgradeItems, CashUpgradesOf(config.Type)),
        Upgrades("SeedUpgradeItems", &E::SeedUpgradeItems, SeedUpgradesOf(config.Type)),
        Float("RainTimer", &E::RainTimer),
        Float("FixHarvestTimer", &E::FixHarvestTimer),
        Texts("CurrentPlotNames", &E::CurrentPlotNames),
        Int("HarvestsDone", &E::HarvestsDone),
        EventAdsKey(),
        Int("DDStacked", &E::DailyDoublesStacked),
        BigNumber("DDLifetime", &E::DailyDoubleLifetimeProfitTarget),
        Bool("RewardsClaimed", &E::RewardsClaimed),
        EventGoalsKey(config),
        EventPurchasesKey(config),
        EventGoalStepKey(saveFileVersion),
        Bool("PendingTimeSkipReminder", &E::PendingTimeSkipReminder),
    };
}

PlayerDataLoader::EventKey PlayerDataLoader::EventAdsKey() const {
    return {"AdsWatched",
            [this](JSONObject& json, const EventState& event) {
                json.AddField("AdsWatched",
                              AdHistory::AdHistoryToJSON(event.AdsWatched, timeService.NowTicks()));
            },
            [](const JSONObject& json, EventState& event) {
                event.AdsWatched = AdHistory::Collection(asCustom(
                    json, "AdsWatched", AdHistory::JSONToAdHistories, [] { return Pointers<AdHistory>(); }));
            }};
}

PlayerDataLoader::EventKey PlayerDataLoader::EventGoalsKey(const EventConfig& config) const {
    return {"GoalStates",
            [](JSONObject& json, const EventState& event) {
                json.AddField("GoalStates", LocationGoalState::ToJSONArray(event.GoalStates));
            },
            [this, type = config.Type](const JSONObject& json, EventState& event) {
                const auto rows = _locationGoalDataFactory.Create(type);
                event.GoalStates = asCustom(json, "GoalStates", LocationGoalState::JSONToGoalStates,
                                            [] { return LocationGoalState::List(); });
                std::erase_if(event.GoalStates, [&](const auto& state) {
                    return std::ranges::none_of(rows, [&](const auto& row) { return row->id == state->id; });
                });
            }};
}

PlayerDataLoader::EventKey PlayerDataLoader::EventPurchasesKey(const EventConfig& config) const {
    return {"Purchases",
            [](JSONObject& json, const EventState& event) {
                JSONObject list(JSONObject::Type::ARRAY);
                for (const auto& purchase : event.Purchases)
                    if (purchase->PurchasedAmount.Value() > 0) list.Add(purchase->ToJSON());
                json.AddField("Purchases", std::move(list));
            },
            [this, id = config.ID](const JSONObject& json, EventState& event) {
                const auto shop = _eventShopDataFactory.Create(id);
                const auto* saved = json.Find("Purchases");
                for (const auto& entry : saved ? saved->Items() : std::vector<JSONObject>()) {
                    const auto itemId = JSONExtracting::asString(entry, "Id", [] { return ""; });
                    const auto item = std::ranges::find_if(
                        shop->Items, [&](const auto& each) { return each->ID == itemId; });
                    if (item == shop->Items.end()) continue;
                    event.Purchases.push_back(std::make_shared<EventShopPurchaseState>(
                        *item, JSONExtracting::asInt(entry, "PurchasedAmount", [] { return 0; })));
                }
                AddDefaultPruchaseStates(*shop, event.Purchases);
            }};
}

PlayerDataLoader::EventKey PlayerDataLoader::EventGoalStepKey(std::int64_t saveFileVersion) const {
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

void PlayerDataLoader::AddDefaultPruchaseStates(const EventShopData& shop,
                                                EventShopPurchaseState::List& purchases) {
    for (const auto& item : shop.Items)
        if (std::ranges::none_of(purchases, [&](const auto& state) { return state->ItemData == item; }))
            purchases.push_back(std::make_shared<EventShopPurchaseState>(item, 0));
}

} // namespace Quorvel::Tillwick
