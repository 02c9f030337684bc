#pragma once

#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Game/shop/store/IStore.h"

#include <functional>

namespace Quorvel::Tillwick {

class ILocalizationService;

// What the test payments may get wrong.
enum class StoreTrouble {
    None,
    Declines,
    StaysPending, // until it is settled
    TellsLate,
    TellsTwice,
};

// The store of a game without one: it behaves as a real one does, down to payments that outlive the game, but
// all it ever shows is a dialog which says that this is a test and that nothing is charged.
class LocalStore : public IStore {
public:
    static constexpr const char* FILE = "/testStore.json";

    LocalStore(const GameInstantiator& instantiator, const ILocalizationService& texts);

    StoreTrouble Trouble = StoreTrouble::None; // from now on
    // The payments that are pending go through.
    void Settle();
    // The player gets back what was paid last.
    void Refund();

    void FetchProducts(const std::vector<std::string>& storeProductIds) override;
    void Buy(const std::string& storeProductId, const std::string& payload) override;
    void TellPayments() override;
    void Acknowledge(const std::string& transactionId) override;

private:
    enum class State { Pending, Paid, Delivered };
    struct Sale {
        StorePayment payment;
        State state = State::Paid;
    };

    StoreProduct ProductOf(const std::string& storeProductId) const;
    void Answer(const std::string& storeProductId, const std::string& payload, bool isPaid);
    void Tell(const Sale& sale) const;
    void Read();
    void Write() const;
    void Later(double seconds, std::function<void()> answer);

    const GameInstantiator& _instantiator;
    const ILocalizationService& _texts;
    std::vector<Sale> _sales; // oldest first
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
