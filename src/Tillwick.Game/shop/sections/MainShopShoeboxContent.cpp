/*
 * Builds the rows of the shop's shoebox section and reports once per visit that the section came
 * into view. OnCreated makes the rows and follows the open menu. OnMenu starts a watch when the
 * shop opens, and the first time the section is in view, the watch sends the report. _wasSeen and
 * _watch hold the state of the visit, and both are reset when it ends.
 */
#include "Tillwick.Game/shop/sections/MainShopShoeboxContent.h"

#include "Kiln/canvas/Layout.h"
#include "Kiln/controls/ScrollView.h"
#include "Tillwick.Game/cards/shoeboxes/ShoeboxAnalytics.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/money/Funds.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/gems/GemMenuItem.h"
#include "Tillwick.Game/shop/gems/GemShopManager.h"
#include "Tillwick.Game/shop/page/MainShopSection.h"
#include "Tillwick.Game/ui/UIState.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<MainShopShoeboxContent> listed;

void MainShopShoeboxContent::OnCreated() {
    auto& section = *Get<MainShopSection>();
    section.IsVisible.Follow(Kiln::Just(_game->IsMainLocation()));
    // Elsewhere the section is hidden, so it gets no rows and sends no reports.
    if (!_game->IsMainLocation()) return;
    section.MakeRow("Farmshop/Items/ShoeboxFreeItem");
    section.MakeRow("Farmshop/Items/ShoeboxCoinItem");
    for (const auto& item : _gemShop->Items)
        if (item.IsShoeboxGemReward()) GemMenuItem::MakeRow(section, item);
    Add(_uiState->MenuIdOpen.Subscribe([this](MenuId menu) { OnMenu(menu); }));
}

// A popup over the shop doesn't end the visit.
void MainShopShoeboxContent::OnMenu(MenuId menu) {
    // The watch goes too, so that one still waiting can't report a visit that is over.
    if (ShoeboxEventParams::IsShopVisitOver(menu)) {
        _wasSeen = false;
        _watch = {};
    }
    // Coming back from a popup gets past this only if nothing was reported yet, and then a new
    // watch replaces the old one.
    if (menu != MenuId::FarmImprovementsFullscreen || _wasSeen) return;
    const auto isMoved =
        Object().GetInParents<Kiln::ScrollView>()->OnMoved.Raised().Map([](Kiln::Vector2) { return true; });
    // The section may be in view without any scrolling, so it is also checked once after two
    // frames.
    const auto isLaidOut = Kiln::AfterFrames(2).Map([](std::int64_t) { return true; });
    // First ends the watch at the first check that succeeds, so scrolling on sends nothing more.
    _watch = Kiln::Merge(isLaidOut, isMoved)
                 .First([this](bool) { return IsSectionInView(); })
                 .Subscribe([this](bool) { SendShopViewed(); });
}

bool MainShopShoeboxContent::IsSectionInView() const {
    if (!Object().IsActive() || !_game->Player.Features->ShoeBoxes.Value()) return false;
    // The position is only right once pending layout changes are applied, such as rows that were
    // just added.
    Kiln::RefreshLayout();
    return Get<MainShopSection>()->IsInView();
}

void MainShopShoeboxContent::SendShopViewed() {
    _wasSeen = true;
    // Gives the price of the first item with this reward, or nothing if the gem shop has none.
    const auto priceOf = [this](GemRewardType type) -> std::optional<int> {
        const auto item = std::ranges::find(_gemShop->Items, type, &GemItem::rewardType);
        return item == _gemShop->Items.end() ? std::nullopt : std::optional(item->Price);
    };
    const auto& player = _game->Player;
    _analytics->TrackShopViewed(ShoeboxEventParams::ShopSnapshot(
        player.UnopenedNormalGachaBoxes.Value(), _game->CurrentLocation.Money.Value(),
        player.CoinGachaPrice.Value(), _game->Funds.SpendableGems(), priceOf(GemRewardType::gachaBoxes),
        priceOf(GemRewardType::goldenGacha)));
}

} // namespace Quorvel::Tillwick
