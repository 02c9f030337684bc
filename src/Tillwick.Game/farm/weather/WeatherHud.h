#pragma once

#include "Kiln/motion/Animator.h"
#include "Kiln/objects/SceneObject.h"
#include "UIReference/UIReferenceModel.h"

#include <string>

namespace Quorvel::Tillwick {

class GameService;
class ILocalizationService;
class IRewardedAdLauncher;
class ISunAdCooldown;
class RewardService;
class UIState;
class Weather;

// Sun and rain on the HUD: when their buttons are in the sky, the texts of their menus, and the payment of
// coins collected in the sun.
class WeatherHud : public Kiln::Component, public GlobalUiReferenceModel {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;

    // The buttons show in the sky while their ad can be watched, and as long as their weather lasts. During
    // the tutorial they need no ad.
    Kiln::Stream<bool> ShowsSun() const;
    Kiln::Stream<bool> ShowsCloud() const;
    Kiln::Stream<bool> IsAdReady() const;
    Kiln::Stream<bool> CanRainLonger() const; // whether an ad can add an hour or more
    // Whether rain is drawn over the farm. Not while the player plants or the sun shines.
    Kiln::Stream<bool> ShowsRain() const;

    Kiln::Stream<std::string> RainCountdownMenu() const;
    Kiln::Stream<std::string> RainCountdownHUD() const; // without the seconds of a long rain
    Kiln::Stream<std::string> CloudModifierText() const;
    Kiln::Stream<std::string> CloudInstructionText() const;
    Kiln::Stream<std::string> RainActivated() const; // shown after the ad for rain
    Kiln::Stream<std::string> SunCountdownHUD() const;
    Kiln::Stream<std::string> SunInstructionText() const;
    Kiln::Stream<std::string> SunDescriptionText() const; // shown while the sun shines
    Kiln::Stream<std::string> SunCollectedProfitText() const;
    Kiln::Stream<float> CropSpeed() const; // speed at which plants and animals move

    void OpenCloudMenu();
    void OpenSunMenu();
    void ClaimSunProfits();
    // Turns the sunny farm on or off: without the HUD, and with only beds to collect.
    void ToggleSunEvent(bool on);

private:
    void SubscribeToRain();
    void SubscribeToSun();
    Kiln::Stream<std::string> RainText(const char* key) const;
    Kiln::Stream<std::string> SunText(const char* key) const;
    void OpenSunCompletedMenu();

    Kiln::Need<GameService> _game{*this};
    Kiln::Need<const Weather> _weather{*this};
    Kiln::Need<const IRewardedAdLauncher> _ads{*this};
    Kiln::Need<const ISunAdCooldown> _sunCooldown{*this};
    Kiln::Need<RewardService> _rewards{*this};
    Kiln::Need<const UIState> _uiState{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
    Kiln::Ref<Kiln::Animator> _sunAnimator; // "sunFinished" pours the coins out
};

} // namespace Quorvel::Tillwick
