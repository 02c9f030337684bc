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

class ConsentRunner;
class ILanguageService;
class ILoginManager;

// Texts and links of the settings page. Its switches are in the player's data.
class SettingsMenuManager : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

    // Empty until the player has an account.
    static std::string ResolvePlayerIdText(const IAccountManager& accountManager);
    Kiln::Stream<std::string> PlayerId() const;
    Kiln::Property<std::string> Version;
    Kiln::Property<bool> HapticsSupported{false};
    Kiln::Property<bool> HasHelpCenter{false};
    // Whether the server is part of the game, so that the cloud copy never leaves this device.
    Kiln::Property<bool> IsKeptHereOnly{false};

    // Whether the law here lets players decide about their data.
    Kiln::Property<bool> ShowPrivacyPolicy{false};
    void OpenPrivacyPolicy();

    // These open the help centre in the browser.
    void OpenFAQ();
    void OnPrivacyRequested();

private:
    Kiln::Need<const IAccountManager> _accountManager{*this};
    Kiln::Need<const ILoginManager> _loginManager{*this};
    Kiln::Need<ConsentRunner> _consent{*this};
    Kiln::Need<const ILanguageService> _language{*this};
    Kiln::Need<const Kiln::Settings> _settings{*this};
    std::string _faq;
    std::string _privacyRequest;
};

} // namespace Quorvel::Tillwick
