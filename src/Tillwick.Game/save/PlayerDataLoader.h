#pragma once

#include "Tillwick.Game/config/EventConfig.h"
#include "Tillwick.Game/events/EventShopData.h"
#include "Tillwick.Game/farm/CashUpgradesFactory.h"
#include "Tillwick.Game/farm/PlotDatasFactory.h"
#include "Tillwick.Game/farm/SeedUpgradesFactory.h"
#include "Tillwick.Game/progression/LocationGoalDataFactory.h"
#include "Tillwick.Game/progression/TechTreeNodeConfig.h"
#include "Tillwick.Game/save/BaseDataConverter.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

// Writes the player's whole record into the JSON of a save, and reads it back. Saves of older versions are
// brought up to date on the way. A key that is missing or unfit takes its default; it never harms another
// one.
class PlayerDataLoader : public LegacyBaseDataConverter {
public:
    PlayerDataLoader(ITimeService& timeService, EventConfigs& eventConfigs,
                     TechTreeNodeConfigs& techTreeConfigs, PlotDatasFactory& plotDatasFactory,
                     SeedUpgradesFactory& seedUpgradesFactory, CashUpgradesFactory& cashUpgradesFactory,
                     EventShopData::Factory& eventShopDataFactory,
                     LocationGoalDataFactory& locationGoalDataFactory);
    ~PlayerDataLoader() override;

    std::shared_ptr<BaseData> Create() const override;
    void fillJson(Kiln::JSONObject& json, const BaseData& baseData) const override;
    void fillBaseData(const Kiln::JSONObject& json, BaseData& baseData) const override;

    // Adds a purchase count of 0 for everything in the shop that has none.
    static void AddDefaultPruchaseStates(const EventShopData& shop, EventShopPurchaseState::List& purchases);

private:
    using Key = SaveKey<PlayerData>;
    using EventKey = SaveKey<EventState>;
    using Events = PlayerData::Records<std::string, EventState>;
    using FindUpgrades = std::function<UpgradeItems(const Kiln::JSONObject& ids)>;

    std::vector<Key> MakeKeys() const;
    Key CardDataKey() const;
    Key PlayerGoalStatesKey() const;
    Key TechTreeKey() const;
    Key PlayerGoalStepKey() const;
    Key LevelKey() const;
    Key EventStatesKey() const;
    // Opens what the location sells, to find the bought upgrades in it.
    std::function<FindUpgrades()> SeedUpgradesOf(std::string location) const;
    std::function<FindUpgrades()> CashUpgradesOf(std::string location) const;

    Kiln::JSONObject EventStatesToJSON(const PlayerData& player) const;
    void ReadEventStates(const Kiln::JSONObject& section, PlayerData& player) const;
    static std::shared_ptr<EventState> MainFarmToEventState(const PlayerData& player);
    // Nothing for events whose goals this build does not have.
    std::shared_ptr<EventState> JSONToEventState(const Kiln::JSONObject& json,
                                                 const std::shared_ptr<EventConfig>& config,
                                                 std::int64_t saveFileVersion) const;
    std::vector<EventKey> MakeEventKeys(const EventConfig& config, std::int64_t saveFileVersion) const;
    EventKey EventAdsKey() const;
    EventKey EventGoalsKey(const EventConfig& config) const;
    EventKey EventPurchasesKey(const EventConfig& config) const;
    EventKey EventGoalStepKey(std::int64_t saveFileVersion) const;

    EventConfigs& _eventConfigs;
    TechTreeNodeConfigs& _techTreeConfigs;
    PlotDatasFactory& _plotDatasFactory;
    SeedUpgradesFactory& _seedUpgradesFactory;
    CashUpgradesFactory& _cashUpgradesFactory;
    EventShopData::Factory& _eventShopDataFactory;
    LocationGoalDataFactory& _locationGoalDataFactory;
    std::vector<Key> _keys;
};

} // namespace Quorvel::Tillwick
