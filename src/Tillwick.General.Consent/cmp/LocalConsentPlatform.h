#pragma once

#include "Tillwick.General.Consent/cmp/IOneTrustSdk.h"

#include <map>

namespace Quorvel::Tillwick {

// What goes wrong with the consent platform when it starts.
enum class ConsentTrouble {
    None,
    Silent,  // it never answers
    Damaged, // its profile can't be read
};

// The consent platform of a game without one. It goes by the country of the device's locale, and keeps the
// answers in a file on this device.
class LocalConsentPlatform : public IOneTrustSdk {
public:
    ConsentTrouble Trouble = ConsentTrouble::None;

    Kiln::Task<> StartSDK() override;
    std::string RegionIdentifier() const override;
    bool ShouldShowBanner() const override;

    bool IsGranted(const std::string& id) const override { return IsGranted(id, _saved); }
    bool IsAnswered(const std::string& id) const override { return _saved.contains(id); }

    std::vector<Choice> Categories() const override;
    std::vector<Choice> Vendors() const override;
    void UpdateConsentValue(const std::string& id, bool isGranted) override { _changed[id] = isGranted; }
    void SaveChanges() override;
    void ClearOnClose() override { _changed = _saved; }
    void AcceptAll() override { AnswerAll(true); }
    void RejectAll() override { AnswerAll(false); }

private:
    using Answers = std::map<std::string, bool>;

    Kiln::Task<> ReadProfile();
    bool IsEuropean() const { return RegionIdentifier() == "TCF-REJECTALL"; }
    bool IsGranted(const std::string& id, const Answers& answers) const;
    std::vector<Choice> ChoicesOf(const std::vector<std::string>& ids) const;
    void AnswerAll(bool isGranted);

    Answers _saved;
    Answers _changed;
    Kiln::Subscription _telling;
};

} // namespace Quorvel::Tillwick
