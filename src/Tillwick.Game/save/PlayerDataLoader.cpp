/*
 * Maps the player's record to its JSON save and back through one list of keys. ListKeys serves
 * both directions: while reading, keys.Source() is the saved JSON; while writing, it is null and
 * keys.Target() receives the values. Control runs down the list from the base class's keys, and
 * later entries build on earlier ones. The helper functions convert values with a format of their
 * own or repair older saves, and those repairs run only while reading.
 */
#include "Tillwick.Game/save/PlayerDataLoader.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/NumberText.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgressJson.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/config/MainArguments.h"
#include "Tillwick.Game/engagement/survey/SurveyHistory.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/money/Funds.h"
#include "Tillwick.Game/offers/OfferPlacement.h"
#include "Tillwick.Game/progression/goals/PlayerGoals.h"
#include "Tillwick.Game/progression/research/TechTreeNodeProgress.h"
#include "Tillwick.Game/progression/tutorial/TutorialStepRules.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/save/SaveKeys.h"
#include "Tillwick.Game/save/TutorialMigration.h"
#include "Tillwick.Game/shop/store/PurchaseNote.h"

namespace Quorvel::Tillwick {

using Kiln::Json;

namespace {

// JSON names its members by text, so ValuesByKey relies on these overloads to convert by key type.
// A number key of 3 becomes the text 3 and is parsed back, while a text key passes unchanged.
std::string KeyText(std::int32_t key) { return std::to_string(key); }
const std::string& KeyText(const std::string& key) { return key; }
void ReadKey(const std::string& text, std::int32_t& key) { key = Kiln::Parse<std::int32_t>(text); }
void ReadKey(const std::string& text, std::string& key) { key = text; }

void ReadValue(const Json& json, std::string& value) { value = json.Text(); }
void ReadValue(const Json& json, std::int32_t& value) { value = static_cast<std::int32_t>(json.Integer()); }

// Saves a dictionary as one JSON object, with the first function for writing and the second for
// reading. In DailyLoginMonths, 12 days claimed in month 3 become a member named 3 with the value
// 12. A new value type needs its own ReadValue overload.
template <class K, class V>
void ValuesByKey(SaveKeys& keys, const char* name, Kiln::Dictionary<K, V>& field) {
    using Values = Kiln::Dictionary<K, V>;
    keys.Custom(
        name, field,
        [](const Values& values) {
            Json json(Json::Kind::Object);
            for (const auto& [key, value] : values)
                json.Add(KeyText(key), value);
            return json;
        },
        [](const Json& json) {
            Values values;
            for (const auto& [keyText, saved] : json.Members()) {
                K key;
                V value;
                ReadKey(keyText, key);
                ReadValue(saved, value);
                values.Set(key, value);
            }
            return values;
        });
}

// Placements are saved by name, so the saved text doesn't depend on the order of the enum's
// values.
void OffersShown(SaveKeys& keys, PlayerData& player) {
    const auto toJSON = [](const std::vector<OfferPlacement>& placements) {
        std::vector<std::string> names;
        for (const auto placement : placements)
            names.push_back(Kiln::EnumText(placement));
        return SaveKeys::WriteTexts(names);
    };
    keys.Custom("OffersShown", player.OffersShown, toJSON, JSONToOfferPlacements);
}

// An array keeps the notes in order, which matters because the list runs from the oldest to the
// newest.
void PurchaseNotes(SaveKeys& keys, PlayerData& player) {
    using Notes = std::vector<std::shared_ptr<const PurchaseNote>>;
    keys.Custom(
        "PurchaseNotes", player.PurchaseNotes,
        [](const auto& notes) {
            Json list(Json::Kind::Array);
            for (const auto& note : notes)
                list.Add(note->ToJSON());
            return list;
        },
        [](const Json& list) {
            Notes notes;
            for (const auto& note : list.Items())
                notes.push_back(std::make_shared<const PurchaseNote>(PurchaseNote::FromJSON(note)));
            return notes;
        });
}

// Older saves didn't count purchases: counts the delivered ones.
void NoAds(SaveKeys& keys, PlayerData& player) {
    constexpr const char* key = "NoAds";
    // True only while reading a save that lacks the key; a write ends right after Record.
    const bool isOlder = keys.Source() && !keys.Source()->Has(key);
    keys.Record(key, player.NoAds);
    if (!isOlder) return;
    // PurchasesMade and DeliveredTransactionIds have to be read by now. The list holds only the
    // latest ids, so its size is a lower bound and the larger count wins: 3 ids raise a count of 0
    // to 3 but leave a count of 5 alone.
    const auto bought = static_cast<std::int32_t>(player.DeliveredTransactionIds.size());
    player.PurchasesMade.Set(std::max(player.PurchasesMade.Value(), bought));
    player.NoAds.HasNonNoAdsPurchase = player.PurchasesMade.Value() > 0;
}

// An interrupted step starts again, or counts as completed.
void PlayerGoalStep(SaveKeys& keys, PlayerData& player) {
    keys.NumberText("PlayerGoalStep", player.PlayerGoalStep, TutorialStepRules::NotStartedStep);
    // A write stores the step as it is; the rest applies to a loaded step only.
    if (!keys.Source()) return;
    auto step = player.PlayerGoalStep.Value();
    // Old step numbers have to be translated before the comparison below, which uses the present
    // numbering.
    if (player.SaveFileVersion < TutorialStepRules::ThirteenStepSaveFileVersion)
        step = TutorialStepRules::MigrateLegacyStep(step);
    // Noted before RestoreInterruptedStep can replace the step, since the flag and the added
    // experience both depend on the step that was saved.
    const bool wasLeavingPlanting = step == static_cast<std::int32_t>(TutorialStep::exit_planting_mode);
    player.ExitPlantingModeAutoCompletedOnLoad = wasLeavingPlanting;
    player.PlayerGoalStep.Set(TutorialStepRules::RestoreInterruptedStep(step));
    // The step counts as completed, so its experience is added to the saved amount. Experience
    // therefore has to be read before this function runs, or the later read would overwrite the
    // sum.
    if (wasLeavingPlanting)
        player.Experience.Set(player.Experience.Value() + TutorialMigration::ExitPlantingModeXp());
}

// Rounds the balance, which may be slightly off a whole number in older saves.
void Pieces(SaveKeys& keys, const char* key, Kiln::Property<BigDouble>& balance) {
    keys.Value(key, balance);
    if (keys.Source()) balance.Set(Funds::Pieces(balance.Value()));
}

// Older saves have no level, only a step of the tutorial.
void Level(SaveKeys& keys, PlayerData& player) {
    const auto* saved = keys.Source() ? keys.Source()->Find("Level") : nullptr;
    // A Level that isn't a number also counts as unknown and is derived from the tutorial.
    // Experience is rebuilt only if the key is missing altogether, so a Level saved as text leaves
    // the saved experience alone.
    const bool isUnknown = keys.Source() && !(saved && saved->IsNumber());
    // LevelForStep needs the step that PlayerGoalStep has restored, so this has to run after it.
    keys.Value("Level", player.Level, isUnknown ? TutorialMigration::LevelForStep(player) : 1);
    if (keys.Source() && !saved) TutorialMigration::RebuildExperience(player);
}

} // namespace

PlayerDataLoader::PlayerDataLoader(ITimeService& timeService, EventConfigs& eventConfigs,
                                   TechTreeNodeConfigs& techTreeConfigs, PlotDatasFactory& plotDatas,
                                   SeedUpgradesFactory& seedUpgrades, CashUpgradesFactory& cashUpgrades,
                                   EventShopData::Factory& eventShops, LocationGoalDataFactory& locationGoals)
    : LegacyBaseDataConverter(timeService), _techTreeConfigs(techTreeConfigs), _plotDatas(plotDatas),
      _farmKeys(cashUpgrades, seedUpgrades),
      _events(timeService, eventConfigs, _farmKeys, eventShops, locationGoals) {}

// Creates the record with this game's own type and the present time. ListKeys relies on that type:
// its cast to PlayerData throws std::bad_cast for any other record.
std::shared_ptr<BaseData> PlayerDataLoader::Create() const {
    return std::make_shared<PlayerData>(timeService.NowTicks());
}

// The order matters: some keys need values read before them.
void PlayerDataLoader::ListKeys(SaveKeys& keys, BaseData& record) const {
    // The base keys come first, because LastSaved, SaveFileVersion and PurchasesMade are used
    // further down. After them, Experience has to precede PlayerGoalStep, which has to precede
    // Level, and DeliveredTransactionIds has to precede NoAds.
    LegacyBaseDataConverter::ListKeys(keys, record);
    auto& player = dynamic_cast<PlayerData&>(record);
    const auto lastSaved = player.LastSaved.Value(); // older saves have only this
    keys.Value("LocationLastSaved", player.LocationLastSaved, lastSaved);
    // A save without a harvest time counts from this load; tick 0 would look like a harvest ages
    // ago.
    keys.NumberText("LastHarvestTime", player.LastHarvestTime, timeService.NowTicks());
    keys.NumberText("MinutesSinceHarvest", player.MinutesSinceHarvest);
    keys.Value("CoinGachaPrice", player.CoinGachaPrice);
    // This default and others below repeat start values from PlayerData, such as 5 boxes, a
    // multiplier of 1 or the text none. Change both together, or a new record and an older save
    // without the key will differ.
    keys.NumberText("UnopenedNormalGachaBoxes", player.UnopenedNormalGachaBoxes, 5);
    keys.NumberText("gemBonusMultiplier", player.gemBonusMultiplier, 1);
    keys.NumberText("HarvestsDone", player.HarvestsDone);
    keys.NumberText("MostPlotsUnlocked", player.MostPlotsUnlocked);
    keys.Value("Experience", player.Experience);
    keys.Value("PrestigePoints", player.PrestigePoints);
    keys.Value("CumulativePrestigePoints", player.CumulativePrestigePoints);
    keys.Value("Money", player.Money);
    keys.Value("SessionEarnings", player.SessionEarnings);
    keys.Value("LifetimeEarnings", player.LifetimeEarnings);
    keys.NumberText("LTEDigits", player.LTEDigits);
    Pieces(keys, "Gems", player.Gems);
    keys.Value("CumulativeGems", player.CumulativeGems);
    keys.Value("GenerationLifeTimeEarnings", player.GenerationLifeTimeEarnings);
    // Takes the farm rather than the player. The player's FarmState and upgrade lists are handles
    // to the same data, so they show what is read here.
    _farmKeys.FarmState(keys, *player.MainFarm);
    CardDatas(keys, player);
    _farmKeys.SeedUpgradeItems(keys, *player.MainFarm);
    _farmKeys.CashUpgradeItems(keys, *player.MainFarm);
    keys.Texts("UnlockedAchievementIDs", player.UnlockedAchievementIDs);
    keys.Texts("UnlockedGoldenItemIDs", player.UnlockedGoldenItemIDs);
    keys.Value("RainTimer", player.RainTimer);
    // The key differs from the field's name, as it does for CardData, DDStacked and DDLifetime.
    // Existing saves hold the key, so renaming it would lose their value.
    keys.Value("BirdTimer", player.BirdTimestamp);
    keys.Value("BirdLevel", player.BirdLevel);
    keys.Texts("PuzzlePieceChoices", player.PuzzlePieceChoices);
    keys.Value("RainbowTimer", player.RainbowTimer);
    keys.Value("FixHarvestTimer", player.FixHarvestTimer);
    // A default of 0 would look like a timer that has already run.
    keys.Value("PayDayTimer", player.PayDayTimer, -1);
    keys.Value("RudolfTimer", player.RudolfTimer);
    keys.Value("ShowHarvestEndEvent", player.ShowHarvestEndEvent);
    keys.NumberText("AdsInHarvest", player.AdsInHarvest);
    keys.NumberText("TapsInSession", player.TapsInSession);
    keys.NumberText("TapsInHarvest", player.TapsInHarvest);
    keys.NumberText("TapsInLifetime", player.TapsInLifetime);
    keys.NumberText("InvitesSent", player.InvitesSent);
    PlayerGoalStep(keys, player);
    Level(keys, player);
    keys.Texts("CurrentPlotNames", player.CurrentPlotNames);
    keys.Texts("NonDefaultPlotsDiscoveredThisSeason", player.NonDefaultPlotsDiscoveredThisSeason);
    keys.Value("AchievementServicePermissionState", player.AchievementServicePermissionState);
    keys.Value("AchievementPermissionAskedVersion", player.AchievementPermissionAskedVersion, "none");
    OffersShown(keys, player);
    keys.Value("OfferTimer", player.OfferTimer);
    keys.Value("CurrentOfferBundleID", player.CurrentOfferBundleID, "none");
    keys.Value("CurrentOfferOrigin", player.CurrentOfferOrigin);
    keys.Texts("OwnedDurableBundleIDs", player.OwnedDurableBundleIDs);
    keys.Value("CurrentOfferPlotName", player.CurrentOfferPlotName);
    keys.Value("DurableSunBonusMultiplier", player.DurableSunBonusMultiplier, 1);
    keys.Value("DurableCloudBonusMultiplier", player.DurableCloudBonusMultiplier, 1);
    keys.Value("DurableMarketSeedMultiplier", player.DurableMarketSeedMultiplier, 1);
    keys.Value("DurableOfflineCoinMultiplier", player.DurableOfflineCoinMultiplier, 1);
    keys.Value("DurableOnlineProfitsMultiplier", player.DurableOnlineProfitsMultiplier, 1);
    keys.Value("DurableProfitPerSeedMultiplier", player.DurableProfitPerSeedMultiplier, 1);
    keys.Value("DurableProductionTimeMultiplier", player.DurableProductionTimeMultiplier, 1);
    keys.Value("DurableFreeDailyShoeboxes", player.DurableFreeDailyShoeboxes);
    keys.Value("LastFreeDailyShoeboxTime", player.LastFreeDailyShoeboxTime);
    keys.Value("DurableAddToGachaSelection", player.DurableAddToGachaSelection);
    // -1 keeps a chance that no reward has set apart from a chance of 0.
    keys.Value("DurableShoeboxFromAdChance", player.DurableShoeboxFromAdChance, -1);
    keys.Value("AddToSunMultiplier", player.AddToSunMultiplier);
    keys.Value("AddToCloudMultiplier", player.AddToCloudMultiplier);
    keys.Value("LifeTimeGiftsSent", player.LifeTimeGiftsSent);
    keys.Value("LifeTimeGiftsOpened", player.LifeTimeGiftsOpened);
    keys.Value("GiftsPopUpTimeStamp", player.GiftsPopUpTimeStamp);
    keys.Texts("MoleGiftsOpened", player.MoleGiftsOpened);
    keys.Custom("PlayerGoalStates", player.PlayerGoalStates, PlayerGoals::ToJSON,
                PlayerGoals::JSONToPlayerGoalStates);
    keys.Value("PlayerGoalMenuState", player.PlayerGoalMenuState, "none");
    keys.Value("PlayerGoalsCompleted", player.PlayerGoalsCompleted);
    keys.Value("MegaPlayerGoalStep", player.MegaPlayerGoalStep);
    keys.Value("DailyLoginStep", player.DailyLoginStep);
    keys.Value("DailyClaimedTimeStamp", player.DailyClaimedTimeStamp);
    keys.Value("LastSeenGameVersion", player.LastSeenGameVersion, "0.0.0");
    keys.Value("TutorialDifficulty", player.TutorialDifficulty);
    ValuesByKey(keys, "KilnMLAnswers", player.KilnMLAnswers);
    ValuesByKey(keys, "DefaultCropOverride", player.DefaultCropOverride);
    keys.Value("LifetimeShoeboxes", player.LifetimeShoeboxes);
    keys.Value("EnableHaptics", player.EnableHaptics, true);
    keys.Value("PurchasedSiloLevel", player.PurchasedSiloLevel);
    keys.Value("AccumulatedTimeInSilo", player.AccumulatedTimeInSilo);
    keys.Value("PendingTimeSkipReminder", player.PendingTimeSkipReminder);
    EventStates(keys, player);
    keys.Custom("CampaignProgressById", player.CampaignProgressById, CampaignProgressJson::ToJSON,
                [](const Json& json) { return CampaignProgressJson::FromJSON(&json); });
    keys.Custom("SurveyHistoryById", player.SurveyHistoryById, SurveyHistoryJson::ToJSON,
                [](const Json& json) { return SurveyHistoryJson::FromJSON(&json); });
    keys.Value("GiftingNotificationSeen", player.GiftingNotificationSeen);
    keys.Value("DDStacked", player.DailyDoublesStacked);
    keys.Value("DDLifetime", player.DailyDoubleLifetimeProfitTarget);
    TechTree(keys, player);
    Pieces(keys, "ResearchTokens", player.ResearchTokens);
    keys.Value("LifetimeResearchTokens", player.LifetimeResearchTokens);
    keys.Value("EventFTUESeen", player.EventFTUESeen);
    keys.Value("TechTreeFTUESeen", player.TechTreeFTUESeen);
    keys.Value("BirdFTUESeen", player.BirdFTUESeen);
    keys.Value("AutomateCarrotsShopOpened", player.AutomateCarrotsShopOpened);
    keys.Value("AutomateCarrotsTopUpUsed", player.AutomateCarrotsTopUpUsed);
    keys.Value("GemSubscriptionEndTime", player.GemSubscriptionEndTime);
    keys.Value("GemSubscriptionLastClaimTime", player.GemSubscriptionLastClaimTime);
    keys.Value("HasSeenEarlyBundleOffer", player.HasSeenEarlyBundleOffer);
    keys.Value("CropOfferPurchasedMonthKey", player.CropOfferPurchasedMonthKey);
    // Features is a const pointer, so this fills the existing object instead of putting a new one
    // in its place.
    keys.Record("Features", *player.Features);
    PurchaseNotes(keys, player);
    keys.Texts("DeliveredTransactionIds", player.DeliveredTransactionIds);
    keys.Value("LastOfferOpened", player.LastOfferOpened);
    NoAds(keys, player);
    keys.Value("CurrentOfferSeen", player.CurrentOfferSeen);
    keys.Value("LastReviewQuestion", player.LastReviewQuestion);
    // This value, WaitingHours and EarlySeasonTimer have no handle in PlayerData, so they are
    // reached through the main farm.
    keys.Value("UnpaidSunCoins", player.MainFarm->UnpaidSunCoins);
    keys.Value("WaitingHours", player.MainFarm->WaitingHours);
    ValuesByKey(keys, "DailyLoginMonths", player.DailyLoginMonths);
    keys.Value("IsReviewDue", player.IsReviewDue);
    keys.Value("HasAnsweredMessages", player.HasAnsweredMessages);
    keys.Value("EarlySeasonTimer", player.MainFarm->EarlySeasonTimer);
}

// The crops are needed only for reading. While writing, the pointer is null, so neither function
// that dereferences it may run then. Both capture it by reference and must not be kept beyond this
// call. The last one builds the cards from the crops alone, for a save that has none.
void PlayerDataLoader::CardDatas(SaveKeys& keys, PlayerData& player) const {
    // Only crops of the main farm have cards, whichever farm is shown.
    const auto crops = keys.Source() ? _plotDatas.Create(MainArguments::DEFAULT_ID) : nullptr;
    keys.Custom(
        "CardData", player.CardDatas, CardData::ToJSON,
        [&](const Json& cards) { return CardData::parseCurrent(*crops, cards); },
        [&] { return CardData::createDatas(*crops); });
}

// For a save without this key, the last function reads an empty object. That case so takes the
// same path as a normal read and still gets a node for every configured id.
void PlayerDataLoader::TechTree(SaveKeys& keys, PlayerData& player) const {
    const auto read = [this](const Json& levels) { return JSONToTechTreeProgress(levels); };
    keys.Custom("TechTreeNodeProgress", player.TechTreeNodeProgress, TechTreeProgressToJSON, read,
                [&read] { return read(Json(Json::Kind::Object)); });
}

// Leaves out nodes at level 0, since reading puts them back. Levels of 2 for one node and 0 for
// another are saved as the 2 alone, and the other returns at 0 while it is still configured.
Json PlayerDataLoader::TechTreeProgressToJSON(const TechTreeProgress& nodes) {
    Json levels(Json::Kind::Object);
    for (const auto& [id, node] : nodes)
        if (node->Level.Value() > 0) levels.Add(id, node->Level.Value());
    return levels;
}

// Goes through the configured nodes, not the saved ones. Each configured node gets an entry even
// if the save doesn't mention it, while a saved id that is no longer configured is dropped and
// will be absent from the next save.
PlayerDataLoader::TechTreeProgress PlayerDataLoader::JSONToTechTreeProgress(const Json& levels) const {
    TechTreeProgress nodes;
    auto keys = SaveKeys::Reading(levels);
    for (const auto& [id, config] : _techTreeConfigs) {
        const auto node = std::make_shared<TechTreeNodeProgress>(config, 0);
        keys.Value(id.c_str(), node->Level);
        nodes.Set(id, node);
    }
    return nodes;
}

// Bypasses Custom because both directions work on the whole player instead of one field. One of
// Target() and Source() has to be set. Find gives null for a save without the key, and that null
// is passed on, so JSONToEventStates is called in that case too.
void PlayerDataLoader::EventStates(SaveKeys& keys, PlayerData& player) const {
    constexpr const char* key = "EventStates";
    if (keys.Target())
        keys.Target()->Add(key, _events.EventStatesToJSON(player));
    else
        _events.JSONToEventStates(keys.Source()->Find(key), player);
}

} // namespace Quorvel::Tillwick
