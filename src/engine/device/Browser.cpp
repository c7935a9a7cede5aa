#include "engine/device/Browser.h"

#include <strings.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/base/Log.h"

namespace Engine {

bool IsWebAddress(std::string_view address) {
    for (std::string_view scheme : {"http://", "https://"})
        if (address.size() > scheme.size() && strncasecmp(address.data(), scheme.data(), scheme.size()) == 0)
            return true;
    return false;
}

void OpenInBrowser(std::string addressOrPath) {
    char* arguments[] = {const_cast<char*>("xdg-open"), addressOrPath.data(), nullptr};
    // Two generations: the browser belongs to the system then, and leaves nothing to clean up here.
    pid_t child = fork();
    if (child == 0) {
        setsid();
        close_range(3, ~0u, 0);
        if (fork() == 0) execvp(arguments[0], arguments);
        _exit(0);
    }
    if (child < 0)
        Log::Error("the system can't open " + addressOrPath);
    else
        waitpid(child, nullptr, 0);
}

}
