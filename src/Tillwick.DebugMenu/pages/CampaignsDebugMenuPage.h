#pragma once

#include "Tillwick.DebugMenu/pages/BaseDebugMenuPage.h"

#include <string>

namespace Quorvel::Tillwick {

// Shows the state of the published campaigns, and what keeps the player from their offers.
class CampaignsDebugMenuPage : public BaseDebugMenuPage {
public:
    static void Describe(Kiln::ClassInfo& info);

    // Lifecycles has a line for each campaign, Gates says what keeps the player from offers. Both need a
    // farm's services.
    static std::string Lifecycles(Kiln::Container& services);
    static std::string Gates(Kiln::Container& services);

private:
    Kiln::Stream<std::string> LifecyclesNow() const;
    Kiln::Stream<std::string> GatesNow() const;
};

} // namespace Quorvel::Tillwick
