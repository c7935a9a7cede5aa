#pragma once

#include <string>
#include <string_view>

#include "engine/objects/SceneObject.h"

namespace Engine {

/// What copying, loading content and the frame need of scene objects, and game code doesn't.
///
/// A tree outside every scene is loose: a template, or a copy in the making. Nothing in it runs. What is created below
/// a loose object is loose too.
class SceneCalls {
public:
    static SceneObject& CreateLoose(std::string name);
    static SceneObject& CreateLoose(std::string name, const Type& transformType);

    /// A loose copy of a tree's shape: its objects with their names, tags, layers, flags and places, its components as
    /// their constructors leave them. `pairs` gets every object and component of the original with its copy.
    using CopiedPairs = std::vector<std::pair<const Object*, Object*>>;
    static SceneObject& CopyShape(const SceneObject& original, CopiedPairs& pairs);

    /// Puts a finished loose tree below `parent`, or at the root of the active scene. If it is active there, all its
    /// WhenCreated run (parents first), then all its WhenEnabled.
    static void Enter(SceneObject& tree, Transform* parent, Keep keep = Keep::LocalPlace);

    /// Fills a scene that is being loaded: what is created at the root meanwhile belongs to it. Gives back the one
    /// before.
    using SceneSource = std::function<void(const std::string& scene)>;
    static SceneSource SetSceneSource(SceneSource source);

    // The steps of a frame.
    static void StartNew();
    static void EachFrame();
    static void EachLateFrame();
    static void DestroyDoomed();
    static void TellPaused(bool paused);
    static void TellQuit();
    static void TellMemoryIsLow();

private:
    friend class Component;
    friend class SceneObject;
    friend class Scene;
    friend class Transform;
    friend void DestroyNow(Object*);

    /// Switches everything below on or off, after an own flag, a parent or a scene has changed.
    static void UpdateActivity(SceneObject& top);
    static void MarkActivity(SceneObject& object, bool live);
    static void Create(Component& component);
    static void Enable(Component& component);
    static void Disable(Component& component);
    static void Leave(Component& component);

    static void End(SceneObject& object);
    static void End(Component& component);
    static void End(Scene& scene);
    static void TellDestroyed(Component& component);
    static void ForgetAll();

    static std::unique_ptr<Component> MakeComponent(const Type& type);
    static void FillScene(const std::string& name);
};

/// "EachFrame of Shop on Dialog/Canvas", for the log; the component may be gone.
std::string DescribeCallback(std::string_view callback, const Component* component);

}
