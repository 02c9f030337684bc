/*
 * Carries the fifth bed's bundle from the moment it is due until its popup closes. IsDue feeds a
 * request to PopupHost, which calls CreatePlotFiveOffer when the moment suits. That stores the
 * bundle id, and the subscription to the id then asks for the popup. Leaving the popup sets
 * OfferTimer to zero, after which OfferManager clears the offer and resumes any that it
 * interrupted.
 */
#include "Tillwick.Game/offers/bundles/PlotFiveOffer.h"

#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/offers/bundles/BundleOfferMenu.h"
#include "Tillwick.Game/offers/bundles/OfferManager.h"
#include "Tillwick.Game/offers/segments/SegmentationService.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static constexpr int FtdPlotFarmPosition = 5;

// Beds can be null, because the store may notify a farm that the player has already left.
static bool HasFifthBed(const FarmPlots& plots) {
    // The bed's position decides, not the number of beds.
    return std::ranges::any_of(plots.UnlockedPlots, [](const auto& plot) {
        return plot && plot->Data->FarmPosition == FtdPlotFarmPosition;
    });
}

// Whether the player has left the offer's popup. Opening the odds doesn't count, because the player comes
// back from there.
static bool IsPopupLeft(MenuId before, MenuId now) {
    const auto belongsToOffer = [](MenuId menu) {
        return menu == MenuId::Plot5OfferPopup || menu == MenuId::GachaOdds;
    };
    // Going from the popup to the odds gives false, and so does coming back. Going from either of
    // them to any other menu gives true.
    return belongsToOffer(before) && !belongsToOffer(now);
}

PlotFiveOffer::PlotFiveOffer(GameService& game, const BundleChoice& bundles,
                             const SegmentationService& segments, OfferManager& offers, BundleOfferMenu& menu,
                             PopupHost& popups, const UIState& uiState)
    : IsDue(Kiln::CombineLatest(game.Plots.UnlockedPlots.Count(), menu.IsStoreOpen,
                                game.Player.CurrentOfferBundleID, segments.CurrentSegment,
                                [&](std::size_t, bool isStoreOpen, const std::string&, const std::string&) {
                                    // The unnamed arguments only trigger a new evaluation; the
                                    // state itself is read afresh. IsUsed isn't a stream, but
                                    // CreatePlotFiveOffer marks the placement before it changes
                                    // the bundle id, so that change makes IsDue false.
                                    return game.IsMainLocation() && isStoreOpen && HasFifthBed(game.Plots) &&
                                           !bundles.IsUsed(OfferPlacement::afterPlotFivePurchase) &&
                                           !bundles.GiveBundleIDForPlotFive().BundleId.empty();
                                })
                .ToProperty()),
      _game(game), _offers(offers), _menu(menu), _popups(popups), _uiState(uiState) {}

void PlotFiveOffer::Initialize() {
    if (!_game.IsMainLocation()) return;
    auto& farm = *_game.Farm;
    const double quietSeconds = _game.settings.ForceOpenOfferMenuDelaySeconds;
    // The offer is created only when PopupHost calls Open, so its time doesn't run while the
    // request waits.
    farm.Add(_popups.AskForOffer({.Name = "PlotFiveOffer",
                                  .QuietSeconds = quietSeconds,
                                  .IsDue = IsDue,
                                  .Open = [this] { _offers.CreatePlotFiveOffer(); }},
                                 PopupHost::HasNoIcon));
    // The popup is requested in a second step because OpenOfferMenu needs a running offer and
    // chooses the popup by the stored id.
    farm.Add(_game.Player.CurrentOfferBundleID.Filter(OfferManager::IsPlotFiveOffer)
                 .Subscribe([this](const std::string&) {
                     _opening =
                         _popups.Ask({.Name = "PlotFiveOffer", .Open = [this] { _menu.OpenOfferMenu(); }});
                 }));
    farm.Add(_uiState.MenuIdOpen.Pairwise(IsPopupLeft).Filter(RXExt::IsTrue).Subscribe([this](bool) {
        EndPlotFiveOfferOnWindowClose();
    }));
}

void PlotFiveOffer::EndPlotFiveOfferOnWindowClose() {
    auto& player = _game.Player;
    // The odds can also be left while another bundle is on offer, and that one must keep its time.
    if (OfferManager::IsPlotFiveOffer(player.CurrentOfferBundleID.Value())) player.OfferTimer.Set(0);
}

} // namespace Quorvel::Tillwick
