#pragma once

#include <string>
#include <string_view>

namespace Engine {

bool IsWebAddress(std::string_view address); // http or https
/// Whether a phone may open an address from outside: it has a scheme, and none that reaches into the phone's files or
/// into other apps, or runs a script.
bool IsSafeAddress(std::string_view address);

/// Hands a web address or the path of a file to the system's browser, as an argument and never through a shell.
/// Doesn't wait for it.
void OpenInBrowser(std::string addressOrPath);

}
