#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/values/DateTime.h"
#include "engine/values/Json.h"

namespace Brenvik {

class MainExecutor;

/// Everything the game keeps outside its data files, by key: "AppSession.StartTime". A text that can't be read as what
/// is asked for gives the caller's default, and is kept under a second key. Main thread only.
namespace UserPrefs {

/// Where delayed saves run. Without one they run at once.
void SetMainExecutor(MainExecutor* mainExecutor);

std::string GetString(std::string_view key, std::string_view otherwise = {});
void SetString(std::string_view key, std::string_view value);
int GetInt(std::string_view key, int otherwise = 0);
void SetInt(std::string_view key, int value);
bool GetBool(std::string_view key, bool otherwise = false);
void SetBool(std::string_view key, bool value);
int64_t GetLong(std::string_view key, int64_t otherwise = 0);
void SetLong(std::string_view key, int64_t value);
double GetDouble(std::string_view key, double otherwise = 0);
void SetDouble(std::string_view key, double value);
/// Local times come back as UTC.
Engine::DateTime GetDateTime(std::string_view key, const Engine::DateTime& otherwise = {});
void SetDateTime(std::string_view key, const Engine::DateTime& value);
Engine::Json GetJson(std::string_view key, const Engine::Json& otherwise = {});
void SetJson(std::string_view key, const Engine::Json& value);
/// Texts without commas: one that has some comes back in pieces.
std::vector<std::string> GetCollectionAsList(std::string_view key, const std::vector<std::string>& otherwise = {});
void SetCollection(std::string_view key, const std::vector<std::string>& value);

bool HasKey(std::string_view key);
void Remove(std::string_view key);

/// Writes to storage now. Gives true once all is on the disk, which nobody can tell inside a `OneSave`: whoever lets a
/// server or a store rely on it asks first.
bool Save();
/// Writes once after that many seconds, however many ask for it meanwhile, and on a worker.
void SaveDelayed(float delay = 1.2f);

/// While one lives, `Save` only takes note, and the end of the outermost one writes. For changes that must reach the
/// disk together or not at all.
class OneSave {
public:
    OneSave();
    ~OneSave();
    OneSave(const OneSave&) = delete;
    OneSave& operator=(const OneSave&) = delete;

    /// Any thread may ask.
    static bool IsOpen();
};

/// For a text that its owner can't read: logs that once, and copies it to "KEY.Unreadable", out of the next save's way.
void KeepUnreadable(std::string_view key);

}

}
