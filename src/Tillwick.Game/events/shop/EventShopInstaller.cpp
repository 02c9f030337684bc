/*
 * Registers the services of an event's shop in the container of a farm, but leaves the main
 * location without them. The shop's data comes from the caching factory, so that its users get the
 * same item objects for one event.
 */
#include "Tillwick.Game/events/shop/EventShopInstaller.h"

#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/config/MainArguments.h"
#include "Tillwick.Game/events/shop/EventOfferRunner.h"
#include "Tillwick.Game/events/shop/EventShopData.h"
#include "Tillwick.Game/events/shop/EventShopRunner.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

void EventShopInstaller::InstallBindings(Kiln::Container& container) const {
    const auto& arguments = container.Get<MainArguments>();
    // Code that also runs on the main location can't rely on the bindings below.
    if (arguments.IsMainLocation()) return;
    // The arguments are captured by reference, so they must live at least as long as this binding
    // may be resolved.
    container.Bind<EventShopData>([&arguments](Kiln::Container& services) {
        return services.Get<EventShopData::Factory>().Create(arguments.EventID);
    });
    container.Bind<EventShopRunner>();
    container.Bind<EventShopItemRunner::Factory>();
    container.Bind<EventOfferRunner>();
}

} // namespace Quorvel::Tillwick
