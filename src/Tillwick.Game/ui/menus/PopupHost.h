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

// What comes first when several popups wait: the last of these.
enum class PopupUrgency { Offer, Question, News, Greeting, Choice };

// The same among offers, of which only one opens each day.
enum class OfferRank { NoAds, Usual, Chain };

// A popup that wants to open by itself, once.
struct PopupRequest {
    std::string Name; // for those who ask what comes
    PopupUrgency Urgency = PopupUrgency::News;
    OfferRank Rank = OfferRank::Usual; // of one that sells something
    // For so long the player must have had the farm for himself.
    double QuietSeconds = 0;
    Kiln::Stream<bool> IsDue = Kiln::Just(true); // it waits while this is false
    // What opens: a menu, or whatever the function does.
    Menu::Handle Menu = nullptr;
    std::function<void()> Open = nullptr;
};

// Opens all that opens by itself, one after the other and the most urgent first. It waits until the screen is
// free, until no sun, harvest, planting or hand of the tutorial needs the farm, and until the finger is
// lifted. Who comes back is greeted by one popup, and then has the farm for a while.
class PopupHost : public Kiln::IDisposable {
public:
    // The farm can do without a store, when no offer opens, and without shoeboxes.
    PopupHost(GameService& game, const MenuSlot& slot, const IConnectionCheckService& connection,
              const IStoreProducts* store, UIState& uiState, const GachaService* gacha);
    void Dispose() override;

    // The popup waits for its turn, until the subscription ends.
    Kiln::Subscription Ask(PopupRequest popup);
    // The same for one that sells something. Only one of these opens each day, and only while it can be
    // bought and its icon is on the screen. It never follows another popup at once.
    Kiln::Subscription AskForOffer(PopupRequest popup, const Kiln::Stream<bool>& isIconShown);
    static inline const Kiln::Stream<bool> HasNoIcon = Kiln::Just(true);
    static bool HadOfferToday(const GameService& game);
    // For an offer that has made way for something else, such as the shop for gems that are missing: it comes
    // back once that is closed.
    Kiln::Subscription AskToReopen(PopupRequest popup);
    // What answers the player, as after a payment, opens at once over whatever is open, but after a shoebox,
    // which would hide it. Only when the answer comes so late that he sweeps or plants meanwhile, it waits as
    // well.
    Kiln::Subscription Answer(PopupRequest popup);

    // The seconds between a greeting or another popup and an offer, and between a greeting and news.
    static constexpr double Pause = 20;
    static constexpr double HoursBetweenOffers = 20; // so that it may come at the same time each day
    static constexpr double ReopenSettleDelay = 0.3; // seconds of rest before an offer comes back

    // The name of what is about to open, or nothing. Offers don't count: some wait for days.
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
    double _lastPopup = -Pause; // when the last one that opened by itself was closed
    bool _hasOpened = false;
    int _openedInSession = 0;
    std::vector<std::weak_ptr<Waiting>> _waiting; // in the order in which they asked
    Kiln::Subscription _timer;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
