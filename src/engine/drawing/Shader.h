#pragma once

#include <string_view>

#include "engine/drawing/ShaderValues.h"

namespace Engine {

struct ShaderSource;

/// How a surface is drawn: "world", "figure", "shadow" … docs/drawing.md lists them with the values they read.
class Shader : public Asset {
public:
    Shader() = default;
    /// None when there is no shader of that name.
    static Shader* Find(std::string_view name);
    /// What materials can say to any of them.
    static std::vector<std::string_view> ValueNames();

    /// Content names one by a small asset of its own: {"type": "Shader", "shader": "overdraw"}.
    std::string GetKind() const;
    void SetKind(std::string kind); // throws ContentError when there is none

    const ShaderSource* Source() const { return source; }

private:
    const ShaderSource* source = nullptr;
};

/// Values that every shader sees. No colour conversion; written, never read back by the game.
namespace ShaderGlobals {
void SetFloat(ValueId id, float value);
void SetVector(ValueId id, Vector4 value);
void SetColour(ValueId id, Colour value);
const ShaderValues& Values();
std::vector<std::string_view> Names();
}

}
