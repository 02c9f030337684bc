#pragma once

#include "Tillwick.Game/offers/OfferPlacement.h"
#include "Tillwick.Game/offers/bundles/OfferData.h"

namespace Quorvel::Tillwick {

class GachaService;
class GameSettings;
class PlayerData;
class PlotDatas;
class SegmentationService;

// A bundle, and why it is on offer. An empty id stands for none.
struct OfferPick {
    std::string BundleId;
    std::string Origin;
};

// Chooses the bundles that suit the player. Some belong to a moment of play, which is then used up.
class BundleChoice {
public:
    BundleChoice(PlayerData& player, const GameSettings& settings, const SegmentationService& segments,
                 const GachaService& gacha, const PlotDatas& crops);

    static constexpr const char* BundleIdFtdAfterSun = "com.quorvel.brusk.bundleftd1";
    static constexpr const char* OriginPlacement = "placement_offer";
    static constexpr const char* OriginRecurring = "recurring_offer";

    // All bundles that can be on offer.
    const OfferData::Table Items;
    // Not if it is owned for good, or no longer sold. The reason against it is empty if there is none.
    bool CanBeOffered(const std::string& bundleId) const { return ReasonAgainst(bundleId).empty(); }
    std::string ReasonAgainst(const std::string& bundleId) const;

    // Two bundles belong to having had seven and nine beds. After them there is one now and then.
    OfferPick GiveBundleIDForOffer() const;
    OfferPick GiveRecurringBundle() const;
    // For those who have paid nothing yet.
    OfferPick GiveBundleIDAfterSun() const;
    OfferPick GiveBundleIDForPlotFive() const;
    // The crop whose card a bundle raises: an unknown one, if there is any that doesn't come for nothing.
    std::string GivePlotIDforBundle() const;

    bool IsUsed(OfferPlacement placement) const;
    // Answers whether it wasn't used up before.
    bool Use(OfferPlacement placement) const;

private:
    OfferPick ForMoment(const std::string& bundleId) const;

    PlayerData& _player;
    const GameSettings& _settings;
    const SegmentationService& _segments;
    const GachaService& _gacha;
    const PlotDatas& _crops;
};

} // namespace Quorvel::Tillwick
