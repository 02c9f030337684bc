/*
 * Plays the part of a store for tests: Buy opens a window with a pay and a close button, and the
 * answer comes through the streams of IStore. Paid sales are kept in _sales and in a file, which
 * the constructor reads and which is written after each change, so they outlast a restart. A sale
 * may start as pending, becomes paid through Settle and delivered through Acknowledge, while
 * Refund removes it. Trouble selects what goes wrong with a purchase. Answers go through Later,
 * because callers expect them after their call has returned.
 */
#include "Tillwick.Game/shop/store/LocalStore.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/Random.h"
#include "Kiln/canvas/Text.h"
#include "Kiln/controls/Button.h"
#include "Kiln/engine/Engine.h"
#include "Tillwick.Core/data/JSONExtracting.h"
#include "Tillwick.Game/save/SaveLoad.h"
#include "Tillwick.Game/shop/store/IAPCatalog.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

#include <filesystem>

namespace Quorvel::Tillwick {

using Kiln::Json;

LocalStore::LocalStore(const GameInstantiator& instantiator, const ILocalizationService& texts)
    : _instantiator(instantiator), _texts(texts) {
    Read();
}

// Products

void LocalStore::FetchProducts(const std::vector<std::string>& storeProductIds) {
    Later(0.5, [this, storeProductIds] {
        std::map<std::string, StoreProduct> products;
        // Ids that the catalog doesn't know are left out of the answer, since ProductOf can't
        // describe them.
        for (const auto& id : storeProductIds)
            if (IAPCatalog::ResolveBySku(id)) products.emplace(id, ProductOf(id));
        ProductsFetched.Publish(products);
    });
}

StoreProduct LocalStore::ProductOf(const std::string& storeProductId) const {
    const auto item = IAPCatalog::ResolveBySku(storeProductId);
    const int cents = item->FixedPrice;
    return {.Title = _texts.Text(item->Name),
            .Price = _texts.Text("TestStore.Price", {cents / 100, fmt::format("{:02}", cents % 100)}),
            .DecimalPrice = cents / 100.0,
            .Currency = "EUR"};
}

// Payments

void LocalStore::Buy(const std::string& storeProductId, const std::string& payload) {
    auto& window = _instantiator.Instantiate("Windows/TestPurchase");
    window.SetName("TestPurchase");
    window.KeepAcrossScenes();
    const auto product = ProductOf(storeProductId);
    window.FindDescendant("product")->Get<Kiln::Text>()->SetText(product.Title);
    window.FindDescendant("price")->Get<Kiln::Text>()->SetText(product.Price);
    for (const bool isPaid : {true, false}) {
        const auto& button = *window.FindDescendant(isPaid ? "pay" : "close")->Get<Kiln::Button>();
        // Buy has returned long before a click, so the lambda copies the ids and isPaid, and
        // refers only to the window.
        window.Add(button.OnClick.Raised().First().Subscribe([=, this, &window](auto) {
            window.Destroy();
            Answer(storeProductId, payload, isPaid);
        }));
    }
}

void LocalStore::Answer(const std::string& storeProductId, const std::string& payload, bool isPaid) {
    // Closing the window counts as cancelled even if Trouble is set to decline. Neither outcome
    // leaves a sale behind.
    if (!isPaid || Trouble == StoreTrouble::Declines) {
        const auto status = isPaid ? PurchaseStatus::Declined : PurchaseStatus::Cancelled;
        return Later(0, [=, this] { Failed.Publish({storeProductId, status, "a test"}); });
    }
    const Sale sale{{.StoreProductId = storeProductId,
                     .TransactionId = "test-" + Kiln::NewGuid(),
                     .Payload = payload,
                     .IsValidated = true,
                     .PaidAt = Kiln::Engine::Current().clock.UtcNow()},
                    Trouble == StoreTrouble::StaysPending ? State::Pending : State::Paid};
    // The sale is saved before anyone hears of it. If the game ends during the ten seconds of
    // TellsLate, ResendPayments can still send it after a restart.
    _sales.push_back(sale);
    Write();
    Later(Trouble == StoreTrouble::TellsLate ? 10 : 0, [this, sale] { Tell(sale); });
    // The second message has the same transaction id, so the receiver has to recognize the
    // duplicate. It is also a copy from the time of purchase, and doesn't change if the sale is
    // acknowledged in between.
    if (Trouble == StoreTrouble::TellsTwice) Later(1, [this, sale] { Tell(sale); });
}

void LocalStore::Tell(const Sale& sale) const {
    (sale.state == State::Pending ? Pending : Paid).Publish(sale.payment);
}

void LocalStore::ResendPayments() {
    // Works on a copy, so that IsRestored is set in the message but not in the stored sale.
    // Delivered sales are sent again only for durable products; pending and paid ones are sent
    // whatever their type.
    for (auto sale : _sales) {
        const auto item = IAPCatalog::ResolveBySku(sale.payment.StoreProductId);
        const bool isForGood = item && item->IAPType == IAPType::durable;
        sale.payment.IsRestored = sale.state == State::Delivered;
        if (!sale.payment.IsRestored || isForGood) Later(0, [this, sale] { Tell(sale); });
    }
    // Queued after the payments, because it tells the listener that they have all been sent.
    Later(0, [this] { PaymentsResent.Publish(true); });
}

void LocalStore::Acknowledge(const std::string& transactionId) {
    // The sale is marked instead of removed, since a durable product must still be found when
    // payments are resent.
    for (auto& sale : _sales)
        if (sale.payment.TransactionId == transactionId) sale.state = State::Delivered;
    Write();
}

void LocalStore::Settle() {
    for (auto& sale : _sales)
        if (sale.state == State::Pending) sale.state = State::Paid;
    Write();
    // Resends everything that is open, so a paid sale that wasn't acknowledged yet may arrive once
    // more.
    ResendPayments();
}

void LocalStore::Refund() {
    // Takes back the latest sale, whatever its state. It is gone from the list and the file before
    // Refunded is sent, so a later resend can't bring it back.
    if (_sales.empty()) return;
    const auto payment = _sales.back().payment;
    _sales.pop_back();
    Write();
    Later(0, [this, payment] { Refunded.Publish(payment); });
}

void LocalStore::Later(double seconds, std::function<void()> answer) {
    _subscriptions.Add(Kiln::MainThread().After(seconds, std::move(answer)));
}

// The file of payments, which a real store keeps as well

void LocalStore::Write() const {
    // The payload is stored as nested JSON, so Buy must be given JSON text. IsValidated and
    // IsRestored aren't stored: Read sets the first, and ResendPayments works out the second from
    // the state.
    Json sales(Json::Kind::Array);
    for (const auto& [payment, state] : _sales)
        sales.Add(Json::Object({{"Product", payment.StoreProductId},
                                {"Transaction", payment.TransactionId},
                                {"Payload", Json::ParseSave(payment.Payload)},
                                {"PaidAt", payment.PaidAt.Ticks()},
                                {"State", Kiln::EnumText(state)}}));
    Kiln::RunSafely("saving the test payments", [&] {
        Kiln::WriteFileWhole(SaveLoad::GetPersistentDataPath() + FILE, sales.PrintSave());
    });
}

void LocalStore::Read() {
    const std::string path = SaveLoad::GetPersistentDataPath() + FILE;
    if (!std::filesystem::exists(path)) return;
    try {
        const auto sales = Json::ParseSave(Kiln::ReadFile(path));
        for (const auto& sale : sales.Items()) {
            const auto text = [&sale](const char* name) {
                return JSONExtracting::asString(sale, name, JSONExtracting::toError<std::string>(sale, name));
            };
            const auto payload = JSONExtracting::asJSONObject(sale, "Payload", Json::Kind::Object);
            _sales.push_back(
                {{.StoreProductId = text("Product"),
                  .TransactionId = text("Transaction"),
                  .Payload = payload.PrintSave(),
                  .IsValidated = true,
                  .PaidAt = Kiln::DateTime(JSONExtracting::asLong(sale, "PaidAt", [] { return 0; }),
                                           Kiln::DateTimeKind::Utc)},
                 Kiln::ParseEnum<State>(text("State"))});
        }
    } catch (const Kiln::Error& error) {
        // Sales read before the error stay in the list, and the next Write saves them to a new
        // file.
        Kiln::SetAsideDamaged(path, error.what());
    }
}

} // namespace Quorvel::Tillwick
