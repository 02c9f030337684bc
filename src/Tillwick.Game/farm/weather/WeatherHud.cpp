#include "Tillwick.Game/farm/weather/WeatherHud.h"

#include "Kiln/base/NumberText.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/ads/ISunAdCooldown.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/money/Funds.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/farm/weather/Weather.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/parts/DurationTexts.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<WeatherHud> listed;

// Two significant digits are enough for a factor.
static std::string ShortNumber(float factor) {
    return PlayerNumbers::Localized(Kiln::NumberText(factor, "G2"));
}

void WeatherHud::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<WeatherHud>(info)
        .Field("SunAnimator", &WeatherHud::_sunAnimator)
        .Member("ShowsSun", &WeatherHud::ShowsSun)
        .Member("ShowsCloud", &WeatherHud::ShowsCloud)
        .Member("IsAdReady", &WeatherHud::IsAdReady)
        .Member("CanRainLonger", &WeatherHud::CanRainLonger)
        .Member("ShowsRain", &WeatherHud::ShowsRain)
        .Member("RainCountdownMenu", &WeatherHud::RainCountdownMenu)
        .Member("RainCountdownHUD", &WeatherHud::RainCountdownHUD)
        .Member("CloudModifierText", &WeatherHud::CloudModifierText)
        .Member("CloudInstructionText", &WeatherHud::CloudInstructionText)
        .Member("RainActivated", &WeatherHud::RainActivated)
        .Member("SunCountdownHUD", &WeatherHud::SunCountdownHUD)
        .Member("SunInstructionText", &WeatherHud::SunInstructionText)
        .Member("SunDescriptionText", &WeatherHud::SunDescriptionText)
        .Member("SunCollectedProfitText", &WeatherHud::SunCollectedProfitText)
        .Member("CropSpeed", &WeatherHud::CropSpeed)
        .Operation("OpenCloudMenu", &WeatherHud::OpenCloudMenu)
        .Operation("OpenSunMenu", &WeatherHud::OpenSunMenu)
        .Operation("ClaimSunProfits", &WeatherHud::ClaimSunProfits);
}

void WeatherHud::OnStart() {
    SubscribeToRain();
    SubscribeToSun();
}

void WeatherHud::SubscribeToRain() {
    // Closes the menus about the current rain when it ends, even if the player was away then.
    Add(_weather->RainEventOn.Skip(1).Filter(RXExt::IsFalse).Subscribe([this](bool) {
        const auto open = _uiState->MenuOpen.Value();
        if (open == Menu::rainAdWatchedPopup || open == Menu::cloudInProgressMenu)
            _game->UI->closeMenus("RainIsOver");
    }));
}

void WeatherHud::SubscribeToSun() {
    Add(_weather->SunEventOn.Filter(RXExt::IsTrue).Subscribe([this](bool) {
        // First, or thanks that wait for the end of planting would cover the sun.
        ToggleSunEvent(true);
        _game->UI->OpenMenu(Menu::None); // the ad's reward may come late, while a menu is open
    }));
    Add(_weather->SunEventOn.Skip(1).Filter(RXExt::IsFalse).Subscribe([this](bool) {
        OpenSunCompletedMenu();
    }));
}

// Visibility

Kiln::Stream<bool> WeatherHud::IsAdReady() const { return _ads->EntryReady(); }

Kiln::Stream<bool> WeatherHud::CanRainLonger() const {
    constexpr float worthAnAd = 3600;
    const float longest = _game->settings.MaxRainDuration;
    return Kiln::CombineLatest(
               _ads->EntryReady(), _game->CurrentLocation.RainTimer,
               [longest](bool isReady, float seconds) { return isReady && seconds + worthAnAd <= longest; })
        .Distinct();
}

Kiln::Stream<bool> WeatherHud::ShowsSun() const {
    const auto offered = RXExt::Or(RXExt::And(_ads->EntryReady(), _sunCooldown->Available()),
                                   RXExt::Not(_game->UI->TutorialDone));
    return RXExt::And(RXExt::Or(_game->UI->butHideWhenUiToggled(offered), _weather->SunEventOn),
                      _game->Player.Features->Sun)
        .Distinct();
}

Kiln::Stream<bool> WeatherHud::ShowsCloud() const {
    const auto offered =
        RXExt::Or(RXExt::Or(_ads->EntryReady(), RXExt::Not(_game->UI->TutorialDone)), _weather->RainEventOn);
    return RXExt::And(RXExt::And(_game->UI->butHideWhenUiToggled(offered), _game->Player.Features->Cloud),
                      RXExt::Not(_game->UI->SunEventToggled))
        .Distinct();
}

