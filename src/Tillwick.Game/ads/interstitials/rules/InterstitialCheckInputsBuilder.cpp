/*
 * Collects the state of the game, the ads, the windows and the saved progress into one set of
 * inputs for InterstitialCheckOrder. Explain reads everything without side effects; Build starts
 * from its result and asks the session clock again in the way that can fix the protection's
 * length. The caller works out the cooldown first with IsCooldownOver and passes the answer in.
 */
#include "Tillwick.Game/ads/interstitials/rules/InterstitialCheckInputsBuilder.h"

#include "Tillwick.Ads/IAdService.h"
#include "Tillwick.Game/ads/INoAdsEntitlement.h"
#include "Tillwick.Game/ads/interstitials/InterstitialAdsConfig.h"
#include "Tillwick.Game/ads/interstitials/InterstitialAdsIds.h"
#include "Tillwick.Game/ads/interstitials/rules/InterstitialAllowance.h"
#include "Tillwick.Game/ads/interstitials/rules/InterstitialSessionClock.h"
#include "Tillwick.Game/ads/interstitials/rules/PriorityWindows.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/menus/MenuSlot.h"

namespace Quorvel::Tillwick {

InterstitialCheckInputs InterstitialCheckInputsBuilder::Build(AdPlacement placement,
                                                              const InterstitialAdsConfig* config,
                                                              const InterstitialProgress* progress,
                                                              bool isCooldownOver) {
    auto inputs = Explain(placement, config, progress, isCooldownOver);
    // With this set to false, SessionProtection is the first failure exactly when all checks
    // before it pass. Without a campaign, for example, the first failure is NoCampaign, so the
    // clock isn't touched and a later campaign can still fix the length.
    inputs.ProtectionOver = false;
    if (InterstitialCheckOrder::FirstFailure(inputs) == InterstitialSkipReason::SessionProtection)
        inputs.ProtectionOver = _clock.IsProtectionOver(config->SessionProtectionSeconds);
    // ProtectionOver is still false here if an earlier check failed, whatever the clock would have
    // said.
    return inputs;
}

InterstitialCheckInputs InterstitialCheckInputsBuilder::Explain(AdPlacement placement,
                                                                const InterstitialAdsConfig* config,
                                                                const InterstitialProgress* progress,
                                                                bool isCooldownOver) const {
    // Before the farm is seen, the remaining time is empty, which doesn't equal 0.0, so the
    // protection isn't over. Without progress, both the count and the cap are 0, which fails the
    // daily cap. A saved AdOnScreen counts as an ad in flight even if the ad service reports none.
    return {.Config = config,
            .Placement = placement,
            .HasNonNoAdsPurchase = HasNonNoAdsPurchase(),
            .NoAdsActive = NoAdsActive(),
            .TutorialDone = _game.UI->TutorialDone.Value(),
            .ProtectionOver =
                config && _clock.ProtectionRemainingSeconds(config->SessionProtectionSeconds) == 0.0,
            .CooldownOver = isCooldownOver,
            .ImpressionsInCycle = progress ? progress->ImpressionsInCycle : 0,
            .CapForCycle = progress ? progress->CapForCycle : 0,
            .AdInFlight = _ads.FullScreenAdInFlight().Value() || (progress && progress->AdOnScreen),
            .AdReady = _ads.InterstitialReady().Value(),
            .WindowOpenOrDue = _windows.AnyOpenOrDue(),
            .MenuSlotFree = _slot.IsMenuSlotFree.Value()};
}

bool InterstitialCheckInputsBuilder::HasNonNoAdsPurchase() const {
    return _game.Player.NoAds.HasNonNoAdsPurchase;
}

bool InterstitialCheckInputsBuilder::NoAdsActive() const { return _noAds.IsActive().Value(); }

Kiln::DateTime InterstitialCheckInputsBuilder::InstallUtcTime() const {
    const auto ticks = _game.Player.InstallTime;
    // Ticks outside the valid range give the empty date, which CycleIndexAt takes as day 0, and on
    // that day the cap is 0.
    return ticks < 1 || ticks > Kiln::DateTime::maxTicks ? Kiln::DateTime() : Kiln::DateTime(ticks);
}

std::int64_t InterstitialCheckInputsBuilder::CycleAt(Kiln::DateTime now) const {
    return InterstitialAllowance::CycleIndexAt(InstallUtcTime(), now);
}

bool InterstitialCheckInputsBuilder::IsCooldownOver(const InterstitialAdsConfig* config,
                                                    const InterstitialProgress* progress,
                                                    Kiln::DateTime now) const {
    const auto saved = progress ? progress->Cooldown : std::nullopt;
    const auto afterLastAd = CooldownAfterNewerEnd(_ads.LastFullScreenAdEnd(), saved, config);
    // Both must be over, as the newer one may be shorter: a saved cooldown of 600 seconds from
    // 12:00 still counts when one of 60 seconds from 12:01 has passed.
    return InterstitialAllowance::IsCooldownOver(saved, now) &&
           InterstitialAllowance::IsCooldownOver(afterLastAd, now);
}

std::optional<InterstitialCooldown>
InterstitialCheckInputsBuilder::CooldownAfterNewerEnd(const std::optional<FullScreenAdEnd>& end,
                                                      const std::optional<InterstitialCooldown>& saved,
                                                      const InterstitialAdsConfig* config) {
    // An end at the very start of the saved cooldown is taken as the same ad. With a saved start
    // of 12:00, an end at 12:00 gives nothing and an end at 12:05 starts a new cooldown. With
    // nothing saved, any end counts.
    if (!end || (saved && end->EndedUtc <= saved->StartUtc)) return std::nullopt;
    return InterstitialCooldown{end->EndedUtc, CooldownSecondsOf(config)};
}

int InterstitialCheckInputsBuilder::CooldownSecondsOf(const InterstitialAdsConfig* config) {
    // The default lets an ad start a cooldown even while there is no campaign.
    return config ? config->CooldownSeconds : InterstitialAdsIds::DefaultCooldownSeconds;
}

} // namespace Quorvel::Tillwick
