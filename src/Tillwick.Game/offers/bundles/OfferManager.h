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

// Puts a bundle on offer at some moments of play on the main farm, and takes it back once it was bought or
// its time is over. The player's record holds which one it is and how long it stays.
class OfferManager : public Kiln::IInitializable {
public:
    OfferManager(const GameService& game, const FarmTimers& timers, const IAPManager& store,
                 const BundleChoice& bundles, ISaveLoad& saveLoad, PopupHost& popups);
    void Initialize() override;

    // All bundles that can be on offer.
    const OfferData::Table Items;
    // The one that is, or null.
    const Kiln::ReadOnlyProperty<std::shared_ptr<const OfferData>> CurrentOffer;
    // What it sells, with the crop that was chosen for it.
    std::shared_ptr<const IAPItem> CurrentProduct() const;
    const Kiln::Property<std::string> OfferOriginator{"none"}; // "debug" when a tester has asked for it
    // Each offer once, however often it is interrupted.
    const Kiln::Subject<std::shared_ptr<const OfferData>> OfferBegun;
    const Kiln::Subject<std::string> OfferRejected; // the bundle's id

    // Nothing happens while there is an offer.
    void CreateOffer(const OfferPick& pick);
    void TryGiveRecurringOffer();
    // It takes the place of what is on offer, which comes back afterwards.
    void CreatePlotFiveOffer();
    void RejectCurrentOffer();

    // For testers, whatever is on offer.
    void ForceCreateOffer(const OfferPick& pick);
    void DebugForceRecurringOffer();

    static bool IsPlotFiveOffer(const std::string& bundleId);

private:
    struct Offer {
        OfferPick pick;
        std::string crop; // whose card it raises, if any
        Kiln::DateTime end;
    };

    void DropUnfitOffer() const;
    void WatchMoments();
    void WatchEarlyOffer(const Kiln::Stream<MenuExit>& sunIsOver);
    void CreateOfferAfterSun();
    void Begin(const OfferPick& pick, const char* originator);
    void Put(const Offer& offer) const;
    void End() const;
    void OnEnded();
    void EndIfBought(const IAPTransactionState& purchase) const;

    const GameService& _game;
    const FarmTimers& _timers;
    const IAPManager& _store;
    const BundleChoice& _bundles;
    ISaveLoad& _saveLoad;
    PopupHost& _popups;
    std::optional<Offer> _interrupted;
};

} // namespace Quorvel::Tillwick
