#pragma once

#include "engine/objects/SceneObject.h"
#include "engine/registry/Value.h"

namespace Dromel {

class DMDialog;

/// The state of a dialog: it lives as long as the root that it is registered with, and makes and destroys the
/// dialog's object.
class DMDialogBase : public Engine::Object {
public:
    std::string key;
    bool auto_ = false; // it is to open by itself
    Engine::CallbackList<int, Engine::Value, Engine::Value> gameAction;
    Engine::Ref<Engine::SceneObject> dialog; // none unless it is created

    bool IsCreate() const { return bool(dialog); }

    virtual void OnEnter() {}
    virtual void OnShow() {}
    virtual void OnExit() {}
    virtual void CreateDialog(Engine::Transform* /*parent*/) {}
    virtual void DestoryDialog() {}
    virtual void LoadJson(const std::string& /*json*/) {}
    virtual void OnAction(int /*action*/, Engine::Value /*p1*/, Engine::Value /*p2*/) {}
};

/// A dialog that is copied from a template. `DMDialogState` says which component the template must have.
class DMTemplateDialogState : public DMDialogBase {
public:
    std::string path;

    /// Creates nothing if the template or its component is missing.
    void CreateDialog(Engine::Transform* parent) override;
    void DestoryDialog() override;
    void OnEnter() override;
    void OnShow() override;
    void OnExit() override;

protected:
    virtual DMDialog* FindComponent(const Engine::SceneObject& object) const = 0;

    Engine::Ref<DMDialog> dmDialog;
};

template <class T> class DMDialogState : public DMTemplateDialogState {
public:
    /// None unless it is created.
    T* GetDMDialog() const { return static_cast<T*>(dmDialog.Get()); }

private:
    DMDialog* FindComponent(const Engine::SceneObject& object) const override { return object.GetComponent<T>(); }
};

}
