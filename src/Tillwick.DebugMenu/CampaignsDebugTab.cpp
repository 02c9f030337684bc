/*
 * Offers the tab's report as a stream that makes the text anew at once and then every second.
 */
#include "Tillwick.DebugMenu/CampaignsDebugTab.h"

#include "Kiln/objects/Class.h"

namespace Quorvel::Tillwick {

void CampaignsDebugTab::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<CampaignsDebugTab>(info).Member("Report", &CampaignsDebugTab::ReportNow);
}

Kiln::Stream<std::string> CampaignsDebugTab::ReportNow() const {
    return Kiln::Timer(0, 1).Map([this](std::int64_t) { return Report(); });
}

} // namespace Quorvel::Tillwick
