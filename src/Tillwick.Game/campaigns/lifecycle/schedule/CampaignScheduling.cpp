/*
 * Decides which campaign of each type may load its skin. Signals from the registry, the keep-alive
 * and the schedules all lead to Evaluate, which goes through the types one by one. For each type
 * it gathers contenders, asks CampaignWinnerRule for a decision, and turns that into end triggers
 * and load requests on the registry. These can bring new signals, so the pass repeats until none
 * came in. Initialize must run first, as it builds the schedules.
 */
#include "Tillwick.Game/campaigns/lifecycle/schedule/CampaignScheduling.h"

#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignKeepAlive.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignLifecycleLog.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignMachineRegistry.h"
#include "Tillwick.Game/campaigns/lifecycle/schedule/CampaignResetHandover.h"
#include "Tillwick.Game/cloud/config/IConfigProvider.h"
#include "Tillwick.Game/save/sessions/ApplicationResumeSignal.h"

#include <algorithm>
#include <utility>

namespace Quorvel::Tillwick {

using CampaignWinnerRule::Decision;

bool CampaignScheduling::TypeSchedule::IsActive(const std::string& campaignId) const {
    const auto& active = Schedule->Active();
    return std::ranges::find(active, campaignId, &Campaign::CampaignId) != active.end();
}

// If the campaign is published several times, the last end counts.
bool CampaignScheduling::TypeSchedule::IsPast(const std::string& campaignId, Kiln::DateTime now) const {
    // With ends at 10:00 and 12:00, the campaign isn't past at 11:00, and an end equal to now
    // isn't past either. One that isn't published gives false. The schedule must have dropped it
    // too, so an active campaign is never past.
    bool isPublished = false;
    for (const auto& campaign : Source.Value()) {
        if (campaign->CampaignId != campaignId) continue;
        if (campaign->EndTimeUtc >= now) return false;
        isPublished = true;
    }
    return isPublished && !IsActive(campaignId);
}

void CampaignScheduling::Initialize() {
    _lifetime.Add(_registry.MachinesCreated().Subscribe([this](bool) { Evaluate(); }));
    _lifetime.Add(_registry.MachinesDestroyed().Subscribe([this](bool) { Evaluate(); }));
    _lifetime.Add(_keepAlive.Changed().Subscribe([this](const std::string&) { Evaluate(); }));
    // All schedules are added before the first one starts, because Evaluate walks the list, and
    // growing it during that walk would break the iteration.
    for (const auto* type : _registrations) {
        const auto source = _configs.GetCampaigns(type->FrameworkId);
        _schedules.push_back({type->FrameworkId, source, std::make_unique<ConfigScheduler>(source, _time)});
    }
    for (const auto& type : _schedules) {
        _lifetime.Add(type.Schedule->ActiveUpdated().Subscribe([this](const auto&) { Evaluate(); }));
        type.Schedule->StartEmitActiveAndUpcoming(ApplicationResumeSignal::WhenApplicationResumed());
    }
}

void CampaignScheduling::Dispose() {
    // Ends the subscriptions first, so that no signal evaluates schedules that are being
    // destroyed.
    _lifetime.End();
    _schedules.clear();
}

// The changes made here can call this again. Then it checks all types once more.
void CampaignScheduling::Evaluate() {
    _isOutdated = true;
    if (std::exchange(_isEvaluating, true)) return;
    // The flag is cleared before each pass, so a nested call during the pass sets it again and
    // brings another pass instead of recursion.
    while (std::exchange(_isOutdated, false))
        for (const auto& type : _schedules)
            _log.Guarded(type.FrameworkId, CampaignLifecycleLog::Any, "ScheduleFault",
                         [&] { EvaluateType(type); });
    _isEvaluating = false;
}

void CampaignScheduling::EvaluateType(const TypeSchedule& type) {
    EndPast(type);
    ReviveEnded(type);
    const auto decision = DecideAdmission(type);
    WarnLosers(type.FrameworkId, decision);
    for (const auto& id : decision.LeaverIds)
        _registry.RaiseEndTrigger(id);
    // While there are leavers, the winner isn't admitted. The destruction of their machines brings
    // a new evaluation, which can admit it.
    if (!decision.AdmitsWinner) return;
    // The preference for the previous holder ends with the first admission.
    _handover.ForgetPreviousHolder(type.FrameworkId);
    _registry.RequestLoad(decision.WinnerId);
}

void CampaignScheduling::EndPast(const TypeSchedule& type) {
    const auto now = _time.NowUTC();
    for (const auto& machine : _registry.CopyMachines()) {
        const auto& lifecycle = machine->Lifecycle;
        if (lifecycle.FrameworkId() == type.FrameworkId && !lifecycle.IsEndRequested() &&
            type.IsPast(lifecycle.CampaignId(), now))
            _registry.RaiseEndAtTrigger(lifecycle.CampaignId());
    }
}

// Restarts ended campaigns that are active again, because the clock may have been wrong for a while.
void CampaignScheduling::ReviveEnded(const TypeSchedule& type) {
    using namespace CampaignPackageDiff;
    for (const auto& campaign : ConfigScheduler::Campaigns(type.Schedule->Active())) {
        const std::string& id = campaign->CampaignId;
        if (_registry.Outcomes.Of(id) != CampaignContentState::Ended) continue;
        // Compares pointers, so an active campaign is passed over when Read picks another one with
        // the same id.
        if (Read(_registrations, _configs, Drops::Ignore).at(id).Campaign != campaign) continue;
        _registry.Outcomes.Forget(id);
        _registry.Sync();
    }
}

std::string CampaignScheduling::PreviousHolderStillSourced(const TypeSchedule& type) {
    const auto holder = _handover.PreviousHolderOf(type.FrameworkId);
    const auto& sourced = type.Source.Value();
    // A holder that the settings no longer publish is forgotten, so it can't influence a later
    // decision.
    if (std::ranges::find(sourced, holder, &Campaign::CampaignId) != sourced.end()) return holder;
    _handover.ForgetPreviousHolder(type.FrameworkId);
    return "";
}

Decision CampaignScheduling::DecideAdmission(const TypeSchedule& type) {
    std::vector<CampaignWinnerRule::Contender> contenders;
    // A failed campaign that is in use still counts as having the skin, because it will be retried.
    for (const auto& campaign : type.Schedule->Active()) {
        const std::string& id = campaign->CampaignId;
        // A campaign that has a machine is judged by the loop below instead.
        if (_keepAlive.IsKept(id) && _registry.StateOf(id) == CampaignContentState::Failed &&
            !_registry.TryGetMachine(id))
            contenders.push_back({campaign, true, true});
    }
    const auto previousHolder = PreviousHolderStillSourced(type);
    for (const auto& machine : _registry.CopyMachines()) {
        const auto& lifecycle = machine->Lifecycle;
        const std::string& id = lifecycle.CampaignId();
        if (lifecycle.FrameworkId() != type.FrameworkId) continue;
        // A holder contends even when it is no longer active, so it keeps the type until its
        // machine is destroyed. A waiting campaign must be active.
        if (machine->HoldsTheType())
            contenders.push_back({lifecycle.Campaign, _keepAlive.IsKept(id), true});
        else if (machine->CurrentState() == CampaignLifecycleState::None && type.IsActive(id))
            contenders.push_back({lifecycle.Campaign, _keepAlive.IsKept(id), false, id == previousHolder});
    }
    return CampaignWinnerRule::Decide(contenders);
}

void CampaignScheduling::WarnLosers(const std::string& frameworkId, const Decision& decision) {
    // The same result can come up in many evaluations, so each pair is logged once.
    for (const auto& loser : decision.LoserIds)
        if (_warnedLosers.emplace(decision.WinnerId, loser).second)
            CampaignLifecycleLog::Warn(frameworkId, loser, "WaitingForWinner",
                                       "stays Waiting while '" + decision.WinnerId +
                                           "' holds or wins the type");
}

} // namespace Quorvel::Tillwick
