#pragma once

#include "Kiln/objects/SceneObject.h"

#include <string>

namespace Kiln {
class Settings;
}

namespace Quorvel {
class IAccountManager;
}

namespace Quorvel::Tillwick {

class IConsentRunner;
class ILanguageService;
class ILoginManager;

// What the page of the settings tells, and where it leads. Its switches belong to the player's data.
class SettingsMenuManager : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const IAccountManager& accountManager, const ILoginManager& loginManager,
              IConsentRunner& consent, const ILanguageService& language, const Kiln::Settings& settings);
    static constexpr auto Injection = &SettingsMenuManager::Init;

    // Empty until the player has an account.
    static std::string ResolvePlayerIdText(const IAccountManager& accountManager);
    Kiln::Stream<std::string> PlayerId() const;
    const Kiln::Property<std::string> Version;
    const Kiln::Property<bool> HapticsSupported{false};
    const Kiln::Property<bool> HasHelpCenter{false};

    // Which of the two ways to the consents is there, if any.
    Kiln::Stream<bool> ShowKoreaTOS() const;
    Kiln::Stream<bool> ShowPrivacyPolicy() const;
    void OpenPrivacyPolicy();

    // Pages of the help centre, in the browser.
    void OpenFAQ();
    void OnPrivacyRequested();

private:
    const IAccountManager* _accountManager = nullptr;
    const ILoginManager* _loginManager = nullptr;
    IConsentRunner* _consent = nullptr;
    std::string _faq;
    std::string _privacyRequest;
};

} // namespace Quorvel::Tillwick
