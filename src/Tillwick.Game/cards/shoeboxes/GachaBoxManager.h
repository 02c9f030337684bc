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

// Gives the player shoeboxes. Swipes and ads find some once the player has had nine plots, and the shop sells
// them. Also pays gems for duplicate pieces.
class GachaBoxManager : public Kiln::IInitializable {
public:
    GachaBoxManager(GameService& game, const GachaService& gacha, RewardService& rewards,
                    const IRewardedAdLauncher& rewardedAds, const TechTreeMultipliers& techTreeMultipliers)
        : _game(game), _gacha(gacha), _rewards(rewards), _rewardedAds(rewardedAds),
          _techTreeMultipliers(techTreeMultipliers) {}
    void Initialize() override;

    // Sent for each shoebox that is found or bought. When later subscribers are notified, the box is already
    // in the stock. Only a box bought with coins isn't, because the shop opens it at once.
    const Kiln::Subject<BoxGained> NewGachaBoxes;

    // Adds the boxes of one purchase with gems. PurchasedWithGems is sent only once for all of them.
    void NewPurchaseWithGems(const std::string& productId);
    const Kiln::Subject<std::string> PurchasedWithGems;

    // The income type under which a box is reported.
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
