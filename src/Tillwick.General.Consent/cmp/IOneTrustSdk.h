#pragma once

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/json/Json.h"
#include "Kiln/streams/Property.h"
#include "Kiln/tasks/Task.h"

#include <string>

namespace Quorvel::Tillwick {

// What the player can allow. Each item has an id.
enum class ConsentScope {
    Category,         // a purpose
    CategoryInterest, // legitimate interest: what partners do for that purpose until the player objects
    Vendor,           // a partner
    VendorInterest,
    GoogleVendor, // a partner on a separate list
    Sdk,          // a partner's library in the game
};

// The interface to the consent platform, which knows the law where the player is and the consents that the
// player has given.
class IOneTrustSdk {
public:
    virtual ~IOneTrustSdk() = default;

    // The file with the answers.
    static std::string ProfilePath() {
        return Kiln::ApplicationFacts::Current().dataPath + "/ONETRUST_SDK/ACTIVE_PROFILE/profile.json";
    }

    // Finishes when the functions below can be called. Fails with a FormatError if the profile can't be read.
    virtual Kiln::Task<> StartSDK() = 0;
    virtual std::string RegionIdentifier() const = 0; // the law's name, such as "CCPA"
    virtual bool ShouldShowBanner() const = 0;

    // These return what was saved last.
    virtual bool IsGranted(ConsentScope scope, const std::string& id) const = 0;
    virtual bool IsAnswered(const std::string& category) const = 0;
    // Returns the answers in the form for registered partners, named "IABGPP_TCString" and "IABTCF_TCString".
    virtual Kiln::Json GetAllTCFStringsFromLocalStorage() const = 0;
    // Sent on a later tick after the player has answered.
    const Kiln::Subject<bool> OnConsentValuesChanged;

    // The data for the pages. Texts may contain keys of the game's texts, such as "{{Consent.Title}}". The
    // game itself only reads members with "color" in their name and, in the preference centre's "groups",
    // "CustomGroupId", "uiControlState" and "uiControlState_LI".
    virtual Kiln::Json DataForBanner() const = 0;
    virtual Kiln::Json DataForPreferenceCenter() const = 0;
    virtual Kiln::Json DataForVendorList() const = 0;
    // Identifies the player who gave these answers, if the platform shows that.
    virtual Kiln::Json DataSubject() const = 0;

    // Changes an answer. The change counts once it is saved. withRelated also changes answers that depend on
    // this one, such as those about a purpose's partners.
    virtual void UpdateConsentValue(ConsentScope scope, const std::string& id, bool isGranted,
                                    bool withRelated) = 0;
    // Returns all answers of that scope by id, with unsaved changes.
    virtual Kiln::Json UnsavedStates(ConsentScope scope) const = 0;
    virtual void SaveChanges() = 0;
    virtual void ClearOnClose() = 0; // drops unsaved changes
    virtual void AcceptAll() = 0;
    virtual void RejectAll() = 0;
};

} // namespace Quorvel::Tillwick
