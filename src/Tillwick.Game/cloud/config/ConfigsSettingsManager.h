#pragma once

#include "Tillwick.Game/cloud/config/IConfigsSettingsManager.h"

#include <string>

namespace Quorvel::Tillwick {

class ConfigProvider;
class IAppBootState;

// Has the campaigns of a package published when that harms nobody: at once while the game starts, and later
// when a farm begins.
class ConfigsSettingsManager : public IConfigsSettingsManager {
public:
    ConfigsSettingsManager(ConfigProvider& provider, const IAppBootState& boot)
        : _provider(provider), _boot(boot) {}

    Kiln::ReadOnlyProperty<CampaignPackage> Applied() const override { return _applied; }
    Kiln::ReadOnlyProperty<CampaignPackage> Held() const override { return _held; }
    bool HasReceived() const { return _held.Value() || _applied.Value(); }
    // By this the backend knows the newest package. It may have sent none.
    const std::string& LastReceivedSignature() const {
        return _held.Value() ? _heldSignature : _appliedSignature;
    }

    // Takes the place of a package that still waits.
    void Hold(std::vector<Kestrun::EventData> campaigns, std::string signature);
    // Another account has other campaigns: those that are there go at once.
    void ClearForAccountChange();

    // Uses what has waited, if anything has. To be called while no farm is in play.
    void ApplyHeldForReload();

private:
    void Apply(const CampaignPackage& package, const std::string& signature);

    ConfigProvider& _provider;
    const IAppBootState& _boot;
    const Kiln::Property<CampaignPackage> _applied;
    const Kiln::Property<CampaignPackage> _held;
    std::string _appliedSignature;
    std::string _heldSignature;
};

} // namespace Quorvel::Tillwick
