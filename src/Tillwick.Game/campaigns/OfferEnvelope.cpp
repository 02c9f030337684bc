/*
 * Refuses a campaign whose id or time window doesn't suit an offer, by throwing at the first
 * problem. Check goes from the id to the end, then to the order of start and end, and measures the
 * length last, when both times are known to make sense.
 */
#include "Tillwick.Game/campaigns/OfferEnvelope.h"

#include "Kiln/base/Text.h"
#include "Tillwick.Game/campaigns/CampaignFactory.h"
#include "Tillwick.Game/save/SaveStringSafety.h"

namespace Quorvel::Tillwick {

[[noreturn]] static void Refuse(const Kestrun::EventData& event, const std::string& tag,
                                const std::string& problem) {
    throw ConfigParsingException(tag + " campaign '" + event.CampaignId + "': " + problem + ".");
}

std::optional<std::string> OfferEnvelope::FindIdViolation(const std::string& id) {
    // Trimming serves only this test, so an id of nothing but spaces counts as empty.
    if (Kiln::Trim(id).empty()) return "is empty";
    if (SaveStringSafety::IsUnsafe(id)) return std::string(SaveStringSafety::UnsafeReason);
    return std::nullopt;
}

void OfferEnvelope::CheckId(const Kestrun::EventData& event, const std::string& tag) {
    if (const auto problem = FindIdViolation(event.CampaignId)) Refuse(event, tag, "campaignId " + *problem);
}

void OfferEnvelope::Check(const Kestrun::EventData& event, const std::string& tag,
                          std::optional<Kiln::TimeSpan> longest) {
    CheckId(event, tag);
    // Both extremes mean that no end was set. With no limit given, the largest value would
    // otherwise pass as a real end.
    if (event.EndAt.Ticks() == 0 || event.EndAt.Ticks() == Kiln::DateTime::maxTicks)
        Refuse(event, tag, "the campaign has no end time");
    if (event.StartAt >= event.EndAt) Refuse(event, tag, "startAt is not before endAt");
    const auto length = event.EndAt - event.StartAt;
    // A window as long as the limit still passes: with the default, exactly 31 days are accepted
    // and one tick more is refused. A longest of nullopt turns this test off.
    if (longest && length > *longest)
        Refuse(event, tag, "the campaign window " + length.ToString() + " exceeds " + longest->ToString());
}

} // namespace Quorvel::Tillwick
