/*
 * Lists the Mask component through a static object at program start.
 */
#include "Kiln/canvas/Mask.h"

#include "Kiln/objects/Class.h"

namespace Kiln {

static const Listed<Mask> listed;

} // namespace Kiln
