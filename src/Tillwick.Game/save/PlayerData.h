#pragma once

#include "Tillwick.Core/numbers/BigDouble.h"
#include "Tillwick.Core/player/BaseData.h"
#include "Tillwick.Game/offers/noads/NoAdsRecord.h"
#include "Tillwick.Game/save/GameFeatures.h"

#include "Kiln/base/DateTime.h"
#include "Kiln/json/Json.h"
#include "Kiln/streams/Collection.h"

#include <memory>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

class CardData;
class CampaignProgressEnvelope;
class EventState;
class GameSettings;
class PlayerGoalState;
class PlotState;
struct SurveyHistory;
class TechTreeNodeProgress;
class UpgradeItem;
enum class OfferPlacement;
struct PlayerXpLevel;
struct PurchaseNote;

// The player's whole record. Each load of the save creates a new one, which the game's services read and
// change directly. Timers are in seconds, times in ticks of the game clock.
class PlayerData : public BaseData {
public:
    using Texts = std::vector<std::string>;
    template <class T> using List = Kiln::Collection<std::shared_ptr<T>>;
    template <class K, class V> using Records = Kiln::Dictionary<K, std::shared_ptr<V>>;

    explicit PlayerData(std::int64_t nowTicks);
    ~PlayerData() override;

    static void Describe(Kiln::ClassInfo& info);

    // The main farm, which is also in EventStates, and handles to its fields.
    const std::shared_ptr<EventState> MainFarm;
    Kiln::Property<std::int64_t> LocationLastSaved;
    Kiln::Property<BigDouble> Money;
    Kiln::Property<BigDouble> PrestigePoints; // the seeds that harvests pay
    Kiln::Property<BigDouble> CumulativePrestigePoints;
    Kiln::Property<BigDouble> GenerationLifeTimeEarnings; // since the last harvest
    Records<std::string, PlotState> FarmState;            // by crop name
    Kiln::Collection<std::string> CurrentPlotNames;
    List<UpgradeItem> CashUpgradeItems;
    List<UpgradeItem> SeedUpgradeItems;
    Kiln::Property<std::int32_t> HarvestsDone;
    Kiln::Property<std::int32_t> PlayerGoalStep; // -1 before the first step
    Kiln::Property<float> RainTimer;
    Kiln::Property<float> FixHarvestTimer;
    Kiln::Property<std::int32_t> DailyDoublesStacked;
    Kiln::Property<BigDouble> DailyDoubleLifetimeProfitTarget;
    Kiln::Property<bool> PendingTimeSkipReminder;

    // Other currencies, and total earnings.
    Kiln::Property<BigDouble> Gems;
    Kiln::Property<BigDouble> ResearchTokens;
    Kiln::Property<BigDouble> CumulativeGems;
    Kiln::Property<BigDouble> LifetimeEarnings;
    Kiln::Property<BigDouble> LifetimeResearchTokens;
    BigDouble SessionEarnings;
    Kiln::Property<BigDouble> CoinGachaPrice;

    // Level, goals and the tutorial.
    Kiln::Property<std::int32_t> Level{1};
    Kiln::Property<float> Experience{0};
    Kiln::Property<std::int32_t> PlayerGoalsCompleted{0};
    Records<std::int32_t, PlayerGoalState> PlayerGoalStates; // by slot, from 1
    Kiln::Property<std::int32_t> MegaPlayerGoalStep{0};
    Kiln::Property<std::string> PlayerGoalMenuState{"none"};
    Kiln::Property<std::int32_t> TutorialDifficulty{0};
    bool AutomateCarrotsShopOpened = false;
    bool AutomateCarrotsTopUpUsed = false;
    bool ExitPlantingModeAutoCompletedOnLoad = false; // not saved
    Records<std::string, Tillwick::TechTreeNodeProgress> TechTreeNodeProgress;
    Kiln::Property<bool> TechTreeFTUESeen{false};
    Kiln::Collection<std::string> UnlockedAchievementIDs;
    std::string AchievementPermissionAskedVersion = "none";
    bool AchievementServicePermissionState = false;

    // More about the main farm.
    Texts NonDefaultPlotsDiscoveredThisSeason;
    Kiln::Dictionary<std::int32_t, std::string> DefaultCropOverride; // crop by farm position
    const Kiln::ReadOnlyProperty<std::int32_t> HarvestRequirement = Kiln::Property<std::int32_t>(6);
    Kiln::Property<std::int32_t> MostPlotsUnlocked{0};
    Kiln::Property<std::int32_t> PurchasedSiloLevel{0};
    Kiln::Property<float> AccumulatedTimeInSilo{0};
    std::int64_t LastHarvestTime = 0;
    std::int64_t MinutesSinceHarvest = 0;
    bool ShowHarvestEndEvent = false; // show it after the next load of the farm
    const std::shared_ptr<GameFeatures> Features = std::make_shared<GameFeatures>();

