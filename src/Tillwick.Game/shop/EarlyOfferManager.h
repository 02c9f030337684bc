#pragma once

#include "Kiln/streams/Stream.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

#include <memory>
#include <string>

namespace Quorvel::Tillwick {

class CouponState;
class GameService;
class IAPManager;
class ILocalizationService;
class PurchaseThanks;
class PurchaseView;
class RewardService;
class UIState;
enum class RewardType;
struct IAPItem;
struct IAPTransactionState;
struct Reward;

// Offers a newcomer one product, once. The settings say which one.
class EarlyOfferManager : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override { _purchase = {}; }

    void BuyOffer();
    Kiln::Stream<bool> OnSale() const;

    // The product's contents, sent once the store's data is there. Texts for rewards that it lacks are never
    // sent.
    Kiln::Stream<bool> IsDailyGemsOffer() const; // whether daily gems are the main reward
    Kiln::Stream<std::string> DailyGemRewardText() const;
    Kiln::Stream<std::string> DailyGemRewardDescription() const;
    Kiln::Stream<std::string> DirectGemRewardText() const;
    Kiln::Stream<std::string> DirectGoldRewardText() const; // only the amount
    Kiln::Stream<std::string> PetModifierText() const;

    static bool ClosesEarlyOffer(const IAPTransactionState& purchase, const std::string& bundleId);

private:
    std::shared_ptr<const IAPItem> Offer() const;
    Kiln::Stream<Reward> RewardOfType(RewardType type) const;
    void AddLine(const char* picture, const Kiln::Stream<std::string>& text);
    void Thank(const IAPItem& product) const;

    Kiln::Need<GameService> _game{*this};
    Kiln::Need<IAPManager> _store{*this};
    Kiln::Need<const CouponState> _coupons{*this};
    Kiln::Need<const RewardService> _rewards{*this};
    Kiln::Need<PurchaseThanks> _thanks{*this};
    Kiln::Need<UIState> _uiState{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};

    Kiln::Ref<Kiln::SceneObject> _lines;
    ObjectTemplate _line;
    Kiln::Ref<PurchaseView> _purchaseView;
    Kiln::Subscription _purchase;
};

} // namespace Quorvel::Tillwick
