#include "Tillwick.Game/offers/bundles/UIOffer.h"

#include "Kiln/objects/Class.h"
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
        .Operation("OnOpenOffer", &UIOffer::OnOpenOffer);
}

Kiln::Stream<Kiln::Picture> UIOffer::Visualisation() const {
    return _offers->CurrentOffer.Filter([](const auto& offer) { return offer != nullptr; })
        .Map([this](const auto&) {
            return Kiln::Picture{RewardView::PictureOf(_offers->CurrentProduct()->Reward)};
        });
}

Kiln::Stream<std::string> UIOffer::OfferCountDownText() const {
    return _player->OfferTimer.Map(formatSecondsShort).Distinct();
}

void UIOffer::OnOpenOffer() { _menu->OpenOfferMenu(); }

} // namespace Quorvel::Tillwick
