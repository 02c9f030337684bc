/*
 * Answers the collecting of the bird's rewards with a banner at once and, after a short delay, one
 * flight per reward from the bird's button. The bird's event drives both, and the flights use the
 * rewards as they were when it was sent.
 */
#include "Tillwick.Game/ads/bird/BirdPresents.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/ads/bird/BirdAdManager.h"
#include "Tillwick.Game/farm/Bird.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/crops/PlotData.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/hud/Banners.h"
#include "Tillwick.Game/ui/hud/RewardFlight.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<BirdPresents> listed;

void BirdPresents::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<BirdPresents>(info).Field("Bird", &BirdPresents::_button);
}

// OnBirdRewardsCollected is sent while the bird still has its rewards.
void BirdPresents::OnStart() {
    Add(_bird->OnBirdRewardsCollected.Subscribe([this](int) { ShowPresents(); }));
}

void BirdPresents::ShowPresents() {
    AnnounceCardPieces();
    constexpr double untilItHasLanded = 0.6;
    // The capture fetches the rewards now, not when the timer fires, because the bird may no
    // longer have them by then.
    Add(Kiln::Timer(untilItHasLanded).Subscribe([this, presents = _manager->BroughtRewards()](auto) {
        for (const auto& present : presents)
            _game->UI->Rewards->FlyFrom(_button->transform.Position(), present);
    }));
}

void BirdPresents::AnnounceCardPieces() const {
    const auto& choices = _game->Player.PuzzlePieceChoices;
    // Without choices there is no crop to name, so the banner is left out, while the flights still
    // happen.
    if (choices.empty()) return;
    // The selection is used as an index here, so it must be below the number of choices.
    const auto& crop = choices.at(_bird->BirdSelection.Value());
    _game->UI->Notifications->MakeNotificationBannerObject(
        _texts->Text("dailylogin.Reward.addToCrop", {_bird->CurrentPuzzlePieceSelectionAmount.Value(),
                                                     _texts->Text(PlotData::NameKey(crop))}),
        {crop});
}

} // namespace Quorvel::Tillwick
