#pragma once

#include <string>

namespace Kiln {

// Keeps a folder for one process: two that write the same files would ruin them. It is free again when this
// object is gone, or its process, however that ended.
class FolderLock {
public:
    // Makes the folder where missing.
    explicit FolderLock(const std::string& folder);
    ~FolderLock();
    FolderLock(const FolderLock&) = delete;
    FolderLock& operator=(const FolderLock&) = delete;

    // False when another one has the folder.
    bool IsHeld() const { return _isHeld; }

private:
    int _file;
    bool _isHeld;
};

} // namespace Kiln
