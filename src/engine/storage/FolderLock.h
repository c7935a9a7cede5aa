#pragma once

#include <string>

namespace Engine {

/// Keeps other processes out of a folder for as long as it lives, or until its process dies. It leaves no file behind.
class FolderLock {
public:
    /// Makes the folder if it is missing. Throws InvalidOperationError if another process holds the lock. A folder that
    /// can't be made or locked stays unlocked.
    explicit FolderLock(const std::string& folder);
    ~FolderLock();
    FolderLock(const FolderLock&) = delete;
    FolderLock& operator=(const FolderLock&) = delete;

private:
    int descriptor = -1;
};

}
