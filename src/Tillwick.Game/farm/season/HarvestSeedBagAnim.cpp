/*
 * Counts the seeds of a harvest up on a sack, driven by animation events and the frame clock.
 * AnimationStartEvent writes the first text, which lets OnFrame begin. From then on, OnFrame and
 * SeedHitAnimationEvent both move _profitRollValue towards the forecast's seeds, and Show keeps
 * the text in step with it.
 */
#include "Tillwick.Game/farm/season/HarvestSeedBagAnim.h"

#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Audio/RisingSound.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/season/HarvestForecast.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<HarvestSeedBagAnim> listed;

void HarvestSeedBagAnim::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<HarvestSeedBagAnim>(info)
        .Field("EventEndClip", &HarvestSeedBagAnim::_eventEndClip)
        .Member("RollingProfitText", &HarvestSeedBagAnim::RollingProfitText)
        .Operation("AnimationStartEvent", &HarvestSeedBagAnim::AnimationStartEvent)
        .Operation("SeedHitAnimationEvent", &HarvestSeedBagAnim::SeedHitAnimationEvent)
        .Operation("AnimationEndEvent", &HarvestSeedBagAnim::AnimationEndEvent)
        .Operation("SpawnCoinParticles", &HarvestSeedBagAnim::SpawnCoinParticles);
}

void HarvestSeedBagAnim::AnimationStartEvent() { Show(BigDouble::ZERO); }

void HarvestSeedBagAnim::OnFrame() {
    // An empty text means that no count has begun: Show writes at least a "+".
    if (RollingProfitText.Value().empty()) return;
    const BigDouble all = _forecast->Seeds();
    // Half of the total per second: with 400 seeds, a frame of 0.02 seconds adds 4.
    const BigDouble share = Kiln::Engine::Current().clock.FrameSeconds() / 2;
    Show(BigDouble::Min(_profitRollValue + all * share, all));
}

void HarvestSeedBagAnim::SeedHitAnimationEvent() {
    // With 400 seeds and 8 unlocked plots, a hit adds 50. It may pass the total; the next OnFrame
    // cuts it back.
    Show(_profitRollValue + _forecast->Seeds() / _plots->UnlockedPlots.Size());
    Get<RisingSound>()->Play();
}

void HarvestSeedBagAnim::AnimationEndEvent() { _eventEndClip->Play(); }

void HarvestSeedBagAnim::Show(BigDouble seeds) {
    _profitRollValue = seeds;
    RollingProfitText.Set("+" + PlayerNumbers::Amount(seeds));
}

Kiln::Routine HarvestSeedBagAnim::PlayRisingSounds() {
    for (int i = 0; i < 25; ++i) {
        Get<RisingSound>()->Play();
        co_await Kiln::Seconds(0.08F);
    }
}

} // namespace Quorvel::Tillwick
