/*
 * Brings up the question about the game in two steps. Reaching five beds sets a mark on the player
 * if MayAsk agrees, and the popup opens later, once the mark is set and no offer or other question
 * stands in the way. Opening it clears the mark and notes the time, and the two answers store a
 * state that MayAsk reads before the next mark. A new version can put that state back to Pending.
 */
#include "Tillwick.Game/engagement/review/ReviewPopupManager.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Game/engagement/messages/EnableNotificationsManager.h"
#include "Tillwick.Game/engagement/promotion/XPromoPlugin.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/offers/bundles/PlotFiveOffer.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<ReviewPopupManager> listed;

using ReviewStates = BaseData::ReviewStates;

// The question needs a connection, because the answer may lead to the store.
static bool IsOnline() { return Kiln::ApplicationFacts::Current().isNetworkReachable(); }

void ReviewPopupManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<ReviewPopupManager>(info)
        .Member("ReviewText", &ReviewPopupManager::ReviewText)
        .Operation("ReviewGame", &ReviewPopupManager::ReviewGame)
        .Operation("NeedsImprovement", &ReviewPopupManager::NeedsImprovement);
}

ReviewPopupManager::ReviewPopupManager(GameService& game, PopupHost& popups,
                                       const PlotFiveOffer& plotFiveOffer,
                                       const EnableNotificationsManager& messages,
                                       const XPromoPlugin& promotion)
    : _game(game), _popups(popups), _plotFiveOffer(plotFiveOffer), _messages(messages),
      _promotion(promotion) {}

void ReviewPopupManager::Initialize() {
    // In other locations nothing is subscribed, and the version isn't noted either.
    if (!_game.IsMainLocation()) return;
    // Comes before the subscription below, so that MayAsk already sees the state for this version.
    AskAgainInNewVersion();
    auto& player = _game.Player;
    // The mark stays set until the popup opens, so a question that is held up now can still come
    // later.
    _game.Farm->Add(_game.Plots.UnlockedPlots.CountChanges()
                        .Filter([this](std::size_t beds) { return beds == 5 && MayAsk(); })
                        .Subscribe([&player](std::size_t) { player.IsReviewDue.Set(true); }));
    // The fifth bed also brings an offer. Players who were just asked to buy something, or about messages,
    // get this question another time.
    const auto isDue = Kiln::CombineLatest(player.IsReviewDue, _plotFiveOffer.IsDue, _messages.IsDue,
                                           _messages.SessionOfQuestion, player.SessionNumber,
                                           [this](bool isReviewDue, bool isOfferDue, bool areMessagesDue,
                                                  std::int32_t sessionOfMessages, std::int32_t session) {
                                               // Today's offers and the connection aren't among the
                                               // combined streams. They are read when one of the
                                               // five values changes.
                                               return isReviewDue && !isOfferDue && !areMessagesDue &&
                                                      session != sessionOfMessages &&
                                                      !PopupHost::HadOfferToday(_game) && IsOnline();
                                           });
    _game.Farm->Add(_popups.Ask({.Name = "RateUs",
                                 .Urgency = PopupUrgency::News, // waits a while after a greeting
                                 .QuietSeconds = 2.5,
                                 .IsDue = isDue,
                                 .Open = [this] { ShowReviewPopUp(); }}));
}

void ReviewPopupManager::AskAgainInNewVersion() {
    auto& player = _game.Player;
    const auto& version = Kiln::ApplicationFacts::Current().version;
    // The version is noted at once, so later starts of the same version leave the player's answer
    // alone.
    if (player.LastVersionReviewed == version) return;
    player.LastVersionReviewed = version;
    // An earlier Reviewed becomes Pending again, but HasReviewed stays true, which is how
    // ReviewText knows to ask for an update.
    if (player.ReviewState.Value() != ReviewStates::NeedsImprovement)
        player.ReviewState.Set(ReviewStates::Pending);
}

bool ReviewPopupManager::MayAsk() const {
    constexpr auto pause = 4 * Kiln::ticksPerDay; // closing the question means "not now"
    // The pause counts from the last time the popup opened, whatever the player did with it. After
    // a question on day 10, the next mark can be set from day 14.
    return HarvestNumberGoodForReview() && _game.Player.ReviewState.Value() == ReviewStates::Pending &&
           _game.timeService.NowTicks() - _game.Player.LastReviewQuestion >= pause && IsOnline();
}

bool ReviewPopupManager::HarvestNumberGoodForReview() const {
    const auto harvests = _game.Player.HarvestsDone.Value();
    // Passes for 0, 1, 5, 10 and so on, but not for 3 or 7. Zero passes because 0 % 5 is 0.
    return harvests == 1 || harvests % 5 == 0;
}

void ReviewPopupManager::ShowReviewPopUp() {
    // Makes the popup's condition false again, so that one mark leads to one question.
    _game.Player.IsReviewDue.Set(false);
    _game.Player.LastReviewQuestion = _game.timeService.NowTicks();
    _game.UI->OpenMenu(Menu::ReviewMenu);
}

Kiln::Stream<std::string> ReviewPopupManager::ReviewText() const {
    return _game.Player.HasReviewed.Map(
        [](bool hasReviewed) -> std::string { return hasReviewed ? UpdateReview : NewReview; });
}

// Counts as reviewed as soon as the button is pressed, because the game doesn't learn here what
// the player does in the store.
void ReviewPopupManager::ReviewGame() {
    _game.Player.ReviewState.Set(ReviewStates::Reviewed);
    _game.Player.HasReviewed.Set(true);
    _promotion.openAppStore();
}

void ReviewPopupManager::NeedsImprovement() { _game.Player.ReviewState.Set(ReviewStates::NeedsImprovement); }

} // namespace Quorvel::Tillwick
