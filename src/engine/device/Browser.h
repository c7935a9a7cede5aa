#pragma once

#include <string>
#include <string_view>

namespace Engine {

bool IsWebAddress(std::string_view address); // http or https
/// A web address, or one that opens a page in a phone's store.
bool IsWebOrStoreAddress(std::string_view address);

/// Hands a web address or the path of a file to the system's browser, as an argument and never through a shell.
/// Doesn't wait for it.
void OpenInBrowser(std::string addressOrPath);

}
