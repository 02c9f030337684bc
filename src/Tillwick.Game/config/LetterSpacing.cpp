/*
 * Registers the component with its spacing as a described field, and applies a new spacing at once
 * while the component is active.
 */
#include "Tillwick.Game/config/LetterSpacing.h"

#include "Kiln/objects/Class.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<LetterSpacing> listed;

void LetterSpacing::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<LetterSpacing>(info).Field("spacing", &LetterSpacing::m_spacing);
}

void LetterSpacing::SetSpacing(float spacing) {
    m_spacing = spacing;
    // Otherwise the value is only stored, and OnEnabled applies it later.
    if (IsActive()) OnEnabled();
}

} // namespace Quorvel::Tillwick
