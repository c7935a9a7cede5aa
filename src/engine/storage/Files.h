#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/values/DateTime.h"

namespace Engine {

using Bytes = std::vector<uint8_t>;

/// Whole files. Paths are UTF-8; relative ones stand in the data folder. Safe from any thread.
namespace Files {

/// Where saved state lives. Set once at the start (`--data`); the default is the user's data folder for "velmora".
const std::string& DataFolder();
void SetDataFolder(std::string folder);

std::string PathTo(std::string_view path); // relative ones made absolute
bool Exists(std::string_view path);
bool FolderExists(std::string_view path);
void MakeFolder(std::string_view path); // with its parents

// None, and a line in the log, when it can't be read; a missing file is none without a line.
std::optional<std::string> ReadText(std::string_view path); // a byte-order mark is dropped
std::optional<Bytes> ReadBytes(std::string_view path);

/// Written beside, flushed to the disk and renamed: the old content or the new, never half. False and a line in the
/// log when it fails.
bool Write(std::string_view path, std::string_view content);
bool Write(std::string_view path, const Bytes& content);

bool Append(std::string_view path, std::string_view text); // flushed to the system at once
bool Delete(std::string_view path);                         // a file
bool DeleteFolder(std::string_view path);                   // with its content
std::vector<std::string> List(std::string_view folder);     // names of files, sorted
std::optional<DateTime> WrittenAt(std::string_view path);   // UTC
int64_t Size(std::string_view path);                        // -1 when there is none

}

}
