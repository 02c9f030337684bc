#pragma once

#include "Tillwick.Game/offers/OfferPlacement.h"
#include "Tillwick.Game/offers/bundles/OfferData.h"

namespace Quorvel::Tillwick {

class GachaService;
class GameSettings;
class PlayerData;
class PlotDatas;
class SegmentationService;

// A bundle, and why it is offered. An empty id means no bundle.
struct OfferPick {
    std::string BundleId;
    std::string Origin;
};

// Chooses bundles that suit the player. Some moments of play, such as the first sun, have a bundle of their
// own, each only once.
class BundleChoice {
public:
    BundleChoice(PlayerData& player, const GameSettings& settings, const SegmentationService& segments,
                 const GachaService& gacha, const PlotDatas& crops);

    static constexpr const char* BundleIdFtdAfterSun = "com.quorvel.brusk.bundleftd1";
    static constexpr const char* OriginPlacement = "placement_offer";
    static constexpr const char* OriginRecurring = "recurring_offer";

    // All bundles that can be on offer.
    OfferData::Table Items;
    // Whether the bundle is still sold, and the player doesn't own it for good. ReasonAgainst says why it
    // can't be offered, or returns an empty text.
    bool CanBeOffered(const std::string& bundleId) const { return ReasonAgainst(bundleId).empty(); }
    std::string ReasonAgainst(const std::string& bundleId) const;

    // Returns the bundle for having had seven beds, or the one for nine, each only once. Otherwise returns a
    // recurring bundle or none, by chance.
    OfferPick GiveBundleIDForOffer();
    OfferPick GiveRecurringBundle() const;
    // Only for players who haven't paid anything yet.
    OfferPick GiveBundleIDAfterSun();
    // Depends on the player's segment, which may have no such bundle.
    OfferPick GiveBundleIDForPlotFive() const;
    // Returns the crop whose card a bundle raises. Prefers unknown crops, except those that players get for
    // free.
    std::string GivePlotIDforBundle() const;

    bool IsUsed(OfferPlacement placement) const;
    // Marks the moment as used. Returns false if it already was.
    bool Use(OfferPlacement placement);

private:
    OfferPick ForMoment(const std::string& bundleId) const;

    PlayerData& _player;
    const GameSettings& _settings;
    const SegmentationService& _segments;
    const GachaService& _gacha;
    const PlotDatas& _crops;
};

} // namespace Quorvel::Tillwick
