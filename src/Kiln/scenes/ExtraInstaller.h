#pragma once

namespace Kiln {

class Container;

// Adds bindings that only some programs have, after all installers: once for the application, whose container
// has no parent, and for each scene. Linking this static object into a program is enough:
//   static const ExtraInstaller installer(InstallTools);
struct ExtraInstaller {
    explicit ExtraInstaller(void (*install)(Container& container));
};

} // namespace Kiln
