#pragma once

#include "Kiln/tasks/Routine.h"
#include "Tillwick.Game/campaigns/Campaign.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignContentState.h"
#include "Tillwick.Game/campaigns/skins/CampaignSkinResolver.h"

#include <functional>

namespace Quorvel::Tillwick {

class CampaignTypeTokens;
struct CampaignTypeRegistration;

// One campaign's way: it waits, loads its skin, and lets go of it. CampaignMachineRegistry says when.
class CampaignLifecycleMachine {
public:
    // It tells when a load has ended.
    CampaignLifecycleMachine(const CampaignTypeRegistration& type, Campaign::Pointer campaign,
                             const CampaignSkinResolver& resolver, CampaignTypeTokens& tokens,
                             std::function<void()> loadEnded)
        : Type(type), Campaign(std::move(campaign)), _resolver(resolver), _tokens(tokens),
          _loadEnded(std::move(loadEnded)) {}

    const CampaignTypeRegistration& Type;
    const Campaign::Pointer Campaign;

    CampaignContentState State() const;
    bool IsLoaded() const { return _stage == Stage::Loaded; }
    // Whether it has the one skin that a type can have, or is getting it.
    bool HoldsTheType() const { return _stage != Stage::Waiting; }
    const CampaignSkinResolution& Skin() const { return _skin; }

    void Load();
    void Release();
    // Lets it try again after a failure.
    void Retry() { _hasFailed = false; }
    void SetOver(bool isOver) { _isOver = isOver; }

private:
    enum class Stage { Waiting, Loading, Loaded };

    Kiln::Routine LoadSkin();
    void Fail(const std::string& reason, const std::string& detail);

    const CampaignSkinResolver& _resolver;
    CampaignTypeTokens& _tokens;
    const std::function<void()> _loadEnded;
    CampaignSkinResolution _skin;
    Stage _stage = Stage::Waiting;
    bool _hasFailed = false;
    bool _isOver = false;
    Kiln::Subscription _loading;
};

} // namespace Quorvel::Tillwick
