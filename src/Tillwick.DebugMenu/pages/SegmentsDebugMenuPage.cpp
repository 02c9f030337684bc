/*
 * Shows the player's segments from three sources as streams of text. The current one is passed on
 * as it is, those of the campaigns go through Names with each new list, and those of the settings
 * are read when the stream is made.
 */
#include "Tillwick.DebugMenu/pages/SegmentsDebugMenuPage.h"

#include "Kiln/base/Text.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Game/cloud/config/ConfigsRunner.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/offers/segments/SegmentationService.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<SegmentsDebugMenuPage> listed;

void SegmentsDebugMenuPage::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<SegmentsDebugMenuPage>(info)
        .Member("Segment", &SegmentsDebugMenuPage::Segment)
        .Member("CampaignSegments", &SegmentsDebugMenuPage::CampaignSegments)
        .Member("SettingsSegments", &SegmentsDebugMenuPage::SettingsSegments);
}

// Joining an empty list would give an empty text, which could look like a value that hasn't
// arrived.
static std::string Names(const std::vector<std::string>& segments) {
    return segments.empty() ? "(none)" : Kiln::Join(segments, ", ");
}

Kiln::Stream<std::string> SegmentsDebugMenuPage::Segment() const { return _segments->CurrentSegment; }
Kiln::Stream<std::string> SegmentsDebugMenuPage::CampaignSegments() const {
    return _campaigns->SegmentIds().Map(Names);
}
Kiln::Stream<std::string> SegmentsDebugMenuPage::SettingsSegments() const {
    // A single value, so a later change of the settings appears only when this method is called
    // again.
    return Kiln::Just(Names(_settings->Segments));
}

} // namespace Quorvel::Tillwick
