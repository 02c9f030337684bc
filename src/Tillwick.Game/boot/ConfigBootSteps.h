#pragma once

#include "Tillwick.Core/Consts.h"
#include "Tillwick.Game/boot/ContentBootSteps.h"
#include "Tillwick.Game/cloud/config/CampaignRequestGate.h"
#include "Tillwick.Game/cloud/config/ConfigsRunner.h"
#include "Tillwick.Game/cloud/config/ForceUpdateRunner.h"

namespace Quorvel::Tillwick {

// The loading steps that wait for the backend's configuration.
class ConfigBootSteps {
public:
    ConfigBootSteps(ForceUpdateRunner& forceUpdate, const CampaignRequestGate& gate,
                    const ConfigsRunner& configs, const ContentBootSteps& content)
        : _forceUpdate(forceUpdate), _gate(gate), _configs(configs), _content(content) {}

    // Gets the oldest version that may still be played.
    Kiln::Stream<LoadingStatus> ParseAndOverrideKestrunConfigs();
    // Waits for the campaigns with which the farm opens.
    Kiln::Stream<LoadingStatus> CampaignsDownload();

private:
    ForceUpdateRunner& _forceUpdate;
    const CampaignRequestGate& _gate;
    const ConfigsRunner& _configs;
    const ContentBootSteps& _content;
};

} // namespace Quorvel::Tillwick
