/*
 * Holds the content of a milestone event as plain structs, and the factory that ties this content
 * to its type id. An event owns its tiers and quests by value, so a copy of it has lists of its
 * own.
 */
#pragma once

#include "Tillwick.Game/campaigns/CampaignFactory.h"
#include "Tillwick.Game/campaigns/ConfigParts.h"

#include <vector>

namespace Quorvel::Tillwick {

struct MilestoneTierConfig {
    int Tier = 0;
    // The type is qualified because the member has the same name and would hide it inside the
    // struct.
    Tillwick::TaskConfig TaskConfig;
    std::vector<RewardConfig> Rewards;

    static const Kiln::JsonTable<MilestoneTierConfig>& JsonFields();
};

struct MilestoneQuestConfig {
    int Index = 0;
    // In seconds, and empty if the config doesn't set it, so 0 remains a value of its own.
    std::optional<int> UnlockTimeSeconds;
    std::optional<int> ClaimUnlockDelaySeconds;
    Tillwick::TaskConfig TaskConfig;
    std::vector<RewardConfig> Rewards;
    std::optional<CurrencyConfig> SkipCost;
    bool ShowSequence = false;

    static const Kiln::JsonTable<MilestoneQuestConfig>& JsonFields();
};

// An event with tasks and tiers of rewards. The backend may publish some already; the game has no such events
// yet.
struct MilestoneEventConfig : CampaignContent {
    static constexpr const char* FrameworkId = "milestoneEvent";

    std::string EventId;
    std::string Location;
    std::string VisualType;
    std::vector<MilestoneTierConfig> Tiers;
    std::vector<MilestoneQuestConfig> QuestConfigs;

    static const Kiln::JsonTable<MilestoneEventConfig>& JsonFields();
};

class MilestoneEventCampaignFactory : public CampaignFactory<MilestoneEventConfig> {
public:
    MilestoneEventCampaignFactory() : CampaignFactory(MilestoneEventConfig::FrameworkId) {}
};

} // namespace Quorvel::Tillwick
