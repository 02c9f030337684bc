/*
 * Turns events of the game into JSON reports and hands them to the BeaconRunner. The constructor
 * does the wiring: a timer leads to the login report, and the store's streams lead to reports of
 * sales. A completed sale is described at once but waits in _unsaved until the next saved
 * snapshot, while a failed purchase goes to the runner directly. Each report starts from the
 * members that Describe gives, and the login and sale methods add their own.
 */
#include "Tillwick.Beacon/BeaconReports.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Tillwick.Analytics/IFirebaseAnalyticsAdapter.h"
#include "Tillwick.Beacon/BeaconRunner.h"
#include "Tillwick.Core/data/IPlayerPrefs.h"
#include "Tillwick.Core/player/IAccountManager.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/save/IProgressSnapshotProvider.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/save/sessions/SessionService.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.General.Consent/ConsentRunner.h"

#include <utility>

namespace Quorvel::Tillwick {

using Kiln::Json;

// The subscriptions keep references to the runner, the preferences and the settings, and the
// object keeps references to five other services. It owns none of them, so they must live until
// Dispose has ended the subscriptions.
BeaconReports::BeaconReports(BeaconRunner& runner, const ConsentRunner& consents,
                             const IFirebaseAnalyticsAdapter& analytics, const IAccountManager& accounts,
                             const PlayerData& player, const SessionService& sessions,
                             const IAPManager& store, const IProgressSnapshotProvider& saves,
                             IPlayerPrefs& preferences, const GameSettings& settings)
    : _consents(consents), _analytics(analytics), _accounts(accounts), _player(player), _sessions(sessions) {
    _subscriptions.Add(Kiln::Timer(1).Subscribe([&, this](std::int64_t) {
        const auto& isSent = settings.LoginEventSentThisRuntimeFlagKey;
        // The flag is set before the report is queued, so another object of this class finds 1 and
        // adds no second login. Nothing here clears it.
        if (preferences.GetInt(isSent, 0) == 1) return;
        preferences.SetInt(isSent, 1);
        runner.AddMessage(DescribeLogin());
    }));

    const auto sales = store.IAPCompleted.Filter(IAPManager::ShouldReportSale);
    // The report is built now, so it has the level and session of the purchase. Its event time is
    // added only when the runner gets it, after the save.
    _subscriptions.Add(sales.Subscribe([this](const IAPTransactionState& sale) {
        _unsaved.push_back(DescribeSale(*sale.Item, sale.Product, sale.TransactionId, sale.IsValidated));
    }));
    _subscriptions.Add(saves.SavedSnapshots().Subscribe([&, this](const ProgressSnapshot&) {
        // The list is emptied before its sales are handed over, so the next save can't report them
        // again.
        for (auto& sale : std::exchange(_unsaved, {}))
            runner.AddMessage(std::move(sale));
    }));
    _subscriptions.Add(store.IAPNotCompleted.Subscribe([&, this](const IAPFailure& failure) {
        if (const auto& item = failure.Item)
            runner.AddMessage(DescribeSale(*item, *item->StoreProduct, "", false));
    }));
}

Json BeaconReports::Describe(const char* event) const {
    return Json::Object({{"event_name", event},
                         {"event_attribute19_name", ""},
                         {"game_version", Kiln::ApplicationFacts::Current().version},
                         {"network_id", 8}, // means Android
                         {"player_id", _accounts.PrivatePlayerId()},
                         {"session_id", _sessions.BeaconSessionId.Value()},
                         {"main_level", _player.Level.Value()},
                         {"registration_date", Kiln::DateTime(_player.InstallTime).UnixMilliseconds()},
                         {"device_advertising_id", ""}, // this device has none of these
                         {"idfa", ""},
                         {"idfv", ""},
                         {"complex_attribute_12", DescribeConsents()}});
}

Json BeaconReports::DescribeLogin() const {
    const auto& device = Kiln::ApplicationFacts::Current();
    auto report = Describe("LOGIN");
    report.Add("device_id", device.deviceId);
    report.Add("device_description", device.deviceModel);
    report.Add("os_version", device.operatingSystem);
    report.Add("user_game_id", _accounts.PrivatePlayerId());
    return report;
}

Json BeaconReports::DescribeSale(const IAPItem& item, const std::optional<StoreProduct>& product,
                                 const std::string& transactionId, bool isValidated) const {
    auto report = Describe("TRANSACTION_RESULT");
    report.Add("external_transaction_id", transactionId);
    report.Add("transaction_source_id", 0);
    // A failed purchase also arrives here as not validated, so it shares status 2 with a completed
    // sale that isn't validated.
    report.Add("transaction_status_id", isValidated ? 1 : 2);
    report.Add("payment_provider_id", 8);
    report.Add("offer_id", item.StoreProductId);
    report.Add("attribute_name1", item.BundleId);
    report.Add("attribute_value1", 1);
    report.Add("deposit_amount", product ? product->DecimalPrice : 0);
    report.Add("deposit_currency", product ? product->Currency : "");
    report.Add("event_attribute18_name", "");
    return report;
}

// Returns the player's consents, where the law requires them: 1 is yes, 2 no, and 3 no answer.
Json BeaconReports::DescribeConsents() const {
    // The analytics id is added whatever the rules on consent, so the result may hold nothing
    // else.
    Json attributes(Json::Kind::Object);
    if (const auto& id = _analytics.AppInstanceId().Value(); !id.empty())
        attributes.Add("app_instance_id", id);

    const auto& info = _consents.ConsentInfo().Value();
    const auto add = [&](bool hasNoAnswer, bool allowsData, bool allowsPersonalization) {
        // A missing answer outweighs a grant: if hasNoAnswer is true, the code is 3 even when
        // isGranted is true.
        const auto code = [=](bool isGranted) { return hasNoAnswer ? "3" : isGranted ? "1" : "2"; };
        attributes.Add("ad_user_data", code(allowsData));
        attributes.Add("ad_personalization", code(allowsPersonalization));
        attributes.Add("regulation", std::to_string(BackOfficeRegulationCode(info.Regulation)));
    };
    // These names are bound by position, so they depend on the order of the members in
    // ConsentResults.
    const auto& [isRequired, hasNoAnswer, categories] = info.ConsentResults;
    // Korean terms come first and hide the general results. Their single answer about ads serves
    // for both codes, so a grant gives 1 and 1, a refusal 2 and 2.
    if (const auto& terms = info.KoreaResult.ConsentCategories; !terms.empty()) {
        const bool allowsAds = IsGranted(terms, KoreaConsentResults::AdsConsent);
        add(false, allowsAds, allowsAds);
    } else if (isRequired && !categories.empty()) {
        add(hasNoAnswer, IsGranted(categories, ConsentType::AdUserData),
            IsGranted(categories, ConsentType::AdPersonalization));
    }
    // A null member isn't sent, so the report then has no consent attribute instead of an empty
    // object.
    return attributes.Members().empty() ? Json() : attributes;
}

} // namespace Quorvel::Tillwick
