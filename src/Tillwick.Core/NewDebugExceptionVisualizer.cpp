/*
 * Describes the component to Kiln, with its content as a field named "Content"; it has no other
 * logic here.
 */
#include "Tillwick.Core/NewDebugExceptionVisualizer.h"

#include "Kiln/objects/Class.h"

namespace Quorvel {

static const Kiln::Listed<NewDebugExceptionVisualizer> listed;

void NewDebugExceptionVisualizer::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<NewDebugExceptionVisualizer>(info).Field("Content", &NewDebugExceptionVisualizer::_content);
}

} // namespace Quorvel
