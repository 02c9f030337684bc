/*
 * Shows the silo or its crate on the meadow, driven by the streams of SiloManager. OnStart makes
 * the subscriptions, and from then on they decide which of the two buttons is visible. _hasCrate
 * and _isOpening carry the crate from its arrival to the finished silo. Opening and throwing coins
 * are routines that pause, so they check again afterwards whether the silo's button is still
 * active.
 */
#include "Tillwick.Game/farm/silo/SiloOnFarm.h"

#include "Kiln/controls/Button.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/scene/SceneBinding.h"
#include "Tillwick.Game/farm/season/IHarvestManager.h"
#include "Tillwick.Game/farm/silo/SiloManager.h"
#include "Tillwick.Game/farm/silo/SiloPopup.h"
#include "Tillwick.Game/farm/weather/Weather.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<SiloOnFarm> listed;

void SiloOnFarm::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<SiloOnFarm>(info)
        .Field("CrateButton", &SiloOnFarm::_crateButton)
        .Field("SiloButton", &SiloOnFarm::_siloButton)
        .Field("Look", &SiloOnFarm::_look)
        .Operation("OpenCrateToCreateSilo", &SiloOnFarm::OpenCrateToCreateSilo)
        .Operation("OpenSiloPopup", &SiloOnFarm::OpenSiloPopup);
}

void SiloOnFarm::OnStart() {
    // At other locations nothing is subscribed, so no crate arrives there and the look isn't
    // updated.
    if (!_game->IsMainLocation()) return;
    const auto& level = _silo->CurrentUpgradeItem;
    const auto isBuilt = level.Map([](const SiloUpgradeItem& item) { return item.HeroLevel > 0; });
    const auto isFree = MeadowIsFree();
    Add(RXExt::SubscribeToActive(RXExt::And(_hasCrate, isFree), _crateButton->Object()));
    Add(RXExt::SubscribeToActive(RXExt::And(isBuilt, isFree), _siloButton->Object()));
    Add(level.Subscribe([this](const SiloUpgradeItem& item) { ShowLook(item.VisualLevel); }));
    Add(_silo->HeightOfCoins().Subscribe([this](float height) { _look->SetFill(height); }));
    // The number of coins grows with the fill: a half-full silo throws 10 + 7 = 17, a full one 24.
    // The cast drops fractions.
    Add(_silo->Collected.Subscribe(
        [this](float share) { Play(ThrowCoins(10 + static_cast<int>(share * 14))); }));
    WaitForCrate();
}

// Sun and harvests need the meadow for themselves. Menus hide or cover it anyway.
Kiln::Stream<bool> SiloOnFarm::MeadowIsFree() const {
    return RXExt::Not(RXExt::Or(_weather->SunEventOn, _game->HarvestManager->HarvestEventOnGoing()));
}

// The crate

// The crate arrives once the player can see the farm.
void SiloOnFarm::WaitForCrate() {
    const auto isFree =
        Kiln::CombineLatest(_game->IsSceneStarted, _uiState->MenuOpen,
                            [](bool started, const auto& menu) { return started && menu == Menu::None; });
    // Waits until the silo is unlocked, none is owned and the farm is in view, all at the same
    // time. First lets this through once, so no second crate arrives.
    Add(Kiln::CombineLatest(_game->Player.Features->Silo, _game->Player.PurchasedSiloLevel, isFree,
                            [](bool unlocked, int level, bool free) { return unlocked && level < 1 && free; })
            .First(RXExt::IsTrue)
            .Subscribe([this](bool) {
                // This comes before the check below, because the visibility of the crate's button
                // follows _hasCrate.
                _hasCrate.Set(true);
                if (_crateButton->IsActive()) _crateButton->Play("Arrive"); // the sun may hide the meadow
            }));
}

void SiloOnFarm::OpenCrateToCreateSilo() {
    // The flag is never cleared, so further taps on the crate do nothing, even after the routine
    // has ended.
    if (std::exchange(_isOpening, true)) return;
    Play(OpenCrate());
    _silo->CrateOpened.Publish(true);
}

Kiln::Routine SiloOnFarm::OpenCrate() {
    // The silo appears halfway through this routine, but it mustn't be tapped until the crate is
    // gone.
    _siloButton->Get<Kiln::Button>()->SetInteractable(false);
    _crateButton->Play("Open");
    co_await Kiln::Seconds(0.5F);
    // Setting the level makes the silo's button visible and leads to ShowLook. There _isOpening
    // keeps the crate in place, so that its animation can go on for another second.
    _silo->MakeSiloAppear();
    if (_siloButton->IsActive()) _siloButton->Play("Appear"); // a menu may have opened meanwhile
    co_await Kiln::Seconds(1);
    _hasCrate.Set(false);
    _siloButton->Get<Kiln::Button>()->SetInteractable(true);
    // A harvest may have begun.
    if (_siloButton->IsActive() && _uiState->MenuOpen.Value() == Menu::None)
        SiloPopup::Open(*_game->UI, SiloPage::Info);
}

// The silo

void SiloOnFarm::ShowLook(int visualLevel) {
    // Look 0 means that there is no silo yet, so the crate must stay.
    if (visualLevel == 0) return;
    _look->SetLook(visualLevel);
    if (!_isOpening) _hasCrate.Set(false); // a reward brought the silo without the crate
}

void SiloOnFarm::OpenSiloPopup() {
    const bool hasCoins = _silo->AccumulatedMoney.Value() > 0;
    SiloPopup::Open(*_game->UI, hasCoins ? SiloPage::Collect : SiloPage::Upgrade);
}

Kiln::Routine SiloOnFarm::ThrowCoins(int count) {
    co_await Kiln::Frames(1);                // the silo's menu closes first
    if (!_siloButton->IsActive()) co_return; // hidden, such as during a harvest
    _siloButton->Play("Emptied");
    _coins->SlerpFromHud(_look->Object().transform.Position(), count);
}

} // namespace Quorvel::Tillwick
