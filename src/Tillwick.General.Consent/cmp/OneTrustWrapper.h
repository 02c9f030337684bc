#pragma once

#include "Tillwick.General.Consent/cmp/CmpResult.h"
#include "Tillwick.General.Consent/cmp/IOneTrustSdk.h"
#include "Tillwick.General.Consent/core/ChangeReason.h"
#include "Tillwick.General.Consent/core/RegulationType.h"

namespace Quorvel {
class OneTrustContentViewController;
}

namespace Quorvel::Tillwick {

// The state of the consent platform after its start.
struct CmpInitializationData {
    bool Ready = false; // the platform has started, or failed to
    RegulationType Regulation = RegulationType::InitializationError;
    bool CmpNeededForRegion = false;      // the law requires asking before play
    CmpResult InitialCmpData = {};        // answers given before this start
    bool RestoredFromSavedChoice = false; // the platform has failed: InitialCmpData is the game's own copy
};

// Reduces the answers of the consent platform to the few consents that the game needs, and handles a failed
// start.
class OneTrustWrapper {
public:
    OneTrustWrapper(IOneTrustSdk& platform, OneTrustContentViewController& pages)
        : _platform(platform), _pages(pages) {}

    // Starts the platform, and waits ten seconds at most.
    Kiln::Task<CmpInitializationData> Setup();
    bool ShouldShowBanner() const { return _platform.ShouldShowBanner(); }

    // Both show a page, and send every answer from then on.
    Kiln::Stream<CmpResult> LoadBanner();
    Kiln::Stream<CmpResult> LoadPreferenceCenter();
    void CloseBanner();
    // Sends when the pages close without an answer, or can't be shown.
    Kiln::Stream<bool> OnPagesClosed() const;

    // Copies the player's answer about personalised ads into the platform, for partners that read it there.
    // Saves it at once only if the player has just given it.
    void UpdateAdPersonalizationTcfConsent(bool isGranted, const ConsentWriteContext& context);
    // Returns the answers in the form for registered partners, or "" if there are none.
    std::string GetTCFString() const;

private:
    static void DeleteProfileFileIfEmpty();
    CmpInitializationData ReadState() const;
    CmpResult CollectConsentStatuses() const;
    Kiln::Stream<CmpResult> Answers() const;

    IOneTrustSdk& _platform;
    OneTrustContentViewController& _pages;
};

} // namespace Quorvel::Tillwick
