#pragma once

#include <optional>
#include <string>

/// How the id of a player of the phone's game services travels: behind a mark of three characters.
namespace Brenvik::BasicUserData {

inline std::string EncodePlayerId(const std::string& id) { return "GP|" + id; }
inline std::optional<std::string> DecodePlayerId(const std::string& text) {
    return text.size() < 3 ? std::nullopt : std::optional(text.substr(3));
}

}
