/*
 * Lists the component whose harvest never goes on, even when started.
 */
#include "Tillwick.Game/farm/season/NoHarvest.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<NoHarvest> listed;

} // namespace Quorvel::Tillwick
