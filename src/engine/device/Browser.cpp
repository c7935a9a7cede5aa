/*
 * Sorts addresses by their scheme and hands one to the desktop's opener in a process of its own.
 */
#include "engine/device/Browser.h"

#include <algorithm>
#include <cctype>
#include <strings.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/base/Log.h"

namespace Engine {

static bool HasScheme(std::string_view address, std::string_view scheme) {
    return address.size() > scheme.size() && strncasecmp(address.data(), scheme.data(), scheme.size()) == 0;
}

bool IsWebAddress(std::string_view address) { return HasScheme(address, "http://") || HasScheme(address, "https://"); }

bool IsSafeAddress(std::string_view address) {
    const std::string_view scheme = address.substr(0, address.find(':'));
    const auto mayStandInScheme = [](unsigned char c) { return std::isalnum(c) || c == '+' || c == '-' || c == '.'; };
    // Without a colon, find gives npos and the scheme equals the whole address, which is refused.
    if (scheme.empty() || scheme == address || !std::ranges::all_of(scheme, mayStandInScheme)) return false;
    for (std::string_view unsafe : {"file:", "content:", "intent:", "android-app:", "javascript:", "data:"})
        if (HasScheme(address, unsafe)) return false;
    return true;
}

void OpenInBrowser(std::string addressOrPath) {
    char* arguments[] = {const_cast<char*>("xdg-open"), addressOrPath.data(), nullptr};
    // Two generations: the browser belongs to the system then, and leaves nothing to clean up here.
    pid_t child = fork();
    if (child == 0) {
        setsid();
        close_range(3, ~0u, 0);
        if (fork() == 0) execvp(arguments[0], arguments);
        // Also reached when execvp fails. Unlike exit, _exit doesn't run the game's exit handlers
        // or flush its copied buffers a second time.
        _exit(0);
    }
    if (child < 0)
        Log::Error("the system can't open " + addressOrPath);
    else
        waitpid(child, nullptr, 0);
}

}
