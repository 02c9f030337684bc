/*
 * Subscribes to applied settings, the farm and the application's return, and passes these signals
 * on to the registry. The callbacks capture this object, so their subscriptions are kept together
 * and must end before it goes.
 */
#include "Tillwick.Game/campaigns/lifecycle/CampaignScheduling.h"

#include "Tillwick.Core/scene/SceneServiceProvider.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignMachineRegistry.h"
#include "Tillwick.Game/cloud/config/IConfigsSettingsManager.h"
#include "Tillwick.Game/save/sessions/ApplicationResumeSignal.h"

namespace Quorvel::Tillwick {

void CampaignScheduling::Initialize() {
    _subscriptions.Add(_settings.Applied().Subscribe([this](const auto&) { _registry.Update(); }));
    _subscriptions.Add(_farm.Whenever().Subscribe([this](GameService*) { _registry.RetryFailed(); }));
    _subscriptions.Add(ApplicationResumeSignal::WhenApplicationResumed().Subscribe(
        [this](bool) { _registry.RetryFailed(); }));
}

} // namespace Quorvel::Tillwick
