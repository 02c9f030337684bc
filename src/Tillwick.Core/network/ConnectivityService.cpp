/*
 * Describes ConnectivityService to Kiln, with its connection property as the one member, under the
 * name InternetConnectionAvailable.
 */
#include "Tillwick.Core/network/ConnectivityService.h"

#include "Kiln/objects/Class.h"

namespace Quorvel {

static const Kiln::Listed<ConnectivityService> listed;

void ConnectivityService::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<ConnectivityService>(info).Member("InternetConnectionAvailable",
                                                  &ConnectivityService::InternetConnectionAvailable);
}

} // namespace Quorvel
