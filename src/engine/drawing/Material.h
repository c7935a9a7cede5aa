#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/drawing/Texture.h"

namespace Engine {

/// The number of a value's name ("_Color"), the same for the whole process.
class ValueId {
public:
    ValueId(std::string_view name);
    ValueId(const char* name) : ValueId(std::string_view(name)) {}
    int number;
    const std::string& Name() const;
    friend bool operator==(ValueId, ValueId) = default;
};

/// Values that a shader reads, by name. Materials have one set; a renderer may have another that goes before it.
class ShaderValues {
public:
    struct TextureValue {
        Ref<Texture> texture;
        Vector2 offset{0}, scale{1};
        friend bool operator==(const TextureValue&, const TextureValue&) = default;
    };
    using Value = std::variant<float, int, Colour, Vector4, Matrix, std::vector<Vector4>, TextureValue>;

    bool Has(ValueId id) const { return Find(id) != nullptr; }
    bool Empty() const { return values.empty(); }
    void Clear() { values.clear(), ++version; }

    // A value that isn't there reads 0. Float, int, colour and 4-vector read as one another.
    float GetFloat(ValueId id) const;
    int GetInt(ValueId id) const;
    Colour GetColour(ValueId id) const;
    Vector4 GetVector(ValueId id) const;
    Texture* GetTexture(ValueId id) const;
    Vector2 GetTextureOffset(ValueId id) const;
    Vector2 GetTextureScale(ValueId id) const;
    void SetFloat(ValueId id, float value);
    void SetInt(ValueId id, int value);
    void SetColour(ValueId id, Colour value);
    void SetVector(ValueId id, Vector4 value);
    void SetVectors(ValueId id, std::vector<Vector4> value);
    void SetMatrix(ValueId id, const Matrix& value);
    void SetTexture(ValueId id, Texture* texture);
    void SetTextureOffset(ValueId id, Vector2 value);
    void SetTextureScale(ValueId id, Vector2 value);

    const Value* Find(ValueId id) const;
    uint32_t Version() const { return version; }

private:
    std::vector<std::pair<ValueId, Value>> values; // few: looked through in order
    uint32_t version = 0;
};

/// How a shader is named in content: "world", "figure", "interface" … See docs/drawing.md for their values.
class Shader : public Asset {
public:
    static Shader* Find(std::string_view name);
    ~Shader() override;

private:
    friend class GraphicsDevice;
    struct Programs;
    std::unique_ptr<Programs> programs; // one for each set of keywords
};

class Material : public Asset {
public:
    static std::unique_ptr<Material> Make(std::string_view shader);
    /// A copy with all its values; its name gets "(Instance)" behind it. The caller destroys it.
    std::unique_ptr<Material> Copy() const;

    Ref<Shader> shader; // another one keeps the values
    ShaderValues values;
    int queue = 2000;   // 2000 opaque, 3000 transparent; higher ones are drawn later

    bool HasKeyword(std::string_view keyword) const;
    void SetKeyword(std::string_view keyword, bool on);
    const std::vector<std::string>& Keywords() const { return keywords; }
    void SetPass(std::string_view pass, bool on);
    bool PassIsOn(std::string_view pass) const;

    Colour GetColour() const { return values.GetColour("_Color"); }
    void SetColour(Colour value) { values.SetColour("_Color", value); }

private:
    std::vector<std::string> keywords, passesOff;
};

/// Values that every shader sees. No colour conversion; written, never read back by the game.
namespace ShaderGlobals {
void SetFloat(ValueId id, float value);
void SetVector(ValueId id, Vector4 value);
void SetColour(ValueId id, Colour value);
const ShaderValues& Values();
}

}
