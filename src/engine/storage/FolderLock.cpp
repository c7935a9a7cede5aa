/*
 * Locks the folder itself with flock through an open descriptor, so closing that or the end of the
 * process frees it.
 */
#include "engine/storage/FolderLock.h"

#include <filesystem>

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include "engine/base/Error.h"

namespace Engine {

FolderLock::FolderLock(const std::string& folder) {
    std::error_code ignored; // the first save tells what is wrong with the folder
    std::filesystem::create_directories(folder, ignored);
    descriptor = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (descriptor < 0 || flock(descriptor, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return;
    // A constructor that throws runs no destructor, so the descriptor has to be closed here.
    close(descriptor);
    throw InvalidOperationError("another copy of the game is using '" + folder + "'; --data names another folder");
}

FolderLock::~FolderLock() {
    if (descriptor >= 0) close(descriptor);
}

}
