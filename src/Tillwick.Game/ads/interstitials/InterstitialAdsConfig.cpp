#include "Tillwick.Game/ads/interstitials/InterstitialAdsConfig.h"

#include "Tillwick.Game/campaigns/OfferEnvelope.h"

namespace Quorvel::Tillwick {

using Kiln::Json;
using Kind = Json::Kind;

namespace {

constexpr const char* tiersKey = "daily_cap_tiers";

template <class... Values>
[[noreturn]] void Reject(const std::string& contentId, std::string_view reason, const Values&... values) {
    throw ConfigParsingException("[Interstitial] " + contentId + ": " + Kiln::Format(reason, values...) +
                                 ".");
}

[[noreturn]] void RejectTier(const std::string& contentId, std::size_t index, const std::string& reason) {
    Reject(contentId, "{0} index {1}: {2}", tiersKey, index, reason);
}

void CheckTier(const std::string& contentId, std::size_t index, const Json& tier) {
    if (!tier.Is(Kind::Object))
        RejectTier(contentId, index,
                   Kiln::Format("is {0}, expected an object with start_day and cap", tier.KindName()));
    for (const char* key : {"start_day", "cap"}) {
        const Json* value = tier.Find(key);
        if (!value || value->Is(Kind::Null)) RejectTier(contentId, index, std::string(key) + " is missing");
        if (!value->Is(Kind::Integer))
            RejectTier(contentId, index,
                       Kiln::Format("{0} is {1}, expected an integer", key, value->KindName()));
    }
}

} // namespace

bool InterstitialAdsConfig::IsEnabled(AdPlacement placement) const {
    switch (placement) {
    case AdPlacement::goalsReward:
        return GoalsEnabled;
    case AdPlacement::harvestResults:
        return HarvestEnabled;
    case AdPlacement::careerReward:
        return CareerEnabled;
    default:
        return false;
    }
}

std::int32_t InterstitialAdsConfig::CapOn(std::int64_t day) const {
    std::int32_t cap = 0;
    for (const auto& tier : DailyCapTiers)
        if (day >= tier.StartDay) cap = tier.Cap;
    return day > 0 ? cap : 0;
}

const Kiln::JsonTable<InterstitialTierConfig>& InterstitialTierConfig::JsonFields() {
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

// What is missing is told by the table above.
void InterstitialAdsCampaignFactory::CheckEnvelope(const Kestrun::EventData& event) const {
    OfferEnvelope::Check(event, "[Interstitial]", std::nullopt);
    const std::string& id = event.ContentInstanceId;
    const auto expect = [&](const char* key, Kind kind, const char* expected) {
        const Json* value = event.Data.Find(key);
        if (value && !value->Is(kind))
            Reject(id, "{0} is {1}, expected {2}", key, value->KindName(), expected);
    };
    for (const char* key : {"session_protection_seconds", "cooldown_seconds"})
        expect(key, Kind::Integer, "an integer");
    for (const char* key : {"goals_enabled", "harvest_enabled", "career_enabled"})
        expect(key, Kind::Boolean, "a boolean");
    expect(tiersKey, Kind::Array, "an array");
    const Json* tiers = event.Data.Find(tiersKey);
    for (std::size_t i = 0; tiers && i < tiers->Items().size(); ++i)
        CheckTier(id, i, tiers->Items()[i]);
}

void InterstitialAdsCampaignFactory::CheckContent(const InterstitialAdsConfig& config) const {
    const std::string& id = config.ContentInstanceId;
    constexpr const char* negative = "{0} must not be negative, got {1}";
    if (config.SessionProtectionSeconds < 0)
        Reject(id, negative, "session_protection_seconds", config.SessionProtectionSeconds);
    if (config.CooldownSeconds < 0) Reject(id, negative, "cooldown_seconds", config.CooldownSeconds);

    const auto& tiers = config.DailyCapTiers;
    if (tiers.size() != InterstitialAdsConfig::DailyCapTierCount)
        Reject(id, "{0} must hold exactly {1} tiers, got {2}", tiersKey,
               InterstitialAdsConfig::DailyCapTierCount, tiers.size());
    for (std::size_t i = 0; i < tiers.size(); ++i) {
        const auto& [startDay, cap] = tiers[i];
        if (cap < 0) RejectTier(id, i, Kiln::Format(negative, "cap", cap));
        if (startDay < 1)
            RejectTier(id, i, Kiln::Format("{0} must be at least 1, got {1}", "start_day", startDay));
        if (i > 0 && startDay <= tiers[i - 1].StartDay)
            RejectTier(id, i,
                       Kiln::Format("{0} ({1}) must be higher than the previous tier's ({2})", "start_day",
                                    startDay, tiers[i - 1].StartDay));
    }
}

} // namespace Quorvel::Tillwick
