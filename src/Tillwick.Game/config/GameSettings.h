#pragma once

#include "Kiln/base/Settings.h"
#include "Kiln/json/Json.h"
#include "Tillwick.Ads/AdBidFloors.h"
#include "Tillwick.Ads/IAdQualityConfig.h"
#include "Tillwick.Ads/IMaxConfig.h"
#include "Tillwick.Ads/LocalAdUnits.h"
#include "Tillwick.Game/config/LocationSettings.h"
#include "Tillwick.General.Consent/contracts/IConsentConfig.h"

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace Quorvel::Tillwick {

// The numbers that tune the game. assets/Settings.json may override most by name. Times are in seconds.
class GameSettings : public IMaxConfig, public IAdQualityConfig, public IConsentConfig {
public:
    // Versions written into each save. Saves with a higher SAVE_FILE_VERSION aren't accepted.
    static constexpr std::int64_t DATA_VERSION = 3;
    static constexpr std::int64_t SAVE_FILE_VERSION = 46;

    static constexpr bool MANAGE_ANDROID_PERSISTENT_DATA_PATH = true;
    static constexpr bool OVERRIDE_UTC_WITH_LOCAL_TIME = false;

    // Without accounts, for tests and tools.
    GameSettings() = default;
    // With the ids, keys and addresses of our accounts. Missing ones keep their defaults.
    explicit GameSettings(const Kiln::Settings& accounts);

    // Returns the defaults with what the JSON overrides.
    static GameSettings JSONToSettings(const Kiln::Json& json, const GameSettings& defaults);

    // The farm
    int PlotAmount = 9;
    float PrestigeProfitMultiplierBasePercentage = 2; // for each prestige point
    int PrestigePointFormulaDenominatorExp = 12;
    float PrestigePointFormulaRoot = 0.38f;
    int PrestigePointFormulaIntersect = 0;
    float ExperienceOnCollectSwipeChance = 0.05f;
    LocationSettings MainLocationSettings = LocationSettings::DefaultMainLocationSettings();
    LocationSettings DefaultEventLocationSettings = LocationSettings::DefaultEventLocationSettings();
    std::map<std::string, LocationSettings> EventLocationSettings; // by event id

    // Boosters
    float RainDuration = 14400;
    float MaxRainDuration = 115200;
    float RainBonusX = 2;
    float SunDuration = 20;
    float SunBonusX = 2;
    float RainbowDuration = 43200;
    float RainbowCutTimeMultiplier = 0.33f;
    float BirdDuration = 10800;
    int MaxBirdLevel = 6;
    int MaxStackedDailyDoubles = 10;
    float PayDayTime = 604800;
    float RudolfTime = 86400; // longest wait for a seasonal gift box in an older save

    // The silo
    float SiloAdMultiplier = 2;
    float SiloBaseMultiplier = 2;
    float SiloTimeAwayMin = 90;
    int SiloCapacityIncrease = 50; // minutes for each level beyond the table
    int SiloCostIncrease = 50;

    // Boxes and cards
    bool SkipGachaBoxSequence = false; // only with DebugBuild
    bool GachaAlwaysFits = true;
    float GachaBoxOnHarvestSwipeChance = 0.002f;
    float GachaBoxOnCollectSwipeChance = 0.0004f;
    float GachaBoxOnAdWatchedChance = 0.05f;
    int GachaBoxesWithGemPurchase = 3;
    int GemsFromDuplicates = 3;
    int CoinGachaMultiplier = 3; // factor on a shoebox's price in coins after each purchase
    int MinimumExponentForCashGachaPurchase = 19;
    int SelectionGachaboxAmount = 2;
    // Pieces on each side of a card's picture, depending on the card's level. Never fewer than at the level
    // before.
    int PuzzleWidthUnlock = 2;
    int PuzzleWidthBronze = 2;
    int PuzzleWidthSilver = 3;
    int PuzzleWidthGold = 3;
    int PuzzleWidthPlatinum = 4;
    // Weights for drawing a crop by its rarity, in normal shoeboxes and in golden ones.
    int PieceWeightLegendary = 1;
    int PieceWeightRare = 2;
    int PieceWeightUncommon = 3;
    int PieceWeightCommon = 4;
    int GoldenPieceWeightLegendary = 49;
    int GoldenPieceWeightRare = 15;
    int GoldenPieceWeightUncommon = 4;
    int GoldenPieceWeightCommon = 1;
    int PercentBonusForBronze = 100;
    int PercentBonusForSilver = 500;
    int PercentBonusForGold = 2500;
    int PercentBonusForPlatinum = 20000;
    int AdditionalBonusForPlantinum = 60000; // for each platinum level after the first

    // Goals, research and gems
    float GoalEasyXP = 50;
    int GoalEasyGems = 2;
    float GoalMediumXP = 100;
    int GoalMediumGems = 4;
    float GoalHardXP = 150;
    int GoalHardGems = 6;
    float GoalCooldown = 43200;
    std::int64_t GiftMinCoins = 1000;
    std::int64_t GiftMinSeeds = 3;
    int ResearchTokenGemPrice = 20;
    int TechTreeResetGemPrice = 100;
    std::int64_t GemSubscriptionPeriodInSeconds = 86400;
    int GemSubscriptionDailyAmount = 150;

    // Offers
    std::string BundleOfferedAfterSun = "com.quorvel.brusk.bundleftd1";
    std::string BundleOfferedPlotSeven = "com.quorvel.brusk.bundle2";
    std::string BundleOfferedPlotNine = "com.quorvel.brusk.bundle3";
    std::string EarlyOfferBundleId;
    float OfferDelayAfterTrigger = 30;
    float ShowOfferAfterHarvestChance = 1;
    std::int64_t OfferMinCoins = 150000000;
    std::int64_t OfferMinSeeds = 200;
    float OfferMaxDuration = 216000;
    int AmountOfSessionsBetweenOfferChecks = 1;
    float ForceOpenOfferMenuDelaySeconds = 2;

    // Events
    float AutoClaimEventRewardsDelaySeconds = 0.1f;
    float AutoClaimOldEventRewardsDelaySeconds = 4;
    float NewEventAvailableDelaySeconds = 0.5f;
    bool UnlockEventMapButtonInTutorial = false;

    // Player segments
    int time_averageSpent = 30; // days
    int MonetizationSegmentHistoryToUse = 7;
    int MonetizationSegmentTopPurchaseAmountToUse = 5;
    std::string MonetizationDefaultSegmentNonPayer = "NP_D0";
    std::string MonetizationDefaultSegmentPayer = "Low";
    int MonetizationDedupBufferSize = 64;
    std::vector<std::string> Segments;

    // Versions of the game and of the terms of service
    std::string MinimumSupportedVersionIos = "1.0.1";
    std::string MinimumSupportedVersionAndroid = "1.2";
    const std::string& MinimumSupportedVersion() const { return MinimumSupportedVersionAndroid; }
    int MinimumAcceptedVersion = 1;

    // Ads, reports and our other games
    double RewardedHighFloorCpm = AdBidFloors::RewardedHighFloorCpm;
    double RewardedDefaultFloorCpm = AdBidFloors::RewardedDefaultFloorCpm;
    double InterstitialHighFloorCpm = AdBidFloors::InterstitialHighFloorCpm;
    double InterstitialDefaultFloorCpm = AdBidFloors::InterstitialDefaultFloorCpm;
    bool FirebaseAnalyticsEnabled = true;
    std::string LoginEventSentThisRuntimeFlagKey = "LoginBeaconEventSentThisRuntime"; // key of a preference
    std::vector<std::string> XPromotedApps = {"orchard", "bakery"};
    int XPromoDuration = 60;

    bool DebugBuild = false; // shortcuts for testers

    // Our accounts: keys and ids
    std::string APPSFLYER_DEV_KEY;
    std::string FacebookAppId;
    static std::string AppsFlyerAppId();

    // Our accounts: addresses
    std::string TimeServiceUrl;
    std::string FacebookPage; // the page's number on that network, like the group's below
    std::string FacebookPlayerGroup;
    std::string InstagramURL;
    std::string YoutubeURL;
    std::string PrivacyPolicyURL;
    std::string TermsOfServiceURL;
    std::string CorvaneTermsOfServiceUrl;
    std::string IosUpdateUrl;
    static constexpr const char* AndroidUpdateUrl = "market://details?id=com.quorvel.brusk";

    std::string MaxRewardedAdUnitId() const override { return _rewardedAdUnitId; }
    std::string MaxRewardedHighFloorAdUnitId() const override { return _rewardedHighFloorAdUnitId; }
    std::vector<std::string> AllRewardedAdUnitIds() const override;
    std::string MaxInterstitialAdUnitId() const override { return _interstitialAdUnitId; }
    std::string MaxInterstitialHighFloorAdUnitId() const override { return _interstitialHighFloorAdUnitId; }
    std::vector<std::string> AllInterstitialAdUnitIds() const override;
    bool WaterfallEnabled() const override { return true; }
    double GetBidFloorCpm(std::string_view adUnitId) const override;
    std::string AdQualityAppKey() const override { return _adQualityAppKey; }
    int GetMinimumAcceptedVersion() const override { return MinimumAcceptedVersion; }
    std::string GetTermsOfServiceURL() const override { return TermsOfServiceURL; }

    // Settings of features that are gone. Settings.json may still set most of them.
    float GiftingPopupCooldown = 86400;
    float GiftSendCooldown = 86400;
    bool KilnMLActivated = true;
    float LoggedOutFromFacebookDelaySeconds = 1;
    int MaxGiftsWithGemsAndShoeboxes = 20;
    bool FirebaseConfigsDisabledOnDebugBuild = true;

private:
    std::string _rewardedAdUnitId = LocalAdUnits::Rewarded;
    std::string _rewardedHighFloorAdUnitId = LocalAdUnits::RewardedHighFloor;
    std::string _interstitialAdUnitId = LocalAdUnits::Interstitial;
    std::string _interstitialHighFloorAdUnitId = LocalAdUnits::InterstitialHighFloor;
    std::string _adQualityAppKey = LocalAdUnits::AdQualityAppKey;
};

} // namespace Quorvel::Tillwick
