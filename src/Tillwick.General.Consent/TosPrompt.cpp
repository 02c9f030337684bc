#include "Tillwick.General.Consent/TosPrompt.h"

#include "Kiln/controls/Button.h"
#include "Tillwick.Analytics/IAppsFlyerAdapter.h"
#include "Tillwick.Core/data/IPlayerPrefs.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.General.Consent/contracts/IConsentConfig.h"

namespace Quorvel::Tillwick {

Kiln::Task<> TosPrompt::CheckTos(int savedVersion) {
    if (IsAccepted(savedVersion)) co_return;
    auto& card = _instantiator.Instantiate("Windows/Terms");
    co_await Kiln::Signal(card.FindDescendant("agree")->Get<Kiln::Button>()->OnClick.Raised());
    card.Destroy();

    _preferences.SetInt(AcceptedVersionKey, _config.GetMinimumAcceptedVersion());
    _preferences.Save();
    _attribution.SendEvent("GDPR_CCPA");
}

// At the first launch, ignores the version in the save. The save comes from another device, where somebody
// else may have accepted the terms.
bool TosPrompt::IsAccepted(int savedVersion) const {
    const int needed = _config.GetMinimumAcceptedVersion();
    const bool isFirstLaunch = _preferences.GetString("kiln.player_session_count", "") == "1";
    return (!isFirstLaunch && savedVersion >= needed) || _preferences.GetInt(AcceptedVersionKey, 0) >= needed;
}

} // namespace Quorvel::Tillwick
