/*
 * Binds simulated bundle faults to their interface, but only in containers without a parent.
 */
#include "BundleFaults.h"

#include "Kiln/container/Container.h"
#include "Kiln/scenes/ExtraInstaller.h"

namespace Driver {

static const Kiln::ExtraInstaller installer([](Kiln::Container& container) {
    if (!container.Parent()) container.Bind<BundleFaults, Quorvel::IContentLoadFaults>();
});

} // namespace Driver
