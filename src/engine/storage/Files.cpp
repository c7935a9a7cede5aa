/*
 * Reads, replaces, appends, renames and deletes whole files with POSIX calls and std::filesystem.
 * PathTo resolves the paths against the data folder. A write goes through WriteFile, which picks
 * the real target, to ReplaceFile, which fills a locked file beside it and renames that into
 * place. If the disk is full, MakeRoomFor empties the caches and the write is tried once more. The
 * reason of a failure travels in errno up to FileFailed.
 */
#include "engine/storage/Files.h"

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <filesystem>

#include <SDL_filesystem.h>
#include <SDL_stdinc.h>
#include <fcntl.h>
#include <pwd.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include "engine/base/Log.h"
#include "engine/base/ProgramName.h"

namespace Engine {
namespace {

namespace fs = std::filesystem;

std::string FindDataFolderOfUser() {
    // SDL asks only the environment, and services and cleaned shells have no HOME, or an empty one.
    const char* home = std::getenv("HOME");
    // The user database is asked only if HOME gives nothing. HOME has to be set before
    // SDL_GetPrefPath reads it, and it then holds for the whole process.
    const passwd* user = home && *home ? nullptr : getpwuid(getuid());
    if (user) setenv("HOME", user->pw_dir, 1);
    char* preferred = SDL_GetPrefPath(nullptr, ProgramName().c_str());
    // Without a folder from SDL, the working directory serves.
    std::string found = preferred ? preferred : ".";
    SDL_free(preferred);
    return found;
}

std::string& ChosenDataFolder() {
    static auto& folder = *new std::string;
    return folder;
}

// Owns a descriptor and closes it at the end of the scope, which also lets go of the flock that
// OpenBeside took. A negative handle is allowed and means that opening failed.
struct OpenFile {
    int handle;
    explicit OpenFile(int handle) : handle(handle) {}
    ~OpenFile() {
        if (handle >= 0) close(handle);
    }
    OpenFile(const OpenFile&) = delete;
    OpenFile& operator=(const OpenFile&) = delete;
    explicit operator bool() const { return handle >= 0; }
};

/// Call it right after what failed: it reads errno.
bool FileFailed(const char* what, const std::string& path, std::string* problem) {
    // Taken first, since building the line may change errno.
    const char* reason = std::strerror(errno);
    std::string line = "'" + path + "' can't be " + what + ": " + reason;
    if (problem)
        *problem = line;
    else
        Log::Error(line);
    // False, so that callers can end a chain of `||` with this call.
    return false;
}

template <class Content> std::optional<Content> ReadWhole(std::string_view relative, std::string* problem) {
    std::string path = Files::PathTo(relative);
    OpenFile file(open(path.c_str(), O_RDONLY | O_CLOEXEC));
    // A missing file is no failure: none comes back and nothing is reported.
    if (!file && (errno == ENOENT || errno == ENOTDIR)) return std::nullopt;
    struct stat info{};
    bool good = file && fstat(file.handle, &info) == 0;
    Content content;
    // For 10 bytes the buffer has 11: the first read gives 10, and the second has room for 1,
    // gives 0 and so shows the end.
    content.resize(static_cast<size_t>(info.st_size) + 1); // one more, so that the end shows without growing
    for (size_t length = 0; good;) {
        // The file grew since fstat, or it reports size 0 though it has content, as those in /proc
        // do.
        if (length == content.size()) content.resize(length + 65536);
        ssize_t count = read(file.handle, content.data() + length, content.size() - length);
        if (count < 0 && errno == EINTR) continue;
        good = count >= 0;
        if (count > 0)
            length += static_cast<size_t>(count);
        else if (good) {
            content.resize(length);
            return content;
        }
    }
    FileFailed("read", path, problem);
    return std::nullopt;
}

// One write may take only a part: if 4,096 of 5,000 bytes went, the loop goes on with the last
// 904. An interrupted call is repeated. On false, errno holds the reason, and part of the content
// may be written.
bool WriteAll(int handle, std::string_view content) {
    while (!content.empty()) {
        ssize_t count = write(handle, content.data(), content.size());
        if (count < 0 && errno != EINTR) return false;
        if (count > 0) content.remove_prefix(static_cast<size_t>(count));
    }
    return true;
}

/// Opens a file for writing and makes the folder it lacks.
int OpenForWriting(const std::string& path, int flags) {
    int handle = open(path.c_str(), flags | O_CREAT | O_CLOEXEC, 0666);
    if (handle >= 0 || errno != ENOENT) return handle;
    std::error_code error;
    fs::create_directories(fs::path(path).parent_path(), error);
    handle = open(path.c_str(), flags | O_CREAT | O_CLOEXEC, 0666);
    if (handle < 0 && error) errno = error.value(); // why the folder isn't there
    return handle;
}

/// Opens the file that is written beside another, for one writer at a time, whichever thread or process they are in.
int OpenBeside(const std::string& path) {
    while (true) {
        // Opened without O_TRUNC, since another writer may be filling this file right now.
        // ReplaceFile empties it once the lock is held.
        int handle = OpenForWriting(path, O_WRONLY);
        if (handle < 0 && errno == EACCES) { // perhaps left by the game of another user
            // Removing a file takes rights to its folder, not to the file, so this can work where
            // opening didn't. If it fails too, the first reason is put back.
            if (unlink(path.c_str()) == 0) continue;
            errno = EACCES;
        }
        if (handle < 0) return handle;
        struct stat mine{}, named{};
        while (flock(handle, LOCK_EX) != 0 && errno == EINTR) {
        }
        // The lock belongs to the file and not to its name. While this one waited, the writer
        // before may have renamed the file into place, and writing to the handle would then change
        // the finished file. Only if the name still leads to the same inode is the lock worth
        // having; otherwise the loop opens the name again.
        if (fstat(handle, &mine) == 0 && stat(path.c_str(), &named) == 0 && mine.st_ino == named.st_ino) return handle;
        close(handle); // the writer before has renamed it by now
    }
}

bool ReplaceFile(const std::string& path, std::string_view content, const std::string& keepOldAs) {
    std::string beside = path + ".new";
    OpenFile file(OpenBeside(beside));
    // The fsync has to come before the renames: after a power cut the name could otherwise stand
    // for a file whose content never reached the disk. The lock is held until this function
    // returns.
    if (!file || ftruncate(file.handle, 0) != 0 || !WriteAll(file.handle, content) || fsync(file.handle) != 0)
        return false;
    // ENOENT is the first save, with nothing to keep. From here to the next rename no file stands
    // under `path`; whoever finds none has to look under `keepOldAs`.
    if (!keepOldAs.empty() && rename(path.c_str(), keepOldAs.c_str()) != 0 && errno != ENOENT) return false;
    if (rename(beside.c_str(), path.c_str()) != 0) return false;
    OpenFile folder(open(fs::path(path).parent_path().c_str(), O_RDONLY | O_CLOEXEC));
    if (folder) fsync(folder.handle); // not every system can, and the file is whole either way
    return true;
}

/// A link stays one, and what is no plain file (a pipe, /dev/stdout) is written to as it stands: to replace it would
/// break it for everyone.
bool WriteFile(const std::string& path, std::string_view content, const std::string& keepOldAs) {
    struct stat info{};
    // Folders go on to ReplaceFile, where the rename over them fails and gives the reason.
    if (stat(path.c_str(), &info) == 0 && !S_ISREG(info.st_mode) && !S_ISDIR(info.st_mode)) {
        OpenFile file(open(path.c_str(), O_WRONLY | O_CLOEXEC));
        return file && WriteAll(file.handle, content);
    }
    std::error_code none;
    // The link's target is replaced in its own folder, so the link stays, and the rename doesn't
    // have to cross file systems.
    const std::string linked = fs::is_symlink(path, none) ? fs::canonical(path, none).string() : "";
    return ReplaceFile(linked.empty() ? path : linked, content, keepOldAs);
}

std::vector<std::string>& Caches() {
    static auto& folders = *new std::vector<std::string>;
    return folders;
}

/// Empties the caches for a file that lies in none of them, if it failed for want of room. False, and errno as it was,
/// if that brings nothing.
bool MakeRoomFor(const std::string& path) {
    const int reason = errno;
    if (reason != ENOSPC && reason != EDQUOT) return false;
    // The slash keeps a cache "web" from claiming "website/a".
    const auto holdsPath = [&](const std::string& cache) { return path.starts_with(Files::PathTo(cache) + "/"); };
    // A cache that is full itself doesn't empty the caches: its files can be made again.
    if (std::ranges::any_of(Caches(), holdsPath)) return false;
    uintmax_t removed = 0;
    std::error_code ignored;
    // Goes one level deep: files and empty folders go, while a folder with content stays and
    // counts as nothing removed.
    for (const std::string& cache : Caches())
        for (fs::directory_iterator entry(Files::PathTo(cache), ignored), end; entry != end; entry.increment(ignored))
            removed += fs::remove(entry->path(), ignored);
    errno = reason;
    return removed > 0;
}

// Follows links. A file that can't be looked up for another reason seems missing too.
std::optional<struct stat> InfoOf(std::string_view path) {
    struct stat info{};
    return stat(Files::PathTo(path).c_str(), &info) == 0 ? std::optional(info) : std::nullopt;
}

}

const std::string& Files::DataFolder() {
    if (!ChosenDataFolder().empty()) return ChosenDataFolder();
    // Looked up once, at the first call without a chosen folder, and kept from then on.
    static auto& usual = *new std::string(FindDataFolderOfUser());
    return usual;
}

// Made absolute at once, so that a later change of the working directory doesn't move it.
void Files::SetDataFolder(std::string folder) { ChosenDataFolder() = fs::absolute(folder).lexically_normal().string(); }

void Files::SetCaches(std::vector<std::string> folders) { Caches() = std::move(folders); }

// An absolute `path` replaces the data folder in the join, so a path that went through here before
// can do so again.
std::string Files::PathTo(std::string_view path) { return (fs::path(DataFolder()) / path).string(); }

bool Files::Exists(std::string_view path) {
    auto info = InfoOf(path);
    return info && !S_ISDIR(info->st_mode);
}

bool Files::FolderExists(std::string_view path) {
    auto info = InfoOf(path);
    return info && S_ISDIR(info->st_mode);
}

bool Files::MakeFolder(std::string_view path) {
    std::error_code error;
    fs::create_directories(PathTo(path), error);
    // What counts is whether the folder is there now, even if making it reported an error. The
    // check may change errno, hence the next line.
    if (FolderExists(path)) return true;
    errno = error.value();
    return FileFailed("made", PathTo(path), nullptr);
}

std::optional<std::string> Files::ReadText(std::string_view path, std::string* problem) {
    auto text = ReadWhole<std::string>(path, problem);
    if (text && text->starts_with("\xEF\xBB\xBF")) text->erase(0, 3);
    return text;
}

std::optional<Bytes> Files::ReadBytes(std::string_view path) { return ReadWhole<Bytes>(path, nullptr); }

bool Files::Write(std::string_view path, std::string_view content, std::string_view keepOldAs, std::string* problem) {
    std::string full = PathTo(path), old = keepOldAs.empty() ? "" : PathTo(keepOldAs);
    // The second try comes only if the caches gave something up. MakeRoomFor leaves errno alone,
    // so FileFailed still tells why the first try failed.
    return WriteFile(full, content, old) || (MakeRoomFor(full) && WriteFile(full, content, old)) ||
           FileFailed("written", full, problem);
}

bool Files::Write(std::string_view path, const Bytes& content) {
    return Write(path, std::string_view(reinterpret_cast<const char*>(content.data()), content.size()));
}

bool Files::Append(std::string_view path, std::string_view text) {
    std::string full = PathTo(path);
    // O_APPEND puts each write at the present end, even if others append too. Nothing is replaced
    // here: a failure midway leaves the part already written.
    OpenFile file(OpenForWriting(full, O_WRONLY | O_APPEND));
    return (file && WriteAll(file.handle, text)) || FileFailed("written", full, nullptr);
}

bool Files::Rename(std::string_view path, std::string_view newPath, std::string* problem) {
    std::string full = PathTo(path);
    return rename(full.c_str(), PathTo(newPath).c_str()) == 0 || FileFailed("renamed", full, problem);
}

std::string Files::SetAside(std::string_view path, std::string* problem) {
    std::string aside;
    // With "a.damaged1" taken, the next try is "a.damaged2".
    for (int i = 1; aside.empty() || Exists(aside); ++i) aside = PathTo(path) + ".damaged" + std::to_string(i);
    return Rename(path, aside, problem) ? aside : "";
}

bool Files::Delete(std::string_view path) {
    std::string full = PathTo(path);
    return unlink(full.c_str()) == 0 || errno == ENOENT || FileFailed("deleted", full, nullptr);
}

bool Files::DeleteFolder(std::string_view path) {
    std::string full = fs::path(PathTo(path)).lexically_normal().string(), kept = fs::path(DataFolder()) / "";
    // Both paths end in a slash for the comparison. With the data folder /home/a/game, deleting
    // /home/a/game or /home/a is refused, /home/a/ga isn't mistaken for a parent, and
    // /home/a/game/old may go.
    if (kept.starts_with((fs::path(full) / "").string())) {
        errno = EPERM;
        return FileFailed("deleted", full, nullptr);
    }
    std::error_code error;
    fs::remove_all(full, error);
    if (!error) return true;
    errno = error.value();
    return FileFailed("deleted", full, nullptr);
}

std::vector<std::string> Files::List(std::string_view folder) {
    std::vector<std::string> names;
    std::error_code error;
    // A folder that can't be opened gives an empty list without a line in the log.
    for (fs::directory_iterator entry(PathTo(folder), error), end; !error && entry != end; entry.increment(error))
        if (std::error_code ignored; entry->is_regular_file(ignored))
            names.push_back(entry->path().filename().string());
    std::sort(names.begin(), names.end());
    return names;
}

std::optional<DateTime> Files::WrittenAt(std::string_view path) {
    auto info = InfoOf(path);
    if (!info) return std::nullopt;
    // Nanoseconds divided by 100 are units of 100 ns; what is left over is dropped.
    return DateTime::UnixStart + TimeSpan{info->st_mtim.tv_sec * TimeSpan::PerSecond + info->st_mtim.tv_nsec / 100};
}

int64_t Files::Size(std::string_view path) {
    auto info = InfoOf(path);
    return info ? info->st_size : -1;
}

}
