/*
 * Builds the game's tuning values in two steps: a constructor fills in ids, keys and addresses
 * from the accounts, and JSONToSettings copies a finished set and lays the JSON's values over the
 * copy. Simple fields go through one static table that pairs a JSON name with a member, and the
 * member's type picks the Read overload. The location settings are read after that in a fixed
 * order, because single events build on the settings for all events. The functions at the end
 * answer questions about ad units from the ids held in the object.
 */
#include "Tillwick.Game/config/GameSettings.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Error.h"
#include "Quorvel.Kestrun/local/ServerAddress.h"
#include "Tillwick.Core/data/JSONExtracting.h"
#include "Tillwick.Game/config/MainArguments.h"

#include <cmath>
#include <functional>
#include <utility>

namespace Quorvel::Tillwick {

namespace {

using Kiln::Json;

// One reader for each type of setting.

bool Read(const Json& json, const char* name, bool fallback) {
    // bool also satisfies std::integral, but a plain function wins over a template that fits
    // equally well, so bool settings come here. The template couldn't take them, since
    // std::in_range doesn't accept bool.
    return JSONExtracting::asBool(json, name, [&] { return fallback; });
}

template <std::integral T> T Read(const Json& json, const char* name, T fallback) {
    const auto read = [](const Json& field) {
        // Refuses a fraction instead of cutting it, so 2.5 never becomes 2.
        if (!field.Is(Json::Kind::Integer)) throw Kiln::FormatError("This setting needs a whole number.");
        // Must come before the cast. 3000000000 is above the int maximum of 2147483647, and the
        // cast alone would turn it into -1294967296. The same number is fine for a std::int64_t
        // setting such as OfferMinCoins.
        if (!std::in_range<T>(field.Integer())) throw Kiln::OverflowError("The number is out of range.");
        return static_cast<T>(field.Integer());
    };
    return JSONConverter::Get(json, name, read, [&] { return fallback; }, Json::Kind::Integer);
}

// Rounds to float, even if the setting is a double.
template <std::floating_point T> T Read(const Json& json, const char* name, T fallback) {
    const auto read = [](const Json& field) {
        // An overridden double keeps only float precision: 0.1 is stored as about 0.1000000015. A
        // fallback doesn't pass through here and keeps its full precision.
        const auto number = static_cast<float>(field.Number());
        // The check is on the rounded number. 1e39 is beyond the float maximum of about 3.4e38,
        // becomes infinity and is refused, even for a double setting that could hold it.
        if (!std::isfinite(number)) throw Kiln::OverflowError("The number is out of range.");
        return T{number};
    };
    return JSONConverter::Get(json, name, read, [&] { return fallback; }, Json::Kind::Float);
}

std::string Read(const Json& json, const char* name, const std::string& fallback) {
    return JSONExtracting::asString(json, name, [&] { return fallback; });
}

// A list is stored as the member names of an object.
std::vector<std::string> Read(const Json& json, const char* name, const std::vector<std::string>& fallback) {
    // Only the names count and the values are ignored: {"orchard": 1, "bakery": 0} gives both
    // names. The result replaces the fallback list and isn't merged with it, so an empty object
    // empties the list.
    const auto readNames = [](const Json& list) {
        std::vector<std::string> names;
        for (const auto& member : list.Members())
            names.push_back(member.name);
        return names;
    };
    return JSONConverter::Get(json, name, readNames, [&] { return fallback; }, Json::Kind::Object);
}

// A setting that may be overridden, by its name in the JSON.
struct Override {
    // T is deduced from the member pointer and then hidden inside the std::function, which lets
    // settings of different types share one vector. The constructor isn't explicit, because the
    // braced entries of the table rely on the conversion. Only the pointer to the name is kept, so
    // the name must be a literal or live as long as the table.
    template <class T>
    Override(const char* name, T GameSettings::* member)
        : apply([=](const Json& json, GameSettings& settings) {
              // The member's present value is the fallback, so a name that the JSON lacks just
              // writes the same value back. The type of the member selects the Read overload at
              // compile time, and a type without one doesn't compile.
              settings.*member = Read(json, name, settings.*member);
          }) {}

