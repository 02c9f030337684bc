#pragma once

#include "Kiln/motion/Animator.h"
#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/farm/season/IHarvestManager.h"

namespace Quorvel::Tillwick {

class GameService;

// Lets something on the farm come and go with the harvests: "Entry" when one can be had and when its seeds
// come, "Exit" after either.
class CartAnimator : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;

protected:
    // What the animator is told at that step; null for nothing.
    virtual const char* TriggerOf(PrestigeOrder step) const;

private:
    Kiln::Need<const GameService> _game{*this};
    Kiln::Ref<Kiln::Animator> _cartAnimator;
};

// The same for one that has another way to come with the seeds, "ShowHiddenIntro", and leaves by itself.
class JungleCartAnimator : public CartAnimator {
public:
    static void Describe(Kiln::ClassInfo& info);
    float SecondsOfWay = 0; // with the seeds, until they can fly

protected:
    const char* TriggerOf(PrestigeOrder step) const override;
};

} // namespace Quorvel::Tillwick
