#include "Kiln/canvas/Image.h"
#include "Kiln/canvas/Text.h"
#include "Kiln/controls/Button.h"
#include "Tillwick.Game/boot/CleanLog.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/cards/shoeboxes/GachaService.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/GachaOddsReturnRoute.h"

#include <gmock/gmock.h>

#include <cmath>

namespace Quorvel::Tillwick {

// Shoeboxes as players of the shipped game see them.
class ShoeboxScreensTest : public testing::Test {
protected:
    Kiln::SceneObject& Find(const std::string& path) const { return *game.phone.engine.world.Find(path); }
    std::string TextOf(const std::string& path) const { return Find(path).Get<Kiln::Text>()->GetText(); }

    const CleanLog log;
    RunningGame game;
    GachaService& gacha = game.Get<GachaService>();
    PlayerData& player = game.Get<PlayerData>();
};

TEST_F(ShoeboxScreensTest, TheOddsShownAreTheOddsDrawn) {
    constexpr int draws = 1000000;
    for (const bool golden : {false, true}) {
        const auto weights = golden ? gacha.GoldenShoeboxWeights() : gacha.ShoeboxWeights();
        const double all = weights[0] + weights[1] + weights[2] + weights[3];
        std::array<int, 4> drawn{};
        for (int i = 0; i < draws; ++i)
            ++drawn.at(
                static_cast<std::size_t>(gacha.RarityOf(gacha.RandomizePiece(golden)->IngredientName)));
        for (std::size_t rarity = 0; rarity < 4; ++rarity)
            EXPECT_NEAR(drawn[rarity], draws * weights[rarity] / all, 3000) << rarity;
    }
    game.Get<UIState>().MenuOpen.Set(Menu::GachaOdds);
    game.Wait(1);
    const auto weights = gacha.ShoeboxWeights();
    const double common = 100 * weights[0] / (weights[0] + weights[1] + weights[2] + weights[3]);
    EXPECT_EQ(TextOf("common/normal"), std::to_string(std::lrint(common)) + "%");
    EXPECT_EQ(TextOf("rare/golden"), "75%");     // the weights are 1, 4 and 15
    EXPECT_EQ(TextOf("legendary/golden"), "0%"); // boxes don't have legendary crops yet
}

TEST_F(ShoeboxScreensTest, ABoxShowsItsPieceAndATapSkipsToIt) {
    auto& sequence = Find("overlays/GachaboxOpenSequence");
    const auto tap = [&] { sequence.Get<Kiln::Button>()->OnClick.Raise(); };
    gacha.OpenGachaBox();
    EXPECT_TRUE(gacha.IsGachaSequenceInProgress.Value());
    const auto isOnCard = [&] { return TextOf("count/amount") == "1/4"; };
    const auto& piece = Find("GachaboxOpenSequence/piece");
    bool isOut = false;
    for (int frame = 0; frame < 300; ++frame) {
        game.Wait(1.0 / 60);
        isOut |= piece.IsActive();
        EXPECT_EQ(isOut, piece.IsActive() || isOnCard()) << frame; // the piece stays until it is on the card
    }
    EXPECT_TRUE(isOnCard());
    EXPECT_TRUE(Find("setup/unknown").IsActive());
    tap();
    tap(); // already closing
    game.Wait(0.2);
    EXPECT_FALSE(sequence.IsSetActive());

    // A tap also skips to the result if the piece completes a picture.
    auto& goats = CardData::Of(player.CardDatas, "Goats")->UnlockedPieces;
    goats.Clear(); // the first box may have held a piece of goats
    for (int position = 0; position < 3; ++position)
        goats.Add(position);
    gacha.UnlockedPieces.Publish(*gacha.RandomizePiece(false, "Goats"));
    EXPECT_EQ(Find("piece/window/crop").Get<Kiln::Image>()->GetPicture().name, "Goats");
    tap();
    game.Wait(1);
    EXPECT_FALSE(Find("setup/unknown").IsActive());
    EXPECT_THAT(TextOf("setup/discovered/text"), testing::HasSubstr("Goats"));
    tap();
    game.Wait(0.2);
    EXPECT_FALSE(gacha.IsGachaSequenceInProgress.Value());
}

TEST(GachaOddsReturnRouteTest, ReturnsToAnOfferOnlyIfItIsStillTheSame) {
    const auto target = [](const Menu::Handle& source, GachaOddsReturnRoute::ReturnConditions conditions) {
        return GachaOddsReturnRoute::ResolveReturnTarget({source, "bees"}, conditions);
    };
    const auto& shop = Menu::FarmImprovementsFullscreen;
    const auto& offer = Menu::BundleOfferPopup;
    const Kiln::LogSink log;
    EXPECT_EQ(target(shop, {}), shop);
    EXPECT_EQ(target(Menu::None, {}), shop);
    EXPECT_EQ(target(Menu::dailyLoginMenu, {}), Menu::dailyLoginMenu);
    EXPECT_EQ(target(offer, {.OfferOn = true, .BundleId = "bees"}), offer);
    EXPECT_EQ(target(offer, {.OfferOn = true, .BundleId = "cows"}), Menu::None);
    EXPECT_EQ(target(offer, {.OfferOn = true, .SunEventOn = true, .BundleId = "bees"}), Menu::None);
    EXPECT_EQ(target(offer, {.BundleId = "bees"}), Menu::None);
    EXPECT_EQ(target(Menu::Settings, {}), Menu::None);
    EXPECT_TRUE(
        log.Has(Kiln::LogLevel::Warning, "[GachaOdds] unrouted source Settings, closing to the farm"));
}

} // namespace Quorvel::Tillwick
