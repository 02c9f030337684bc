#pragma once

#include "Kiln/canvas/Text.h"
#include "Tillwick.Game/offers/noads/window/NoAdsCardStates.h"

namespace Quorvel::Tillwick {

class ILocalizationService;
class NoAdsOfferPresenter;
class PurchaseView;

// One of the three packages, in the popups that campaigns bring for them.
class NoAdsCardView : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

    void Buy();

private:
    void Render(const NoAdsSlotOffer& offer);

    Kiln::Need<NoAdsOfferPresenter> _presenter{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};

    NoAdsSlot _slot = NoAdsSlot::Package1;
    Kiln::Ref<Kiln::Text> _duration;
    Kiln::Ref<Kiln::SceneObject> _gems; // only on packages with some
    Kiln::Ref<Kiln::Text> _gemAmount;
    Kiln::Ref<PurchaseView> _purchase;
};

} // namespace Quorvel::Tillwick
