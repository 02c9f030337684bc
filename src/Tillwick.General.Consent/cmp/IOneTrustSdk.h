#pragma once

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/streams/Property.h"
#include "Kiln/tasks/Task.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// The door to the consent platform, which knows the law where the player is, and what the player has agreed
// to.
class IOneTrustSdk {
public:
    // Something to agree to: a purpose, called a category, or a partner, called a vendor.
    struct Choice {
        std::string Id;
        bool IsGranted = false;
    };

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

    // What was saved last, of any category or vendor.
    virtual bool IsGranted(const std::string& id) const = 0;
    virtual bool IsAnswered(const std::string& id) const = 0;
    // Told on a later tick, when the player has answered.
    const Kiln::Subject<bool> OnConsentValuesChanged;

    // What the pages show, with changes that aren't saved yet.
    virtual std::vector<Choice> Categories() const = 0;
    virtual std::vector<Choice> Vendors() const = 0;
    virtual void UpdateConsentValue(const std::string& id, bool isGranted) = 0;
    virtual void SaveChanges() = 0;
    virtual void ClearOnClose() = 0; // forgets them
    virtual void AcceptAll() = 0;
    virtual void RejectAll() = 0;
};

} // namespace Quorvel::Tillwick
