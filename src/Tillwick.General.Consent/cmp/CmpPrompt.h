#pragma once

#include "Tillwick.General.Consent/cmp/OneTrustWrapper.h"

namespace Quorvel::Tillwick {

class IAppsFlyerAdapter;

// Shows the consent platform's banner to those who must be asked and have not answered yet.
class CmpPrompt {
public:
    CmpPrompt(OneTrustWrapper& platform, IAppsFlyerAdapter& attribution)
        : _platform(platform), _attribution(attribution) {}

    // Who says nothing for two minutes has refused.
    Kiln::Task<ConsentInfo::Result> CheckConsents(CmpInitializationData state);

private:
    Kiln::Task<ConsentCategories> AskOnBanner();

    OneTrustWrapper& _platform;
    IAppsFlyerAdapter& _attribution;
};

} // namespace Quorvel::Tillwick
