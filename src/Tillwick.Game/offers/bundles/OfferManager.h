#pragma once

#include "Kiln/base/DateTime.h"
#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Game/offers/bundles/BundleChoice.h"

#include <optional>

namespace Quorvel::Tillwick {

class FarmTimers;
class GameService;
class IAPManager;
class ISaveLoad;
class PopupHost;
struct IAPItem;
struct IAPTransactionState;
struct MenuExit;

// Offers bundles at some moments of play on the main farm, until they are bought or their time is over.
// PlayerData has the current one and its remaining time.
class OfferManager : public Kiln::IInitializable {
public:
    OfferManager(GameService& game, const FarmTimers& timers, const IAPManager& store, BundleChoice& bundles,
                 ISaveLoad& saveLoad, PopupHost& popups);
    void Initialize() override;

    // All bundles that can be on offer.
    const OfferData::Table& Items;
    // The bundle on offer, or null.
    const Kiln::ReadOnlyProperty<std::shared_ptr<const OfferData>> CurrentOffer;
    // The product of this bundle, with the crop that was chosen for it.
    std::shared_ptr<const IAPItem> CurrentProduct() const;
    Kiln::Property<std::string> OfferOriginator{"none"}; // "debug" when a tester has asked for it
    // Sends each offer once, however often it is interrupted.
    const Kiln::Subject<std::shared_ptr<const OfferData>> OfferBegun;
    const Kiln::Subject<std::string> OfferRejected; // the bundle's id

    // Does nothing while there is an offer.
    void CreateOffer(const OfferPick& pick);
    void TryGiveRecurringOffer();
    // Interrupts the current offer, which continues afterwards.
    void CreatePlotFiveOffer();
    void RejectCurrentOffer();

    // For testers: replaces the current offer.
    void ForceCreateOffer(const OfferPick& pick);
    void DebugForceRecurringOffer();

    static bool IsPlotFiveOffer(const std::string& bundleId);

private:
    struct Offer {
        OfferPick pick;
        std::string crop; // whose card it raises, if any
        Kiln::DateTime end;
    };

    void DropUnfitOffer();
    void WatchMoments();
    void WatchEarlyOffer(const Kiln::Stream<MenuExit>& sunIsOver);
    void CreateOfferAfterSun();
    void Begin(const OfferPick& pick, const char* originator);
    void Put(const Offer& offer);
    void End();
    void OnEnded();
    void EndIfBought(const IAPTransactionState& purchase);

    GameService& _game;
    const FarmTimers& _timers;
    const IAPManager& _store;
    BundleChoice& _bundles;
    ISaveLoad& _saveLoad;
    PopupHost& _popups;
    std::optional<Offer> _interrupted;
};

} // namespace Quorvel::Tillwick
