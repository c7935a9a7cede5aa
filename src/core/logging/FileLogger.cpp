#include "core/logging/FileLogger.h"

#include <mutex>

#include <unistd.h>

#include "core/prefs/UserPrefs.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Clock.h"
#include "engine/values/Format.h"

namespace Brenvik {

using namespace Engine;

namespace {

constexpr const char* LogFilePathsKey = "FileLogger.LogFilePaths";

struct LogFile {
    std::mutex lock;
    std::string path;
    std::vector<std::string> paths;
    bool open = false;

    LogFile() {
        path = Files::PathTo(Format("KvAppLog_{0:yyyy-MM-dd-HH-mm-ss}_{1}.log", Clock::LocalNow(), getpid()));
        paths = Split(Preferences::GetText(LogFilePathsKey), ',', false);
        if (paths.empty() || paths.back() != path) paths.push_back(path);
        Preferences::SetText(LogFilePathsKey, Join(paths, ","));
        if (!UserPrefs::OneSave::IsOpen()) Preferences::Save(); // else the next save takes it along
    }

    void Open() {
        if (!open) open = Files::Append(path, "################### STARTED NEW LOG SESSION ###################\n");
    }
};

LogFile& TheLogFile() {
    static auto* file = new LogFile; // stays for lines that are logged while the program ends
    return *file;
}

}

void FileLogger::Start() {
    LogFile& file = TheLogFile();
    std::lock_guard guard(file.lock);
    file.Open();
}

void FileLogger::Stop() {
    LogFile& file = TheLogFile();
    std::lock_guard guard(file.lock);
    file.open = false;
}

void FileLogger::Log(std::string_view line) {
    LogFile& file = TheLogFile();
    std::lock_guard guard(file.lock);
    file.Open();
    Files::Append(file.path, std::string(line) + "\n");
}

const std::string& FileLogger::LogPath() { return TheLogFile().path; }
const std::vector<std::string>& FileLogger::LogPaths() { return TheLogFile().paths; }

}
