/*
 * Moves the bar of one plot's round. OnStart lets the plot's progress drive the slider and also
 * waits for a farmer with rounds shorter than _sliderSlideMinTime. When both hold, ShowFast
 * replaces the moving bar with a full one whose picture scrolls each frame.
 */
#include "Tillwick.Game/farm/plots/SliderUpdater.h"

#include "Kiln/engine/Engine.h"
#include "Kiln/engine/Redraw.h"
#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"

#include <cmath>

namespace Quorvel::Tillwick {

static const Kiln::Listed<SliderUpdater> listed;

void SliderUpdater::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<SliderUpdater>(info)
        .Field("manager", &SliderUpdater::_manager)
        .Field("m_slider", &SliderUpdater::_slider)
        .Field("slowFill", &SliderUpdater::_slowFill)
        .Field("fastFill", &SliderUpdater::_fastFill)
        .Field("backGround", &SliderUpdater::_backGround)
        .Field("sliderSlideMinTime", &SliderUpdater::_sliderSlideMinTime);
}

void SliderUpdater::OnStart() {
    _progress = _manager->PlotProgress.Subscribe([this](float share) {
        const Kiln::IdleMotion idle;
        _slider->SetWithoutNotice(share);
    });
    // First takes a single match, so the switch is one-way: longer rounds later don't bring the
    // slow bar back. With the default of 0.5, rounds of 0.4 seconds switch and rounds of 0.5
    // don't.
    Add(Kiln::CombineLatest(
            _manager->IngredientReadyTime, _manager->State->Farmer,
            [this](float seconds, bool farmer) { return farmer && seconds < _sliderSlideMinTime; })
            .First(RXExt::IsTrue)
            .Subscribe([this](bool) { ShowFast(); }));
}

void SliderUpdater::ShowFast() {
    // Ends before the slider is filled, or the next progress value would pull it back from Max.
    _progress.End();
    _slider->SetWithoutNotice(_slider->Max);
    if (_slowFill) _slowFill->SetActive(false);
    if (_backGround) _backGround->SetActive(false);
    _fastFill->Object().SetActive(true);
    Add(Kiln::EveryFrame().Subscribe([this](std::int64_t) {
        const Kiln::IdleMotion idle;
        // Moves one width per second and wraps below 1: 0.99 plus a frame of 0.02 gives 0.01.
        _offset = std::fmod(_offset + static_cast<float>(Kiln::Engine::Current().clock.FrameSeconds()), 1.0F);
        _fastFill->SetOffset({_offset, 0});
    }));
}

} // namespace Quorvel::Tillwick
