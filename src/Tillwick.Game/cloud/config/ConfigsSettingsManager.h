#pragma once

#include "Tillwick.Game/cloud/config/IConfigsSettingsManager.h"

#include <string>

namespace Quorvel::Tillwick {

class ConfigProvider;
class IAppBootState;

// Publishes new campaigns at once while the game starts, and otherwise when the next farm is loaded.
class ConfigsSettingsManager : public IConfigsSettingsManager {
public:
    ConfigsSettingsManager(ConfigProvider& provider, const IAppBootState& boot)
        : _provider(provider), _boot(boot) {}

    Kiln::ReadOnlyProperty<CampaignPackage> Applied() const override { return _applied; }
    Kiln::ReadOnlyProperty<CampaignPackage> Held() const override { return _held; }
    bool HasReceived() const { return _held.Value() || _applied.Value(); }
    // Identifies the newest package in requests to the backend. May be empty.
    const std::string& LastReceivedSignature() const {
        return _held.Value() ? _heldSignature : _appliedSignature;
    }

    // Replaces a package that is still waiting.
    void Hold(std::vector<Kestrun::EventData> campaigns, std::string signature);
    // Removes all campaigns at once, because another account has other ones.
    void ClearForAccountChange();

    // Publishes the waiting package, if there is one. To be called while no farm is in play.
    void ApplyHeldForReload();

private:
    void Apply(const CampaignPackage& package, const std::string& signature);

    ConfigProvider& _provider;
    const IAppBootState& _boot;
    Kiln::Property<CampaignPackage> _applied;
    Kiln::Property<CampaignPackage> _held;
    std::string _appliedSignature;
    std::string _heldSignature;
};

} // namespace Quorvel::Tillwick
