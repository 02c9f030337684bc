/*
 * Stands in for the app store in tests. Buy only notes the order, Pay turns the latest order into
 * a stored payment and publishes every stored one, and Acknowledge drops it, so a payment comes
 * back with each ResendPayments until it is acknowledged.
 */
#pragma once

#include "Tillwick.Game/shop/store/IPurchaseErrorUiPresenter.h"
#include "Tillwick.Game/shop/store/IStore.h"

#include <functional>

namespace Quorvel::Tillwick {

// Keeps payments whatever happens to the game. The player pays when the test calls Pay.
struct TestStore : IStore {
    void FetchProducts(const std::vector<std::string>& ids) override {
        std::map<std::string, StoreProduct> products;
        for (const auto& id : ids)
            products[id] = {.Title = id + " (Farm)", .Price = "€1"};
        ProductsFetched.Publish(products);
    }
    void Buy(const std::string& id, const std::string& payload) override {
        whenCalled();
        asked = {id, "T" + std::to_string(++count), payload, false, true};
    }
    void ResendPayments() override {
        // Loops over a copy, because a subscriber may call Acknowledge while handling Paid and so
        // erase from payments.
        for (const auto& payment : std::vector(payments))
            Paid.Publish(payment);
        PaymentsResent.Publish(true);
    }
    void Acknowledge(const std::string& id) override {
        whenCalled();
        std::erase_if(payments, [&](const auto& payment) { return payment.TransactionId == id; });
    }
    void Pay() {
        payments.push_back(asked);
        // Runs after the payment is stored, so a hook that throws here leaves it for a later
        // ResendPayments.
        whenCalled();
        ResendPayments();
    }

    std::function<void()> whenCalled = [] {};
    int count = 0;
    StorePayment asked;
    std::vector<StorePayment> payments; // not acknowledged yet
};

struct TestErrors : IPurchaseErrorUiPresenter {
    void ShowNoInternetConnection() override { shown.push_back("offline"); }
    void ShowPendingPaymentPopup(const std::string& id) override { shown.push_back(id); }
    void ShowPurchaseFailed() override { shown.push_back("failed"); }
    std::vector<std::string> shown;
};

} // namespace Quorvel::Tillwick
