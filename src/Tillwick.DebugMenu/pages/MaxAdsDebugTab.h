#pragma once

#include "Kiln/controls/TextInput.h"
#include "Tillwick.DebugMenu/CommandGrid.h"

#include <string>

namespace Quorvel::Tillwick {

class DebugAdSettings;
class IAdService;
class InterstitialDebug;

// Shows interstitials, explains why there are none, and sets the minimum prices of ads.
class MaxAdsDebugTab : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;
    void OnEnabled() override { RefreshStatus(); }

    void SetHighFloorCpm(const std::string& input);
    void SetInterstitialHighFloorCpm(const std::string& input);

private:
    void RefreshStatus();
    void ShowInterstitial();

    Kiln::Need<IAdService> _ads{*this};
    Kiln::Need<InterstitialDebug> _interstitials{*this};
    Kiln::Need<DebugAdSettings> _settings{*this};
    std::string _lastOutcome; // of an interstitial that was requested here
    Kiln::Ref<CommandGrid> _grid;
    Kiln::Ref<Kiln::Text> _status;
    Kiln::Ref<Kiln::TextInput> _highFloorCpmInput;
    Kiln::Ref<Kiln::TextInput> _interstitialHighFloorCpmInput;
};

} // namespace Quorvel::Tillwick
