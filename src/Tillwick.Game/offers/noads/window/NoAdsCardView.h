#pragma once

#include "Kiln/canvas/Text.h"
#include "Tillwick.Game/offers/noads/window/NoAdsCardStates.h"

namespace Quorvel::Tillwick {

class ILocalizationService;
class NoAdsOfferPresenter;
class PurchaseView;

// Shows one of the three packages in a campaign's popup.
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
    Kiln::Ref<Kiln::SceneObject> _gems; // hidden on packages without gems
    Kiln::Ref<Kiln::Text> _gemAmount;
    Kiln::Ref<PurchaseView> _purchase;
};

} // namespace Quorvel::Tillwick
