/*
 * Defines the component's static Listed entry; its behaviour is in the header.
 */
#include "Tillwick.Core/scene/UIDontDestroyOnLoad.h"

namespace Quorvel {

static const Kiln::Listed<UIDontDestroyOnLoad> listed;

} // namespace Quorvel
