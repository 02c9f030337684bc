#pragma once

#include "Kiln/streams/Stream.h"
#include "Tillwick.Game/ui/UIState.h"
#include "UIReference/UIReferenceModel.h"

namespace Quorvel::Tillwick {

// Says what the open menu leaves visible: a page covers the farm, and the map has its own camera.
class UICameraManager : public Kiln::Component, public GlobalUiReferenceModel {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const UIState& uiState);
    static constexpr auto Injection = &UICameraManager::Init;

    // SceneCameraShowObjects sends true when the farm's objects must show, SceneCameraHideObjects when they
    // can hide because a page has slid in. Neither sends false.
    Kiln::Stream<bool> SceneCameraShowObjects;
    Kiln::Stream<bool> SceneCameraHideObjects;
    Kiln::Stream<bool> ShowUICamera;
    Kiln::Stream<bool> ShowMapCamera;
};

} // namespace Quorvel::Tillwick
