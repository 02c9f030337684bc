#pragma once

#include <string>

namespace Kiln {

// Locks a folder for one process, because two would damage each other's files there. The lock ends with this
// object or its process, even after a crash.
class FolderLock {
public:
    // Creates the folder if missing.
    explicit FolderLock(const std::string& folder);
    ~FolderLock();
    FolderLock(const FolderLock&) = delete;
    FolderLock& operator=(const FolderLock&) = delete;

    // False if another process has locked the folder.
    bool IsHeld() const { return _isHeld; }

private:
    int _file;
    bool _isHeld;
};

} // namespace Kiln
