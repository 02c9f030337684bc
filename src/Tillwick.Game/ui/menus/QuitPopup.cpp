/*
 * Saves as soon as the popup is enabled and then picks its sentence. The save has to come first,
 * because the sentence depends on whether the data is on disk afterwards.
 */
#include "Tillwick.Game/ui/menus/QuitPopup.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Consts.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/texts/LocalizeKey.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<QuitPopup> listed;

void QuitPopup::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<QuitPopup>(info).Field("Sentence", &QuitPopup::_sentence);
}

void QuitPopup::OnEnabled() {
    _saveLoad->Save(*_player, Consts::SaveReasonAppQuit);
    _sentence->SetText(_saveLoad->IsOnDisk() ? LocalizeKey::QuitBody : LocalizeKey::DiskFullBody);
}

} // namespace Quorvel::Tillwick
