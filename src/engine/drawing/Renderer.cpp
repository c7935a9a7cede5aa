#include "engine/drawing/Renderer.h"

namespace Engine {
namespace {

std::vector<Renderer*>& ActiveRenderers() {
    static auto& renderers = *new std::vector<Renderer*>;
    return renderers;
}

}

Renderer::~Renderer() {
    for (auto& material : materials)
        if (material && material->owner.Get() == this) delete material.Get();
}

const std::vector<Renderer*>& Renderer::All() { return ActiveRenderers(); }

Material* Renderer::SharedMaterial() const { return materials.empty() ? nullptr : materials[0].Get(); }

void Renderer::SetSharedMaterial(Material* material) {
    if (materials.empty()) materials.emplace_back();
    materials[0] = material;
}

void Renderer::SetSharedMaterials(List<Ref<Material>> value) { materials = std::move(value); }

const List<Ref<Material>>& Renderer::OwnMaterials() {
    for (auto& material : materials) {
        if (!material || material->owner.Get() == this) continue;
        auto copy = material->Copy();
        copy->owner = this;
        material = copy.release();
    }
    return materials;
}

Material& Renderer::OwnMaterial() {
    OwnMaterials();
    if (materials.empty()) ThrowEmptyReference("material");
    return *materials[0];
}

void Renderer::WhenCreated() {
    // A copied renderer still shares the own materials of the first one, which may go at any time.
    for (auto& material : materials)
        if (material && material->owner && material->owner.Get() != this) {
            OwnMaterials();
            break;
        }
}

void Renderer::WhenEnabled() {
    place = ActiveRenderers().size();
    ActiveRenderers().push_back(this);
}

void Renderer::WhenDisabled() {
    auto& all = ActiveRenderers();
    if (place >= all.size() || all[place] != this) return;
    all[place] = all.back();
    all[place]->place = place;
    all.pop_back();
}

}
