/*
 * Sends each survey event with the same three fields, taken from the exposure that the caller
 * passes. Track doesn't read the segment again, so an event reports the one stored in the exposure
 * even if the player has since changed segments.
 */
#include "Tillwick.Game/engagement/survey/SurveyAnalytics.h"

#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/offers/segments/SegmentationService.h"

namespace Quorvel::Tillwick {

std::string SurveyAnalytics::CurrentLtvBucket() const { return _segments.CurrentSegment.Value(); }

void SurveyAnalytics::Track(const char* event, const SurveyExposure& exposure) const {
    _analytics.TrackEvent(event, {{"Survey_ID", exposure.SurveyId},
                                  {"LTV_Bucket", exposure.LtvBucket},
                                  {"Survey_Group", exposure.SurveyGroup}});
}

} // namespace Quorvel::Tillwick