Kiln::Stream<bool> WeatherHud::ShowsRain() const {
    return Kiln::CombineLatest(_weather->RainEventOn, _game->UI->ToggleMenuOn, _game->UI->SunEventToggled,
                               [](bool rains, bool plants, bool sun) { return rains && !plants && !sun; })
        .Distinct();
}

// Texts

Kiln::Stream<std::string> WeatherHud::RainCountdownMenu() const {
    return _game->CurrentLocation.RainTimer.Map(formatSeconds).Distinct();
}

Kiln::Stream<std::string> WeatherHud::RainCountdownHUD() const {
    return _game->CurrentLocation.RainTimer.Map(formatSecondsShort).Distinct();
}

Kiln::Stream<std::string> WeatherHud::CloudModifierText() const {
    return _weather->CurrentRainCropMultiplierWhenRaining.Map(
        [](float factor) { return ShortNumber(factor) + "X"; });
}

Kiln::Stream<std::string> WeatherHud::RainText(const char* key) const {
    return _weather->CurrentRainCropMultiplierWhenRaining.Map(
        [this, key](float factor) { return _texts->Text(key, {ShortNumber(factor)}); });
}

Kiln::Stream<std::string> WeatherHud::CloudInstructionText() const {
    return RainText("main.CloudAndSunMultiplier.Text");
}

Kiln::Stream<std::string> WeatherHud::RainActivated() const {
    return RainText("main.CloudMultiplier.CloudActivated.Text");
}

Kiln::Stream<std::string> WeatherHud::SunCountdownHUD() const {
    return _game->Player.SunTimer.Map(formatSeconds).Distinct();
}

Kiln::Stream<std::string> WeatherHud::SunText(const char* key) const {
    return _weather->CurrentSunProfitMultiplierWhenSunny.Map(
        [this, key](float factor) { return _texts->Text(key, {PlayerNumbers::Amount(factor)}); });
}

Kiln::Stream<std::string> WeatherHud::SunInstructionText() const {
    return SunText("main.CloudAndSunMultiplier.Text");
}

Kiln::Stream<std::string> WeatherHud::SunDescriptionText() const {
    return SunText("main.SunMultiplierActive.Text");
}

// Each swipe may have collected more.
Kiln::Stream<std::string> WeatherHud::SunCollectedProfitText() const {
    return Kiln::CombineLatest(
        _game->UI->SunEventToggled, _game->Plots.CollectSwipes.StartWith(""),
        [this](bool, const std::string&) { return PlayerNumbers::Amount(_game->Funds.SunEventProfit); });
}

Kiln::Stream<float> WeatherHud::CropSpeed() const {
    return _game->UI->SunEventToggled.Map([](bool on) { return on ? 5.0F : 1.0F; });
}

// Actions

void WeatherHud::OpenCloudMenu() {
    auto& ui = *_game->UI;
    ui.OpenMenu(_weather->RainEventOn.Value() ? Menu::cloudInProgressMenu : Menu::cloudEntryMenu);
    ui.CloudEventShown.Set(true);
}

void WeatherHud::OpenSunMenu() {
    auto& ui = *_game->UI;
    ui.OpenMenu(Menu::sunEntryMenu);
    ui.SunEventShown.Set(true);
}

// Without coins there is nothing to claim, so the menu stays closed. Its exit is still reported, because
// offers wait for it.
void WeatherHud::OpenSunCompletedMenu() {
    auto& ui = *_game->UI;
    if (_game->Funds.SunEventProfit > 0) return ui.OpenMenu(Menu::sunEventSuccessfull);
    ToggleSunEvent(false);
    ui.MenuExits.Publish({"sunEventSuccessfull", "SunProfitsClaimed"});
}

void WeatherHud::ClaimSunProfits() {
    _game->UI->closeMenus("SunProfitsClaimed");
    _game->UI->SunHidesHud.Set(false);
    _rewards->PaySunCoins();
    _sunAnimator->Play("sunFinished");
}

void WeatherHud::ToggleSunEvent(bool on) {
    auto& ui = *_game->UI;
    ui.SunHidesHud.Set(on);
    ui.SunEventToggled.Set(on);
}

} // namespace Quorvel::Tillwick
