/*
 * Registers the component and the text it copies from; OnFrame in the header does the copying.
 */
#include "Tillwick.Core/ui/TextMeshShadow.h"

#include "Kiln/objects/Class.h"

namespace Quorvel {

static const Kiln::Listed<TextMeshShadow> listed;

void TextMeshShadow::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<TextMeshShadow>(info).Field("text", &TextMeshShadow::text);
}

} // namespace Quorvel
