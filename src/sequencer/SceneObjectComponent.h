#pragma once

#include <string>

#include "engine/objects/Component.h"

namespace Pentaro {

/// The base of whatever a sequence consists of.
class SceneObjectComponent : public Engine::Component {
public:
    /// What logs and errors call it: "Panel (OrrinSequence)".
    virtual std::string ToString() const;
    virtual void OnPreUpdate(float deltaTime) { (void)deltaTime; }
};

/// What is stored inside the component that holds it.
struct SerializableObject {};

}
