#pragma once

#include "Kiln/base/DateTime.h"
#include "Kiln/streams/Property.h"

#include <map>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// The store's description of a product, in the player's language.
struct StoreProduct {
    std::string Title; // some stores add the game's name in brackets
    std::string Description;
    std::string Price; // formatted for display
    double DecimalPrice = 0;
    std::string Currency; // ISO code

    friend bool operator==(const StoreProduct&, const StoreProduct&) = default;
};

// A payment, as the store reports it.
struct StorePayment {
    std::string StoreProductId;
    std::string TransactionId;
    std::string Payload;     // text passed to Buy
    bool IsRestored = false; // a durable product, delivered before
    bool IsValidated = false;
    Kiln::DateTime PaidAt; // in UTC
};

enum class PurchaseStatus { Cancelled, Declined, NotSaved };

struct StoreFailure {
    std::string StoreProductId;
    PurchaseStatus Status = PurchaseStatus::Declined;
    std::string Error;
    std::string TransactionId; // only set if Pending has already sent the payment
};

// A store that takes money. It keeps every payment until the game acknowledges it, and only answers through
// the streams below, after the call has returned.
class IStore {
public:
    virtual ~IStore() = default;

    virtual void FetchProducts(const std::vector<std::string>& storeProductIds) = 0;
    // Lets the player pay. The sale ends with a payment that has this payload, or with a failure.
    virtual void Buy(const std::string& storeProductId, const std::string& payload) = 0;
    // Sends all payments again that are pending, unacknowledged or for durable products, then PaymentsResent.
    virtual void ResendPayments() = 0;
    // Confirms that the player has what was paid for.
    virtual void Acknowledge(const std::string& transactionId) = 0;

    const Kiln::Subject<std::map<std::string, StoreProduct>> ProductsFetched;
    // Sends payments only after ProductsFetched, because sales are reported with their prices. May send one
    // more than once.
    const Kiln::Subject<StorePayment> Paid;
    const Kiln::Subject<StorePayment> Pending;
    const Kiln::Subject<bool> PaymentsResent;
    const Kiln::Subject<StoreFailure> Failed;
    const Kiln::Subject<StorePayment> Refunded;
};

} // namespace Quorvel::Tillwick
