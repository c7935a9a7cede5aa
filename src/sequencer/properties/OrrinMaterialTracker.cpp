#include "sequencer/properties/OrrinMaterialTracker.h"

#include "engine/drawing/Renderer.h"
#include "engine/interface/Graphic.h"
#include "sequencer/util/OrrinAssert.h"

namespace Pentaro::Orrin {
namespace {

using MaterialList = Engine::List<Engine::Ref<Engine::Material>>;

struct MaterialRegistry {
    Engine::Ref<Engine::Object> renderer;
    MaterialList oldMaterials;
    std::vector<std::unique_ptr<Engine::Material>> copies; // what a graphic draws with meanwhile, the last one
    int modificationCount = 0;
};

std::unordered_map<uint32_t, MaterialRegistry>& Registries() {
    static auto& registries = *new std::unordered_map<uint32_t, MaterialRegistry>; // by the target's id
    return registries;
}

MaterialRegistry& RegistryOf(Engine::Object& renderer) {
    auto& registries = Registries();
    auto found = registries.find(renderer.InstanceId());
    if (found != registries.end()) return found->second;

    std::erase_if(registries, [](auto& each) { return !each.second.renderer; });
    MaterialRegistry& made = registries[renderer.InstanceId()];
    made.renderer = &renderer;
    if (auto* drawn = dynamic_cast<Engine::Renderer*>(&renderer))
        made.oldMaterials = drawn->SharedMaterials();
    else
        made.oldMaterials = {dynamic_cast<Engine::Graphic&>(renderer).GetMaterial()};
    return made;
}

void Restore(Engine::Renderer& renderer, const MaterialList& old) {
    const MaterialList current = renderer.OwnMaterials();
    renderer.SetSharedMaterials(old);
    for (size_t i = 0; i < current.size(); ++i)
        if (i >= old.size() || current[i].Get() != old[i].Get()) delete current[i].Get();
}

}

void OrrinMaterialTracker::RegisterRenderer(Engine::Object& renderer) { RegistryOf(renderer); }

void OrrinMaterialTracker::BeginMaterialModification(Engine::Object& renderer) {
    MaterialRegistry& registry = RegistryOf(renderer);
    auto* graphic = dynamic_cast<Engine::Graphic*>(&renderer);
    if (graphic && graphic->GetMaterial()) {
        registry.copies.push_back(graphic->GetMaterial()->Copy());
        graphic->SetMaterial(registry.copies.back().get());
    }
    ++registry.modificationCount;
}

void OrrinMaterialTracker::EndMaterialModification(Engine::Object& renderer) {
    auto found = Registries().find(renderer.InstanceId());
    OrrinAssert::IsTrue(found != Registries().end(), "Renderer {0} not present in tracking system!", renderer.Name());
    MaterialRegistry& registry = found->second;
    OrrinAssert::IsTrue(registry.modificationCount > 0, "Modification count for {0} going below 0!", renderer.Name());
    if (--registry.modificationCount > 0) return;
    if (auto* drawn = dynamic_cast<Engine::Renderer*>(&renderer))
        Restore(*drawn, registry.oldMaterials);
    else
        dynamic_cast<Engine::Graphic&>(renderer).SetMaterial(registry.oldMaterials[0]);
    registry.copies.clear();
}

}
