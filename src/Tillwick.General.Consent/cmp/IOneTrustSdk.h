#pragma once

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/json/Json.h"
#include "Kiln/streams/Property.h"
#include "Kiln/tasks/Task.h"

#include <string>

namespace Quorvel::Tillwick {

// What the player can allow, each by its id.
enum class ConsentScope {
    Category,         // a purpose
    CategoryInterest, // what partners do for that purpose without being allowed to, until the player objects
    Vendor,           // a partner
    VendorInterest,
    GoogleVendor, // a partner of another list
    Sdk,          // what a partner has built into the game
};

// The door to the consent platform, which knows the law where the player is, and what the player has agreed
// to.
class IOneTrustSdk {
public:
    virtual ~IOneTrustSdk() = default;

    // Where it keeps the answers.
    static std::string ProfilePath() {
        return Kiln::ApplicationFacts::Current().dataPath + "/ONETRUST_SDK/ACTIVE_PROFILE/profile.json";
    }

    // Finishes when everything below can be asked for. A profile that can't be read fails it with a
    // FormatError.
    virtual Kiln::Task<> StartSDK() = 0;
    virtual std::string RegionIdentifier() const = 0; // the law's name, such as "CCPA"
    virtual bool ShouldShowBanner() const = 0;

    // What was saved last.
    virtual bool IsGranted(ConsentScope scope, const std::string& id) const = 0;
    virtual bool IsAnswered(const std::string& category) const = 0;
    // The answers as registered partners read them, by the names "IABGPP_TCString" and "IABTCF_TCString".
    virtual Kiln::Json GetAllTCFStringsFromLocalStorage() const = 0;
    // Told on a later tick, when the player has answered.
    const Kiln::Subject<bool> OnConsentValuesChanged;

    // What the pages show. A text may name one of the game, as in "{{Consent.Title}}". The game itself reads
    // what is named a colour and, of the preference centre's "groups", "CustomGroupId", "uiControlState" and
    // "uiControlState_LI".
    virtual Kiln::Json DataForBanner() const = 0;
    virtual Kiln::Json DataForPreferenceCenter() const = 0;
    virtual Kiln::Json DataForVendorList() const = 0;
    // Whom the answers belong to, where the platform lets the player know.
    virtual Kiln::Json DataSubject() const = 0;

    // Changes by the player, which count once they are saved. What goes with a category may follow it.
    virtual void UpdateConsentValue(ConsentScope scope, const std::string& id, bool isGranted,
                                    bool withRelated) = 0;
    // All of that scope by id, with those changes.
    virtual Kiln::Json UnsavedStates(ConsentScope scope) const = 0;
    virtual void SaveChanges() = 0;
    virtual void ClearOnClose() = 0; // forgets them
    virtual void AcceptAll() = 0;
    virtual void RejectAll() = 0;
};

} // namespace Quorvel::Tillwick
