#include "Tillwick.Game/campaigns/OfferEnvelope.h"

#include "Kiln/base/Text.h"
#include "Tillwick.Game/campaigns/CampaignFactory.h"
#include "Tillwick.Game/save/SaveStringSafety.h"

namespace Quorvel::Tillwick {

static std::string FindProblem(const Kestrun::EventData& event, std::optional<Kiln::TimeSpan> longest) {
    if (Kiln::Trim(event.CampaignId).empty()) return "campaignId is empty";
    if (SaveStringSafety::IsUnsafe(event.CampaignId))
        return "campaignId " + std::string(SaveStringSafety::UnsafeReason);
    if (event.EndAt.Ticks() == 0 || event.EndAt.Ticks() == Kiln::DateTime::maxTicks)
        return "the campaign has no end time";
    if (event.StartAt >= event.EndAt) return "startAt is not before endAt";
    const auto length = event.EndAt - event.StartAt;
    if (longest && length > *longest)
        return "the campaign window " + length.ToString() + " exceeds " + longest->ToString();
    return "";
}

void OfferEnvelope::Check(const Kestrun::EventData& event, const std::string& tag,
                          std::optional<Kiln::TimeSpan> longest) {
    const std::string problem = FindProblem(event, longest);
    if (!problem.empty())
        throw ConfigParsingException(tag + " campaign '" + event.CampaignId + "': " + problem + ".");
}

} // namespace Quorvel::Tillwick
