#pragma once

#include <string_view>

// Values that several subsystems share.
namespace Quorvel::Consts {

// The game's version. cmake/Bundles.cmake reads it from this line.
inline constexpr const char* GameVersion = "1.2";

// How many seconds the start of the game waits for the login and the cloud's progress, and how many for
// campaigns.
inline int PreloaderBudgetSec = 5;
inline void OverridePreloaderBudgetSec(int seconds) { PreloaderBudgetSec = seconds; }
inline constexpr int PreloaderCampaignBudgetSec = 5;

// If false, the game neither loads progress from the cloud nor saves it there.
inline bool CloudSaveLoadEnabled = true;

inline constexpr bool KestrunIsProductionBuild = true;
inline constexpr std::string_view KestrunEnv = "prod";
// The name of the setting that contains the server's host.
inline constexpr std::string_view KestrunProductionServerHost = "KestrunProductionServerHost";
inline constexpr int KestrunOfflineGracePeriodMs = 120000;
inline constexpr int KestrunAnalyticsQueueIntervalSec = 60;

inline constexpr std::string_view TagSync = "[Sync]";
inline constexpr std::string_view TagLogin = "[Login]";
inline constexpr std::string_view TagKestrun = "[Kestrun]";
inline constexpr std::string_view TagCloudBootstrap = "[CloudBootstrap]";

inline constexpr int CloudSyncCooldownSec = 60;
inline constexpr int ConfigRefreshRetryCooldownSec = 30;
inline constexpr int PeriodicSyncIntervalSec = 300;
inline constexpr int SyncMaxAttempts = 1;
inline constexpr int SyncRetryDelaySec = 5;
inline constexpr std::string_view ConflictDateFormat = "MMM d, yyyy HH:mm";

// Why the game was saved, as stored with the save.
inline constexpr const char* SaveReasonCloudLoad = "cloud_load";
inline constexpr const char* SaveReasonChooseCloud = "ChooseCloud";
inline constexpr const char* SaveReasonConflictResolved = "conflict_resolved";
inline constexpr const char* SaveReasonCoupon = "coupon";
inline constexpr const char* SaveReasonSurvey = "survey";
inline constexpr const char* SaveReasonNoAds = "no_ads";
inline constexpr const char* SaveReasonTimeSkipReminder = "time_skip_reminder";
inline constexpr const char* SaveReasonInitial = "Initial";
inline constexpr const char* SaveReasonAcceptedTos = "Accepted TOS";
inline constexpr const char* SaveReasonAppPause = "app_pause";
inline constexpr const char* SaveReasonAppQuit = "app_quit";
inline constexpr const char* SaveReasonChangeLanguage = "changeLanguage";
inline constexpr const char* SaveReasonDebug = "debug";
inline constexpr const char* SaveReasonEventShop = "EventShop";
inline constexpr const char* SaveReasonHarvestEnd = "harvest_end";
inline constexpr const char* SaveReasonLocationChange = "locationChange";
inline constexpr const char* SaveReasonPrestige = "prestige";
inline constexpr const char* SaveReasonPurchase = "MonetizationPurchase";
inline constexpr const char* SaveReasonReloadMain = "reloadMain";
inline constexpr const char* SaveReasonUseUtc = "use_utc";

} // namespace Quorvel::Consts
