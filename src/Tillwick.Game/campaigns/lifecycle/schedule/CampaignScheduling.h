/*
 * Declares the scheduler that gives out the one skin of each campaign type. It keeps one
 * TypeSchedule per registered type, fed from the configuration, and evaluates all of them on each
 * signal. Requests go to the registry, and the handover tells which campaign to prefer after a
 * restart. The objects passed to the constructor are held by reference and must outlive it.
 */
#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Game/campaigns/lifecycle/schedule/CampaignWinnerRule.h"
#include "Tillwick.Game/campaigns/lifecycle/schedule/ConfigScheduler.h"

#include <memory>
#include <set>

namespace Quorvel::Tillwick {

class CampaignKeepAlive;
class CampaignLifecycleLog;
class CampaignMachineRegistry;
class CampaignResetHandover;
class IConfigProvider;
struct CampaignTypeRegistration;

// Ends campaigns whose time is over, and lets one of each type load its skin. The others wait.
class CampaignScheduling : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    CampaignScheduling(const std::vector<CampaignTypeRegistration*>& registrations,
                       const IConfigProvider& configs, const ITimeService& time,
                       CampaignMachineRegistry& registry, const CampaignKeepAlive& keepAlive,
                       CampaignResetHandover& handover, CampaignLifecycleLog& log)
        : _registrations(registrations), _configs(configs), _time(time), _registry(registry),
          _keepAlive(keepAlive), _handover(handover), _log(log) {}
    void Initialize() override;
    void Dispose() override;

private:
    // One registered type: Source has its published campaigns, and Schedule tells which of them
    // are active now.
    struct TypeSchedule {
        std::string FrameworkId;
        Kiln::ReadOnlyProperty<ConfigScheduler::Campaigns> Source;
        std::unique_ptr<ConfigScheduler> Schedule;

        bool IsActive(const std::string& campaignId) const;
        bool IsPast(const std::string& campaignId, Kiln::DateTime now) const;
    };

    void Evaluate();
    void EvaluateType(const TypeSchedule& type);
    void EndPast(const TypeSchedule& type);
    void ReviveEnded(const TypeSchedule& type);
    std::string PreviousHolderStillSourced(const TypeSchedule& type);
    CampaignWinnerRule::Decision DecideAdmission(const TypeSchedule& type);
    void WarnLosers(const std::string& frameworkId, const CampaignWinnerRule::Decision& decision);

    const std::vector<CampaignTypeRegistration*>& _registrations;
    const IConfigProvider& _configs;
    const ITimeService& _time;
    CampaignMachineRegistry& _registry;
    const CampaignKeepAlive& _keepAlive;
    CampaignResetHandover& _handover;
    CampaignLifecycleLog& _log;

    // Filled in Initialize and cleared in Dispose, in the order of the registrations.
    std::vector<TypeSchedule> _schedules;
    std::set<std::pair<std::string, std::string>> _warnedLosers; // pairs of winner and loser
    Kiln::Subscriptions _lifetime;
    // True while Evaluate runs, so that a nested call returns at once.
    bool _isEvaluating = false;
    // Set by each call of Evaluate, and asks the running one for another pass.
    bool _isOutdated = false;
};

} // namespace Quorvel::Tillwick
