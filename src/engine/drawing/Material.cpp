/*
 * Makes materials from a shader's name, copies them, and fits their values to a shader. The values
 * lie in the order in which the shader lists them, and SetShader sets up that order anew while
 * keeping what was set before.
 */
#include "engine/drawing/Material.h"

#include "engine/drawing/ShaderSource.h"

namespace Engine {

std::unique_ptr<Material> Material::Make(std::string_view name) {
    Shader* shader = Shader::Find(name);
    if (!shader) throw ArgumentError("there is no shader \"" + std::string(name) + "\"");
    auto material = std::make_unique<Material>();
    material->SetName(std::string(name));
    material->SetShader(shader);
    // SetShader leaves the queue alone, so the shader's own is taken over here.
    material->queue = shader->Source()->queue;
    return material;
}

std::unique_ptr<Material> Material::Copy() const {
    auto copy = std::make_unique<Material>();
    copy->SetName(Name() + " (Instance)");
    // Taken directly, as the values are already in the shader's order. The owner isn't copied.
    copy->shader = shader;
    copy->values = values;
    copy->queue = queue;
    copy->passesOff = passesOff;
    return copy;
}

void Material::EachNeeded(const Visitor& visit) const {
    for (const ShaderValues::Value& value : values.All())
        if (value.texture) visit(*value.texture);
}

void Material::SetShader(Shader* value) {
    shader = value;
    if (!value || !value->Source()) return;
    // In the shader's order, so that drawing finds them at once.
    const ShaderSource& source = *value->Source();
    // Emptied before refilling, because the order of setting decides the order of the values.
    const ShaderValues old = std::exchange(values, {});
    for (auto& number : source.numbers) {
        const ShaderValues::Value* kept = old.Find(number.id);
        values.SetVector(number.id, kept ? kept->number : number.usual);
    }
    for (ValueId texture : source.textures) values.SetTexture(texture, nullptr);
    // Lays the old values over the usual ones. Those that the new shader doesn't list are added
    // behind, so they are still there after a change back.
    for (auto& kept : old.All()) {
        if (kept.texture) values.SetTexture(kept.id, kept.texture);
        values.SetVector(kept.id, kept.number);
        if (!kept.numbers.empty()) values.SetVectors(kept.id, kept.numbers);
    }
}

void Material::SetPass(std::string_view pass, bool on) {
    // Removing the name first keeps it in the list once at most, however often a pass is switched
    // off.
    std::erase(passesOff, pass);
    if (!on) passesOff.emplace_back(pass);
}

}
