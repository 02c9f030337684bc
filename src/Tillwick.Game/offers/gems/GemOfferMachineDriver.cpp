/*
 * Projects the player's gem offer onto the state machine. Project runs when the active instance
 * changes and also on a timer, since time alone can end an offer.
 */
#include "Tillwick.Game/offers/gems/GemOfferMachineDriver.h"

#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/offers/gems/GemOfferManager.h"
#include "Tillwick.Game/offers/gems/GemOfferProgress.h"

namespace Quorvel::Tillwick {

using enum GemOfferStateType;

void GemOfferMachineDriver::Initialize() {
    _subscriptions.Add(_manager.ActiveInstance().Subscribe([this](const auto&) { Project(); }));
    _subscriptions.Add(Kiln::Interval(1).Subscribe([this](std::int64_t) { Project(); }));
}

void GemOfferMachineDriver::Dispose() {
    _subscriptions.End();
    Machine.Dispose();
}

void GemOfferMachineDriver::Project() {
    // Replaced only by another running offer, so that a bought or expired one can still be told
    // from none.
    if (const auto running = _manager.FindRunning()) _lastInstance = running;
    Machine.SetState(StateFor(_lastInstance.get(), _manager.CurrentInstance() != nullptr, _time.NowUTC()));
}

GemOfferStateType GemOfferMachineDriver::StateFor(const GemOfferProgress* last, bool isVisible,
                                                  Kiln::DateTime now) {
    // The order matters: a bought offer stays Purchased after its end. With an end of 12:00, an
    // unsold one is Expired from 12:00 sharp, even if it is still visible.
    if (!last) return NoInstance;
    if (last->Status == GemOfferStatus::Purchased) return Purchased;
    if (now >= last->EndUtc) return Expired;
    return isVisible ? Visible : Hidden;
}

} // namespace Quorvel::Tillwick
