/*
 * Holds an opacity and the switches for a branch of the scene, and asks for a redraw when
 * SetOpacity changes the value.
 */
#include "Kiln/canvas/CanvasGroup.h"

#include "Kiln/engine/Redraw.h"
#include "Kiln/objects/Class.h"

namespace Kiln {

static const Listed<CanvasGroup> listed;

void CanvasGroup::Describe(ClassInfo& info) {
    Class<CanvasGroup>(info)
        .Field("Opacity", &CanvasGroup::_opacity)
        .Field("Interactable", &CanvasGroup::Interactable)
        .Field("BlocksTouches", &CanvasGroup::BlocksTouches)
        .Operation("SetOpacity", &CanvasGroup::SetOpacity)
        .Operation("SetInteractable", &CanvasGroup::SetInteractable);
}

void CanvasGroup::SetOpacity(float opacity) {
    // Setting the same value repeatedly costs no redraw.
    if (_opacity == opacity) return;
    _opacity = opacity;
    AskForRedraw();
}

} // namespace Kiln
