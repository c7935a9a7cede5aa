#include "engine/drawing/Shading.h"

namespace Engine {

const ShaderValues::Value* Surface::Find(ValueId id) const {
    if (values)
        if (auto* own = values->Find(id)) return own;
    return material.values.Find(id);
}

float Surface::Number(ValueId id, float usual) const {
    const auto* value = Find(id);
    return value ? value->number.x : usual;
}

Vector3 Shading::Bend(Vector3, Vector3) const { return Vector3(0); }
void Shading::FindLight(const Surface&, Vector4&, Vector4&) const {}
std::optional<Shading::Shape> Shading::Replace(const Surface&, Vector3) const { return std::nullopt; }

static std::unique_ptr<Shading>& CurrentShading() {
    static auto& current = *new std::unique_ptr<Shading>(new Shading);
    return current;
}

const Shading& Shading::Get() { return *CurrentShading(); }
void Shading::Set(std::unique_ptr<Shading> shading) { CurrentShading() = std::move(shading); }

}
