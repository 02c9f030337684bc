#pragma once

#include "Tillwick.Game/campaigns/lifecycle/machine/CampaignStateBase.h"

namespace Quorvel::Tillwick {

class CampaignKeepAlive;
class CampaignLifecycleLog;

// Offers can show the campaign. When it must end, it waits until nothing uses it any more, and until the gate
// of its type lets it go.
class CampaignActiveState : public CampaignStateBase {
public:
    CampaignActiveState(const CampaignKeepAlive& keepAlive, CampaignLifecycleLog& log)
        : _keepAlive(keepAlive), _log(log) {}

protected:
    void OnActivate() override;
    void OnDeactivate() override { Target->GateStatus = CampaignDestroyGateStatus::NotObserved; }

private:
    void BeginDeparture();
    void ObserveGate(const ICampaignDestroyGate& gate);
    void OnGate(bool isReady);
    // Treats a broken gate as open, because it mustn't hold a campaign for ever.
    void OnGateFault(const std::string& cause, const std::exception_ptr& error);
    void TryDepart();

    const CampaignKeepAlive& _keepAlive;
    CampaignLifecycleLog& _log;
};

} // namespace Quorvel::Tillwick
