#pragma once

#include <type_traits>

#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"

namespace Engine {

class SceneObject;
class Transform;

/// Behaviour or appearance of a scene object. Override only the callbacks you need: a component without a frame step
/// of its own costs nothing per frame. The order of a frame is told in engine/frame/Frame.h.
class Component : public Object {
public:
    Component() = default;
    ~Component() override;

    SceneObject& GetObject() const;
    Transform& GetTransform() const;
    const std::string& Name() const override; // the object's
    void SetName(std::string name) override;
    bool CompareTag(const std::string& tag) const;

    /// The component's own flag.
    bool Enabled() const { return enabled; }
    void SetEnabled(bool value);
    /// Its own flag, and its object is active in the tree.
    bool ActiveAndEnabled() const;

    template <class T> T* GetComponent() const;           // on the same object
    template <class T> T* GetComponentInChildren() const; // this object first, then below, active ones only
    template <class T> T* GetComponentInParent() const;   // this object first, then upwards

    /// Runs at once up to its first wait, and ends with its object or when that is switched off.
    RoutineHandle StartRoutine(Routine routine);
    void StopRoutines();
    /// Calls an operation by its registered name, once or again and again.
    void CallLater(std::string operation, float seconds);
    void CallRepeatedly(std::string operation, float seconds, float interval);

    virtual void WhenCreated() {} // once, inside the call that first makes the object active in the tree
    virtual void WhenEnabled() {}
    virtual void WhenStarted() {} // before its first frame, after the maker's set-up code has returned
    virtual void EachFrame() {}
    virtual void EachLateFrame() {}
    virtual void WhenDisabled() {}
    virtual void WhenDestroyed() {} // only if it was created
    virtual void WhenAppPaused(bool paused) { (void)paused; }
    virtual void WhenAppQuits() {}
    virtual void WhenMemoryLow() {}
    virtual void WhenContentLoaded() {} // authored fields are filled in

private:
    friend class SceneObject;
    friend class SceneCalls;
    friend class Routines;

    SceneObject* object = nullptr;
    bool enabled = true;
    bool created = false, running = false /* between WhenEnabled and WhenDisabled */, started = false;
    bool hasRoutines = false;
    uint8_t steps = 0;
    int order = 0;
};

/// Which callbacks a class has beyond those of its life, found out when it compiles.
enum ComponentStep : uint8_t { StepsFrame = 1, StepsLateFrame = 2, StepsStart = 4, StepsNotices = 8 };

template <class T> constexpr uint8_t StepsOf() {
    using None = void (Component::*)();
    uint8_t steps = 0;
    if (!std::is_same_v<decltype(&T::EachFrame), None>) steps |= StepsFrame;
    if (!std::is_same_v<decltype(&T::EachLateFrame), None>) steps |= StepsLateFrame;
    if (!std::is_same_v<decltype(&T::WhenStarted), None>) steps |= StepsStart;
    if (!std::is_same_v<decltype(&T::WhenAppPaused), void (Component::*)(bool)> ||
        !std::is_same_v<decltype(&T::WhenAppQuits), None> || !std::is_same_v<decltype(&T::WhenMemoryLow), None>)
        steps |= StepsNotices;
    return steps;
}

/// Classes that must run before others say so: `static constexpr int FrameOrder = -300;`. Others run in order of
/// creation.
template <class T> constexpr int OrderOf() {
    if constexpr (requires { T::FrameOrder; })
        return T::FrameOrder;
    else
        return 0;
}
namespace FrameOrders {
inline constexpr int Sequences = -300, MainExecutor = -200, Main = -100;
}

}

#include "engine/objects/SceneObject.h"
