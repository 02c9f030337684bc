#pragma once

#include "Tillwick.General.Consent/ConsentInfo.h"
#include "Tillwick.General.Consent/cmp/IOneTrustSdk.h"

namespace Quorvel {
class OneTrustContentViewController;
}

namespace Quorvel::Tillwick {

// What the consent platform knows when the game starts.
struct CmpInitializationData {
    RegulationType Regulation = RegulationType::InitializationError;
    bool CmpNeededForRegion = false;       // the law wants an answer before anything else
    ConsentCategories InitialCmpData = {}; // answers of earlier days
    bool RestoredFromSavedChoice = false;  // by the game, as the platform has failed
};

// The game's way to the consent platform: it speaks of the game's own few consents, and never fails.
class OneTrustWrapper {
public:
    OneTrustWrapper(IOneTrustSdk& platform, OneTrustContentViewController& pages)
        : _platform(platform), _pages(pages) {}

    // Starts the platform, for which nobody waits longer than ten seconds.
    Kiln::Task<CmpInitializationData> Setup();
    bool ShouldShowBanner() const { return _platform.ShouldShowBanner(); }

    // Both send every answer from then on.
    Kiln::Stream<ConsentCategories> LoadBanner();
    Kiln::Stream<ConsentCategories> LoadPreferenceCenter();
    void CloseBanner();

    void UpdateAdPersonalizationTcfConsent(bool isGranted);

private:
    CmpInitializationData ReadState() const;
    ConsentCategories CollectConsentStatuses() const;
    Kiln::Stream<ConsentCategories> Answers() const;

    IOneTrustSdk& _platform;
    OneTrustContentViewController& _pages;
};

} // namespace Quorvel::Tillwick
