#pragma once

#include "engine/storage/Preferences.h"

/// The engine's preferences, without the game's layer above them. What is set reaches the disk with the next save.
namespace Dromel::DromelUserPrefs {

inline bool HasKey(std::string_view key) { return Engine::Preferences::Has(key); }
inline int GetInt(std::string_view key, int otherwise = 0) { return Engine::Preferences::GetInt(key, otherwise); }
inline bool GetBool(std::string_view key, bool otherwise = false) { return GetInt(key, otherwise) > 0; }
inline void SetInt(std::string_view key, int value) { Engine::Preferences::SetInt(key, value); }

}
