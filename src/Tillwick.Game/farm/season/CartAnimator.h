#pragma once

#include "Kiln/motion/Animator.h"
#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/farm/season/IHarvestManager.h"

namespace Quorvel::Tillwick {

class GameService;

// Animates something on the farm at the steps of a harvest: "Entry" when a harvest becomes available and when
// its seeds arrive, "Exit" at the other steps.
class CartAnimator : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;

protected:
    // Returns the animator's trigger for that step, or null for none.
    virtual const char* TriggerOf(PrestigeOrder step) const;

private:
    Kiln::Need<const GameService> _game{*this};
    Kiln::Ref<Kiln::Animator> _cartAnimator;
};

// Like CartAnimator, but the cart brings the seeds with "ShowHiddenIntro", and then leaves by itself.
class JungleCartAnimator : public CartAnimator {
public:
    static void Describe(Kiln::ClassInfo& info);
    float SecondsOfWay = 0; // time until the seeds fly to the counter; the cart must have arrived by then

protected:
    const char* TriggerOf(PrestigeOrder step) const override;
};

} // namespace Quorvel::Tillwick