    std::function<void(const Json&, GameSettings&)> apply;
};

const std::vector<Override>& Overrides() {
    // The names on the left are what Settings.json uses, so a field can be renamed without
    // changing its name here. They match the fields except for "GachaBoxesWithCoinPurchase", which
    // sets CoinGachaMultiplier. A field can be set from the JSON only if it has an entry:
    // RainbowDuration and DebugBuild have none and keep their defaults. Each entry writes a
    // different field, so their order doesn't matter.
    static const std::vector<Override> overrides = {
        {"SkipGachaBoxSequence", &GameSettings::SkipGachaBoxSequence},
        {"GachaAlwaysFits", &GameSettings::GachaAlwaysFits},
        {"PlotAmount", &GameSettings::PlotAmount},
        {"PrestigeProfitMultiplierBasePercentage", &GameSettings::PrestigeProfitMultiplierBasePercentage},
        {"PrestigePointFormulaDenominatorExp", &GameSettings::PrestigePointFormulaDenominatorExp},
        {"PrestigePointFormulaRoot", &GameSettings::PrestigePointFormulaRoot},
        {"PrestigePointFormulaIntersect", &GameSettings::PrestigePointFormulaIntersect},
        {"GachaBoxOnHarvestSwipeChance", &GameSettings::GachaBoxOnHarvestSwipeChance},
        {"GachaBoxOnCollectSwipeChance", &GameSettings::GachaBoxOnCollectSwipeChance},
        {"GachaBoxOnAdWatchedChance", &GameSettings::GachaBoxOnAdWatchedChance},
        {"GachaBoxesWithGemPurchase", &GameSettings::GachaBoxesWithGemPurchase},
        {"GemsFromDuplicates", &GameSettings::GemsFromDuplicates},
        {"GachaBoxesWithCoinPurchase", &GameSettings::CoinGachaMultiplier},
        {"MinimumExponentForCashGachaPurchase", &GameSettings::MinimumExponentForCashGachaPurchase},
        {"PuzzleWidthUnlock", &GameSettings::PuzzleWidthUnlock},
        {"PuzzleWidthBronze", &GameSettings::PuzzleWidthBronze},
        {"PuzzleWidthSilver", &GameSettings::PuzzleWidthSilver},
        {"PuzzleWidthGold", &GameSettings::PuzzleWidthGold},
        {"PuzzleWidthPlatinum", &GameSettings::PuzzleWidthPlatinum},
        {"PieceWeightLegendary", &GameSettings::PieceWeightLegendary},
        {"PieceWeightRare", &GameSettings::PieceWeightRare},
        {"PieceWeightUncommon", &GameSettings::PieceWeightUncommon},
        {"PieceWeightCommon", &GameSettings::PieceWeightCommon},
        {"GoldenPieceWeightLegendary", &GameSettings::GoldenPieceWeightLegendary},
        {"GoldenPieceWeightRare", &GameSettings::GoldenPieceWeightRare},
        {"GoldenPieceWeightUncommon", &GameSettings::GoldenPieceWeightUncommon},
        {"GoldenPieceWeightCommon", &GameSettings::GoldenPieceWeightCommon},
        {"RainDuration", &GameSettings::RainDuration},
        {"MaxRainDuration", &GameSettings::MaxRainDuration},
        {"RainBonusX", &GameSettings::RainBonusX},
        {"SunDuration", &GameSettings::SunDuration},
        {"SunBonusX", &GameSettings::SunBonusX},
        {"MaxStackedDailyDoubles", &GameSettings::MaxStackedDailyDoubles},
        {"BirdDuration", &GameSettings::BirdDuration},
        {"MaxBirdLevel", &GameSettings::MaxBirdLevel},
        {"SelectionGachaboxAmount", &GameSettings::SelectionGachaboxAmount},
        {"PayDayTime", &GameSettings::PayDayTime},
        {"RudolfTime", &GameSettings::RudolfTime},
        {"BundleOfferedAfterSun", &GameSettings::BundleOfferedAfterSun},
        {"BundleOfferedPlotSeven", &GameSettings::BundleOfferedPlotSeven},
        {"BundleOfferedPlotNine", &GameSettings::BundleOfferedPlotNine},
        {"OfferDelayAfterTrigger", &GameSettings::OfferDelayAfterTrigger},
        {"ShowOfferAfterHarvestChance", &GameSettings::ShowOfferAfterHarvestChance},
        {"OfferMinCoins", &GameSettings::OfferMinCoins},
        {"OfferMinSeeds", &GameSettings::OfferMinSeeds},
        {"OfferMaxDuration", &GameSettings::OfferMaxDuration},
        {"GiftMinCoins", &GameSettings::GiftMinCoins},
        {"GiftMinSeeds", &GameSettings::GiftMinSeeds},
        {"GiftingPopupCooldown", &GameSettings::GiftingPopupCooldown},
        {"GiftSendCooldown", &GameSettings::GiftSendCooldown},
        {"GoalCooldown", &GameSettings::GoalCooldown},
        {"GoalEasyXP", &GameSettings::GoalEasyXP},
        {"GoalEasyGems", &GameSettings::GoalEasyGems},
        {"GoalMediumXP", &GameSettings::GoalMediumXP},
        {"GoalMediumGems", &GameSettings::GoalMediumGems},
        {"GoalHardXP", &GameSettings::GoalHardXP},
        {"GoalHardGems", &GameSettings::GoalHardGems},
        {"ExperienceOnCollectSwipeChance", &GameSettings::ExperienceOnCollectSwipeChance},
        {"AmountOfSessionsBetweenOfferChecks", &GameSettings::AmountOfSessionsBetweenOfferChecks},
        {"MinimumSupportedVersionIos", &GameSettings::MinimumSupportedVersionIos},
        {"MinimumSupportedVersionAndroid", &GameSettings::MinimumSupportedVersionAndroid},
        {"MinimumAcceptedVersion", &GameSettings::MinimumAcceptedVersion},
        {"FirebaseAnalyticsEnabled", &GameSettings::FirebaseAnalyticsEnabled},
        {"Segments", &GameSettings::Segments},
        {"XPromotedApps", &GameSettings::XPromotedApps},
        {"XPromoDuration", &GameSettings::XPromoDuration},
        {"KilnMLActivated", &GameSettings::KilnMLActivated},
        {"SiloAdMultiplier", &GameSettings::SiloAdMultiplier},
        {"SiloBaseMultiplier", &GameSettings::SiloBaseMultiplier},
        {"SiloTimeAwayMin", &GameSettings::SiloTimeAwayMin},
        {"SiloCapacityIncrease", &GameSettings::SiloCapacityIncrease},
        {"SiloCostIncrease", &GameSettings::SiloCostIncrease},
        {"AutoClaimEventRewardsDelaySeconds", &GameSettings::AutoClaimEventRewardsDelaySeconds},
        {"AutoClaimOldEventRewardsDelaySeconds", &GameSettings::AutoClaimOldEventRewardsDelaySeconds},
        {"LoggedOutFromFacebookDelaySeconds", &GameSettings::LoggedOutFromFacebookDelaySeconds},
        {"ForceOpenOfferMenuDelaySeconds", &GameSettings::ForceOpenOfferMenuDelaySeconds},
        {"NewEventAvailableDelaySeconds", &GameSettings::NewEventAvailableDelaySeconds},
        {"ResearchTokenGemPrice", &GameSettings::ResearchTokenGemPrice},
        {"TechTreeResetGemPrice", &GameSettings::TechTreeResetGemPrice},
        {"GemSubscriptionPeriodInSeconds", &GameSettings::GemSubscriptionPeriodInSeconds},
        {"GemSubscriptionDailyAmount", &GameSettings::GemSubscriptionDailyAmount},
        {"MaxGiftsWithGemsAndShoeboxes", &GameSettings::MaxGiftsWithGemsAndShoeboxes},
        {"EarlyOfferBundleId", &GameSettings::EarlyOfferBundleId},
        {"UnlockEventMapButtonInTutorial", &GameSettings::UnlockEventMapButtonInTutorial},
        {"RewardedHighFloorCpm", &GameSettings::RewardedHighFloorCpm},
        {"RewardedDefaultFloorCpm", &GameSettings::RewardedDefaultFloorCpm},
        {"InterstitialHighFloorCpm", &GameSettings::InterstitialHighFloorCpm},
        {"InterstitialDefaultFloorCpm", &GameSettings::InterstitialDefaultFloorCpm},
        {"time_averageSpent", &GameSettings::time_averageSpent},
        {"MonetizationSegmentHistoryToUse", &GameSettings::MonetizationSegmentHistoryToUse},
        {"MonetizationSegmentTopPurchaseAmountToUse",
         &GameSettings::MonetizationSegmentTopPurchaseAmountToUse},
        {"MonetizationDefaultSegmentNonPayer", &GameSettings::MonetizationDefaultSegmentNonPayer},
        {"MonetizationDefaultSegmentPayer", &GameSettings::MonetizationDefaultSegmentPayer},
        {"MonetizationDedupBufferSize", &GameSettings::MonetizationDedupBufferSize},
    };
    return overrides;
}

// Here name is the key in the JSON, while location tells LocationSettings which place the object
// describes. The fallback stands in only for a missing object. It isn't passed to the reader, so
// an object that is present doesn't fill its gaps from it.
LocationSettings ReadLocation(const Json& json, const char* name, std::string_view location,
                              const LocationSettings& fallback) {
    const auto read = [&](const Json& field) {
        return LocationSettings::JSONToSettingsForLocation(location, field);
    };
    return JSONConverter::Get(json, name, read, [&] { return fallback; }, Json::Kind::Object);
}

// The settings of single events, which override those of all events.
std::map<std::string, LocationSettings> ReadEvents(const Json& json, const GameSettings& settings) {
    const auto read = [&](const Json& field) {
        std::map<std::string, LocationSettings> events;
        for (const auto& [id, location] : field.Members()) {
            // Without this check, the second of two entries with the same id would silently
            // replace the first.
            if (events.contains(id)) throw Kiln::KeyError("The event " + id + " has two settings.");
            // Starts from the settings for all events, so an event's entry needs to name only what
            // differs. This reads them from settings, where the caller must already have stored
            // the new ones.
            events[id] = LocationSettings::JSONToSettings(location, settings.DefaultEventLocationSettings);
        }
        return events;
    };
    // The object replaces the whole map. An event that is only in the earlier settings is gone as
    // soon as the JSON has this object, and falls back only if the object is missing.
    return JSONConverter::Get(
        json, "EventLocationSettings", read, [&] { return settings.EventLocationSettings; },
        Json::Kind::Object);
}

} // namespace

GameSettings::GameSettings(const Kiln::Settings& accounts) {
    // Pairs the name of each account entry with the member it fills. The pointers lead into this
    // very object, so unlike the table of overrides this list can't be static.
    const std::pair<const char*, std::string*> values[] = {
        {"MaxRewardedAdUnitId", &_rewardedAdUnitId},
        {"MaxRewardedHighFloorAdUnitId", &_rewardedHighFloorAdUnitId},
        {"MaxInterstitialAdUnitId", &_interstitialAdUnitId},
        {"MaxInterstitialHighFloorAdUnitId", &_interstitialHighFloorAdUnitId},
        {"AdQualityAppKey", &_adQualityAppKey},
        {"AppsFlyerDevKey", &APPSFLYER_DEV_KEY},
        {"FacebookAppId", &FacebookAppId},
        {"FacebookPage", &FacebookPage},
        {"FacebookGroup", &FacebookPlayerGroup},
        {"InstagramPage", &InstagramURL},
        {"YoutubePage", &YoutubeURL},
        {"PrivacyPolicyURL", &PrivacyPolicyURL},
        {"TermsOfServiceURL", &TermsOfServiceURL},
        {"CorvaneTermsOfServiceUrl", &CorvaneTermsOfServiceUrl},
        {"IosUpdateUrl", &IosUpdateUrl},
    };
    // A missing or empty entry leaves the member as its initializer set it, so the ad unit ids
    // keep their LocalAdUnits values.
    for (const auto& [name, value] : values)
        if (auto set = accounts.Text(name, ""); !set.empty()) *value = std::move(set);
    // Has no account entry of its own, because the time service is reached on the game server's
    // host. An object made by the default constructor leaves this address empty.
    TimeServiceUrl = "https://" + Kestrun::Local::ServerAddress(accounts).Host + "/time/now?v=1";
}

GameSettings GameSettings::JSONToSettings(const Json& json, const GameSettings& defaults) {
    // Works on a copy, so defaults stays unchanged even if a reader throws. The copy also carries
    // over what the JSON can't set, such as the account ids. With {"PlotAmount": 12}, PlotAmount
    // goes from 9 to 12 and RainDuration stays at the 14400 of the defaults.
    GameSettings settings = defaults;
    for (const auto& override : Overrides())
        override.apply(json, settings);
    // The location settings have a reader of their own instead of entries in the table, since it
    // also needs to know the location.
    settings.MainLocationSettings =
        ReadLocation(json, "MainLocationSettings", MainArguments::DEFAULT_ID, defaults.MainLocationSettings);
    settings.DefaultEventLocationSettings =
        ReadLocation(json, "DefaultEventLocationSettings", "default", defaults.DefaultEventLocationSettings);
    // Must follow the line above and take settings, not defaults. Otherwise, single events would
    // build on the old settings for all events and miss what this JSON changes there.
    settings.EventLocationSettings = ReadEvents(json, settings);
    return settings;
}

std::string GameSettings::AppsFlyerAppId() { return Kiln::ApplicationFacts::Current().applicationId; }

// Puts the unit with the high floor before the default one, as the interstitial list below does
// too.
std::vector<std::string> GameSettings::AllRewardedAdUnitIds() const {
    return {_rewardedHighFloorAdUnitId, _rewardedAdUnitId};
}

std::vector<std::string> GameSettings::AllInterstitialAdUnitIds() const {
    return {_interstitialHighFloorAdUnitId, _interstitialAdUnitId};
}

// Compares the id with the units in turn, so if two of them have the same id, the earlier test
// decides the price. The prices may come from the JSON, and are then rounded to float.
double GameSettings::GetBidFloorCpm(std::string_view adUnitId) const {
    if (adUnitId == _rewardedHighFloorAdUnitId) return RewardedHighFloorCpm;
    if (adUnitId == _interstitialHighFloorAdUnitId) return InterstitialHighFloorCpm;
    if (adUnitId == _interstitialAdUnitId) return InterstitialDefaultFloorCpm;
    // The default rewarded unit has no test of its own and ends here, together with any id that
    // isn't one of the four. An unknown id therefore gets a price and no error.
    return RewardedDefaultFloorCpm;
}

} // namespace Quorvel::Tillwick
