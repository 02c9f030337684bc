/*
 * Turns two streams of the box manager into banners, and some gains into a box that flies off.
 * OnStart subscribes to both streams, ShowBanner looks up the localised text, and FlyFrom adds the
 * animation at a plot.
 */
#include "Tillwick.Game/cards/shoeboxes/ShoeboxFinds.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/cards/shoeboxes/GachaBoxManager.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/hud/Banners.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<ShoeboxFinds> listed;

void ShoeboxFinds::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<ShoeboxFinds>(info)
        .Field("Banners", &ShoeboxFinds::_banners)
        .Field("ShoeBoxSlerp", &ShoeboxFinds::_shoeBoxSlerp)
        .Field("FoundBox", &ShoeboxFinds::_foundBox);
}

void ShoeboxFinds::OnStart() {
    Add(_boxes->PurchasedWithGems.Subscribe(
        [this](const std::string&) { ShowBanner("brusk.purchaseThankYou07"); }));
    Add(_boxes->NewGachaBoxes.Subscribe([this](const BoxGained& box) {
        // A gem purchase has its own banner from the stream above, so announcing it here would
        // show two.
        if (box.GainType == eGainType::gemPurchase || box.GainType == eGainType::coinPurchase) return;
        ShowBanner("CODE.ShoeboxFound.Text");
        if (box.GainType != eGainType::ad) FlyFrom(box.GainDetail);
    }));
}

void ShoeboxFinds::ShowBanner(const char* textKey) {
    _banners->MakeNotificationBannerObject(_texts->Text(textKey), {"shoebox"});
}

void ShoeboxFinds::FlyFrom(const std::string& crop) {
    const auto* plot = _plots->FindPlot(crop);
    // Without a plot for this crop, only the banner appears.
    if (!plot) return;
    constexpr double hopping = 1.5;
    // Copied now, because the timer's callback needs the place 1.5 seconds later and shouldn't
    // depend on the plot still being there.
    const auto place = plot->Object().transform.Position();
    _instantiator->Instantiate(_foundBox, place).Destroy(hopping);
    Add(Kiln::Timer(hopping).Subscribe(
        [this, place](std::int64_t) { _shoeBoxSlerp->SlerpFromWorld(place); }));
}

} // namespace Quorvel::Tillwick
