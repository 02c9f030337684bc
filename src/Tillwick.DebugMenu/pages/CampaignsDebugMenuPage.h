#pragma once

#include "Tillwick.DebugMenu/pages/BaseDebugMenuPage.h"

#include <string>

namespace Quorvel::Tillwick {

// Tells how far the published campaigns are, and what keeps the player from their offers.
class CampaignsDebugMenuPage : public BaseDebugMenuPage {
public:
    static void Describe(Kiln::ClassInfo& info);

    // A line for each campaign, and one for each that the player can't get. The services are a farm's.
    static std::string Lifecycles(Kiln::Container& services);
    static std::string Gates(Kiln::Container& services);

private:
    Kiln::Stream<std::string> LifecyclesNow() const;
    Kiln::Stream<std::string> GatesNow() const;
};

} // namespace Quorvel::Tillwick
