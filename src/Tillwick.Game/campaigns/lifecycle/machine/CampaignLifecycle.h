#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/campaigns/PopupCampaignContent.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignTypeRegistration.h"
#include "Tillwick.Game/campaigns/skins/CampaignSkinResolver.h"

#include <optional>

namespace Quorvel::Tillwick {

class CampaignTypeTokens;

// The data of one campaign while its machine runs. Other classes make their requests here, and the states of
// the machine react to them.
class CampaignLifecycle {
public:
    CampaignLifecycle(const CampaignTypeRegistration& registration, Tillwick::Campaign::Pointer campaign,
                      int generation)
        : Registration(registration), Campaign(std::move(campaign)), Generation(generation) {}

    const CampaignTypeRegistration& Registration;
    const Tillwick::Campaign::Pointer Campaign; // stays as it was when the machine began
    const int Generation;                       // 1 for the campaign's first machine

    const std::string& CampaignId() const { return Campaign->CampaignId; }
    const std::string& FrameworkId() const { return Registration.FrameworkId; }
    const PopupCampaignContent& Content() const { return Campaign->As<PopupCampaignContent>(); }

    // Starts loading the skin. Ignored unless the campaign is waiting for its turn.
    void RequestLoad() const { _loadRequested.Publish(true); }
    Kiln::Stream<bool> LoadRequested() const { return _loadRequested; }
    // Ends the campaign. An active one waits until nothing uses it any more.
    void RaiseEndTrigger() { _isEndRequested.Set(true); }
    bool IsEndRequested() const { return _isEndRequested.Value(); }
    // Sends true once the end is requested.
    Kiln::Stream<bool> EndTriggered() const { return _isEndRequested.Filter(RXExt::IsTrue); }

    // The bundle of the campaign's type stays loaded between these two calls.
    void AddNeed(CampaignTypeTokens& tokens);
    void ReleaseNeed() { _need.End(); }
    bool HasNeed() const { return !_need.Ended(); }

    std::optional<CampaignSkinResolution> Resolution; // its look, once it has been decided
    std::set<std::string> BrokenIconKeys;             // icons that turned out to be unusable
    CampaignDestroyGateStatus GateStatus = CampaignDestroyGateStatus::NotObserved;
    std::int64_t LoadMilliseconds = 0; // total time spent loading its skin
    bool IsTombstone = false;          // its time is over
    bool IsFailed = false;

private:
    const Kiln::Subject<bool> _loadRequested;
    Kiln::Property<bool> _isEndRequested{false};
    Kiln::Subscription _need;
};

} // namespace Quorvel::Tillwick
