#pragma once

#include "Tillwick.Game/campaigns/lifecycle/CampaignKeepAlive.h"
#include "Tillwick.Game/campaigns/lifecycle/ICampaignLifecycles.h"

#include <algorithm>
#include <map>

namespace Quorvel::Tillwick {

// Campaigns whose states are set by the test.
class TestLifecycles : public ICampaignLifecycles {
public:
    void Set(const std::string& campaignId, CampaignContentState state) {
        _states[campaignId] = state;
        _changed.Publish(true);
    }

    Kiln::Stream<bool> Changed() const override { return _changed; }
    bool IsAnyLoadingAssets() const override {
        return std::ranges::any_of(
            _states, [](const auto& each) { return each.second == CampaignContentState::Loading; });
    }
    std::vector<CampaignLifecycleSnapshot> Snapshots() const override { return {}; }
    CampaignContentState StateOf(const std::string& campaignId) const override {
        const auto state = _states.find(campaignId);
        return state == _states.end() ? CampaignContentState::Unknown : state->second;
    }
    bool IsContentReady(const std::string& campaignId) const override {
        return StateOf(campaignId) == CampaignContentState::Ready;
    }
    bool IsTypeHeldByAnother(const std::string&) const override { return false; }
    bool CanBuildPopup(const std::string& campaignId, MenuId) const override {
        return IsContentReady(campaignId);
    }
    const Kiln::SceneObject* TryGetPopupPrefab(const std::string& campaignId, MenuId) const override {
        return IsContentReady(campaignId) ? Template : nullptr;
    }
    const Kiln::SceneObject* TryGetIconPrefab(const std::string& campaignId) const override {
        return IsContentReady(campaignId) ? Template : nullptr;
    }
    void ReportBrokenIcon(const std::string& campaignId, const std::string&) override {
        Set(campaignId, CampaignContentState::Failed);
    }
    Kiln::Subscription KeepAlive(const std::string& campaignId) override { return Kept.Take(campaignId); }

    const Kiln::SceneObject* Template = nullptr; // for all popups and icons
    CampaignKeepAlive Kept;

private:
    std::map<std::string, CampaignContentState> _states;
    const Kiln::Subject<bool> _changed;
};

} // namespace Quorvel::Tillwick
