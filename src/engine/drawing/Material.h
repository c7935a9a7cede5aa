#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/drawing/Shader.h"

namespace Engine {

class Renderer;

/// A shader with values. It has every value that its shader reads, with the shader's usual ones to begin with.
class Material : public Asset {
public:
    /// Throws ArgumentError when there is no such shader.
    static std::unique_ptr<Material> Make(std::string_view shader);
    /// A copy with all its values; its name gets " (Instance)" behind it. The caller destroys it.
    std::unique_ptr<Material> Copy() const;

    Shader* GetShader() const { return shader; }
    void SetShader(Shader* value); // values are kept, those that are new to the shader are added

    ShaderValues values;
    int queue = 2000; // higher ones are drawn later; from 2500 on the farthest first

    /// A keyword is a value that is 1 or 0.
    bool HasKeyword(std::string_view keyword) const { return values.GetFloat(keyword) > 0; }
    void SetKeyword(std::string_view keyword, bool on) { values.SetFloat(keyword, on ? 1.0f : 0.0f); }
    /// Our shaders have one pass each, so this is kept and changes no picture.
    void SetPass(std::string_view pass, bool on);

    Colour GetColour() const { return values.GetColour("_Color"); }
    void SetColour(Colour value) { values.SetColour("_Color", value); }

    void EachNeeded(const Visitor& visit) const override;

private:
    friend class Renderer;
    Ref<Shader> shader;
    Ref<Renderer> owner; // whose own copy it is
    std::vector<std::string> passesOff;
};

}
