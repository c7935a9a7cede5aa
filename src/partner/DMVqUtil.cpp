#include "partner/DMVqUtil.h"

#include "engine/content/Content.h"

namespace Brenvik::Velmora {

Engine::SceneObject& DMVqUtil::Clone(const std::string& path, Engine::Transform* parent) {
    auto* original = Engine::Content::Load<Engine::SceneObject>(path);
    if (!original) throw Engine::ArgumentError("there is no template \"" + path + "\"");
    return CloneObj(*original, parent);
}

Engine::SceneObject& DMVqUtil::CloneObj(const Engine::SceneObject& original, Engine::Transform* parent) {
    Engine::SceneObject& copy = Engine::Instantiate(original, parent);
    copy.GetTransform().SetLocalPosition({0, 0, 0});
    copy.GetTransform().SetLocalScale({1, 1, 1});
    return copy;
}

}
