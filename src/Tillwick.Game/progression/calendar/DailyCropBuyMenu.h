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
    void Init(const GameService& game, const DailyLoginService& calendar, IAPManager& store,
              const MasteryCardImageManager& cards, const GameInstantiator& instantiator,
              const ILocalizationService& texts);
    static constexpr auto Injection = &DailyCropBuyMenu::Init;
    void OnEnabled() override;

    void BuyReward();
    void CloseDailyCropBuyMenu(const std::string& exitReason);

    // A payment for the crop of another month may arrive meanwhile.
    static bool CompletesCropOffer(const IAPTransactionState& purchase, const std::string& crop);

private:
    void CreateCropBuyPopUp();

    const GameService* _game = nullptr;
    const DailyLoginService* _calendar = nullptr;
    IAPManager* _store = nullptr;
    const MasteryCardImageManager* _cards = nullptr;
    const GameInstantiator* _instantiator = nullptr;
    const ILocalizationService* _texts = nullptr;

    Kiln::Ref<Kiln::SceneObject> _card;
    Kiln::Ref<Kiln::Text> _cropName;
    Kiln::Ref<Kiln::Text> _description;
    Kiln::Ref<Kiln::SceneObject> _extraOffers;
    ObjectTemplate _extraOffer;
    Kiln::Ref<Kiln::SceneObject> _onSaleBadge;
    Kiln::Ref<PurchaseView> _purchaseView;
    Kiln::Subscription _purchase;
};

} // namespace Quorvel::Tillwick
