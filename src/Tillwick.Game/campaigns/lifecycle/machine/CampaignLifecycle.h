#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/campaigns/PopupCampaignContent.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignTypeRegistration.h"
#include "Tillwick.Game/campaigns/skins/CampaignSkinResolver.h"

#include <optional>

namespace Quorvel::Tillwick {

class CampaignTypeTokens;

// What is known of one campaign while its machine runs. Others ask here for what should happen to it; the
// machine's states hear of it.
class CampaignLifecycle {
public:
    CampaignLifecycle(const CampaignTypeRegistration& registration, Tillwick::Campaign::Pointer campaign,
                      int generation)
        : Registration(registration), Campaign(std::move(campaign)), Generation(generation) {}

    const CampaignTypeRegistration& Registration;
    const Tillwick::Campaign::Pointer Campaign; // stays as it was when the machine began
    const int Generation;                       // the first machine of a campaign has 1

    const std::string& CampaignId() const { return Campaign->CampaignId; }
    const std::string& FrameworkId() const { return Registration.FrameworkId; }
    const PopupCampaignContent& Content() const { return Campaign->As<PopupCampaignContent>(); }

    // It is its turn to load. Counts only while it waits for that.
    void RequestLoad() const { _loadRequested.Publish(true); }
    Kiln::Stream<bool> LoadRequested() const { return _loadRequested; }
    // It must end, as soon as nobody shows it any more.
    void RaiseEndTrigger() const { _isEndRequested.Set(true); }
    bool IsEndRequested() const { return _isEndRequested.Value(); }
    // Sends true as soon as that is so.
    Kiln::Stream<bool> EndTriggered() const { return _isEndRequested.Filter(RXExt::IsTrue); }

    // The bundle of its type stays loaded for it from one of these calls to the other.
    void AddNeed(CampaignTypeTokens& tokens);
    void ReleaseNeed() { _need.End(); }
    bool HasNeed() const { return !_need.Ended(); }

    std::optional<CampaignSkinResolution> Resolution; // its look, once it has been decided
    std::set<std::string> BrokenIconKeys;             // icons that turned out to be unusable
    CampaignDestroyGateStatus GateStatus = CampaignDestroyGateStatus::NotObserved;
    std::int64_t LoadMilliseconds = 0; // how long its skin took to come, in all
    bool IsTombstone = false;          // its time is over
    bool IsFailed = false;

private:
    const Kiln::Subject<bool> _loadRequested;
    const Kiln::Property<bool> _isEndRequested{false};
    Kiln::Subscription _need;
};

} // namespace Quorvel::Tillwick
