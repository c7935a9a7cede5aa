#pragma once

#include <string>
#include <string_view>

namespace Engine {

/// The key-value store that outlives the process. Sets stay in memory until a save. A save writes beside the old file,
/// flushes, renames and keeps the last good one; without changes it does nothing. Works before anything is set up, and
/// from any thread. Reading a key as another kind gives the caller's default.
namespace Preferences {

bool Has(std::string_view key);
void Delete(std::string_view key);
void DeleteAll();

std::string GetText(std::string_view key, std::string_view otherwise = {});
void SetText(std::string_view key, std::string_view value);
int GetInt(std::string_view key, int otherwise = 0);
void SetInt(std::string_view key, int value);
float GetFloat(std::string_view key, float otherwise = 0);
void SetFloat(std::string_view key, float value);

/// False when writing failed; the log says why, and the next save tries again.
bool Save();
/// Whether saving has begun to fail since the last call. The player can mend that, and should hear of it.
bool TakeProblem();
/// Writes the values as they are now, but on a pool thread. It never replaces those of a later save.
void SaveOnWorker();

/// Forgets what is in memory and reads the file of the present data folder. A damaged file is set aside under another
/// name, and the last good one is taken. A file that can't be read just now is left alone: this call and every other
/// one throw until it can.
void Reload();

}

}
