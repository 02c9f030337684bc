#pragma once

#include "Tillwick.Game/farm/plots/PlotState.h"
#include "Tillwick.Game/farm/upgrades/CashUpgradesFactory.h"
#include "Tillwick.Game/farm/upgrades/SeedUpgradesFactory.h"
#include "Tillwick.Game/save/SaveKeys.h"

namespace Quorvel::Tillwick {

// The keys that the main farm, which is part of the player's record, has in common with those of events.
class FarmSaveKeys {
public:
    FarmSaveKeys(CashUpgradesFactory& cashUpgrades, SeedUpgradesFactory& seedUpgrades)
        : _cashUpgrades(cashUpgrades), _seedUpgrades(seedUpgrades) {}

    template <class Record> static SaveKey<Record> FarmState() {
        return {"FarmState",
                [](Kiln::JSONObject& json, const Record& record) {
                    json.AddField("FarmState", PlotState::PlotStatesToJSON(record.FarmState));
                },
                [](const Kiln::JSONObject& json, Record& record) {
                    record.FarmState =
                        JSONExtracting::asCustom(json, "FarmState", PlotState::JSONToPlotStates, [] {
                            return Kiln::Dictionary<std::string, std::shared_ptr<PlotState>>();
                        });
                }};
    }

    // The upgrades that were bought of what the location sells.
    template <class Record> SaveKey<Record> CashUpgradeItems(const std::string& location) const {
        return Upgrades("CashUpgradeItems", &Record::CashUpgradeItems, [&catalogs = _cashUpgrades, location] {
            return [catalog = catalogs.Create(location)](const Kiln::JSONObject& ids) {
                return catalog->JSONToCashUpgrades(ids);
            };
        });
    }
    template <class Record> SaveKey<Record> SeedUpgradeItems(const std::string& location) const {
        return Upgrades("SeedUpgradeItems", &Record::SeedUpgradeItems, [&catalogs = _seedUpgrades, location] {
            return [catalog = catalogs.Create(location)](const Kiln::JSONObject& ids) {
                return catalog->JSONToSeedUpgrades(&ids);
            };
        });
    }

private:
    using Items = Kiln::Collection<std::shared_ptr<UpgradeItem>>;

    // Upgrades are saved by their ids. The function opens the location's catalog, which finds those that are
    // still sold. It is opened outside the reading of the key: without a catalog the player must not lose
    // them.
    template <class Record, class OpenCatalog>
    static SaveKey<Record> Upgrades(const char* name, Items Record::* field, OpenCatalog open) {
        return {name,
                [name, field](Kiln::JSONObject& json, const Record& record) {
                    Kiln::JSONObject ids(Kiln::JSONObject::Type::OBJECT);
                    for (const auto& item : record.*field)
                        ids.Add(item->id);
                    json.AddField(name, std::move(ids));
                },
                [name, field, open](const Kiln::JSONObject& json, Record& record) {
                    record.*field =
                        Items(JSONExtracting::asCustom(json, name, open(), [] { return UpgradeItems(); }));
                }};
    }

    CashUpgradesFactory& _cashUpgrades;
    SeedUpgradesFactory& _seedUpgrades;
};

} // namespace Quorvel::Tillwick
