#pragma once

#include "engine/values/Json.h"

/// Reads members of a remote configuration. A missing node or member gives the default.
namespace Dromel::DromelGrid {

inline int GridInt(const Engine::Json& node, std::string_view key, int otherwise) {
    return node.Has(key) ? node[key].AsInt() : otherwise;
}
inline bool GridBool(const Engine::Json& node, std::string_view key, bool otherwise) {
    return node.Has(key) ? node[key].AsBool() : otherwise;
}
inline Engine::Json GridJsonNode(const Engine::Json& node, std::string_view key) { return node[key]; }

}
