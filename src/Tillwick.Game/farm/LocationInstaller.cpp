/*
 * Tells the container how to make the current event's record, the tables that belong to it and the
 * multipliers. The record comes first in the chain: a factory supplies EventState, and its Type
 * then selects the plot, cash upgrade and seed upgrade tables.
 */
#include "Tillwick.Game/farm/LocationInstaller.h"

#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/events/EventMultipliers.h"
#include "Tillwick.Game/farm/CurrentEventStateFactory.h"
#include "Tillwick.Game/farm/crops/PlotDatasFactory.h"
#include "Tillwick.Game/farm/plots/PlotFactors.h"
#include "Tillwick.Game/farm/upgrades/CashUpgradesFactory.h"
#include "Tillwick.Game/farm/upgrades/DurableMultipliers.h"
#include "Tillwick.Game/farm/upgrades/SeedUpgradesFactory.h"
#include "Tillwick.Game/farm/upgrades/TechTreeMultipliers.h"
#include "Tillwick.Game/farm/weather/Weather.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

// The factories cache the tables of all locations.
template <class Tables, class Factory> static void BindTables(Kiln::Container& container) {
    // Looks up EventState inside the function, not while binding, so the type is read when the
    // tables are made. The tables and the record then belong to the same location.
    container.Bind<Tables>([](Kiln::Container& services) {
        return services.Get<Factory>().Create(services.Get<EventState>().Type());
    });
}

void LocationInstaller::InstallBindings(Kiln::Container& container) const {
    container.Bind<EventStateFactory>();
    container.BindFactory<EventState, CurrentEventStateFactory>();
    BindTables<PlotDatas, PlotDatasFactory>(container);
    BindTables<CashUpgrades, CashUpgradesFactory>(container);
    BindTables<SeedUpgrades, SeedUpgradesFactory>(container);
    container.Bind<TechTreeMultipliers>();
    container.Bind<EventMultipliers>();
    container.Bind<DurableMultipliers>();
    container.Bind<Weather>();
    container.Bind<PlotFactors>();
}

} // namespace Quorvel::Tillwick
