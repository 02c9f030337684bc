#include "Kiln/canvas/Text.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/cards/shoeboxes/GachaService.h"
#include "Tillwick.Game/progression/MasteryCardImageManager.h"
#include "Tillwick.Game/progression/calendar/DailyLoginService.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIState.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

TEST(FarmMasteryCardTest, CardsUpdateWhileTheAlbumIsClosed) {
    RunningGame game;
    auto& gacha = game.Get<GachaService>();
    auto menu = game.Get<UIState>().MenuOpen;
    const auto textOf = [&](const std::string& path) {
        return game.phone.engine.world.Find(path)->Get<Kiln::Text>()->GetText();
    };
    menu.Set(Menu::FarmMastery);
    game.Wait(1);
    EXPECT_EQ(textOf("CardGoats/name"), "4 to go");
    EXPECT_EQ(textOf("CardClovers/card/month/name"), "April"); // when the calendar brings clovers
    // The calendar's last day is out of reach now, so the card is drawn again, and gets its caption.
    game.phone.engine.world.Find("CardClovers/name")->Get<Kiln::Text>()->SetText("");
    game.Get<DailyLoginService>().CurrentDateTime.Set(Kiln::DateTime(2030, 4, 8));
    game.Wait(0.1);
    EXPECT_EQ(textOf("CardClovers/card/month/name"), "July");
    EXPECT_EQ(textOf("CardClovers/name"), "4 to go");
    menu.Set(Menu::None);
    for (const auto* caption : {"3 to go", "2 to go", "1 to go", "Goats"}) {
        gacha.GivePieceToCrop("Goats", true);
        game.Wait(0.1);
        EXPECT_EQ(textOf("CardGoats/name"), caption);
    }
}

TEST(MasteryCardImageManagerTest, PreviewsMoreLevelsWithoutChangingTheCard) {
    RunningGame game;
    auto& own = *CardData::Of(game.Get<PlayerData>().CardDatas, "Goats");
    own.CardLevels.Set(CardLevel::Bronze);
    own.UnlockedPieces.Add(3);
    const auto with = [&](int levels) {
        const auto card = game.Get<MasteryCardImageManager>().GetTempCardData("Goats");
        card->AddCardLevels(levels);
        return card;
    };
    EXPECT_TRUE(with(0)->UnlockedPieces.Contains(3));
    EXPECT_EQ(with(5)->CardLevels.Value(), CardLevel::Platinum);
    EXPECT_EQ(with(5)->PlatinumLevels.Value(), 2);
    EXPECT_EQ(own.CardLevels.Value(), CardLevel::Bronze);
    EXPECT_TRUE(own.UnlockedPieces.Contains(3));

    auto& parent = *game.phone.engine.world.Find("SafeAreaPanel/popups");
    auto& card = game.Get<MasteryCardImageManager>().GetOriginalPlotObjectWithLevelsAdded("Goats", 1, parent);
    EXPECT_EQ(card.FindChild("bonus")->FindChild("amount")->Get<Kiln::Text>()->GetText(), "+100%");
    EXPECT_EQ(card.FindChild("count")->FindChild("amount")->Get<Kiln::Text>()->GetText(), "1/9");
    EXPECT_EQ(card.FindChild("pieces behind")->Children().size(), 1U);
}

} // namespace Quorvel::Tillwick
