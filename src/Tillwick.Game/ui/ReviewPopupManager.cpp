/*
 * Decides when to ask the player for a review, and records the answer. Initialize first lets a new
 * app version reopen the question, then watches the number of unlocked plots and opens the review
 * menu at a good moment. ReviewState controls whether to ask, while HasReviewed only chooses the
 * wording. Both answers move the state away from Pending, which stops further asking.
 */
#include "Tillwick.Game/ui/ReviewPopupManager.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Settings.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/Weather.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<ReviewPopupManager> listed;

using ReviewStates = BaseData::ReviewStates;

void ReviewPopupManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<ReviewPopupManager>(info)
        .Member("Question", &ReviewPopupManager::Question)
        .Operation("ReviewGame", &ReviewPopupManager::ReviewGame)
        .Operation("NeedsImprovement", &ReviewPopupManager::NeedsImprovement);
}

ReviewPopupManager::ReviewPopupManager(GameService& game, const Weather& weather, const UIState& uiState,
                                       const Kiln::Settings& settings)
    : _game(game), _weather(weather), _uiState(uiState),
      _storePage(settings.Text("ReviewLink",
                               "market://details?id=" + Kiln::ApplicationFacts::Current().applicationId)) {}

void ReviewPopupManager::Initialize() {
    if (!_game.IsMainLocation()) return;
    AskAgainInNewVersion();
    // The farm holds the subscription, which calls back into this object, so this object must live
    // as long as that subscription. The conditions are read when the count becomes exactly five,
    // and a newer trigger replaces a wait still under way.
    _game.Farm->Add(_game.Plots.UnlockedPlots.CountChanges()
                        .Filter([this](std::size_t plots) { return plots == 5 && IsGoodMoment(); })
                        .SwitchMap([this](std::size_t) { return _uiState.MenuBeenClosedForTrigger(2.5); })
                        .Subscribe([this](bool) { ShowReviewPopUp(); }));
}

// Acts once per version. Reviewed goes back to Pending, but a player who chose NeedsImprovement
// isn't asked again.
void ReviewPopupManager::AskAgainInNewVersion() const {
    auto& player = _game.Player;
    const auto& version = Kiln::ApplicationFacts::Current().version;
    if (player.LastVersionReviewed == version) return;
    player.LastVersionReviewed = version;
    if (player.ReviewState.Value() != ReviewStates::NeedsImprovement)
        player.ReviewState.Set(ReviewStates::Pending);
}

bool ReviewPopupManager::IsGoodMoment() const {
    return HarvestNumberGoodForReview() && !_weather.SunEventOn.Value() &&
           _game.Player.ReviewState.Value() == ReviewStates::Pending &&
           Kiln::ApplicationFacts::Current().isNetworkReachable();
}

// 0, 1, 5 and 10 harvests pass, while 2 to 4 don't.
bool ReviewPopupManager::HarvestNumberGoodForReview() const {
    const auto harvests = _game.Player.HarvestsDone.Value();
    return harvests == 1 || harvests % 5 == 0;
}

void ReviewPopupManager::ShowReviewPopUp() const { _game.UI->OpenMenu(_game.UI->OlderMenu("ReviewMenu")); }

// HasReviewed isn't reset by a new version, so somebody who reviewed before gets the update
// wording.
Kiln::Stream<std::string> ReviewPopupManager::Question() const {
    return _game.Player.HasReviewed.Map([](bool hasReviewed) -> std::string {
        return hasReviewed ? "Main.reviewPopup.reviewPanel.popupTable.questionPanel.updateDesc"
                           : "Main.reviewPopup.reviewPanel.popupTable.questionPanel.firstTimeDesc";
    });
}

void ReviewPopupManager::ReviewGame() {
    _game.Player.ReviewState.Set(ReviewStates::Reviewed);
    _game.Player.HasReviewed.Set(true);
    Kiln::ApplicationFacts::Current().openLink(_storePage);
}

void ReviewPopupManager::NeedsImprovement() { _game.Player.ReviewState.Set(ReviewStates::NeedsImprovement); }

} // namespace Quorvel::Tillwick
