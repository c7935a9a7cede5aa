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

Material& Renderer::OwnMaterial(size_t index) {
    Ref<Material>& material = materials[index];
    if (material->owner.Get() != this) {
        auto copy = material->Copy();
        copy->owner = this;
        material = copy.release();
    }
    return *material;
}

const List<Ref<Material>>& Renderer::OwnMaterials() {
    for (size_t i = 0; i < materials.size(); ++i)
        if (materials[i]) OwnMaterial(i);
    return materials;
}

void Renderer::WhenCreated() {
    // A copied renderer still shares the own materials of the first one, which may go at any time.
    for (size_t i = 0; i < materials.size(); ++i)
        if (materials[i] && materials[i]->owner) OwnMaterial(i);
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
