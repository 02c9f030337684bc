#pragma once

#include "Kiln/tasks/Task.h"

namespace Quorvel {
class GameInstantiator;
class IPlayerPrefs;
} // namespace Quorvel

namespace Quorvel::Tillwick {

class IAppsFlyerAdapter;
class IConsentConfig;

// Has the player accept the terms of service, on a card that can't be closed otherwise.
class TosPrompt {
public:
    static constexpr const char* AcceptedVersionKey = "AcceptedVersion"; // in the preferences

    TosPrompt(const IConsentConfig& config, IPlayerPrefs& preferences, const GameInstantiator& instantiator,
              IAppsFlyerAdapter& attribution)
        : _config(config), _preferences(preferences), _instantiator(instantiator), _attribution(attribution) {
    }

    // Finishes when the terms are accepted. savedVersion is the version accepted according to the save.
    Kiln::Task<> CheckTos(int savedVersion);

private:
    bool IsAccepted(int savedVersion) const;

    const IConsentConfig& _config;
    IPlayerPrefs& _preferences;
    const GameInstantiator& _instantiator;
    IAppsFlyerAdapter& _attribution;
};

} // namespace Quorvel::Tillwick
