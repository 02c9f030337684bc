#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Game/offers/gems/GemOfferMachine.h"

namespace Quorvel {
class ITimeService;
} // namespace Quorvel

namespace Quorvel::Tillwick {

class GemOfferManager;
class GemOfferProgress;

// Keeps the machine in the state of the offer.
class GemOfferMachineDriver : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    GemOfferMachineDriver(const GemOfferManager& manager, const ITimeService& time)
        : _manager(manager), _time(time) {}
    void Initialize() override;
    void Dispose() override;

    static GemOfferStateType StateFor(const GemOfferProgress* last, bool isVisible, Kiln::DateTime now);

    GemOfferMachine Machine;

private:
    void Project();

    const GemOfferManager& _manager;
    const ITimeService& _time;
    std::shared_ptr<GemOfferProgress> _lastInstance; // kept after the offer has ended
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
