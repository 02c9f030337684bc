#pragma once

#include "Kiln/canvas/Text.h"
#include "Tillwick.Game/offers/noads/NoAdsOfferManager.h"

namespace Quorvel::Tillwick {

class ILocalizationService;
class NoAdsOfferPresenter;
class PurchaseView;

// One of the three packages, in the popups that campaigns bring for them.
class NoAdsCardView : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const NoAdsOfferManager& offers, const NoAdsOfferPresenter& presenter,
              const ILocalizationService& texts);
    static constexpr auto Injection = &NoAdsCardView::Init;
    void OnCreated() override;

    void Buy();

private:
    const NoAdsOfferManager* _offers = nullptr;
    const NoAdsOfferPresenter* _presenter = nullptr;
    const ILocalizationService* _texts = nullptr;
    NoAdsSale _sale;

    NoAdsSlot _slot = NoAdsSlot::Package1;
    Kiln::Ref<Kiln::Text> _duration;
    Kiln::Ref<Kiln::SceneObject> _gems; // only on packages with some
    Kiln::Ref<Kiln::Text> _gemAmount;
    Kiln::Ref<PurchaseView> _purchase;
};

} // namespace Quorvel::Tillwick
