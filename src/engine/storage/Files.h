#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/values/DateTime.h"

namespace Engine {

using Bytes = std::vector<uint8_t>;

/// Whole files. Paths are UTF-8; relative ones stand in the data folder. Safe from any thread. What goes wrong is one
/// line in the log, or goes to `problem` where the log itself leans on the file.
namespace Files {

/// Where saved state lives. Set once at the start (`--data`); the default is the user's data folder for ProgramName().
const std::string& DataFolder();
void SetDataFolder(std::string folder);
/// Folders whose files can be fetched or made again: they go when `Write` finds no room for a file elsewhere.
void SetCaches(std::vector<std::string> folders);

std::string PathTo(std::string_view path); // relative ones made absolute
bool Exists(std::string_view path);
bool FolderExists(std::string_view path);
bool MakeFolder(std::string_view path); // with its parents; true when it is there

/// None when it can't be read; a missing file is none without a line. A text loses its byte-order mark.
std::optional<std::string> ReadText(std::string_view path, std::string* problem = nullptr);
std::optional<Bytes> ReadBytes(std::string_view path);

/// Written beside, flushed to the disk and renamed: the old content or the new, never half. Missing folders are made.
/// With `keepOldAs` the old content stays under that name. It waits for the disk: on phones that is felt in a frame.
bool Write(std::string_view path, std::string_view content, std::string_view keepOldAs = {},
           std::string* problem = nullptr);
bool Write(std::string_view path, const Bytes& content);

bool Append(std::string_view path, std::string_view text); // flushed to the system at once
bool Rename(std::string_view path, std::string_view newPath, std::string* problem = nullptr);
/// For saved state that can't be read: renames it to "name.damaged1", or the next number that is free. Gives back that
/// path, or nothing when it can't be renamed.
std::string SetAside(std::string_view path, std::string* problem = nullptr);
bool Delete(std::string_view path);                       // a file; true when it is gone
bool DeleteFolder(std::string_view path);                 // with its content; never one that holds the data folder
std::vector<std::string> List(std::string_view folder);   // names of files, sorted
std::optional<DateTime> WrittenAt(std::string_view path); // UTC
int64_t Size(std::string_view path);                      // -1 when there is none

}

}
