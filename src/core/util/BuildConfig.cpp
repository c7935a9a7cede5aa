/*
 * Holds the build flavour for the whole process and reads each setting from the environment anew
 * on every call.
 */
#include "core/util/BuildConfig.h"

namespace Brenvik::BuildConfig {
namespace {
std::atomic<Flavour> currentFlavour = Flavour::Release;

std::string Setting(const char* variable, std::string otherwise = "") {
    // A variable that is set but empty yields the empty text, not the fallback.
    const char* value = std::getenv(variable);
    return value ? value : otherwise;
}
}

Flavour GetFlavour() { return currentFlavour; }
void SetFlavour(Flavour flavour) { currentFlavour = flavour; }

std::string SigningSalt() { return Setting("VELMORA_SIGNING_SALT"); }
std::string LogRecipient() { return Setting("VELMORA_LOG_RECIPIENT"); }
std::string Site() { return Setting("VELMORA_SITE", "https://velmora.invalid"); }
// The fallback follows Site(), so VELMORA_SITE moves this page too.
std::string ChildPrivacySeal() { return Setting("VELMORA_CHILD_PRIVACY_SEAL", Site() + "/child-privacy"); }

}
