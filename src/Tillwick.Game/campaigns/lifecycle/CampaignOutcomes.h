#pragma once

#include "Tillwick.Game/campaigns/lifecycle/CampaignContentState.h"

#include <functional>
#include <map>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

class CampaignLifecycle;

// The outcomes of campaigns whose machines are gone. A campaign doesn't start again until its outcome is
// forgotten.
class CampaignOutcomes {
public:
    // Returns Failed or Ended, or Unknown if there is no outcome. Waiting means that the campaigns of a new
    // account haven't arrived yet.
    CampaignContentState Of(const std::string& campaignId) const;
    bool Contains(const std::string& campaignId) const { return _outcomes.contains(campaignId); }
    const std::map<std::string, CampaignContentState>& All() const { return _outcomes; }

    void RecordCreateFault(const std::string& campaignId) {
        _outcomes[campaignId] = CampaignContentState::Failed;
    }
    // Records how a machine has ended. Only a campaign that failed or ran out of time gets an outcome; others
    // may start again.
    void RecordRetired(const CampaignLifecycle& lifecycle);
    void AwaitSettings(const std::string& campaignId) {
        _outcomes[campaignId] = CampaignContentState::Waiting;
    }
    void Forget(const std::string& campaignId) { _outcomes.erase(campaignId); }
    void ForgetAll() { _outcomes.clear(); }

    // How many machines the campaign has had.
    int GenerationOf(const std::string& campaignId) const;
    int NextGeneration(const std::string& campaignId) { return ++_generations[campaignId]; }
    void ForgetGenerationsUnless(const std::function<bool(const std::string&)>& isKnown) {
        std::erase_if(_generations, [&](const auto& entry) { return !isKnown(entry.first); });
    }

private:
    std::map<std::string, CampaignContentState> _outcomes; // by campaign id
    std::map<std::string, int> _generations;
};

} // namespace Quorvel::Tillwick
