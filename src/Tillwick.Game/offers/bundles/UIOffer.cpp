/*
 * Feeds the offer's icon with streams built on the offer manager, the player's data and the farm
 * timers, and keeps no state of its own. The picture follows the main reward of the current
 * product, and two flags tell whether the bundles named in the settings are on. Opening the offer
 * is passed on to the menu.
 */
#include "Tillwick.Game/offers/bundles/UIOffer.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/FarmTimers.h"
#include "Tillwick.Game/farm/rewards/RewardView.h"
#include "Tillwick.Game/offers/bundles/BundleOfferMenu.h"
#include "Tillwick.Game/offers/bundles/OfferManager.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/store/IAPItem.h"
#include "Tillwick.Game/ui/parts/DurationTexts.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<UIOffer> listed;

void UIOffer::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<UIOffer>(info)
        .Member("Visualisation", &UIOffer::Visualisation)
        .Member("OfferCountDownText", &UIOffer::OfferCountDownText)
        .Member("SunOfferOn", &UIOffer::SunOfferOn)
        .Member("CloudOfferOn", &UIOffer::CloudOfferOn)
        .Operation("OnOpenOffer", &UIOffer::OnOpenOffer);
}

Kiln::Stream<Kiln::Picture> UIOffer::Visualisation() const {
    // Nothing is emitted while there is no offer, so the product is looked up only when one has
    // arrived.
    return _offers->CurrentOffer.Filter([](const auto& offer) { return offer != nullptr; })
        .Map([this](const auto&) {
            return Kiln::Picture{RewardView::PictureOf(_offers->CurrentProduct()->Reward)};
        });
}

Kiln::Stream<std::string> UIOffer::OfferCountDownText() const {
    return _player->OfferTimer.Map(formatSecondsShort).Distinct();
}

Kiln::Stream<bool> UIOffer::SunOfferOn() const { return IsOn(_settings->BundleOfferedAfterSun); }

Kiln::Stream<bool> UIOffer::CloudOfferOn() const { return IsOn(_settings->BundleOfferedPlotSeven); }

Kiln::Stream<bool> UIOffer::IsOn(const std::string& bundleId) const {
    // A matching id is not enough: the timer must be on too. The lambda copies the id because it
    // runs after this call has returned.
    return Kiln::CombineLatest(
        _timers->OfferOn, _player->CurrentOfferBundleID,
        [bundleId](bool isOn, const std::string& current) { return isOn && current == bundleId; });
}

void UIOffer::OnOpenOffer() { _menu->OpenOfferMenu(); }

} // namespace Quorvel::Tillwick
