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
    if (!_game.IsMainLocation()) return;
    AskAgainInNewVersion();
    // An offer comes with the same bed. Who has been asked to buy something is asked another day.
    const auto isDue = Kiln::CombineLatest(
        _game.Plots.UnlockedPlots.CountChanges(), _plotFiveOffer.IsDue, _game.Player.SessionNumber,
        [this](std::size_t plots, bool isOfferDue, std::int32_t) {
            return plots == 5 && !isOfferDue && !PopupHost::HadOfferToday(_game);
        });
    _game.Farm->Add(_popups.Ask({.Name = "RateUs",
                                 .Urgency = PopupUrgency::Question,
                                 .QuietSeconds = 2.5,
                                 .IsDue = isDue,
                                 .Open = [this] { ShowReviewPopUp(); }}));
}

void ReviewPopupManager::AskAgainInNewVersion() const {
    auto& player = _game.Player;
    const auto& version = Kiln::ApplicationFacts::Current().version;
    if (player.LastVersionReviewed == version) return;
    player.LastVersionReviewed = version;
    if (player.ReviewState.Value() != ReviewStates::NeedsImprovement)
        player.ReviewState.Set(ReviewStates::Pending);
}

bool ReviewPopupManager::IsGoodMoment() const {
    constexpr auto pause = 4 * Kiln::ticksPerDay; // closing the question means "not now"
    return HarvestNumberGoodForReview() && !_messages.HasAsked() &&
           _game.Player.ReviewState.Value() == ReviewStates::Pending &&
           _game.timeService.NowTicks() - _game.Player.LastReviewQuestion >= pause &&
           Kiln::ApplicationFacts::Current().isNetworkReachable();
}

bool ReviewPopupManager::HarvestNumberGoodForReview() const {
    const auto harvests = _game.Player.HarvestsDone.Value();
    return harvests == 1 || harvests % 5 == 0;
}

void ReviewPopupManager::ShowReviewPopUp() const {
    if (!IsGoodMoment()) return;
    _game.Player.LastReviewQuestion = _game.timeService.NowTicks();
    _game.UI->OpenMenu(Menu::ReviewMenu);
}

Kiln::Stream<std::string> ReviewPopupManager::ReviewText() const {
    return _game.Player.HasReviewed.Map(
        [](bool hasReviewed) -> std::string { return hasReviewed ? UpdateReview : NewReview; });
}

void ReviewPopupManager::ReviewGame() {
    _game.Player.ReviewState.Set(ReviewStates::Reviewed);
    _game.Player.HasReviewed.Set(true);
    _promotion.openAppStore();
}

void ReviewPopupManager::NeedsImprovement() { _game.Player.ReviewState.Set(ReviewStates::NeedsImprovement); }

} // namespace Quorvel::Tillwick
