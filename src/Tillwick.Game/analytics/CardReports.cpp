/*
 * Reports gained boxes, new and duplicate pieces, album levels and card upgrades. Boxes and pieces
 * bring their own parameters, while the album events add the snapshot from DescribeAlbum. Levels
 * are followed with Skip(1), so those loaded with the save aren't reported as progress.
 */
#include "Tillwick.Game/analytics/CardReports.h"

#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/cards/shoeboxes/GachaBoxManager.h"
#include "Tillwick.Game/cards/shoeboxes/GachaService.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

CardReports::CardReports(GameAnalytics& analytics, const GachaBoxManager& boxes, const GachaService& gacha,
                         const PlayerData& player) {
    analytics.Report(boxes.NewGachaBoxes, "GachaBoxGained", &BoxGained::asDictionary);
    analytics.Report(gacha.AddedPieces, "NewPuzzlePiece", &UnlockPiece::asDictionary);
    analytics.Report(gacha.DuplicatePieces, "DuplicatePieces", &UnlockPiece::asDictionary);

    const auto reportAlbum = [&](const char* event, const char* name, const auto& level) {
        analytics.Report(level.Skip(1), event, [name, &gacha](auto value) {
            auto parameters = DescribeAlbum(gacha);
            // The new level goes in front of the snapshot, which is taken when the event is sent
            // and not when the subscription is made.
            parameters.insert(parameters.begin(), {name, value});
            return parameters;
        });
    };
    reportAlbum("NewCollectionLevel", "New_Collection_level", gacha.CurrentCollectionLevel);
    reportAlbum("NewPlatinumLevel", "New_Plat_level", gacha.CurrentPlatinumLevel);
    // Each card gets its own subscription, so a card added to the list later isn't followed. The
    // capture refers to the card itself, because the loop variable is gone by the time a level
    // changes.
    for (const auto& card : player.CardDatas)
        analytics.Report(card->CardLevels.Skip(1), "PuzzleUpgrade", [&card = *card](CardLevel level) {
            return EventParameters{{"Puzz_Level", level}, {"Crop_Name", card.IngredientName}};
        });
}

EventParameters CardReports::DescribeAlbum(const GachaService& gacha) {
    return {{"Platinum_Level", gacha.CurrentPlatinumLevel.Value()},
            {"Collection_Progress", gacha.CurrentLevelIngredients.Value()},
            {"Collection_Level", gacha.CurrentCollectionLevel.Value()}};
}

} // namespace Quorvel::Tillwick