    // Boosters and their timers.
    Kiln::Property<float> SunTimer{0}; // not saved
    Kiln::Property<float> RainbowTimer{0};
    Kiln::Property<float> RudolfTimer{0};
    Kiln::Property<float> OfferTimer{0};
    Kiln::Property<float> PayDayTimer{-1}; // -1 until it first runs
    Kiln::Property<std::int32_t> AddToCloudMultiplier{0};
    Kiln::Property<std::int32_t> AddToSunMultiplier{0};
    Kiln::Property<std::int32_t> gemBonusMultiplier{1};
    Kiln::Property<float> DurableCloudBonusMultiplier{1};
    Kiln::Property<float> DurableMarketSeedMultiplier{1};
    Kiln::Property<float> DurableOfflineCoinMultiplier{1};
    Kiln::Property<float> DurableOnlineProfitsMultiplier{1};
    Kiln::Property<float> DurableProductionTimeMultiplier{1};
    Kiln::Property<float> DurableProfitPerSeedMultiplier{1};
    Kiln::Property<float> DurableSunBonusMultiplier{1};
    Kiln::Property<std::int32_t> DurableAddToGachaSelection{0};
    Kiln::Property<std::int32_t> DurableFreeDailyShoeboxes{0};
    float DurableShoeboxFromAdChance = -1; // -1 until a reward sets it

    // Cards and shoeboxes.
    List<CardData> CardDatas;
    Kiln::Property<std::int32_t> UnopenedNormalGachaBoxes{5};
    Kiln::Property<std::int32_t> LifetimeShoeboxes{0};
    Kiln::Property<Kiln::DateTime> LastFreeDailyShoeboxTime;
    Kiln::Collection<std::string> UnlockedGoldenItemIDs;

    // Events.
    Records<std::string, EventState> EventStates; // by event id, the main farm among them
    Kiln::Json UnreadEventStates;                 // farms that couldn't be read, saved again unchanged
    Kiln::Property<std::int32_t> EventFTUESeen{0};
    Kiln::Property<std::int32_t> LTEDigits{0};

    // Purchases for money.
    List<const PurchaseNote> PurchaseNotes; // until delivered and acknowledged, oldest first
    Texts DeliveredTransactionIds;          // only the latest ones
    NoAdsRecord NoAds;

    // Offers, campaigns and surveys.
    Records<std::string, CampaignProgressEnvelope> CampaignProgressById;
    Kiln::Property<std::string> CurrentOfferBundleID{"none"};
    Kiln::Property<std::string> CurrentOfferOrigin;
    std::string CurrentOfferPlotName;
    Kiln::Property<bool> CurrentOfferSeen{false}; // the player has looked at it
    std::vector<OfferPlacement> OffersShown;
    Texts OwnedDurableBundleIDs;
    Kiln::Property<bool> HasSeenEarlyBundleOffer{false};
    // Whether to ask soon how the player likes the game, and whether they have answered the question about
    // messages.
    Kiln::Property<bool> IsReviewDue{false};
    Kiln::Property<bool> HasAnsweredMessages{false};
    std::int64_t LastOfferOpened = 0;    // when an offer last opened by itself
    std::int64_t LastReviewQuestion = 0; // when the player was last asked how they like the game
    Kiln::Property<Kiln::DateTime> GemSubscriptionEndTime;       // the last date with gems
    Kiln::Property<Kiln::DateTime> GemSubscriptionLastClaimTime; // the date of the last claim
    Kiln::Property<std::int32_t> CropOfferPurchasedMonthKey{0};
    Records<std::string, const SurveyHistory> SurveyHistoryById;

    // Daily login and counters.
    Kiln::Property<std::int32_t> DailyLoginStep{0};
    Kiln::Property<std::int64_t> DailyClaimedTimeStamp{0};         // the date of the last claim
    Kiln::Dictionary<std::int32_t, std::int32_t> DailyLoginMonths; // days claimed, by calendar month
    Kiln::Property<std::string> LastSeenGameVersion{"0.0.0"};
    std::int32_t TapsInSession = 0;
    std::int32_t TapsInHarvest = 0;
    Kiln::Property<std::int32_t> TapsInLifetime{0};
    std::int32_t AdsInHarvest = 0;

    // The bird and its reward.
    Kiln::Property<std::int32_t> BirdLevel{0};
    Kiln::Property<std::int64_t> BirdTimestamp{0};
    Kiln::Property<bool> BirdFTUESeen{false};
    Texts PuzzlePieceChoices;

    // Settings, and saved values that no longer change.
    Kiln::Property<bool> EnableHaptics{true};
    Kiln::Dictionary<std::string, std::string> KilnMLAnswers;
    Texts MoleGiftsOpened;
    Kiln::Property<std::int64_t> GiftingNotificationSeen{0};
    std::int64_t GiftsPopUpTimeStamp = 0;
    std::int32_t InvitesSent = 0;
    Kiln::Property<std::int32_t> LifeTimeGiftsOpened{0};
    Kiln::Property<std::int32_t> LifeTimeGiftsSent{0};

    // Returns how many rows of the level table the player's experience has reached.
    static std::int32_t GetXpLevel(const PlayerData& player, const std::vector<PlayerXpLevel>& levels);
    // Moves the start of every running round on the main farm back by this many ticks.
    static void CloudSaveOffsetAdjuster(std::int64_t shiftTicks, PlayerData& player);
    // Brings the saved timers into the ranges that the settings allow.
    static void ClampTimersWithUTCSwitch(PlayerData& player, const GameSettings& settings);
};

} // namespace Quorvel::Tillwick
