/*
 * Moves each package, together with its signature, from held to applied. Hold() skips the waiting
 * during the preloader stage.
 */
#include "Tillwick.Game/cloud/config/ConfigsSettingsManager.h"

#include "Tillwick.Core/log/NonFatalException.h"
#include "Tillwick.Game/cloud/config/ConfigProvider.h"
#include "Tillwick.Game/cloud/login/IAppBootState.h"

namespace Quorvel::Tillwick {

void ConfigsSettingsManager::Hold(std::vector<Kestrun::EventData> campaigns, std::string signature) {
    const auto package = std::make_shared<const std::vector<Kestrun::EventData>>(std::move(campaigns));
    if (_boot.IsInPreloaderStage()) return Apply(package, signature);
    // Set before the package, because subscribers of Held may already ask for the signature.
    _heldSignature = std::move(signature);
    _held.Set(package);
}

void ConfigsSettingsManager::ApplyHeldForReload() {
    // The copy keeps the package alive while Apply() empties _held.
    if (const auto package = _held.Value()) Apply(package, _heldSignature);
}

// The ConfigProvider comes first: subscribers of Applied read the campaigns there.
void ConfigsSettingsManager::Apply(const CampaignPackage& package, const std::string& signature) {
    RunReported("[RemoteConfig] Applying held settings threw; marked applied anyway",
                [&] { _provider.ReplaceConfigs(*package); });
    _appliedSignature = signature;
    _applied.Set(package);
    // Comes last, so that HasReceived() doesn't turn false in between.
    _held.Set(nullptr);
}

void ConfigsSettingsManager::ClearForAccountChange() {
    // _heldSignature can stay, since it is only read while a package is held.
    _held.Set(nullptr);
    if (_applied.Value()) _provider.ReplaceConfigs({});
    _applied.Set(nullptr);
    _appliedSignature.clear();
}

} // namespace Quorvel::Tillwick
