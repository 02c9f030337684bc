/*
 * Prepares what the settings page shows and opens its links. OnCreated asks the language, consent
 * and settings services once and keeps the results in properties and two stored links, which the
 * click operations use later. Only the player's ID stays live, as a stream that follows the login
 * state. The privacy button leads to ConsentRunner, which picks the pages that fit the regulation.
 */
#include "Tillwick.Game/ui/settings/SettingsMenuManager.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/objects/Class.h"
#include "Quorvel.Kestrun/local/ServerAddress.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/log/NonFatalException.h"
#include "Tillwick.Core/player/IAccountManager.h"
#include "Tillwick.Game/cloud/login/ILoginManager.h"
#include "Tillwick.Game/config/BuildInfo.h"
#include "Tillwick.Game/texts/ILanguageService.h"
#include "Tillwick.Game/ui/settings/HelpCenterUrls.h"
#include "Tillwick.General.Consent/ConsentRunner.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<SettingsMenuManager> listed;

void SettingsMenuManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<SettingsMenuManager>(info)
        .Member("PlayerId", &SettingsMenuManager::PlayerId)
        .Member("Version", &SettingsMenuManager::Version)
        .Member("HapticsSupported", &SettingsMenuManager::HapticsSupported)
        .Member("HasHelpCenter", &SettingsMenuManager::HasHelpCenter)
        .Member("IsKeptHereOnly", &SettingsMenuManager::IsKeptHereOnly)
        .Member("ShowPrivacyPolicy", &SettingsMenuManager::ShowPrivacyPolicy)
        .Operation("OpenPrivacyPolicy", &SettingsMenuManager::OpenPrivacyPolicy)
        .Operation("OpenFAQ", &SettingsMenuManager::OpenFAQ)
        .Operation("OnPrivacyRequested", &SettingsMenuManager::OnPrivacyRequested);
}

void SettingsMenuManager::OnCreated() {
    const HelpCenterUrls urls(*_settings);
    // Both links are chosen for the language of this moment and are not set again in this class.
    _faq = urls.Faq(_language->Language());
    _privacyRequest = urls.PrivacyRequest(_language->Language());
    HasHelpCenter.Set(!_faq.empty());
    // Either kind of consent shows the button, since ShowCmpFromSettings serves both. The
    // regulation comes from ConsentRunner::Setup, so that has to finish before this line reads it.
    ShowPrivacyPolicy.Set(_consent->CmpRequiredForRegion() || _consent->KoreanConsentRequiredForRegion());
    IsKeptHereOnly.Set(Kestrun::Local::ServerAddress(*_settings).IsInside());

    const auto& facts = Kiln::ApplicationFacts::Current();
    HapticsSupported.Set(facts.hasHaptics);
    // Version 1.4.0 with build number 212 becomes "1.4.0 (212)".
    Version.Set(facts.version + " (" + std::to_string(BuildNumber::Number()) + ")");
}

std::string SettingsMenuManager::ResolvePlayerIdText(const IAccountManager& accountManager) {
    // Without an ID the prefix is left out too, so the label is blank instead of a bare "id:".
    const auto id = accountManager.PublicPlayerId();
    return id.empty() ? "" : "id:  " + id;
}

Kiln::Stream<std::string> SettingsMenuManager::PlayerId() const {
    // The login state itself is ignored. It only tells when to read the ID again from the account
    // manager.
    return _loginManager->CurrentState().Map(
        [this](LoginState) { return ResolvePlayerIdText(*_accountManager); });
}

void SettingsMenuManager::OpenPrivacyPolicy() { _consent->ShowCmpFromSettings(); }

void SettingsMenuManager::OpenFAQ() { Kiln::ApplicationFacts::Current().openLink(_faq); }

void SettingsMenuManager::OnPrivacyRequested() {
    // Logging this error sends the log, with which the player's data can be found.
    Debug::LogException(NonFatalException("Privacy Request Clicked"));
    Kiln::ApplicationFacts::Current().openLink(_privacyRequest);
}

} // namespace Quorvel::Tillwick
