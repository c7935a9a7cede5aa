#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Rectangle;
}

namespace Dromel {

/// Moves a panel down below the phone's notch.
class DromelAutoAdHeight : public Engine::Component {
public:
    Engine::Ref<Engine::Rectangle> pnlContent;

    void WhenCreated() override;
    static void Register();
};

}
