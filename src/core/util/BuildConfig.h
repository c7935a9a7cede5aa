#pragma once

/// Which kind of build this is: a release build, unless a test or a debug run says otherwise.
namespace Brenvik::BuildConfig {

enum class Flavour { Release, Production, Development };

Flavour GetFlavour();
void SetFlavour(Flavour flavour);

inline bool IsRelease() { return GetFlavour() == Flavour::Release; }
inline bool IsProd() { return GetFlavour() == Flavour::Production; }
inline bool IsDevel() { return GetFlavour() == Flavour::Development; }
inline bool IsProdOrDevel() { return !IsRelease(); }

}
