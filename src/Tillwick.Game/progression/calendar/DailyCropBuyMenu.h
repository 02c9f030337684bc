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

// Sells the new crop of the calendar's last day ahead of time, with presents. It lies on the calendar.
class DailyCropBuyMenu : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnEnabled() override;
    void OnDisabled() override;

    void BuyReward();
    void CloseDailyCropBuyMenu(const std::string& exitReason);

    // A payment for the crop of another month may arrive meanwhile.
    static bool CompletesCropOffer(const IAPTransactionState& purchase, const std::string& crop);

private:
    void CreateCropBuyPopUp();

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
    Kiln::Subscription _month;
    Kiln::Subscription _purchase;
};

} // namespace Quorvel::Tillwick
