/*
 * Gives the tabs derived from this class their bound member "Report", a stream in which Watch
 * calls their own Report().
 */
#include "Tillwick.DebugMenu/pages/CampaignsDebugTab.h"

#include "Kiln/objects/Class.h"

namespace Quorvel::Tillwick {

void CampaignsDebugTab::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<CampaignsDebugTab>(info).Member("Report", &CampaignsDebugTab::ReportNow);
}

Kiln::Stream<std::string> CampaignsDebugTab::ReportNow() const {
    return Watch([this] { return Report(); });
}

} // namespace Quorvel::Tillwick
