#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Property.h"

#include <string>

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

class EnableNotificationsManager;
class GameService;
class PlotFiveOffer;
class PopupHost;
class XPromoPlugin;

// Asks whether the player likes the game, and leads those who do to the store. The fifth bed makes the
// question due, and it waits until nothing else is in the way. Each version asks until there is an answer;
// players who asked for improvements aren't asked again.
class ReviewPopupManager : public Kiln::IInitializable {
public:
    static void Describe(Kiln::ClassInfo& info);
    ReviewPopupManager(GameService& game, PopupHost& popups, const PlotFiveOffer& plotFiveOffer,
                       const EnableNotificationsManager& messages, const XPromoPlugin& promotion);
    void Initialize() override;

    // Keys of the question, before and after the player's first review.
    static constexpr const char* NewReview =
        "Main.reviewPopup.reviewPanel.popupTable.questionPanel.firstTimeDesc";
    static constexpr const char* UpdateReview =
        "Main.reviewPopup.reviewPanel.popupTable.questionPanel.updateDesc";
    Kiln::Stream<std::string> ReviewText() const; // key of the question that is asked
    void ReviewGame();
    void NeedsImprovement();

private:
    void AskAgainInNewVersion();
    bool MayAsk() const;
    bool HarvestNumberGoodForReview() const;
    void ShowReviewPopUp();

    GameService& _game;
    PopupHost& _popups;
    const PlotFiveOffer& _plotFiveOffer;
    const EnableNotificationsManager& _messages;
    const XPromoPlugin& _promotion;
};

} // namespace Quorvel::Tillwick
