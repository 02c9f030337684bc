#include "Kiln/objects/Class.h"
#include "Tillwick.Game/engagement/WebPages.h"
#include "Tillwick.General.Consent/contracts/IConsentConfig.h"

namespace Quorvel::Tillwick {

// Lets players read the terms of service before they accept them.
class TermsLink : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<TermsLink>(info).Operation("Open", &TermsLink::Open);
    }

private:
    void Open() { _pages->Open(_config->GetTermsOfServiceURL(), "TestPage.Terms"); }

    Kiln::Need<const WebPages> _pages{*this};
    Kiln::Need<const IConsentConfig> _config{*this};
};

static const Kiln::Listed<TermsLink> listed;

} // namespace Quorvel::Tillwick
