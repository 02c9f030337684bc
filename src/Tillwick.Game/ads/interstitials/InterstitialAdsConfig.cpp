/*
 * Defines how campaign data becomes an InterstitialAdsConfig, and rejects bad data with a
 * ConfigParsingException at the first fault found. CheckEnvelope works on the raw JSON, where the
 * kind of each token can still be seen. JsonFields maps keys to members, and CheckContent checks
 * the rules that need the parsed tiers, such as their order. Messages carry the content id, so a
 * fault can be traced to its campaign.
 */
#include "Tillwick.Game/ads/interstitials/InterstitialAdsConfig.h"

#include "Tillwick.Game/ads/interstitials/InterstitialAdsIds.h"
#include "Tillwick.Game/campaigns/OfferEnvelope.h"

namespace Quorvel::Tillwick {

using Kiln::Json;
using Kind = Json::Kind;

namespace {

constexpr const char* tiersKey = "daily_cap_tiers";
constexpr const char* integerKeys[] = {"session_protection_seconds", "cooldown_seconds"};
constexpr const char* booleanKeys[] = {"goals_enabled", "harvest_enabled", "career_enabled"};
// Filled with a key and its value, as in: cooldown_seconds must not be negative, got -5.
constexpr const char* negative = "{0} must not be negative, got {1}";

template <class... Values>
[[noreturn]] void Reject(const std::string& contentId, std::string_view reason, const Values&... values) {
    // The tag, the content id and the full stop are added here, so reasons are passed without
    // them.
    throw ConfigParsingException("[Interstitial] " + contentId + ": " + Kiln::Format(reason, values...) +
                                 ".");
}

[[noreturn]] void RejectTier(const std::string& contentId, std::size_t index, const std::string& reason) {
    // The finished reason goes in as a value, not as the format string. A second tier without a
    // cap gives: daily_cap_tiers index 1: cap is missing.
    Reject(contentId, "{0} index {1}: {2}", tiersKey, index, reason);
}

void ValidateTokenTypes(const std::string& contentId, const Json& data) {
    const auto expect = [&](const char* key, Kind kind, const char* expected) {
        const Json* value = data.Find(key);
        // A missing key passes, since only kinds are judged here and JsonFields marks these keys
        // as required. A key that is present but null is rejected as the wrong kind.
        if (value && !value->Is(kind))
            Reject(contentId, "{0} is {1}, expected {2}", key, value->KindName(), expected);
    };
    for (const char* key : integerKeys)
        expect(key, Kind::Integer, "an integer");
    for (const char* key : booleanKeys)
        expect(key, Kind::Boolean, "a boolean");
}

void ValidateValues(const std::string& contentId, const Json& data) {
    // Must run after ValidateTokenTypes, which has made sure that these values are integers. Zero
    // is allowed.
    for (const char* key : integerKeys)
        if (const Json* value = data.Find(key); value && value->Integer() < 0)
            Reject(contentId, negative, key, value->Integer());
}

void ValidateTierTokens(const std::string& contentId, std::size_t index, const Json& tier) {
    // Checked first, because the lookups below need an object.
    if (!tier.Is(Kind::Object))
        RejectTier(contentId, index,
                   Kiln::Format("is {0}, expected an object with start_day and cap", tier.KindName()));
    for (const char* key : {"start_day", "cap"}) {
        const Json* value = tier.Find(key);
        // Null counts as missing here. RejectTier doesn't return, so value can be dereferenced
        // from here on.
        if (!value || value->Is(Kind::Null)) RejectTier(contentId, index, std::string(key) + " is missing");
        if (!value->Is(Kind::Integer))
            RejectTier(contentId, index,
                       Kiln::Format("{0} is {1}, expected an integer", key, value->KindName()));
    }
}

void ValidateDailyCapTiers(const std::string& contentId, const Json& data) {
    const Json* tiers = data.Find(tiersKey);
    if (!tiers || tiers->Is(Kind::Null)) Reject(contentId, "daily_cap_tiers is missing");
    if (!tiers->Is(Kind::Array))
        Reject(contentId, "{0} is {1}, expected an array", tiersKey, tiers->KindName());
    // The length is checked before the tiers, so a list of 2 is reported for its length even if
    // one of its tiers is faulty too.
    if (tiers->Items().size() != InterstitialAdsConfig::DailyCapTierCount)
        Reject(contentId, "{0} must hold exactly {1} tiers, got {2}", tiersKey,
               InterstitialAdsConfig::DailyCapTierCount, tiers->Items().size());
    for (std::size_t i = 0; i < tiers->Items().size(); ++i)
        ValidateTierTokens(contentId, i, tiers->Items()[i]);
}

} // namespace

const Kiln::JsonTable<InterstitialTierConfig>& InterstitialTierConfig::JsonFields() {
    // Built once, on the first call, so the returned reference stays valid for later callers.
    static const auto table = Kiln::JsonTable<InterstitialTierConfig>()
                                  .Required("start_day", &InterstitialTierConfig::StartDay)
                                  .Required("cap", &InterstitialTierConfig::Cap);
    return table;
}

const Kiln::JsonTable<InterstitialAdsConfig>& InterstitialAdsConfig::JsonFields() {
    using Config = InterstitialAdsConfig;
    static const auto table = Kiln::JsonTable<Config>()
                                  .Required("goals_enabled", &Config::GoalsEnabled)
                                  .Required("harvest_enabled", &Config::HarvestEnabled)
                                  .Required("career_enabled", &Config::CareerEnabled)
                                  .Required(tiersKey, &Config::DailyCapTiers)
                                  .Required("session_protection_seconds", &Config::SessionProtectionSeconds)
                                  .Required("cooldown_seconds", &Config::CooldownSeconds);
    return table;
}

InterstitialAdsCampaignFactory::InterstitialAdsCampaignFactory()
    : CampaignFactory(InterstitialAdsIds::FrameworkId) {}

// JsonFields reports other missing fields.
void InterstitialAdsCampaignFactory::CheckEnvelope(const Kestrun::EventData& event) const {
    OfferEnvelope::CheckId(event, InterstitialAdsIds::LogTag);
    ValidateTokenTypes(event.ContentInstanceId, event.Data);
    ValidateValues(event.ContentInstanceId, event.Data);
    ValidateDailyCapTiers(event.ContentInstanceId, event.Data);
}

void InterstitialAdsCampaignFactory::CheckContent(const InterstitialAdsConfig& config) const {
    const std::string& id = config.ContentInstanceId;
    const auto& tiers = config.DailyCapTiers;
    for (std::size_t i = 0; i < tiers.size(); ++i) {
        // Bound by position: reordering StartDay and Cap in the struct would swap these two
        // without a compile error.
        const auto& [startDay, cap] = tiers[i];
        // A cap of 0 passes and allows no ads on the days of that tier.
        if (cap < 0) RejectTier(id, i, Kiln::Format(negative, "cap", cap));
        if (startDay < 1) RejectTier(id, i, Kiln::Format("start_day must be at least 1, got {0}", startDay));
        // Start days must rise strictly: 1, 4, 8 passes, while 1, 4, 4 is rejected at index 2. The
        // first tier has no predecessor and may start later than day 1.
        if (i > 0 && startDay <= tiers[i - 1].StartDay)
            RejectTier(id, i,
                       Kiln::Format("start_day ({0}) must be higher than the previous tier's ({1})", startDay,
                                    tiers[i - 1].StartDay));
    }
}

} // namespace Quorvel::Tillwick
