#include "engine/drawing/Shader.h"

#include "engine/drawing/ShaderSource.h"

namespace Engine {
namespace {

const ShaderSource* FindSource(std::string_view name) {
    for (auto& source : ShaderSource::All())
        if (source.name == name) return &source;
    return nullptr;
}

ShaderValues& TheGlobals() {
    static auto& values = *new ShaderValues;
    return values;
}

}

Shader* Shader::Find(std::string_view name) {
    static auto& made = *new std::vector<std::unique_ptr<Shader>>;
    for (auto& shader : made)
        if (shader->source->name == name) return shader.get();
    const ShaderSource* source = FindSource(name);
    if (!source) return nullptr;
    auto& shader = made.emplace_back(std::make_unique<Shader>());
    shader->source = source;
    shader->SetName(source->name);
    return shader.get();
}

std::vector<std::string_view> Shader::ValueNames() {
    std::vector<std::string_view> names;
    for (auto& source : ShaderSource::All())
        for (auto& number : source.numbers) names.push_back(number.id.Name());
    for (ValueId id : OptionalValueNames()) names.push_back(id.Name());
    return names;
}

std::string Shader::GetKind() const { return source ? source->name : std::string(); }

void Shader::SetKind(std::string kind) {
    source = FindSource(kind);
    if (!source) throw ContentError("there is no shader \"" + kind + "\"");
}

namespace ShaderGlobals {
void SetFloat(ValueId id, float value) { TheGlobals().SetFloat(id, value); }
void SetVector(ValueId id, Vector4 value) { TheGlobals().SetVector(id, value); }
void SetColour(ValueId id, Colour value) { TheGlobals().SetColour(id, value); }
const ShaderValues& Values() { return TheGlobals(); }
std::vector<std::string_view> Names() {
    std::vector<std::string_view> names;
    for (ValueId id : GlobalValueNames()) names.push_back(id.Name());
    return names;
}
}

}
