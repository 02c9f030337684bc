#pragma once

#include "Tillwick.Game/cloud/config/IConfigsSettingsManager.h"

namespace Quorvel::Tillwick {

class ConfigsRunner;

class ConfigsSettingsManager : public IConfigsSettingsManager {
public:
    explicit ConfigsSettingsManager(const ConfigsRunner& runner);

    Kiln::ReadOnlyProperty<CampaignPackage> Applied() const override { return _applied; }
    Kiln::ReadOnlyProperty<CampaignPackage> Held() const override { return _held; }

    // A farm begins: what has waited is used from now on. Before the first farm nothing waits.
    void BeginFarm();

private:
    void Take(const CampaignPackage& package);

    bool _isFarmInPlay = false;
    const Kiln::Property<CampaignPackage> _applied;
    const Kiln::Property<CampaignPackage> _held;
    Kiln::Subscription _fetching;
};

} // namespace Quorvel::Tillwick
