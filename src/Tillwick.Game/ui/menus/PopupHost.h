#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Game/ui/menus/Menu.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

class GachaService;
class GameService;
class IConnectionCheckService;
class IStoreProducts;
class MenuSlot;
class UIState;

// How urgent a popup is, from least to most. The most urgent of the waiting popups opens first. A reply
// follows something that the player did, such as a payment.
enum class PopupUrgency { Offer, Question, News, Reply, Greeting, Choice };

// How urgent an offer is, from least to most. Only one offer opens each day.
enum class OfferRank { NoAds, Usual, Chain };

// A popup that wants to open by itself, once.
struct PopupRequest {
    std::string Name; // returned by NextName
    PopupUrgency Urgency = PopupUrgency::News;
    OfferRank Rank = OfferRank::Usual; // for offers
    // The player must have had the farm to themselves for this long.
    double QuietSeconds = 0;
    Kiln::Stream<bool> IsDue = Kiln::Just(true); // the popup waits while this is false
    // Either a menu to open, or a function that opens the popup.
    Menu::Handle Menu = nullptr;
    std::function<void()> Open = nullptr;
};

// Opens the popups that open by themselves, one after the other and the most urgent first. Each waits until
// the screen is free, until no sun, harvest, planting or hand of the tutorial needs the farm, and until the
// finger is lifted. Returning players are greeted first, and then have the farm for a while.
class PopupHost : public Kiln::IDisposable {
public:
    // The store and the gacha service may be null. Without a store no offer opens.
    PopupHost(GameService& game, const MenuSlot& slot, const IConnectionCheckService& connection,
              const IStoreProducts* store, UIState& uiState, const GachaService* gacha);
    void Dispose() override;

    // Queues a popup, until the subscription ends.
    Kiln::Subscription Ask(PopupRequest popup);
    // The same for an offer. Only one offer opens each day, and only while it can be bought and its icon is
    // on the screen. It never directly follows another popup.
    Kiln::Subscription AskForOffer(PopupRequest popup, const Kiln::Stream<bool>& isIconShown);
    static inline const Kiln::Stream<bool> HasNoIcon = Kiln::Just(true);
    static bool HadOfferToday(const GameService& game);
    // For an offer that was closed for something else, such as the shop for missing gems. It comes back once
    // that is closed.
    Kiln::Subscription AskToReopen(PopupRequest popup);
    // For a popup that the player expects, such as thanks for a payment. It opens at once over any menu, or
    // after a shoebox, which would hide it. During planting and sun, it waits for their end. During a harvest
    // it doesn't open at all, because the farm is loaded again at its end.
    Kiln::Subscription OpenExpected(PopupRequest popup);

    // The least number of seconds from any popup to an offer, and from a greeting to news.
    static constexpr double Pause = 20;
    static constexpr double HoursBetweenOffers = 20; // so that an offer may come at the same time daily
    static constexpr double ReopenSettleDelay = 0.3; // quiet seconds before an offer comes back

    // Returns the name of the popup that opens next, or "". Offers don't count, because some wait for days.
    std::string NextName() const;

private:
    struct Waiting;

    std::shared_ptr<Waiting> Next() const;
    void BeginQuiet(double delay = 0);
    void Plan(double earliest = 0);
    void OpenNow(std::shared_ptr<Waiting> waiting);
    void Open(const PopupRequest& popup);

    GameService& _game;
    UIState& _uiState;
    const GachaService* const _gacha;
    const Kiln::ReadOnlyProperty<bool> _isFarmNeeded;
    const Kiln::ReadOnlyProperty<bool> _isFree;
    const Kiln::ReadOnlyProperty<bool> _mayOffer;
    double _freeSince = 0;
    double _lastPopup = -Pause;    // when the last popup opened by this host was closed
    double _lastGreeting = -Pause; // the same for this session's greetings; negative before them
    bool _hasOpened = false;
    bool _hasGreeted = false;
    std::vector<std::weak_ptr<Waiting>> _waiting; // in the order of their requests
    Kiln::Subscription _timer;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
