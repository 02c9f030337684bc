#pragma once

#include "Kiln/canvas/Text.h"
#include "Kiln/tasks/Routine.h"
#include "Tillwick.Audio/DynamicAudioSource.h"
#include "Tillwick.Audio/DynamicClip.h"
#include "Tillwick.Core/numbers/BigDouble.h"
#include "Tillwick.Core/ui/SlerpManager.h"

namespace Quorvel::Tillwick {

class GameService;

// Shows the payment of the coins collected in the sun: the number rolls up, coin after coin flies to the
// counter, and then the farm looks as before. Driven by events of its animation.
class SunEventAnim : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const Kiln::Named<SlerpManager, "CoinSlerps">& coins) { _coins = &*coins; }
    static constexpr auto Injection = &SunEventAnim::Init;
    void OnFrame() override;

    void AnimationStartEvent();
    void SpawnParticles() { Play(ThrowCoins()); }
    void AnimationEndEvent();

private:
    Kiln::Routine ThrowCoins();

    Kiln::Need<const GameService> _game{*this};
    SlerpManager* _coins = nullptr;
    Kiln::Ref<Kiln::SceneObject> _pot;
    Kiln::Ref<DynamicClip> _eventEndClip;
    Kiln::Ref<DynamicAudioSource> _eventAudio; // sound of a coin, higher and higher at first
    Kiln::Ref<Kiln::Text> _rollingProfitText;
    int _maxPitchIncrements = 10;
    float _pitchIncrement = 0.25F;
    float _startingPitch = 0.5F;

    BigDouble _lastSunEventProfit;
    BigDouble _profitRollValue;
    bool _rollText = false;
};

} // namespace Quorvel::Tillwick
