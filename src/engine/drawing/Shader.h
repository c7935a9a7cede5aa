#pragma once

#include <string_view>

#include "engine/drawing/ShaderValues.h"

namespace Engine {

struct ShaderSource;

/// How a surface is drawn: a file of the pack's folder `shaders`. docs/drawing.md tells how one is written.
class Shader : public Asset {
public:
    /// The shader of the file `shaders/NAME.json`, which is never destroyed. None when there is no such file.
    static Shader* Find(std::string_view name);
    static std::vector<std::string_view> Names();
    /// What materials can say to any of them.
    static std::vector<std::string_view> ValueNames();

    const ShaderSource* Source() const { return source.get(); }
    void SetSource(std::shared_ptr<const ShaderSource> value) { source = std::move(value); }

private:
    std::shared_ptr<const ShaderSource> source;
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
