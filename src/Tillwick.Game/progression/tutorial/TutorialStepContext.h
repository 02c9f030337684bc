#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"

namespace Quorvel::Tillwick {

class TutorialPlayerGoals;

// The shown step of the tutorial, for views. On farms without a tutorial, it is "completed".
class TutorialStepContext : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const TutorialPlayerGoals* goals) { VisualStep = ShownStep(goals); }
    static constexpr auto Injection = &TutorialStepContext::Init;

    Kiln::Stream<std::int32_t> VisualStep;

    static Kiln::Stream<std::int32_t> ShownStep(const TutorialPlayerGoals* goals);
};

} // namespace Quorvel::Tillwick
