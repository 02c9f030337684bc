#pragma once

#include "Tillwick.DebugMenu/pages/BaseDebugMenuPage.h"

#include <string>

namespace Quorvel::Tillwick {

// A tab with a report, which is updated each second.
class CampaignsDebugTab : public BaseDebugMenuPage {
public:
    static void Describe(Kiln::ClassInfo& info);

protected:
    virtual std::string Report() const = 0;

private:
    Kiln::Stream<std::string> ReportNow() const;
};

} // namespace Quorvel::Tillwick
