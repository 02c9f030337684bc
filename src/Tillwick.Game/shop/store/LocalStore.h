#pragma once

#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Game/shop/store/IStore.h"

#include <functional>

namespace Quorvel::Tillwick {

class ILocalizationService;

// Faults that test payments can simulate.
enum class StoreTrouble {
    None,
    Declines,
    StaysPending, // until Settle is called
    TellsLate,
    TellsTwice,
};

// Replaces a real store and behaves like one: payments even outlive the game. But the player only sees a
// dialog which says that this is a test and that nothing is charged.
class LocalStore : public IStore {
public:
    static constexpr const char* FILE = "/testStore.json";

    LocalStore(const GameInstantiator& instantiator, const ILocalizationService& texts);

    StoreTrouble Trouble = StoreTrouble::None; // simulated from now on
    // Lets pending payments go through.
    void Settle();
    // Refunds the last payment.
    void Refund();

    void FetchProducts(const std::vector<std::string>& storeProductIds) override;
    void Buy(const std::string& storeProductId, const std::string& payload) override;
    void ResendPayments() override;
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
