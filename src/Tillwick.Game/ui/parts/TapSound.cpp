/*
 * Listens to the clicks of the whole input, not just those on its own object. The clip of its own
 * object plays if the clicked control is interactable, has a PressedScale other than 1 and carries
 * no SoundSource.
 */
#include "Tillwick.Game/ui/parts/TapSound.h"

#include "Kiln/controls/Selectable.h"
#include "Kiln/input/Input.h"
#include "Kiln/objects/Class.h"
#include "Kiln/sound/SoundSource.h"
#include "Tillwick.Audio/DynamicClip.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<TapSound> listed;

void TapSound::OnStart() {
    Add(Kiln::Input::Current().Clicked.Subscribe([this](const Kiln::Ref<Kiln::SceneObject>& object) {
        const auto* control = object->Get<Kiln::Selectable>();
        if (control && control->PressedScale != 1 && control->IsInteractable() &&
            !object->Get<Kiln::SoundSource>())
            Get<DynamicClip>()->Play();
    }));
}

} // namespace Quorvel::Tillwick
