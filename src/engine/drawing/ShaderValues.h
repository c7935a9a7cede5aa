#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/drawing/Texture.h"

namespace Engine {

/// The number of a value's name ("_Color"), the same for the whole process.
class ValueId {
public:
    ValueId() = default; // names nothing
    ValueId(std::string_view name);
    ValueId(const char* name) : ValueId(std::string_view(name)) {}
    ValueId(const std::string& name) : ValueId(std::string_view(name)) {}
    int number = -1;
    const std::string& Name() const;
    /// From now on the value also has that name. Throws if the name stands for another one.
    static void AddName(std::string_view name, ValueId value);
    friend bool operator==(ValueId, ValueId) = default;
};

/// Values that a shader reads, by name. Materials have one set; a renderer may have another that goes before it.
///
/// Numbers, colours and 4-vectors read as one another; what isn't there reads 0. A texture's scale and offset are a
/// 4-vector too, named like the texture with "_ST" behind it: scale x and y, offset x and y.
class ShaderValues {
public:
    struct Value {
        ValueId id;
        Vector4 number{0};
        Ref<Texture> texture;         // its scale and offset stand in `number`
        std::vector<Vector4> numbers; // of a list
    };

    bool Has(ValueId id) const;
    bool Empty() const { return values.empty(); }
    void Clear() { values.clear(); }

    float GetFloat(ValueId id) const { return GetVector(id).x; }
    Colour GetColour(ValueId id) const;
    Vector4 GetVector(ValueId id) const;
    Texture* GetTexture(ValueId id) const;
    Vector2 GetTextureOffset(ValueId id) const;
    Vector2 GetTextureScale(ValueId id) const;

    void SetFloat(ValueId id, float value) { SetVector(id, {value, 0, 0, 0}); }
    void SetInt(ValueId id, int value) { SetFloat(id, static_cast<float>(value)); }
    void SetColour(ValueId id, Colour value) { SetVector(id, {value.r, value.g, value.b, value.a}); }
    void SetVector(ValueId id, Vector4 value);
    void SetVectors(ValueId id, std::span<const Vector4> value);
    void SetTexture(ValueId id, Texture* texture);
    void SetTextureOffset(ValueId id, Vector2 value);
    void SetTextureScale(ValueId id, Vector2 value);

    /// Quickest when `place` is where the value stands.
    const Value* Find(ValueId id, size_t place = 0) const;
    const std::vector<Value>& All() const { return values; }

private:
    Value& At(ValueId id);
    Value& TextureAt(ValueId id);
    std::vector<Value> values; // few: looked through in order
};

}
