#include "Tillwick.Game/cloud/config/ConfigsSettingsManager.h"

#include "Tillwick.Game/cloud/config/ConfigsRunner.h"

namespace Quorvel::Tillwick {

ConfigsSettingsManager::ConfigsSettingsManager(const ConfigsRunner& runner)
    : _fetching(runner.Received().Subscribe([this](const CampaignPackage& package) { Take(package); })) {}

// The campaigns of another account go at once.
void ConfigsSettingsManager::Take(const CampaignPackage& package) {
    if (package && _isFarmInPlay) return _held.Set(package);
    _applied.Set(package);
    _held.Set(nullptr);
}

void ConfigsSettingsManager::BeginFarm() {
    _isFarmInPlay = true;
    if (const auto package = _held.Value()) {
        _applied.Set(package);
        _held.Set(nullptr);
    }
}

} // namespace Quorvel::Tillwick
