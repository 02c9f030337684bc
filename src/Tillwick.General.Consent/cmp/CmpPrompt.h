#pragma once

#include "Tillwick.General.Consent/cmp/OneTrustWrapper.h"
#include "Tillwick.General.Consent/core/ConsentInfo.h"

namespace Quorvel::Tillwick {

class IAppsFlyerAdapter;
class SavedCmpChoice;

// Shows the consent platform's pages: the banner to players who must answer it and haven't yet, and the
// preferences to those who want to change their answers.
class CmpPrompt {
public:
    CmpPrompt(OneTrustWrapper& platform, const SavedCmpChoice& savedChoice, IAppsFlyerAdapter& attribution)
        : _platform(platform), _savedChoice(savedChoice), _attribution(attribution) {}

    // Starts the platform. If that fails, the saved choice applies.
    Kiln::Task<> Setup();
    const CmpInitializationData& CmpInfo() const { return _cmpInfo; }

    // Leaving the page, or two minutes without input, counts as a refusal for now. So does a page that can't
    // be shown.
    Kiln::Task<ConsentInfo::Result> CheckConsents();
    // Sends the player's choice. Leaving without one changes nothing.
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
