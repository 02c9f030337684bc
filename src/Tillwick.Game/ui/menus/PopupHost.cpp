#include "Tillwick.Game/ui/menus/PopupHost.h"

#include "Kiln/engine/Engine.h"
#include "Kiln/input/Input.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/cards/shoeboxes/GachaService.h"
#include "Tillwick.Game/cloud/login/IConnectionCheckService.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/season/IHarvestManager.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/IStoreProducts.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/menus/MenuSlot.h"

#include <algorithm>
#include <tuple>
#include <utility>

namespace Quorvel::Tillwick {

// How long popups wait after a start or a return. Only when the time away has been counted is it known which
// popup greets the player.
static constexpr double countingSeconds = 0.2;
// How often to check whether the finger has been lifted.
static constexpr double touchSeconds = 0.1;
// Longer than any frame, even a slow one.
static constexpr double frameSeconds = 0.3;

struct PopupHost::Waiting : Kiln::IEnds {
    explicit Waiting(PopupRequest request) : popup(std::move(request)) {}
    void End() override {
        ended = true;
        due.End();
    }
    bool Ended() const override { return ended; }

    const PopupRequest popup;
    Kiln::Subscription due;
    bool isDue = false;
    bool ended = false;
    double since = 0;
};

PopupHost::PopupHost(GameService& game, const MenuSlot& slot, const IConnectionCheckService& connection,
                     const IStoreProducts* store, UIState& uiState, const GachaService* gacha)
    : _game(game), _uiState(uiState), _gacha(gacha),
      _isFarmNeeded(Kiln::CombineLatest(
                        game.UI->SunEventToggled, game.UI->ToggleMenuOn,
                        game.HarvestManager->HarvestEventOnGoing(),
                        [](bool sun, bool planting, bool harvest) { return sun || planting || harvest; })
                        .ToProperty()),
      // The buttons are hidden until the seeds of a harvest have arrived.
      _isFree(Kiln::CombineLatest(slot.IsMenuSlotFree, _isFarmNeeded, game.UI->FirstLevelButtonsVisible,
                                  game.UI->TutorialPoints,
                                  [](bool isSlotFree, bool isFarmNeeded, bool hasButtons, bool isLed) {
                                      return isSlotFree && !isFarmNeeded && hasButtons && !isLed;
                                  })
                  .ToProperty()),
      _mayOffer(UIManager::AutomaticOfferOpenGate(
                    connection.IsConnected(),
                    store ? store->ProductDataFetched() : Kiln::Property<bool>(false), slot.IsMenuSlotFree)
                    .ToProperty()) {
    _subscriptions.Add(_isFree.Subscribe([this](bool isFree) {
        if (isFree && std::exchange(_hasOpened, false)) {
            _lastPopup = Kiln::MainThread().Now();
            if (std::exchange(_hasGreeted, false)) _lastGreeting = _lastPopup;
        }
        BeginQuiet();
    }));
    // In a new session, the greeting comes first.
    _subscriptions.Add(game.Player.SessionNumber.Subscribe([this](std::int32_t) {
        _lastGreeting = -Pause;
        BeginQuiet(countingSeconds);
    }));
    _subscriptions.Add(
        Kiln::Engine::Current().WhenPaused().Subscribe([this](bool) { BeginQuiet(countingSeconds); }));
}

void PopupHost::Dispose() {
    _subscriptions.End();
    _waiting.clear();
    _timer.End();
}

void PopupHost::BeginQuiet(double delay) {
    _freeSince = std::max(_freeSince, Kiln::MainThread().Now() + delay); // not earlier than planned before
    Plan();
}

Kiln::Subscription PopupHost::Ask(PopupRequest popup) {
    const auto waiting = std::make_shared<Waiting>(std::move(popup));
    std::erase_if(_waiting, [](const auto& old) { return old.expired(); });
    _waiting.push_back(waiting);
    waiting->due = waiting->popup.IsDue.Distinct().Subscribe([this, &entry = *waiting](bool isDue) {
        entry.isDue = isDue;
        entry.since = Kiln::MainThread().Now();
        Plan();
    });
    return Kiln::Subscription(waiting);
}

Kiln::Subscription PopupHost::AskForOffer(PopupRequest popup, const Kiln::Stream<bool>& isIconShown) {
    popup.Urgency = PopupUrgency::Offer;
    popup.IsDue = RXExt::And(RXExt::And(popup.IsDue, isIconShown), _mayOffer);
    return Ask(std::move(popup));
}

bool PopupHost::HadOfferToday(const GameService& game) {
    const Kiln::TimeSpan since(game.timeService.NowTicks() - game.Player.LastOfferOpened);
    return since.TotalHours() < HoursBetweenOffers;
}

Kiln::Subscription PopupHost::AskToReopen(PopupRequest popup) {
    popup.Urgency = PopupUrgency::Reply;
    popup.QuietSeconds = ReopenSettleDelay;
    popup.IsDue = RXExt::And(popup.IsDue, _mayOffer);
    return Ask(std::move(popup));
}

Kiln::Subscription PopupHost::OpenExpected(PopupRequest popup) {
    popup.Urgency = PopupUrgency::Reply;
    // Opens a frame later, because a button that ends planting may open a page. No other popup opens before.
    const auto openAfter = [&](const Kiln::Stream<bool>& isBusy) {
        return isBusy.First(RXExt::IsFalse)
            .Do([this](bool) { BeginQuiet(frameSeconds); })
            .DelayFrames(1)
            .Subscribe([this, popup](bool) { Open(popup); });
    };
    if (_isFarmNeeded.Value()) return openAfter(_isFarmNeeded);
    if (_gacha && _gacha->IsGachaSequenceInProgress.Value())
        return openAfter(_gacha->IsGachaSequenceInProgress);
    Open(popup);
    return {};
}

std::string PopupHost::NextName() const {
    const auto next = Next();
    return next && next->popup.Urgency != PopupUrgency::Offer ? next->popup.Name : "";
}

// Returns the most urgent popup. Among equals the rank decides, then the shorter QuietSeconds.
std::shared_ptr<PopupHost::Waiting> PopupHost::Next() const {
    const auto rank = [](const PopupRequest& popup) {
        return std::tuple(popup.Urgency, popup.Rank, -popup.QuietSeconds);
    };
    const bool hadOffer = HadOfferToday(_game);
    std::shared_ptr<Waiting> next;
    for (const auto& each : _waiting) {
        const auto waiting = each.lock();
        if (!waiting || !waiting->isDue || waiting->ended) continue;
        const auto urgency = waiting->popup.Urgency;
        if (urgency == PopupUrgency::Offer && hadOffer) continue;
        if (!next || rank(waiting->popup) > rank(next->popup)) next = waiting;
    }
    return next;
}

// Sets the timer for the next popup. Must be called again whenever something changes.
void PopupHost::Plan(double earliest) {
    _timer = {};
    const auto next = Next();
    if (!next || !_isFree.Value()) return;
    double time = std::max(_freeSince, next->since) + next->popup.QuietSeconds;
    const auto urgency = next->popup.Urgency;
    const bool isReturn = _game.Player.SessionNumber.Value() > 0;
    if (urgency == PopupUrgency::Offer) time = std::max(time, _lastPopup + Pause);
    if (urgency == PopupUrgency::News && isReturn) time = std::max(time, _lastGreeting + Pause);
    _timer = Kiln::MainThread().At(std::max(time, earliest), [this, next] {
        if (Kiln::Input::Current().IsPointerDown()) return Plan(Kiln::MainThread().Now() + touchSeconds);
        next == Next() ? OpenNow(next) : Plan();
    });
}

void PopupHost::OpenNow(std::shared_ptr<Waiting> waiting) {
    if (_game.ReloadingMain) return;
    waiting->End();
    const auto& popup = waiting->popup;
    if (popup.Urgency == PopupUrgency::Offer) _game.Player.LastOfferOpened = _game.timeService.NowTicks();
    Plan(); // for the next popup, if this one leaves the screen free
    Open(popup);
}

void PopupHost::Open(const PopupRequest& popup) {
    _hasOpened = true;
    popup.Open ? popup.Open() : _uiState.MenuOpen.Set(popup.Menu);
    if (_isFree.Value()) return; // a banner leaves the screen free
    // Unless it is a reply, the first popup of a session greets the player, whatever it says.
    const bool isFirst = _lastGreeting < 0 && popup.Urgency != PopupUrgency::Reply;
    if (isFirst || popup.Urgency == PopupUrgency::Greeting) _hasGreeted = true;
    // The next taps may still be meant for what the popup has covered: ignores them until there is a pause.
    // If the popup asks for a final choice, this has no time limit.
    auto& taps = Kiln::Input::Current().strayTaps;
    popup.Urgency == PopupUrgency::Choice ? taps.AwaitPause(0.8, taps.forever) : taps.AwaitPause();
}

} // namespace Quorvel::Tillwick
