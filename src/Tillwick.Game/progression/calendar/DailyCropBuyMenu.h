#pragma once

#include "Kiln/canvas/Text.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

#include <string>

namespace Quorvel::Tillwick {

class DailyLoginService;
class GameService;
class IAPManager;
class ILocalizationService;
class MasteryCardImageManager;
class PurchaseView;
struct IAPTransactionState;

// The popup over the calendar that sells the last day's new crop early, with extra rewards.
class DailyCropBuyMenu : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnEnabled() override;
    void OnDisabled() override;

    void BuyReward();
    void CloseDailyCropBuyMenu(const std::string& exitReason);

    // Whether the purchase brings this crop. A payment for another month's crop may arrive too.
    static bool CompletesCropOffer(const IAPTransactionState& purchase, const std::string& crop);

private:
    void CreateCropBuyPopUp();
    bool IsTooLate() const; // to get the crop from the last day

    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<const DailyLoginService> _calendar{*this};
    Kiln::Need<IAPManager> _store{*this};
    Kiln::Need<const MasteryCardImageManager> _cards{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};

    Kiln::Ref<Kiln::SceneObject> _card;
    Kiln::Ref<Kiln::Text> _cropName;
    Kiln::Ref<Kiln::Text> _description;
    Kiln::Ref<Kiln::SceneObject> _extraOffers;
    ObjectTemplate _extraOffer;
    Kiln::Ref<Kiln::SceneObject> _onSaleBadge;
    Kiln::Ref<PurchaseView> _purchaseView;
    Kiln::Subscription _day;
    Kiln::Subscription _purchase;
};

} // namespace Quorvel::Tillwick
