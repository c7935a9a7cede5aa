#pragma once

#include <string>

/// Which kind of build this is: a release build, unless a test or a debug run says otherwise.
namespace Brenvik::BuildConfig {

enum class Flavour { Release, Production, Development };

Flavour GetFlavour();
void SetFlavour(Flavour flavour);

// Settings of whoever ships the game. They come from the environment, so no source, log or content pack has them.
std::string SigningSalt();      // VELMORA_SIGNING_SALT: signs requests to the backend; empty unless set
std::string LogRecipient();     // VELMORA_LOG_RECIPIENT: where logs are mailed; empty unless set
std::string Site();             // VELMORA_SITE: the maker's pages, without a slash at the end
std::string ChildPrivacySeal(); // VELMORA_CHILD_PRIVACY_SEAL: the page that certifies the care for children's data

inline bool IsRelease() { return GetFlavour() == Flavour::Release; }
inline bool IsProd() { return GetFlavour() == Flavour::Production; }
inline bool IsDevel() { return GetFlavour() == Flavour::Development; }
inline bool IsProdOrDevel() { return !IsRelease(); }

}
