#pragma once

#include "Tillwick.Game/progression/research/TechTreeNodeConfig.h"
#include "Tillwick.Game/save/EventStatesJson.h"
#include "Tillwick.Game/save/LegacyBaseDataConverter.h"

namespace Quorvel::Tillwick {

class TechTreeNodeProgress;

// Writes the player's whole record into the JSON of a save, and reads it back. Reading also updates saves of
// older versions. A missing or invalid key gets its default, and doesn't affect the others.
class PlayerDataLoader : public LegacyBaseDataConverter {
public:
    PlayerDataLoader(ITimeService& timeService, EventConfigs& eventConfigs,
                     TechTreeNodeConfigs& techTreeConfigs, PlotDatasFactory& plotDatas,
                     SeedUpgradesFactory& seedUpgrades, CashUpgradesFactory& cashUpgrades,
                     EventShopData::Factory& eventShops, LocationGoalDataFactory& locationGoals);

    std::shared_ptr<BaseData> Create() const override;

private:
    using TechTreeProgress = Kiln::Dictionary<std::string, std::shared_ptr<TechTreeNodeProgress>>;

    void ListKeys(SaveKeys& keys, BaseData& record) const override;
    void CardDatas(SaveKeys& keys, PlayerData& player) const;
    void TechTree(SaveKeys& keys, PlayerData& player) const;
    // Leaves out nodes that the player hasn't researched.
    static Kiln::Json TechTreeProgressToJSON(const TechTreeProgress& nodes);
    TechTreeProgress JSONToTechTreeProgress(const Kiln::Json& levels) const;
    void EventStates(SaveKeys& keys, PlayerData& player) const;

    TechTreeNodeConfigs& _techTreeConfigs;
    PlotDatasFactory& _plotDatas;
    const FarmSaveKeys _farmKeys;
    const EventStatesJson _events;
};

} // namespace Quorvel::Tillwick
