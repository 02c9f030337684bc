/*
 * Adds up to three messages, one from each helper, and only while the main farm is the current
 * one. A helper first checks whether its subject applies, then works out a delay and lets the list
 * pick a random text of the type. The order of the calls is the order in the list, whose end is
 * cut first when there are too many.
 */
#include "Tillwick.Game/engagement/messages/FarmMessages.h"

#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/TimeAway.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/season/Prestige.h"
#include "Tillwick.Game/offers/bundles/OfferManager.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

namespace Quorvel::Tillwick {

using Kiln::TimeSpan;

void FarmMessages::AddTo(MessageList& messages) const {
    if (!_game.IsMainLocation()) return;
    AddTractor(messages);
    AddOffer(messages);
    AddNextBed(messages);
}

void FarmMessages::AddTractor(MessageList& messages) const {
    if (!_prestige.HasEnoughPlots.Value()) return;
    // With three hours on the timer, the message comes after 2 hours 35 minutes; with less than 30
    // minutes, the list drops it.
    messages.CreateDoneNotificationByType(
        MessageType::market,
        TimeSpan::FromSeconds(_game.CurrentLocation.FixHarvestTimer.Value()) - TimeSpan::FromMinutes(25));
}

void FarmMessages::AddOffer(MessageList& messages) const {
    const auto& offer = _offers.CurrentOffer.Value();
    // An offer with the title "none" counts as no offer.
    if (!offer || offer->LocTitle == "none") return;
    messages.CreateDoneNotificationByType(MessageType::bundle,
                                          TimeSpan::FromSeconds(_game.Player.OfferTimer.Value()) -
                                              TimeSpan::FromMinutes(20),
                                          {_texts.Text(offer->LocTitle)});
}

void FarmMessages::AddNextBed(MessageList& messages) const {
    // Beds are numbered from one: with 3 of 10 unlocked, this is bed 4. If that one is already
    // open, no message is added.
    const auto next = _game.Plots.UnlockedPlots.Size() + 1;
    if (next > _game.Plots.Size()) return;
    const auto& plot = _game.Plots.At(static_cast<int>(next));
    if (!plot.State->Locked.Value()) return;
    const auto missing = plot.Data->Economy->IngredientUnlockPrice - _game.CurrentLocation.Money.Value();
    // The bed can be paid for already, so there is nothing to wait for.
    if (missing <= BigDouble::ZERO) return;
    // The calculated time is in seconds and becomes ticks here.
    messages.CreateDoneNotificationByType(
        MessageType::plot,
        TimeSpan(_timeAway.CalculateTimeToGenerateRequiredAmount(missing) * Kiln::ticksPerSecond));
}

} // namespace Quorvel::Tillwick
