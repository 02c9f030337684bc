/*
 * Maps the JSON keys of a milestone event to the members of its structs, with one table for each
 * struct. The keys mix two spellings, such as taskConfig and unlock_time, so a key can't be
 * derived from its member's name.
 */
#include "Tillwick.Game/campaigns/MilestoneEventConfig.h"

#include "Kiln/json/JsonTable.h"

namespace Quorvel::Tillwick {

const Kiln::JsonTable<MilestoneTierConfig>& MilestoneTierConfig::JsonFields() {
    // Built on the first call and then shared, even if several threads make that call at once. The
    // returned reference stays valid because the table is static.
    static const auto table = Kiln::JsonTable<MilestoneTierConfig>()
                                  .Required("tier", &MilestoneTierConfig::Tier)
                                  .Required("taskConfig", &MilestoneTierConfig::TaskConfig)
                                  .Required("rewards", &MilestoneTierConfig::Rewards);
    return table;
}

const Kiln::JsonTable<MilestoneQuestConfig>& MilestoneQuestConfig::JsonFields() {
    using Quest = MilestoneQuestConfig;
    // The two times and the cost go to std::optional members, so a missing key can be told from 0.
    // show_sequence goes to a plain bool, where missing and false look the same.
    static const auto table = Kiln::JsonTable<Quest>()
                                  .Required("index", &Quest::Index)
                                  .Optional("unlock_time", &Quest::UnlockTimeSeconds)
                                  .Optional("claim_unlock_delay", &Quest::ClaimUnlockDelaySeconds)
                                  .Required("taskConfig", &Quest::TaskConfig)
                                  .Required("rewards", &Quest::Rewards)
                                  .Optional("skip_cost", &Quest::SkipCost)
                                  .Optional("show_sequence", &Quest::ShowSequence);
    return table;
}

const Kiln::JsonTable<MilestoneEventConfig>& MilestoneEventConfig::JsonFields() {
    // Without quest_configs the list of quests stays empty, but an event must name its tiers.
    static const auto table = Kiln::JsonTable<MilestoneEventConfig>()
                                  .Required("event_id", &MilestoneEventConfig::EventId)
                                  .Required("location", &MilestoneEventConfig::Location)
                                  .Required("visual_type", &MilestoneEventConfig::VisualType)
                                  .Required("tiers", &MilestoneEventConfig::Tiers)
                                  .Optional("quest_configs", &MilestoneEventConfig::QuestConfigs);
    return table;
}

} // namespace Quorvel::Tillwick
