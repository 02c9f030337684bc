/*
 * Chooses the product that fits the state of the event, shows its price and starts its purchase.
 * Product() makes the choice anew on each call, for the price in OnCreated and again in Buy. The
 * rewards screen follows from the goals becoming complete, not from the purchase call itself.
 */
#include "Tillwick.Game/events/goals/EventGoalsOffer.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/config/EventConfig.h"
#include "Tillwick.Game/config/LocationSettings.h"
#include "Tillwick.Game/events/EventRunner.h"
#include "Tillwick.Game/events/EventRunnerContext.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/shop/store/PurchaseView.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<EventGoalsOffer> listed;

void EventGoalsOffer::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<EventGoalsOffer>(info)
        .Field("Price", &EventGoalsOffer::_price)
        .Operation("Buy", &EventGoalsOffer::Buy);
}

// Skip(1) drops the value that is present on subscribing, so goals that were already complete
// don't open the screen.
void EventGoalsOffer::OnCreated() {
    if (const auto product = Product()) _price->SetProduct(product->StoreProductId);
    // A purchase completes the goals before it grants their rewards, so this screen opens first.
    Add(_event->HasCompletedAllGoals.Skip(1).First(RXExt::IsTrue).Subscribe([this](bool) {
        Get<EventRunnerContext>()->OnOpenClaimRewardsPopup();
    }));
}

void EventGoalsOffer::Buy() {
    const auto product = Product();
    if (!product) return;
    // The catalog's item is shared and const, so the event's ID goes into a copy.
    auto ofThisEvent = *product;
    ofThisEvent.Reward.PlotName = _event->Config->ID;
    _store->BuyIAP(ofThisEvent, "event");
}

std::shared_ptr<const IAPItem> EventGoalsOffer::Product() const {
    const auto& settings = _game->CurrentLocationSettings;
    return IAPManager::Find(_event->EventEnded.Value() ? settings.EventFailedIAP : settings.FastForwardIAP);
}

} // namespace Quorvel::Tillwick
