#pragma once

#include "Tillwick.General.Consent/cmp/OneTrustWrapper.h"
#include "Tillwick.General.Consent/core/ConsentInfo.h"

namespace Quorvel::Tillwick {

class IAppsFlyerAdapter;
class SavedCmpChoice;

// Shows the consent platform's pages: the banner to those who must be asked and have not answered yet, and
// the choices to whoever wants to change them.
class CmpPrompt {
public:
    CmpPrompt(OneTrustWrapper& platform, const SavedCmpChoice& savedChoice, IAppsFlyerAdapter& attribution)
        : _platform(platform), _savedChoice(savedChoice), _attribution(attribution) {}

    // Starts the platform. When it fails, an earlier choice holds.
    Kiln::Task<> Setup();
    const CmpInitializationData& CmpInfo() const { return _cmpInfo; }

    // Who leaves, or doesn't touch anything for two minutes, has refused for now. So has who can't be asked.
    Kiln::Task<ConsentInfo::Result> CheckConsents();
    // Sends the player's choice. Whoever leaves without one changes nothing.
    Kiln::Stream<ConsentInfo::Result> ShowCmpFromSettings();

private:
    Kiln::Task<CmpResult> ObserveFirstCmpChoiceOrRejectAll();
    static CmpResult CreateRejectAllCmpResult();
    ConsentInfo::Result Describe(const CmpResult& answer) const;

    OneTrustWrapper& _platform;
    const SavedCmpChoice& _savedChoice;
    IAppsFlyerAdapter& _attribution;
    CmpInitializationData _cmpInfo;
};

} // namespace Quorvel::Tillwick
