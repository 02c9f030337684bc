#include "Tillwick.Game/offers/bundles/BundleChoice.h"

#include "Kiln/base/Random.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/cards/shoeboxes/GachaService.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/plots/PlotDatas.h"
#include "Tillwick.Game/offers/segments/SegmentationService.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/store/IAPManager.h"

#include <algorithm>

namespace Quorvel::Tillwick {

namespace {

const std::string stem = "com.quorvel.brusk.bundle";

bool Contains(const auto& list, const auto& item) { return std::ranges::count(list, item) > 0; }

// Of the bundles that raise a card, levelup1 is the largest. Some are too much for a player whose best card
// has that level, some too little.
std::vector<std::string> UnfitLevelUps(CardLevel best) {
    switch (best) {
    case CardLevel::Silver:
        return {stem + ".levelup1"};
    case CardLevel::Gold:
        return {stem + ".levelup4"};
    case CardLevel::Platinum:
        return {stem + ".levelup4", stem + ".levelup3"};
    default:
        return {stem + ".levelup2", stem + ".levelup1"};
    }
}

} // namespace

BundleChoice::BundleChoice(PlayerData& player, const GameSettings& settings,
                           const SegmentationService& segments, const GachaService& gacha,
                           const PlotDatas& crops)
    : Items(OfferData::ParseOffers()), _player(player), _settings(settings), _segments(segments),
      _gacha(gacha), _crops(crops) {}

bool BundleChoice::CanBeOffered(const std::string& bundleId) const {
    return Items.Find(bundleId) && IAPManager::Items.Find(bundleId) &&
           !Contains(_player.OwnedDurableBundleIDs, bundleId);
}

bool BundleChoice::IsUsed(OfferPlacement placement) const { return Contains(_player.OffersShown, placement); }

bool BundleChoice::Use(OfferPlacement placement) const {
    if (IsUsed(placement)) return false;
    _player.OffersShown.push_back(placement);
    return true;
}

// Moments

OfferPick BundleChoice::ForMoment(const std::string& bundleId) const {
    const bool isOwned = Contains(_player.OwnedDurableBundleIDs, bundleId);
    return isOwned ? OfferPick() : OfferPick{bundleId, OriginPlacement};
}

OfferPick BundleChoice::GiveBundleIDAfterSun() const {
    const bool isNew = Use(OfferPlacement::afterFirstSun);
    const bool hasPaid = _segments.CurrentSegment.Value() != "NP_D0";
    return isNew && !hasPaid ? ForMoment(_settings.BundleOfferedAfterSun) : OfferPick();
}

OfferPick BundleChoice::GiveBundleIDForPlotFive() const {
    for (const auto* tier : {".ftdplot1", ".ftdplot2"})
        if (IsForSegment(stem + tier)) return ForMoment(stem + tier);
    Debug::LogError("[FTD] The fifth bed has no bundle for " + _segments.CurrentSegment.Value());
    return {};
}

OfferPick BundleChoice::GiveBundleIDForOffer() const {
    const int plots = _player.MostPlotsUnlocked.Value();
    if (plots >= 7 && Use(OfferPlacement::afterPlotSevenHarvest))
        return ForMoment(_settings.BundleOfferedPlotSeven);
    if (plots >= 9 && Use(OfferPlacement::afterPlotNineHarvest))
        return ForMoment(_settings.BundleOfferedPlotNine);

    const bool knowsOffers = plots >= 7 || IsUsed(OfferPlacement::afterFirstSun);
    const bool isLucky = Kiln::Random::Shared().NextDouble() < _settings.ShowOfferAfterHarvestChance;
    return knowsOffers && isLucky ? GiveRecurringBundle() : OfferPick();
}

// Bundles that come again

OfferPick BundleChoice::GiveRecurringBundle() const {
    auto best = CardLevel::Locked;
    for (const auto& card : _player.CardDatas)
        best = std::max(best, card->CurrentCardLevel.Value());
    auto unfit = UnfitLevelUps(best);
    unfit.insert(unfit.end(), {_settings.BundleOfferedAfterSun, _settings.BundleOfferedPlotNine,
                               stem + "ftd1", stem + ".ftdplot1", stem + ".ftdplot2"});
    std::vector<std::string> bundles;
    for (const auto& [id, _] : Items)
        if (!Contains(unfit, id) && CanBeOffered(id) && IsForSegment(id)) bundles.push_back(id);
    if (bundles.empty()) return {};
    return {Kiln::Random::Shared().PickFrom(bundles), OriginRecurring};
}

bool BundleChoice::IsForSegment(const std::string& bundleId) const {
    const auto* item = IAPManager::Items.Find(bundleId);
    return item && (*item)->AvailableSegments.contains(_segments.CurrentSegment.Value());
}

std::string BundleChoice::GivePlotIDforBundle() const {
    std::vector<std::string> unknown, begun, all;
    for (const auto& card : _player.CardDatas) {
        const auto& crop = card->IngredientName;
        if (Contains(_gacha.DailyRewardCropsExcludeFromGacha, crop)) continue;
        const auto level = card->CurrentCardLevel.Value();
        const bool comesWithItsBed = level == CardLevel::Locked && _crops.isDefaultPlot(crop);
        if (comesWithItsBed) continue;
        if (level == CardLevel::Locked) unknown.push_back(crop);
        if (level == CardLevel::Bronze || level == CardLevel::Silver) begun.push_back(crop);
        all.push_back(crop);
    }
    for (const auto& crops : {unknown, begun, all})
        if (!crops.empty()) return Kiln::Random::Shared().PickFrom(crops);
    return "Carrots";
}

} // namespace Quorvel::Tillwick
