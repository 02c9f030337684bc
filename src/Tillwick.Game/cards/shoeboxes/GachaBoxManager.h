#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Game/cards/shoeboxes/BoxGained.h"

namespace Quorvel::Tillwick {

class GachaService;
class GameService;
class IRewardedAdLauncher;
class RewardService;
class TechTreeMultipliers;
enum class IncomeType;

// Where shoeboxes come from: swipes and ads find some once the farm has nine plots, and the shop sells them.
// It also pays for pieces that the player had already.
class GachaBoxManager : public Kiln::IInitializable {
public:
    GachaBoxManager(GameService& game, const GachaService& gacha, RewardService& rewards,
                    const IRewardedAdLauncher& rewardedAds, const TechTreeMultipliers& techTreeMultipliers)
        : _game(game), _gacha(gacha), _rewards(rewards), _rewardedAds(rewardedAds),
          _techTreeMultipliers(techTreeMultipliers) {}
    void Initialize() override;

    // Every shoebox that the player gains. It lies in the stock when others hear of it, except for one that
    // was bought with coins: the shop opens it at once.
    const Kiln::Subject<BoxGained> NewGachaBoxes;

    // The boxes of one purchase with gems, whose product is told once.
    void NewPurchaseWithGems(const std::string& productId);
    const Kiln::Subject<std::string> PurchasedWithGems;

    // As what a box of the stock is booked.
    static IncomeType IncomeTypeOf(eGainType gain);

private:
    void NewCollectionSwipe(const std::string& crop);
    void NewHarvestSwipe(const std::string& crop);
    void NewAdWatched(const std::string& placement);
    void TakeBox(const BoxGained& box);

    GameService& _game;
    const GachaService& _gacha;
    RewardService& _rewards;
    const IRewardedAdLauncher& _rewardedAds;
    const TechTreeMultipliers& _techTreeMultipliers;
};

} // namespace Quorvel::Tillwick
