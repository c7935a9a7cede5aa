/*
 * Leads components through their life: created, enabled, started, stepped each frame, disabled and
 * destroyed. A change to a tree first updates the `live` flags of its objects and collects their
 * components, and only then runs callbacks, which may change or destroy anything; hence the
 * references and repeated checks throughout. Enabled components enter the step lists that the
 * frame walks, and new ones wait in `starting` for StartNew(). Destroy() merely queues, and
 * DestroyDoomed() carries it out. Exceptions from callbacks are logged, so the other components
 * still get theirs.
 */
#include "engine/objects/SceneCalls.h"

#include "engine/base/Log.h"
#include "engine/objects/Asset.h"
#include "engine/objects/Routines.h"
#include "engine/objects/StepList.h"
#include "engine/registry/Type.h"
#include "engine/time/Clock.h"

namespace Engine {
namespace {

// Sorted by `order`, a copy of the component's, so that sorting needn't touch a component that may
// be gone by now.
struct Starting {
    int order;
    Ref<Component> component;
};
struct DoomedLater {
    Ref<Object> object;
    double due;
};

struct LifeCycle {
    StepList frame, lateFrame, notices;
    std::vector<Starting> starting, startingNow;
    std::vector<Ref<Object>> doomed;
    std::vector<DoomedLater> doomedLater;
    // Whose callbacks run now. Callbacks change the tree, so they are collected first; a nested change uses the places
    // behind those of the outer one.
    std::vector<Ref<Component>> affected;
    std::function<void(const std::string&)> sceneSource;
};

LifeCycle& Life() {
    static auto& life = *new LifeCycle;
    return life;
}

/// Calls one callback of a component, which may destroy anything, itself too.
template <class F> void CallComponent(std::string_view name, Component& component, F callback) {
    // Taken before the call: if the callback destroys the component and then throws, the
    // description gets null and names the callback alone.
    Ref<Component> self = &component;
    try {
        callback(component);
    } catch (...) {
        Log::CurrentException(DescribeCallback(name, self));
    }
}

/// Runs `collect`, which fills `affected`, and then each pass over those that are still there.
template <class Collect, class... Pass> void ForAffected(Collect collect, Pass... passes) {
    auto& affected = Life().affected;
    // If an outer change holds places 0 to 4, a nested one begins at 5, collects perhaps 5 and 6,
    // and cuts the list back to 5 at its end. Places are indices because the nested change may
    // reallocate the vector.
    const size_t begin = affected.size();
    collect();
    const size_t end = affected.size();
    auto run = [&](auto& pass) {
        for (size_t i = begin; i < end; ++i)
            if (Component* component = affected[i]) pass(*component);
    };
    (run(passes), ...);
    affected.resize(begin);
}

// Parents come before children. Inactive objects are included, unlike in MarkActivity().
void CollectBelow(const SceneObject& object) {
    for (auto& component : object.Components()) Life().affected.push_back(component.get());
    for (Transform* child : object.GetTransform().Children()) CollectBelow(child->GetObject());
}

}

std::string DescribeCallback(std::string_view callback, const Component* component) {
    std::string text(callback);
    if (!component) return text;
    std::string path;
    // Climbs from the object to its root and puts each name in front: "Handle", then
    // "Door/Handle", then "House/Door/Handle".
    for (const Transform* at = &component->GetTransform(); at; at = at->Parent())
        path = path.empty() ? at->Name() : at->Name() + "/" + path;
    return text + " of " + ReadableName(typeid(*component)) + " on " + path;
}

// Switching on and off

void SceneCalls::UpdateActivity(SceneObject& top) {
    Transform* parent = top.transform->Parent();
    // A child needs a live parent and a root needs a scene, so nothing in a loose tree is live. An
    // ending object counts as not live, which is how End() switches its tree off.
    bool live = top.active && !top.ending && (parent ? parent->GetObject().live : top.scene != nullptr);
    if (live == top.live) return;
    // All flags are set before the first callback, so callbacks see the tree in its new state.
    auto collect = [&] { MarkActivity(top, live); };
    if (live)
        ForAffected(collect, Create, Enable);
    else
        ForAffected(collect, Disable);
}

void SceneCalls::MarkActivity(SceneObject& object, bool live) {
    object.live = live;
    for (auto& component : object.components) Life().affected.push_back(component.get());
    for (Transform* transform : object.transform->Children()) {
        SceneObject& child = transform->GetObject();
        // A switched-off child under a parent that goes live stays as it is, and nothing below it
        // is visited; its own switching on brings that part in later.
        bool childLive = live && child.active && !child.ending;
        if (childLive != child.live) MarkActivity(child, childLive);
    }
}

void SceneCalls::Create(Component& component) {
    // An earlier callback of the same pass may have switched the object off; the component is then
    // created when the object next goes live.
    if (component.created || !component.object->live) return;
    component.created = true;
    CallComponent("WhenCreated", component, [](Component& c) { c.WhenCreated(); });
}

void SceneCalls::Enable(Component& component) {
    // Checked again here since WhenCreated may have changed things. Without `created` there is no
    // enabling, so the order of the two callbacks holds.
    if (component.running || !component.created || !component.ActiveAndEnabled()) return;
    // The flag and the lists come before the callback, so that a component which disables itself
    // in WhenEnabled is properly taken out again.
    component.running = true;
    LifeCycle& life = Life();
    if (component.steps & StepsFrame) life.frame.Add(component, component.order);
    if (component.steps & StepsLateFrame) life.lateFrame.Add(component, component.order);
    if (component.steps & StepsNotices) life.notices.Add(component, component.order);
    if (component.steps & StepsStart && !component.started) {
        auto later = [](int order, const Starting& other) { return order < other.order; };
        // Goes behind those of equal order: into orders 0, 0, 5 a new 0 goes to place 2, so equals
        // start in the order they were enabled.
        auto place = std::upper_bound(life.starting.begin(), life.starting.end(), component.order, later);
        life.starting.insert(place, {component.order, &component});
    }
    CallComponent("WhenEnabled", component, [](Component& c) { c.WhenEnabled(); });
}

void SceneCalls::Disable(Component& component) {
    Ref<Component> self = &component;
    // Skips the callback for a component that an earlier one has switched on again.
    if (component.running && !component.ActiveAndEnabled()) {
        Leave(component);
        CallComponent("WhenDisabled", component, [](Component& c) { c.WhenDisabled(); });
    }
    // Disabling just the component leaves its routines running; they stop when its object is no
    // longer live. WhenDisabled may have destroyed the component, so `self` is asked first.
    if (self && !component.object->live) Routines::StopAll(component);
}

// The entry in `starting` may stay, as StartNew() passes over what isn't running.
void SceneCalls::Leave(Component& component) {
    component.running = false;
    if (component.steps & StepsFrame) Life().frame.Remove(component, component.order);
    if (component.steps & StepsLateFrame) Life().lateFrame.Remove(component, component.order);
    if (component.steps & StepsNotices) Life().notices.Remove(component, component.order);
}

// The frame

void SceneCalls::StartNew() {
    LifeCycle& life = Life();
    // Callbacks may enable further components, which go into the emptied `starting` while this
    // batch is walked, and the loop starts those in the same call. Order holds within a batch, not
    // across them.
    while (!life.starting.empty()) {
        life.startingNow.swap(life.starting);
        for (Starting& starting : life.startingNow) {
            Component* component = starting.component;
            // A component switched off and on before its start is queued twice, and `started`
            // skips the second entry. One that isn't running loses its place here; Enable() queues
            // it again.
            if (!component || !component->running || component->started) continue;
            component->started = true;
            CallComponent("WhenStarted", *component, [](Component& c) { c.WhenStarted(); });
        }
        life.startingNow.clear();
    }
}

void SceneCalls::EachFrame() {
    Life().frame.Walk(
        [](Component& component) { CallComponent("EachFrame", component, [](Component& c) { c.EachFrame(); }); });
}

void SceneCalls::EachLateFrame() {
    Life().lateFrame.Walk([](Component& component) {
        CallComponent("EachLateFrame", component, [](Component& c) { c.EachLateFrame(); });
    });
}

void SceneCalls::TellPaused(bool paused) {
    Life().notices.Walk([&](Component& component) {
        CallComponent("WhenAppPaused", component, [&](Component& c) { c.WhenAppPaused(paused); });
    });
}

void SceneCalls::TellQuit() {
    Life().notices.Walk(
        [](Component& component) { CallComponent("WhenAppQuits", component, [](Component& c) { c.WhenAppQuits(); }); });
}

void SceneCalls::TellMemoryIsLow() {
    Life().notices.Walk([](Component& component) {
        CallComponent("WhenMemoryLow", component, [](Component& c) { c.WhenMemoryLow(); });
    });
}

// Loose trees

SceneObject& SceneCalls::CreateLoose(std::string name) {
    return SceneObject::Make(std::move(name), std::make_unique<Transform>(), 0, 0);
}

SceneObject& SceneCalls::CreateLoose(std::string name, const Type& transformType) {
    return SceneObject::Make(std::move(name), MakeComponent(transformType), transformType.Steps(),
                             transformType.Order());
}

std::unique_ptr<Component> SceneCalls::MakeComponent(const Type& type) {
    // Owned as an Object until the cast has shown a component, so that the throw below destroys
    // what was made.
    std::unique_ptr<Object> made(type.IsObject() ? static_cast<Object*>(type.Make()) : nullptr);
    auto* component = dynamic_cast<Component*>(made.get());
    if (!component) throw ArgumentError(type.GetName() + " is no component");
    made.release();
    return std::unique_ptr<Component>(component);
}

// Copies the tree with its places and settings, and notes each original with its copy in `pairs`,
// parents first. The components' other fields aren't copied here. No callback is called from here,
// as the copy has neither parent nor scene.
SceneObject& SceneCalls::CopyShape(const SceneObject& original, CopiedPairs& pairs) {
    std::unique_ptr<SceneObject> copy(new SceneObject);
    pairs.emplace_back(&original, copy.get());
    copy->name = original.name;
    copy->tag = original.tag;
    copy->layer = original.layer;
    copy->active = original.active;
    copy->components.reserve(original.components.size());
    for (auto& component : original.components) {
        const Type& type = component->GetType();
        // GetType() falls back to the nearest registered ancestor, so without this check the copy
        // would silently be of that base class.
        if (type.Info() != typeid(*component))
            throw InvalidOperationError(ReadableName(typeid(*component)) + " isn't registered, so it can't be copied");
        std::unique_ptr<Component> made(static_cast<Component*>(type.Make()));
        pairs.emplace_back(component.get(), made.get());
        copy->Attach(std::move(made), component->steps, component->order).enabled = component->enabled;
    }
    copy->transform->CopyPlace(*original.transform);
    copy->transform->children.reserve(original.transform->children.size());
    for (Transform* child : original.transform->Children())
        CopyShape(child->GetObject(), pairs).transform->Join(copy->transform, nullptr);
    return *copy.release();
}

void SceneCalls::Enter(SceneObject& tree, Transform* parent, Keep keep) {
    if (tree.transform->Parent() || tree.scene) throw InvalidOperationError(tree.name + " already has its place");
    Scene* scene = parent ? nullptr : &Scene::Active();
    if (keep == Keep::WorldPlace)
        tree.transform->JoinInPlace(parent, scene);
    else
        tree.transform->Join(parent, scene);
    // Comes after joining, because whether the tree is live depends on its new parent or scene.
    UpdateActivity(tree);
}

SceneCalls::SceneSource SceneCalls::SetSceneSource(SceneSource source) {
    // Hands back the former source, so the caller can restore it.
    return std::exchange(Life().sceneSource, std::move(source));
}

void SceneCalls::FillScene(const std::string& name) {
    if (Life().sceneSource) Life().sceneSource(name);
}

// The end

void SceneCalls::End(SceneObject& object) {
    if (object.ending) return;
    // Set before any callback: a nested End() of the same object returns at once, and
    // UpdateActivity() now finds it not live.
    object.ending = true;
    Ref<SceneObject> self = &object;
    UpdateActivity(object);
    // The whole tree gets WhenDisabled first, then WhenDestroyed, and is deleted last. Inactive
    // components are collected too, since they may have been created earlier.
    if (self) ForAffected([&] { CollectBelow(object); }, TellDestroyed);
    if (self) delete &object;
}

void SceneCalls::End(Component& component) {
    Ref<Component> self = &component;
    // Disable() acts on what is no longer active and enabled, so the flag has to go first.
    component.enabled = false;
    Disable(component);
    if (self) TellDestroyed(component);
    if (!self) return;
    // Disable() keeps the routines while the object is live, so they are stopped here.
    Routines::StopAll(component);
    auto& components = component.object->components;
    auto place =
        std::find_if(components.begin(), components.end(), [&](auto& owned) { return owned.get() == &component; });
    std::unique_ptr<Component> last = std::move(*place); // out of the list before its destructor looks there
    components.erase(place);
}

void SceneCalls::TellDestroyed(Component& component) {
    if (!component.created) return;
    // Cleared before the call, so a nested end doesn't tell the component twice. One that was
    // never created isn't told at all.
    component.created = false;
    CallComponent("WhenDestroyed", component, [](Component& c) { c.WhenDestroyed(); });
}

void SceneCalls::DestroyDoomed() {
    LifeCycle& life = Life();
    std::erase_if(life.doomedLater, [&](DoomedLater& later) {
        // Not due yet: the entry stays unless its object is gone already.
        if (Clock::SinceStart() < later.due) return !later.object;
        life.doomed.push_back(later.object);
        return true;
    });
    // Callbacks may queue more, which this loop still reaches, so it goes by index and asks for
    // the size each time. An object queued twice reads as none the second time, and DestroyNow()
    // ignores null.
    for (size_t i = 0; i < life.doomed.size(); ++i) DestroyNow(life.doomed[i]);
    life.doomed.clear();
}

void SceneCalls::ForgetAll() {
    Life().doomed.clear();
    Life().doomedLater.clear();
    Life().starting.clear();
}

namespace {

// Called when an object is queued, so the throw reaches whoever asked for it, and again when it is
// destroyed.
void CheckCanBeDestroyed(const Object& object) {
    if (dynamic_cast<const Transform*>(&object)) throw InvalidOperationError("a transform goes with its object");
    auto* asset = dynamic_cast<const Asset*>(&object);
    if (asset && !asset->Path().empty()) throw InvalidOperationError(asset->Path() + " belongs to the content pack");
}

}

void Destroy(Object* object) {
    if (!object) return;
    CheckCanBeDestroyed(*object);
    Life().doomed.push_back(object);
}

void Destroy(Object* object, float afterSeconds) {
    if (!object) return;
    CheckCanBeDestroyed(*object);
    // Counts from now on the SinceStart() clock; with 0 seconds it goes in the next
    // DestroyDoomed().
    Life().doomedLater.push_back({object, Clock::SinceStart() + afterSeconds});
}

void DestroyNow(Object* object) {
    if (!object) return;
    CheckCanBeDestroyed(*object);
    // Scene objects, components and scenes need their callbacks and have to leave their lists
    // first; other objects are simply deleted.
    if (auto* sceneObject = dynamic_cast<SceneObject*>(object))
        SceneCalls::End(*sceneObject);
    else if (auto* component = dynamic_cast<Component*>(object))
        SceneCalls::End(*component);
    else if (auto* scene = dynamic_cast<Scene*>(object))
        SceneCalls::End(*scene);
    else
        delete object;
}

}
