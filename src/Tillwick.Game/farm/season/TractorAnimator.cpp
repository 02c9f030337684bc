#include "Tillwick.Game/farm/season/TractorAnimator.h"

#include "Kiln/base/Random.h"
#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Game/farm/season/HarvestManager.h"
#include "Tillwick.Game/farm/season/HarvestPostEventUIAnim.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<TractorAnimator> listed;

void TractorAnimator::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<TractorAnimator>(info)
        .Field("HM", &TractorAnimator::_harvest)
        .Field("UIAnim", &TractorAnimator::_profit)
        .Field("SeedSlerps", &TractorAnimator::_seedSlerps)
        .Field("Seeds", &TractorAnimator::_seeds)
        .Field("EventAudio", &TractorAnimator::_eventAudio)
        .Operation("AnimationStartEvent", &TractorAnimator::AnimationStartEvent);
}

void TractorAnimator::AnimationStartEvent() {
    SetTrigger("TractorSeedBounce");
    Play(PourSeeds());
}

Kiln::Routine TractorAnimator::PourSeeds() {
    constexpr double seconds = 2.5;
    _harvest->ShowsResults.Set(true);
    co_await Kiln::Frames(2); // until it is there to roll
    _profit->AnimationStartEvent();
    const auto& clock = Kiln::Engine::Current().clock;
    const double start = clock.Time();
    while (clock.Time() < start + seconds) {
        for (int i = 0; i < 2; ++i)
            _seedSlerps->SlerpFromWorld(_seeds->transform.Position());
        _eventAudio->Play();
        // The counter goes up when they arrive.
        const auto share = static_cast<float>((clock.Time() - start) / seconds);
        Add(Kiln::Timer(_seedSlerps->time).Subscribe([this, share](std::int64_t) {
            _harvest->PourSeeds(share);
        }));
        co_await Kiln::Seconds(
            Kiln::Mix(0.01F, 0.1F, static_cast<float>(Kiln::Random::Shared().NextDouble())));
    }
    co_await Kiln::Seconds(_seedSlerps->time);
    _harvest->PourSeeds(1);
    SetTrigger("TractorSeedIdle");
    _harvest->HarvestEndAnimationEnd();
}

} // namespace Quorvel::Tillwick
