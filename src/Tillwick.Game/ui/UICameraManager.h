#pragma once

#include "Kiln/streams/Stream.h"
#include "Tillwick.Game/ui/UIState.h"
#include "UIReference/UIReferenceModel.h"

namespace Quorvel::Tillwick {

// Tells the cameras what the open menu leaves to be seen: a page covers the farm, and the map has a camera of
// its own.
class UICameraManager : public Kiln::Component, public GlobalUiReferenceModel {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const UIState& uiState);
    static constexpr auto Injection = &UICameraManager::Init;

    // These two only ever say true: show the farm's objects now, and hide them now, when a page has slid in.
    Kiln::Stream<bool> SceneCameraShowObjects;
    Kiln::Stream<bool> SceneCameraHideObjects;
    Kiln::Stream<bool> ShowUICamera;
    Kiln::Stream<bool> ShowMapCamera;
};

} // namespace Quorvel::Tillwick
