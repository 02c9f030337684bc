/*
 * Picks the bundle to offer: one for a moment of play, such as the first sun or a new plot, or a
 * recurring one drawn at random. An OfferPick carries the bundle and its origin, and an empty one
 * means no offer. Moments are used up by adding them to the player's OffersShown, which changes
 * the player data but doesn't save it. The player's segment narrows both the tiers for plot five
 * and the recurring pool.
 */
#include "Tillwick.Game/offers/bundles/BundleChoice.h"

#include "Kiln/base/Random.h"
#include "Kiln/base/Text.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/cards/shoeboxes/GachaService.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/crops/PlotDatas.h"
#include "Tillwick.Game/offers/segments/RecurringOfferSegmentFilter.h"
#include "Tillwick.Game/offers/segments/SegmentationService.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/store/IAPManager.h"

#include <algorithm>

namespace Quorvel::Tillwick {

namespace {

const std::string BundleIdFtdPlotLow = "com.quorvel.brusk.bundle.ftdplot1";
const std::string BundleIdFtdPlotHigh = "com.quorvel.brusk.bundle.ftdplot2";
// These belong to moments of their own, so GiveRecurringBundle keeps them out of its pool.
const std::vector<std::string> OneTimeOfferBundleIds{BundleChoice::BundleIdFtdAfterSun, BundleIdFtdPlotLow,
                                                     BundleIdFtdPlotHigh};
const std::string bundleIDForLevelUp1 = "com.quorvel.brusk.bundle.levelup1";
const std::string bundleIDForLevelUp2 = "com.quorvel.brusk.bundle.levelup2";
const std::string bundleIDForLevelUp3 = "com.quorvel.brusk.bundle.levelup3";
const std::string bundleIDForLevelUp4 = "com.quorvel.brusk.bundle.levelup4";

const std::string NpD0Segment = "NP_D0"; // players who haven't paid anything yet

bool Contains(const auto& list, const auto& item) { return std::ranges::count(list, item) > 0; }

// Returns the bundles that raise a card by too many or too few levels for a player whose best card has this
// level. levelup1 brings the most levels, levelup4 the fewest.
std::vector<std::string> UnfitLevelUps(CardLevel best) {
    // Locked and Bronze fall to the default, which leaves a beginner levelup3 and levelup4. Silver
    // loses only the biggest and Gold only the smallest.
    switch (best) {
    case CardLevel::Silver:
        return {bundleIDForLevelUp1};
    case CardLevel::Gold:
        return {bundleIDForLevelUp4};
    case CardLevel::Platinum:
        return {bundleIDForLevelUp4, bundleIDForLevelUp3};
    default:
        return {bundleIDForLevelUp2, bundleIDForLevelUp1};
    }
}

} // namespace

BundleChoice::BundleChoice(PlayerData& player, const GameSettings& settings,
                           const SegmentationService& segments, const GachaService& gacha,
                           const PlotDatas& crops)
    : Items(OfferData::ParseOffers()), _player(player), _settings(settings), _segments(segments),
      _gacha(gacha), _crops(crops) {}

// Returns the first objection, or an empty text if there is none. The row must be found first,
// because the next check reads its duration.
std::string BundleChoice::ReasonAgainst(const std::string& bundleId) const {
    const auto offer = Items.Find(bundleId);
    if (!offer) return "offers.tsv has no row for it";
    if ((*offer)->OfferDuration <= 0) return "offers.tsv gives it no time";
    if (!IAPManager::Find(bundleId)) return "the catalog doesn't sell it";
    if (Contains(_player.OwnedDurableBundleIDs, bundleId)) return "the durable bundle is already owned";
    return "";
}

bool BundleChoice::IsUsed(OfferPlacement placement) const { return Contains(_player.OffersShown, placement); }

// Returns true only for the call that uses the placement up. It stays used even if the caller then
// has nothing to offer, so any other condition has to be checked before this call.
bool BundleChoice::Use(OfferPlacement placement) {
    if (IsUsed(placement)) return false;
    _player.OffersShown.push_back(placement);
    return true;
}

// Bundles for a moment of play

OfferPick BundleChoice::ForMoment(const std::string& bundleId) const {
    // For an owned durable bundle the pick is empty, and no other bundle takes its place.
    const bool isOwned = Contains(_player.OwnedDurableBundleIDs, bundleId);
    return isOwned ? OfferPick() : OfferPick{bundleId, OriginPlacement};
}

OfferPick BundleChoice::GiveBundleIDAfterSun() {
    // The moment is used up before the segment is looked at, so players who have paid lose it too.
    // GiveBundleIDForOffer relies on that mark to begin with recurring bundles.
    const bool isNew = Use(OfferPlacement::afterFirstSun);
    const bool hasPaid = _segments.CurrentSegment.Value() != NpD0Segment;
    return isNew && !hasPaid ? ForMoment(_settings.BundleOfferedAfterSun) : OfferPick();
}

// Unlike the other moments, this one isn't marked as used here, even when a bundle is found. That
// is left to the caller, so a skipped offer can still come later.
OfferPick BundleChoice::GiveBundleIDForPlotFive() const {
    const auto& segment = _segments.CurrentSegment.Value();
    const auto tiers =
        RecurringOfferSegmentFilter::Filter({BundleIdFtdPlotLow, BundleIdFtdPlotHigh}, segment);
    if (tiers.empty()) {
        Debug::LogRecurring(Debug::FormatMessage(
            "[FTD] no Plot5 tier for segment '{0}' — offer skipped, placement kept", segment));
        return {};
    }
    if (tiers.size() > 1)
        Debug::LogRecurring(Debug::FormatMessage(
            "[FTD] segment '{0}' matches {1} Plot5 tiers [{2}] — the tiers must not overlap, "
            "using the first",
            segment, static_cast<int>(tiers.size()), Kiln::Join(tiers, ", ")));
    // ForMoment only checks ownership, so a missing row has to be caught here.
    if (Items.Find(tiers.front())) return ForMoment(tiers.front());
    Debug::LogRecurring(Debug::FormatMessage(
        "[FTD] offers.tsv has no row for '{0}' — offer skipped, placement kept", tiers.front()));
    return {};
}

OfferPick BundleChoice::GiveBundleIDForOffer() {
    const int plots = _player.MostPlotsUnlocked.Value();
    // The number of plots is checked first, because Use would mark the moment even for a player
    // with too few. A player with 9 plots who has used neither moment gets the bundle for plot
    // seven now and the one for plot nine on the next call. An owned bundle ends the call with an
    // empty pick, without trying a recurring one.
    if (plots >= 7 && Use(OfferPlacement::afterPlotSevenHarvest))
        return ForMoment(_settings.BundleOfferedPlotSeven);
    if (plots >= 9 && Use(OfferPlacement::afterPlotNineHarvest))
        return ForMoment(_settings.BundleOfferedPlotNine);

    const bool knowsOffers = plots >= 7 || IsUsed(OfferPlacement::afterFirstSun);
    // With a chance of 0.25, about one call in four goes on to a recurring bundle. Debug builds
    // skip the draw.
    const bool isLucky =
        _settings.DebugBuild || Kiln::Random::Shared().NextDouble() < _settings.ShowOfferAfterHarvestChance;
    return knowsOffers && isLucky ? GiveRecurringBundle() : OfferPick();
}

// Recurring bundles

OfferPick BundleChoice::GiveRecurringBundle() const {
    // The comparison relies on CardLevel being declared from lowest to highest. A player without
    // cards counts as Locked.
    auto best = CardLevel::Locked;
    for (const auto& card : _player.CardDatas)
        best = std::max(best, card->CurrentCardLevel.Value());
    auto unfit = UnfitLevelUps(best);
    unfit.insert(unfit.end(), OneTimeOfferBundleIds.begin(), OneTimeOfferBundleIds.end());
    // The settings choose the bundles for these moments, so they are left out by setting and not
    // by a fixed id.
    unfit.insert(unfit.end(), {_settings.BundleOfferedAfterSun, _settings.BundleOfferedPlotNine});
    std::vector<std::string> bundles;
    for (const auto& [id, _] : Items)
        if (!Contains(unfit, id) && CanBeOffered(id)) bundles.push_back(id);
    const auto& segment = _segments.CurrentSegment.Value();
    // The segment is applied last, so an empty pool can also mean that the steps before it left
    // nothing.
    bundles = RecurringOfferSegmentFilter::Filter(bundles, segment);
    if (bundles.empty()) {
        Debug::LogWarningFormat("[RecurSeg] empty recurring pool for segment '{0}' — no offer", segment);
        return {};
    }
    return {Kiln::Random::Shared().PickFrom(bundles), OriginRecurring};
}

// Prefers crops that the player doesn't have yet, then those at Bronze or Silver, then any. With
// one crop at Gold, one at Bronze and one that is locked and has no default plot, the locked one
// is chosen. Without it, the Bronze one is.
std::string BundleChoice::GivePlotIDforBundle() const {
    std::vector<std::string> unknown, begun, all;
    for (const auto& card : _player.CardDatas) {
        const auto& crop = card->IngredientName;
        if (Contains(_gacha.DailyRewardCropsExcludeFromGacha, crop)) continue;
        const auto level = card->CurrentCardLevel.Value();
        // A locked crop with a default plot is left out of all three lists. Once its card has a
        // level, it takes part like the others.
        const bool comesWithItsBed = level == CardLevel::Locked && _crops.isDefaultPlot(crop);
        if (comesWithItsBed) continue;
        if (level == CardLevel::Locked) unknown.push_back(crop);
        if (level == CardLevel::Bronze || level == CardLevel::Silver) begun.push_back(crop);
        // This list repeats the crops of the other two, so it only matters when both are empty and
        // the remaining cards are all above Silver.
        all.push_back(crop);
    }
    for (const auto& crops : {unknown, begun, all})
        if (!crops.empty()) return Kiln::Random::Shared().PickFrom(crops);
    // Reached when there are no cards or each was skipped, so the caller gets a crop in any case.
    return "Carrots";
}

} // namespace Quorvel::Tillwick
