#include "engine/drawing/Shader.h"

#include "engine/drawing/ShaderSource.h"

namespace Engine {
namespace {

ShaderValues& TheGlobals() {
    static auto& values = *new ShaderValues;
    return values;
}

}

Shader* Shader::Find(std::string_view name) {
    static auto& made = *new std::vector<std::unique_ptr<Shader>>;
    for (auto& shader : made)
        if (shader->source->name == name) return shader.get();
    for (auto& source : ShaderSource::All()) {
        if (source->name != name) continue;
        auto& shader = made.emplace_back(std::make_unique<Shader>());
        shader->source = source;
        shader->SetName(source->name);
        return shader.get();
    }
    return nullptr;
}

std::vector<std::string_view> Shader::Names() {
    std::vector<std::string_view> names;
    for (auto& source : ShaderSource::All()) names.push_back(source->name);
    return names;
}

std::vector<std::string_view> Shader::ValueNames() {
    std::vector<std::string_view> names;
    for (auto& source : ShaderSource::All()) {
        for (auto& number : source->numbers) names.push_back(number.id.Name());
        for (ValueId id : source->optional) names.push_back(id.Name());
    }
    for (ValueId id : OptionalValueNames()) names.push_back(id.Name());
    return names;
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
