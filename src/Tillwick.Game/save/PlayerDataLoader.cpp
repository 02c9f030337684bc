#include "Tillwick.Game/save/PlayerDataLoader.h"

#include "Kiln/base/EnumText.h"
#include "Tillwick.Game/boot/MainArguments.h"
#include "Tillwick.Game/campaigns/CampaignProgressJson.h"
#include "Tillwick.Game/engagement/SurveyHistory.h"
#include "Tillwick.Game/offers/OfferPlacement.h"
#include "Tillwick.Game/progression/PlayerGoals.h"
#include "Tillwick.Game/progression/TechTreeNodeProgress.h"
#include "Tillwick.Game/progression/TutorialStepRules.h"
#include "Tillwick.Game/save/TutorialMigration.h"
#include "Tillwick.Game/shop/CardData.h"

namespace Quorvel::Tillwick {

namespace {

using JSONExtracting::asCustom;
using Kiln::JSONObject;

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

SaveKey<PlayerData> PlayerGoalStates() {
    return {"PlayerGoalStates",
            [](JSONObject& json, const PlayerData& player) {
                json.AddField("PlayerGoalStates", PlayerGoals::ToJSON(player.PlayerGoalStates));
            },
            [](const JSONObject& json, PlayerData& player) {
                player.PlayerGoalStates =
                    asCustom(json, "PlayerGoalStates", PlayerGoals::JSONToPlayerGoalStates,
                             [] { return PlayerGoals::States(); });
            }};
}

// A step that was interrupted is begun anew, or counts as done.
SaveKey<PlayerData> PlayerGoalStep() {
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
        if (wasLeavingPlanting)
            player.Experience.Set(player.Experience.Value() + TutorialMigration::ExitPlantingModeXp());
    };
    return key;
}

// Older saves know only the step of the tutorial.
SaveKey<PlayerData> Level() {
    auto key = SaveKeys::Int("Level", &PlayerData::Level);
    key.read = [](const JSONObject& json, PlayerData& player) {
        player.Level.Set(
            JSONExtracting::asInt(json, "Level", [&] { return TutorialMigration::LevelForStep(player); }));
        if (!json.Has("Level")) TutorialMigration::RebuildExperience(player);
    };
    return key;
}

} // namespace

PlayerDataLoader::PlayerDataLoader(ITimeService& timeService, EventConfigs& eventConfigs,
                                   TechTreeNodeConfigs& techTreeConfigs, PlotDatasFactory& plotDatas,
                                   SeedUpgradesFactory& seedUpgrades, CashUpgradesFactory& cashUpgrades,
                                   EventShopData::Factory& eventShops, LocationGoalDataFactory& locationGoals)
    : LegacyBaseDataConverter(timeService), _techTreeConfigs(techTreeConfigs), _plotDatas(plotDatas),
      _farmKeys(cashUpgrades, seedUpgrades),
      _events(timeService, eventConfigs, _farmKeys, eventShops, locationGoals), _keys(MakeKeys()) {}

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
        _farmKeys.FarmState<P>(),
        CardDataKey(),
        _farmKeys.SeedUpgradeItems<P>(MainArguments::DEFAULT_ID),
        _farmKeys.CashUpgradeItems<P>(MainArguments::DEFAULT_ID),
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
        PlayerGoalStep(),
        Level(),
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
        PlayerGoalStates(),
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

PlayerDataLoader::Key PlayerDataLoader::CardDataKey() const {
    return {"CardData",
            [](JSONObject& json, const PlayerData& player) {
                json.AddField("CardData", CardData::ToJSON(player.CardDatas));
            },
            [this](const JSONObject& json, PlayerData& player) {
                // Cards are those of the main farm's crops, whatever farm is shown.
                const auto crops = _plotDatas.Create(MainArguments::DEFAULT_ID);
                player.CardDatas = Kiln::Collection<std::shared_ptr<CardData>>(asCustom(
                    json, "CardData",
                    [&](const JSONObject& cards) { return CardData::parseCurrent(*crops, cards); },
                    [&] { return CardData::createDatas(*crops); }));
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

PlayerDataLoader::Key PlayerDataLoader::EventStatesKey() const {
    return {"EventStates",
            [this](JSONObject& json, const PlayerData& player) {
                json.AddField("EventStates", _events.ToJSON(player));
            },
            [this](const JSONObject& json, PlayerData& player) {
                _events.Read(json.Find("EventStates"), player);
            }};
}

} // namespace Quorvel::Tillwick
