#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Brenvik {

/// The log file of this run, in the data folder. It is named at the first use. Safe from any thread.
class FileLogger {
public:
    /// Opens a new session in the file; nothing while one is open.
    static void Start();
    /// The next line opens a new session.
    static void Stop();
    /// Reaches the system at once, so that lines survive a crash.
    static void Log(std::string_view line);

    static const std::string& LogPath();
    /// Every log file so far, the oldest first.
    static const std::vector<std::string>& LogPaths();
};

}
