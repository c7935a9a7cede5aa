#pragma once

#include "engine/objects/Component.h"
#include "engine/registry/Value.h"

namespace Dromel {

class DMDialogBase;

/// Stands at the root of a dialog's template, and reports the dialog's life under its key.
class DMDialog : public Engine::Component {
public:
    std::string key;
    Engine::CallbackList<std::string> enterAction, exitAction, showAction;
    Engine::CallbackList<std::string, int, Engine::Value, Engine::Value> eventAction;

    virtual void OnStateEnter() { enterAction(key); }
    virtual void OnStateExit() { exitAction(key); }
    /// Fills its parent, in front of its siblings.
    virtual void OnStateShow();
    virtual void SetStateObject(DMDialogBase&) {}
    virtual void FireAction(int action, Engine::Value p1, Engine::Value p2) { eventAction(key, action, p1, p2); }

    static void Register();
};

}
