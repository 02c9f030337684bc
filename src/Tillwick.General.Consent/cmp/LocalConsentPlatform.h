#pragma once

#include "Tillwick.General.Consent/cmp/IOneTrustSdk.h"

#include <map>

namespace Quorvel::Tillwick {

// Faults that the consent platform can simulate when it starts.
enum class ConsentTrouble {
    None,
    Silent,  // never finishes starting
    Damaged, // its profile can't be read
};

// The consent platform of a build without a real one. It uses the country of the device's locale, and keeps
// the answers in a file on this device. As it isn't registered, it writes no consent string: the simulated
// partners ask it directly.
class LocalConsentPlatform : public IOneTrustSdk {
public:
    ConsentTrouble Trouble = ConsentTrouble::None;

    Kiln::Task<> StartSDK() override;
    std::string RegionIdentifier() const override;
    bool ShouldShowBanner() const override;

    bool IsGranted(ConsentScope scope, const std::string& id) const override;
    bool IsAnswered(const std::string& category) const override { return _saved.contains(category); }
    Kiln::Json GetAllTCFStringsFromLocalStorage() const override { return {}; }

    Kiln::Json DataForBanner() const override { return Kiln::Json(Kiln::Json::Kind::Object); }
    Kiln::Json DataForPreferenceCenter() const override;
    Kiln::Json DataForVendorList() const override;
    Kiln::Json DataSubject() const override { return {}; }

    void UpdateConsentValue(ConsentScope scope, const std::string& id, bool isGranted,
                            bool withRelated) override;
    Kiln::Json UnsavedStates(ConsentScope scope) const override;
    void SaveChanges() override;
    void ClearOnClose() override { _changed = _saved; }
    void AcceptAll() override { AnswerAll(true); }
    void RejectAll() override { AnswerAll(false); }

private:
    using Answers = std::map<std::string, bool>; // by their names in the profile

    Kiln::Task<> ReadProfile();
    bool IsEuropean() const { return RegionIdentifier() == "TCF-REJECTALL"; }
    // Returns the names of all answers needed in this region.
    std::vector<std::string> Questions() const;
    bool IsGranted(const std::string& name, const Answers& answers) const;
    void UpdateRelated(const std::string& category, bool isGranted);
    void AnswerAll(bool isGranted);

    Kiln::Json DescribeCategory(const std::string& id) const;

    Answers _saved;
    Answers _changed;
    Kiln::Subscription _pendingNotification;
};

} // namespace Quorvel::Tillwick
