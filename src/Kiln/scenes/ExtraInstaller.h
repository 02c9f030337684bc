#pragma once

namespace Kiln {

class Container;

// Binds what only some programs of a game have, after the installers: for the application, whose container
// has no parent, and for each scene. A program has it by being linked with one static object:
//   static const ExtraInstaller installer(InstallTools);
struct ExtraInstaller {
    explicit ExtraInstaller(void (*install)(Container& container));
};

} // namespace Kiln
