#include "engine/drawing/ShaderValues.h"

#include <deque>
#include <unordered_map>

#include "engine/maths/Maths.h"
#include "engine/values/Format.h"

namespace Engine {
namespace {

struct ValueNames {
    struct Name {
        std::string text;
        int texture; // whose place it is, or -1
    };
    std::deque<Name> names; // never move
    std::deque<std::string> otherNames;
    std::unordered_map<std::string_view, int> numbers;
};
ValueNames& TheValueNames() {
    static auto& names = *new ValueNames;
    return names;
}

/// Where a value is kept: a texture's place stands with the texture.
ValueId KeeperOf(ValueId id) {
    if (id.number < 0) return id;
    if (int texture = TheValueNames().names[static_cast<size_t>(id.number)].texture; texture >= 0) id.number = texture;
    return id;
}

}

ValueId::ValueId(std::string_view name) {
    AssertMainThread();
    ValueNames& all = TheValueNames();
    if (auto found = all.numbers.find(name); found != all.numbers.end()) {
        number = found->second;
        return;
    }
    const int texture = name.ends_with("_ST") ? ValueId(name.substr(0, name.size() - 3)).number : -1;
    number = static_cast<int>(all.names.size());
    all.numbers.emplace(all.names.emplace_back(std::string(name), texture).text, number);
}

void ValueId::AddName(std::string_view name, ValueId value) {
    ValueNames& all = TheValueNames();
    if (auto found = all.numbers.find(name); found != all.numbers.end()) {
        if (found->second != value.number) throw InvalidOperationError(Format("\"{0}\" is a value of its own", name));
        return;
    }
    all.numbers.emplace(all.otherNames.emplace_back(name), value.number);
}

const std::string& ValueId::Name() const {
    static const std::string none;
    return number < 0 ? none : TheValueNames().names[static_cast<size_t>(number)].text;
}

const ShaderValues::Value* ShaderValues::Find(ValueId id, size_t place) const {
    if (place < values.size() && values[place].id == id) return &values[place];
    for (auto& value : values)
        if (value.id == id) return &value;
    return nullptr;
}

ShaderValues::Value& ShaderValues::At(ValueId id) {
    if (auto* found = Find(id)) return const_cast<Value&>(*found);
    Value& value = values.emplace_back();
    value.id = id;
    return value;
}

ShaderValues::Value& ShaderValues::TextureAt(ValueId id) {
    const bool isNew = !Find(id);
    Value& value = At(id);
    if (isNew) value.number = {1, 1, 0, 0};
    return value;
}

bool ShaderValues::Has(ValueId id) const { return Find(KeeperOf(id)) != nullptr; }

Colour ShaderValues::GetColour(ValueId id) const {
    const Vector4 value = GetVector(id);
    return {value.x, value.y, value.z, value.w};
}

Vector4 ShaderValues::GetVector(ValueId id) const {
    const Value* value = Find(KeeperOf(id));
    return value ? value->number : Vector4(0);
}

Texture* ShaderValues::GetTexture(ValueId id) const {
    const Value* value = Find(id);
    return value ? value->texture.Get() : nullptr;
}

Vector2 ShaderValues::GetTextureOffset(ValueId id) const {
    const Vector4 place = GetVector(id);
    return {place.z, place.w};
}

Vector2 ShaderValues::GetTextureScale(ValueId id) const {
    const Vector4 place = GetVector(id);
    return {place.x, place.y};
}

void ShaderValues::SetVector(ValueId id, Vector4 value) { At(KeeperOf(id)).number = value; }

void ShaderValues::SetVectors(ValueId id, std::span<const Vector4> value) {
    At(id).numbers.assign(value.begin(), value.end());
}
void ShaderValues::SetTexture(ValueId id, Texture* texture) { TextureAt(id).texture = texture; }

void ShaderValues::SetTextureOffset(ValueId id, Vector2 value) {
    Vector4& place = TextureAt(id).number;
    place.z = value.x;
    place.w = value.y;
}

void ShaderValues::SetTextureScale(ValueId id, Vector2 value) {
    Vector4& place = TextureAt(id).number;
    place.x = value.x;
    place.y = value.y;
}

}
