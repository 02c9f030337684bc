#include "Tillwick.Game/campaigns/lifecycle/CampaignMachineRegistry.h"

#include "Kiln/base/EnumText.h"
#include "ORBSDK.ContentManagement/bundles/ManifestLoadService.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/campaigns/PopupCampaignContent.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignCreationOrder.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignTypeRegistration.h"
#include "Tillwick.Game/campaigns/skins/CampaignDefaultSkinConfig.h"
#include "Tillwick.Game/cloud/config/IConfigProvider.h"

#include <algorithm>
#include <ranges>
#include <utility>

namespace Quorvel::Tillwick {

using Machine = CampaignLifecycleMachine;

CampaignMachineRegistry::CampaignMachineRegistry(const std::vector<CampaignTypeRegistration*>& types,
                                                 const IConfigProvider& configs, const ITimeService& time,
                                                 const CampaignSkinResolver& resolver,
                                                 CampaignTypeTokens& tokens,
                                                 const ManifestLoadService& bundles)
    : _types(types), _configs(configs), _time(time), _resolver(resolver), _tokens(tokens), _bundles(bundles),
      _keepAliveChanged(_keepAlive.Changed().Subscribe([this](const std::string&) { Update(); })) {}

void CampaignMachineRegistry::Dispose() {
    _keepAliveChanged.End();
    _wake.End();
    _machines.clear();
}

void CampaignMachineRegistry::Update() {
    _isOutdated = true;
    if (std::exchange(_isUpdating, true)) return;
    const auto now = _time.NowUTC();
    while (std::exchange(_isOutdated, false)) {
        FollowPackage();
        FollowClock(now);
        for (const auto* type : _types)
            LoadNext(*type, now);
    }
    _isUpdating = false;
    WakeAtNextChange(now);
    TellChanges();
}

// Each campaign once, though it may have been published twice.
CampaignMachineRegistry::Package CampaignMachineRegistry::ReadPackage() {
    Package package;
    for (const auto* type : _types)
        for (const auto& campaign : _configs.GetCampaigns(type->FrameworkId).Value()) {
            const auto [known, isNew] = package.emplace(campaign->CampaignId, std::pair(type, campaign));
            if (isNew) continue;
            if (known->second.first != type && _warnedOf.emplace(type->FrameworkId, known->first).second)
                Debug::LogWarning(
                    "[Campaign] " + known->first +
                    " is the id of campaigns of two types: only the first to begin takes place");
            if (campaign->StartTimeUtc < known->second.second->StartTimeUtc) known->second = {type, campaign};
        }
    return package;
}

// A campaign that has left the package, or was published anew, goes when nobody shows it any more.
void CampaignMachineRegistry::FollowPackage() {
    const auto package = ReadPackage();
    std::erase_if(_machines, [&](const auto& entry) {
        const auto published = package.find(entry.first);
        if (published != package.end() && published->second.second == entry.second->Campaign) return false;
        if (!TryRelease(*entry.second)) return false;
        Kiln::Post([machine = entry.second] {}); // it may be the one that called: it is freed later
        return true;
    });
    for (const auto& [id, published] : package)
        if (!_machines.contains(id))
            _machines[id] = std::make_shared<Machine>(*published.first, published.second, _resolver, _tokens,
                                                      [this] { Update(); });
}

void CampaignMachineRegistry::FollowClock(Kiln::DateTime now) {
    for (const auto& machine : _machines | std::views::values) {
        machine->SetOver(machine->Campaign->EndTimeUtc < now);
        if (machine->State() == CampaignContentState::Ended) TryRelease(*machine);
    }
}

// A type has one skin at a time. Who needs it comes first, and then who has it.
void CampaignMachineRegistry::LoadNext(const CampaignTypeRegistration& type, Kiln::DateTime now) {
    const auto isDue = [&](const Machine& machine) {
        if (machine.HoldsTheType()) return true;
        if (machine.Campaign->StartTimeUtc > now) return false;
        // One that has failed is waited for if its offer is: it will get another try.
        return machine.State() == CampaignContentState::Waiting ||
               (machine.State() == CampaignContentState::Failed && IsKept(machine));
    };
    const auto rank = [&](const Machine* machine) {
        return std::tuple(!IsKept(*machine), !machine->HoldsTheType(),
                          CampaignCreationOrder::DebugThenStartThenId(machine->Campaign));
    };
    std::vector<Machine*> due;
    for (const auto& machine : _machines | std::views::values)
        if (&machine->Type == &type && isDue(*machine)) due.push_back(machine.get());
    if (due.empty()) return;

    std::ranges::sort(due, {}, rank);
    WarnLosers(due);
    if (due.front()->State() != CampaignContentState::Waiting) return;
    for (auto* loser : due)
        if (loser->HoldsTheType()) loser->Release();
    due.front()->Load();
}

void CampaignMachineRegistry::WarnLosers(const std::vector<Machine*>& ranked) {
    const std::string& winner = ranked.front()->Campaign->CampaignId;
    for (const auto* loser : ranked | std::views::drop(1))
        if (_warnedOf.emplace(winner, loser->Campaign->CampaignId).second)
            Debug::LogWarningFormat("[Campaign] {0} {1} WaitingForWinner: stays Waiting while '{2}' holds or "
                                    "wins the type",
                                    loser->Type.FrameworkId, loser->Campaign->CampaignId, winner);
}

// Who shows a campaign may go on doing so. A load under way is given up.
bool CampaignMachineRegistry::TryRelease(Machine& machine) const {
    if (machine.IsLoaded() && IsKept(machine)) return false;
    if (machine.HoldsTheType()) machine.Release();
    return true;
}

bool CampaignMachineRegistry::IsKept(const Machine& machine) const {
    return _keepAlive.IsKept(machine.Campaign->CampaignId);
}

void CampaignMachineRegistry::WakeAtNextChange(Kiln::DateTime now) {
    _wake.End();
    if (_machines.empty()) return;
    auto wait = Kiln::TimeSpan::FromHours(1); // the clock may be set meanwhile
    for (const auto& machine : _machines | std::views::values)
        for (const auto left :
             {machine->Campaign->StartTimeUtc - now, machine->Campaign->EndTimeUtc - now + Kiln::TimeSpan(1)})
            if (left > Kiln::TimeSpan()) wait = std::min(wait, left);
    _wake = Kiln::MainThreadUnscaled().After(wait.TotalSeconds(), [this] { Update(); });
}

void CampaignMachineRegistry::TellChanges() {
    std::map<std::string, CampaignContentState> states;
    for (const auto& [id, machine] : _machines)
        states[id] = machine->State();
    if (states == _toldStates) return;
    _toldStates = std::move(states);
    _changed.Publish(true);
}

void CampaignMachineRegistry::RetryFailed() {
    for (const auto& machine : _machines | std::views::values)
        machine->Retry();
    Update();
}

std::vector<CampaignLifecycleSnapshot> CampaignMachineRegistry::Snapshots() const {
    std::vector<CampaignLifecycleSnapshot> snapshots;
    for (const auto& [id, machine] : _machines) {
        const auto skin = machine->IsLoaded() ? machine->Skin() : CampaignSkinResolution();
        snapshots.push_back(
            {id, machine->Type.FrameworkId, machine->State(), skin.SkinKey, skin.IconKey, IsKept(*machine)});
    }
    return snapshots;
}

bool CampaignMachineRegistry::IsAnyLoadingAssets() const {
    return std::ranges::any_of(_machines | std::views::values, [](const auto& machine) {
        return machine->State() == CampaignContentState::Loading;
    });
}

const Machine* CampaignMachineRegistry::Find(const std::string& campaignId) const {
    const auto machine = _machines.find(campaignId);
    return machine == _machines.end() ? nullptr : machine->second.get();
}

const Machine* CampaignMachineRegistry::FindLoaded(const std::string& campaignId) const {
    const auto* machine = Find(campaignId);
    return machine && machine->IsLoaded() ? machine : nullptr;
}

CampaignContentState CampaignMachineRegistry::StateOf(const std::string& campaignId) const {
    const auto* machine = Find(campaignId);
    return machine ? machine->State() : CampaignContentState::Unknown;
}

const Kiln::SceneObject* CampaignMachineRegistry::TryGetPopupPrefab(const std::string& campaignId,
                                                                    MenuId popup) const {
    const auto* machine = FindLoaded(campaignId);
    if (!machine) return nullptr;
    return FindTemplate(machine->Skin().SkinKey, Kiln::EnumText(popup));
}

const Kiln::SceneObject* CampaignMachineRegistry::TryGetIconPrefab(const std::string& campaignId) const {
    const auto* machine = FindLoaded(campaignId);
    if (!machine) return nullptr;
    return FindTemplate(CampaignDefaultSkinConfig::IconsManifestKey, machine->Skin().IconKey);
}

const Kiln::SceneObject* CampaignMachineRegistry::FindTemplate(const std::string& bundleKey,
                                                               const std::string& name) const {
    const auto bundle = _bundles.TryGetLoaded(bundleKey);
    return bundle ? bundle->TryGet(name) : nullptr;
}

} // namespace Quorvel::Tillwick
