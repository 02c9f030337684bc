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

// Everything that is kept of a player. One is made at every load of the save; the services of the running
// game read and change it directly. Timers are in seconds, times in ticks of the game clock.
class PlayerData : public BaseData {
public:
    using Texts = std::vector<std::string>;
    template <class T> using List = Kiln::Collection<std::shared_ptr<T>>;
    template <class K, class V> using Records = Kiln::Dictionary<K, std::shared_ptr<V>>;

    explicit PlayerData(std::int64_t nowTicks);
    ~PlayerData() override;

    static void Describe(Kiln::ClassInfo& info);

    // The main farm, one among EventStates, and its own fields under the names that they have for the player.
    const std::shared_ptr<EventState> MainFarm;
    const Kiln::Property<std::int64_t> LocationLastSaved;
    const Kiln::Property<BigDouble> Money;
    const Kiln::Property<BigDouble> PrestigePoints; // the seeds that harvests pay
    const Kiln::Property<BigDouble> CumulativePrestigePoints;
    const Kiln::Property<BigDouble> GenerationLifeTimeEarnings; // since the last harvest
    const Records<std::string, PlotState> FarmState;            // by crop name
    const Kiln::Collection<std::string> CurrentPlotNames;
    const List<UpgradeItem> CashUpgradeItems;
    const List<UpgradeItem> SeedUpgradeItems;
    const Kiln::Property<std::int32_t> HarvestsDone;
    const Kiln::Property<std::int32_t> PlayerGoalStep; // -1 before the first step
    const Kiln::Property<float> RainTimer;
    const Kiln::Property<float> FixHarvestTimer;
    const Kiln::Property<std::int32_t> DailyDoublesStacked;
    const Kiln::Property<BigDouble> DailyDoubleLifetimeProfitTarget;
    const Kiln::Property<bool> PendingTimeSkipReminder;

    // The other currencies, and what was ever earned of them.
    const Kiln::Property<BigDouble> Gems;
    const Kiln::Property<BigDouble> ResearchTokens;
    const Kiln::Property<BigDouble> CumulativeGems;
    const Kiln::Property<BigDouble> LifetimeEarnings;
    const Kiln::Property<BigDouble> LifetimeResearchTokens;
    BigDouble SessionEarnings;
    const Kiln::Property<BigDouble> CoinGachaPrice;

    // Level, goals and the tutorial.
    const Kiln::Property<std::int32_t> Level{1};
    const Kiln::Property<float> Experience{0};
    const Kiln::Property<std::int32_t> PlayerGoalsCompleted{0};
    const Records<std::int32_t, PlayerGoalState> PlayerGoalStates; // by slot, from 1
    const Kiln::Property<std::int32_t> MegaPlayerGoalStep{0};
    const Kiln::Property<std::string> PlayerGoalMenuState{"none"};
    const Kiln::Property<std::int32_t> TutorialDifficulty{0};
    bool AutomateCarrotsShopOpened = false;
    bool AutomateCarrotsTopUpUsed = false;
    bool ExitPlantingModeAutoCompletedOnLoad = false; // not saved
    const Records<std::string, Tillwick::TechTreeNodeProgress> TechTreeNodeProgress;
    const Kiln::Property<bool> TechTreeFTUESeen{false};
    const Kiln::Collection<std::string> UnlockedAchievementIDs;
    std::string AchievementPermissionAskedVersion = "none";
    bool AchievementServicePermissionState = false;

    // More of the main farm.
    Texts NonDefaultPlotsDiscoveredThisSeason;
    const Kiln::Dictionary<std::int32_t, std::string> DefaultCropOverride; // crop by farm position
    const Kiln::ReadOnlyProperty<std::int32_t> HarvestRequirement = Kiln::Property<std::int32_t>(6);
    const Kiln::Property<std::int32_t> MostPlotsUnlocked{0};
    const Kiln::Property<std::int32_t> PurchasedSiloLevel{0};
    const Kiln::Property<float> AccumulatedTimeInSilo{0};
    std::int64_t LastHarvestTime = 0;
    std::int64_t MinutesSinceHarvest = 0;
    bool ShowHarvestEndEvent = false; // due when the farm is shown next
    const std::shared_ptr<GameFeatures> Features = std::make_shared<GameFeatures>();

