/*
 * Keeps the loaded scenes and the active one among them. Load() queues the destruction of the
 * others unless the new scene is additive, makes the new one active while its content is built,
 * and then tells the listeners. Unloading is queued too; the actual end empties a scene root by
 * root before deleting it. The first scene is emptied at most, never deleted.
 */
#include "engine/objects/SceneCalls.h"

namespace Engine {
namespace {

struct Scenes {
    std::vector<Scene*> loaded{new Scene}; // the first one is of the objects that outlive scene loads
    Scene* active = nullptr;
    CallbackList<const Scene::LoadedNotice&> onLoaded;
    std::vector<std::string> names; // a scene keeps its build index when it is loaded again
};

Scenes& AllScenes() {
    static auto& scenes = *new Scenes;
    return scenes;
}

}

const std::vector<Scene*>& Scene::Loaded() { return AllScenes().loaded; }
CallbackList<const Scene::LoadedNotice&>& Scene::OnLoaded() { return AllScenes().onLoaded; }

Scene& Scene::Active() {
    Scenes& scenes = AllScenes();
    // With no active scene, after the last one ended for instance, a nameless one is made.
    if (!scenes.active) scenes.active = scenes.loaded.emplace_back(new Scene);
    return *scenes.active;
}

Scene& Scene::Load(std::string name, bool additive) {
    Scenes& scenes = AllScenes();
    // Starts at 1 to spare the first scene. Destroy() only queues, so the old scenes are still in
    // the list while the new one is filled.
    if (!additive)
        for (size_t i = 1; i < scenes.loaded.size(); ++i) Destroy(scenes.loaded[i]);

    Scene& scene = *scenes.loaded.emplace_back(new Scene);
    scene.name = std::move(name);
    // The index is the place of the name: after "A" and "B", "C" gets 2 and is added, and "A"
    // loaded again gets 0.
    auto known = std::find(scenes.names.begin(), scenes.names.end(), scene.name);
    scene.buildIndex = static_cast<int>(known - scenes.names.begin());
    if (known == scenes.names.end()) scenes.names.push_back(scene.name);

    // Its objects belong to it, also while it is loaded on top of another one.
    Ref<Scene> before = additive ? scenes.active : &scene;
    scenes.active = &scene;
    // Restores the active scene even if filling throws. `before` is a reference, so a scene
    // destroyed meanwhile reads as none.
    struct Restore {
        Ref<Scene> before;
        ~Restore() { AllScenes().active = before; }
    };
    {
        Restore restore{before};
        SceneCalls::FillScene(scene.name);
    }
    scenes.onLoaded.RaiseGuarded("a scene was loaded", {&scene, additive});
    return scene;
}

void Scene::Unload(std::string_view name) {
    auto& loaded = Loaded();
    // Runs from the back down to 1: of several scenes with this name the latest goes, and the
    // first scene is never matched.
    for (size_t i = loaded.size(); i-- > 1;)
        if (loaded[i]->name == name) return Destroy(loaded[i]);
}

void Scene::Keep(SceneObject& object) {
    Transform& root = object.GetTransform().Root();
    Scene* kept = Loaded().front();
    // The whole tree moves, not just the object. A loose tree without a scene stays loose.
    if (root.GetObject().scene && root.GetObject().scene != kept) root.Join(nullptr, kept);
}

void SceneCalls::End(Scene& scene) {
    while (!scene.roots.empty()) {
        SceneObject& root = *scene.roots.front();
        // End() returns at once for an object that is already ending, so this loop would never
        // finish; such a root is taken out of the scene instead and finishes its own end later.
        if (root.ending)
            root.transform->Join(nullptr, nullptr); // one of its last callbacks ends the scene
        else
            End(root);
    }
    Scenes& scenes = AllScenes();
    if (&scene == scenes.loaded.front()) return;
    // Otherwise Active() would hand out a deleted scene.
    if (scenes.active == &scene) scenes.active = nullptr;
    std::erase(scenes.loaded, &scene);
    delete &scene;
}

void Scene::Clear() {
    auto& loaded = Loaded();
    while (loaded.size() > 1) SceneCalls::End(*loaded.back());
    SceneCalls::End(*loaded.front());
    // Comes last, as callbacks of the ending scenes may have queued more.
    SceneCalls::ForgetAll();
}

}
