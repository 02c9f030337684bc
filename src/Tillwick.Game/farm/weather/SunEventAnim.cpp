#include "Tillwick.Game/farm/weather/SunEventAnim.h"

#include "Kiln/base/Random.h"
#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/money/Funds.h"
#include "Tillwick.Game/farm/weather/WeatherHud.h"

#include <algorithm>
#include <utility>

namespace Quorvel::Tillwick {

static const Kiln::Listed<SunEventAnim> listed;

void SunEventAnim::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<SunEventAnim>(info)
        .Field("Pot", &SunEventAnim::_pot)
        .Field("EventEndClip", &SunEventAnim::_eventEndClip)
        .Field("EventAudio", &SunEventAnim::_eventAudio)
        .Field("RollingProfitText", &SunEventAnim::_rollingProfitText)
        .Field("m_maxPitchIncrements", &SunEventAnim::_maxPitchIncrements)
        .Field("m_pitchIncrement", &SunEventAnim::_pitchIncrement)
        .Field("m_startingPitch", &SunEventAnim::_startingPitch)
        .Operation("AnimationStartEvent", &SunEventAnim::AnimationStartEvent)
        .Operation("SpawnParticles", &SunEventAnim::SpawnParticles)
        .Operation("AnimationEndEvent", &SunEventAnim::AnimationEndEvent);
}

// Starts the rolling number, and clears the profit for the next sun.
void SunEventAnim::AnimationStartEvent() {
    _rollText = true;
    _profitRollValue = BigDouble::ZERO;
    _lastSunEventProfit = std::exchange(_game->Funds.SunEventProfit, BigDouble::ZERO);
}

// Rolls up to the whole profit in two seconds.
void SunEventAnim::OnFrame() {
    if (!_rollText) return;
    const double seconds = Kiln::Engine::Current().clock.FrameSeconds();
    _profitRollValue =
        BigDouble::Min(_profitRollValue + _lastSunEventProfit * BigDouble(seconds / 2), _lastSunEventProfit);
    _rollingProfitText->SetText(PlayerNumbers::Amount(_profitRollValue));
}

Kiln::Routine SunEventAnim::ThrowCoins() {
    float pitch = _startingPitch;
    for (int i = 0; i < 25; ++i) {
        pitch = std::min(pitch + _pitchIncrement, _pitchIncrement * static_cast<float>(_maxPitchIncrements));
        _eventAudio->source->SetPitch(pitch);
        _eventAudio->Play();
        _coins->SlerpFromHud(_pot->transform.Position());
        co_await Kiln::Seconds(Kiln::Random::Shared().Between(0.01F, 0.1F));
    }
}

void SunEventAnim::AnimationEndEvent() {
    _rollText = false;
    _eventEndClip->Play();
    Object().GetInParents<WeatherHud>()->ToggleSunEvent(false);
}

} // namespace Quorvel::Tillwick