    // Boosters and their timers.
    const Kiln::Property<float> SunTimer{0}; // not saved
    const Kiln::Property<float> RainbowTimer{0};
    const Kiln::Property<float> RudolfTimer{0};
    const Kiln::Property<float> OfferTimer{0};
    const Kiln::Property<float> PayDayTimer{-1}; // -1 when none is due
    const Kiln::Property<std::int32_t> AddToCloudMultiplier{0};
    const Kiln::Property<std::int32_t> AddToSunMultiplier{0};
    const Kiln::Property<std::int32_t> gemBonusMultiplier{1};
    const Kiln::Property<float> DurableCloudBonusMultiplier{1};
    const Kiln::Property<float> DurableMarketSeedMultiplier{1};
    const Kiln::Property<float> DurableOfflineCoinMultiplier{1};
    const Kiln::Property<float> DurableOnlineProfitsMultiplier{1};
    const Kiln::Property<float> DurableProductionTimeMultiplier{1};
    const Kiln::Property<float> DurableProfitPerSeedMultiplier{1};
    const Kiln::Property<float> DurableSunBonusMultiplier{1};
    const Kiln::Property<std::int32_t> DurableAddToGachaSelection{0};
    const Kiln::Property<std::int32_t> DurableFreeDailyShoeboxes{0};
    float DurableShoeboxFromAdChance = -1; // -1 when none was granted

    // Cards and shoeboxes.
    const List<CardData> CardDatas;
    const Kiln::Property<std::int32_t> UnopenedNormalGachaBoxes{5};
    const Kiln::Property<std::int32_t> LifetimeShoeboxes{0};
    const Kiln::Property<Kiln::DateTime> LastFreeDailyShoeboxTime;
    const Kiln::Collection<std::string> UnlockedGoldenItemIDs;

    // Events.
    const Records<std::string, EventState> EventStates; // by event id, the main farm among them
    Kiln::Json UnreadEventStates; // farms that this build could not read; saved again as they are
    const Kiln::Property<std::int32_t> EventFTUESeen{0};
    const Kiln::Property<std::int32_t> LTEDigits{0};

    // What is bought for money.
    const List<const PurchaseNote> PurchaseNotes; // until all is delivered and the store knows, oldest first
    Texts DeliveredTransactionIds;                // the last ones
    NoAdsRecord NoAds;

    // Offers, campaigns and surveys.
    const Records<std::string, CampaignProgressEnvelope> CampaignProgressById;
    const Kiln::Property<std::string> CurrentOfferBundleID{"none"};
    const Kiln::Property<std::string> CurrentOfferOrigin;
    std::string CurrentOfferPlotName;
    const Kiln::Property<bool> CurrentOfferSeen{false}; // the player has looked at it
    std::vector<OfferPlacement> OffersShown;
    Texts OwnedDurableBundleIDs;
    const Kiln::Property<bool> HasSeenEarlyBundleOffer{false};
    // Whether he is to be asked soon how he likes the game, and has said whether the farm may send messages.
    const Kiln::Property<bool> IsReviewDue{false};
    const Kiln::Property<bool> HasAnsweredMessages{false};
    std::int64_t LastOfferOpened = 0;    // when one has last opened by itself
    std::int64_t LastReviewQuestion = 0; // when the player was last asked how he likes the game
    const Kiln::Property<Kiln::DateTime> GemSubscriptionEndTime;
    const Kiln::Property<Kiln::DateTime> GemSubscriptionLastClaimTime;
    const Kiln::Property<std::int32_t> CropOfferPurchasedMonthKey{0};
    const Records<std::string, const SurveyHistory> SurveyHistoryById;

    // Daily things and counters.
    const Kiln::Property<std::int32_t> DailyLoginStep{0};
    const Kiln::Property<std::int64_t> DailyClaimedTimeStamp{0};
    const Kiln::Dictionary<std::int32_t, std::int32_t> DailyLoginMonths; // days claimed, by calendar month
    const Kiln::Property<std::string> LastSeenGameVersion{"0.0.0"};
    std::int32_t TapsInSession = 0;
    std::int32_t TapsInHarvest = 0;
    const Kiln::Property<std::int32_t> TapsInLifetime{0};
    std::int32_t AdsInHarvest = 0;

    // The bird and its reward.
    const Kiln::Property<std::int32_t> BirdLevel{0};
    const Kiln::Property<std::int64_t> BirdTimestamp{0};
    const Kiln::Property<bool> BirdFTUESeen{false};
    Texts PuzzlePieceChoices;

    // Settings, and values that are only kept.
    const Kiln::Property<bool> EnableHaptics{true};
    const Kiln::Dictionary<std::string, std::string> KilnMLAnswers;
    Texts MoleGiftsOpened;
    const Kiln::Property<std::int64_t> GiftingNotificationSeen{0};
    std::int64_t GiftsPopUpTimeStamp = 0;
    std::int32_t InvitesSent = 0;
    const Kiln::Property<std::int32_t> LifeTimeGiftsOpened{0};
    const Kiln::Property<std::int32_t> LifeTimeGiftsSent{0};

    // How many levels the player's experience has reached, counted from the first row.
    static std::int32_t GetXpLevel(const PlayerData& player, const std::vector<PlayerXpLevel>& levels);
    // Moves the start of every running round back by that many ticks.
    static void CloudSaveOffsetAdjuster(std::int64_t shiftTicks, PlayerData& player);
    // Brings the saved timers into the ranges that the settings allow.
    static void ClampTimersWithUTCSwitch(PlayerData& player, const GameSettings& settings);
};

} // namespace Quorvel::Tillwick
