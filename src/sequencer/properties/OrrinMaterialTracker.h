#pragma once

#include "engine/drawing/Material.h"
#include "engine/objects/List.h"

namespace Pentaro::Orrin {

/// Several properties may change the materials of one renderer or graphic at the same time. The tracker keeps the
/// materials that it had when it was first registered, and gives them back with the end of the last change.
class OrrinMaterialTracker {
public:
    static void RegisterRenderer(Engine::Object& renderer);
    static void BeginMaterialModification(Engine::Object& renderer);
    static void EndMaterialModification(Engine::Object& renderer);

private:
    struct MaterialRegistry {
        Engine::Ref<Engine::Object> renderer;
        Engine::List<Engine::Ref<Engine::Material>> oldMaterials;
        std::unique_ptr<Engine::Material> copy; // what a graphic draws with meanwhile
        int modificationCount = 0;
    };
    static std::unordered_map<uint32_t, MaterialRegistry>& Map();
    static MaterialRegistry& RegisterRendererInternal(Engine::Object& renderer);
};

}
