/*
 * Reports the player's eligibility for the survey in the words of the SurveyTrigger.
 */
#include "Kiln/objects/Class.h"
#include "Tillwick.DebugMenu/pages/CampaignsDebugTab.h"
#include "Tillwick.Game/engagement/survey/SurveyTrigger.h"

namespace Quorvel::Tillwick {

namespace {

// Shows why the survey doesn't appear.
class SurveyDebugTab : public CampaignsDebugTab {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<SurveyDebugTab>(info).Base<CampaignsDebugTab>();
    }

protected:
    // The trigger describes its own conditions, so none of them is repeated here, and a changed
    // condition needs no change in this tab.
    std::string Report() const override { return Service<SurveyTrigger>().DescribeEligibility(); }
};

const Kiln::Listed<SurveyDebugTab> listed;

} // namespace

} // namespace Quorvel::Tillwick
