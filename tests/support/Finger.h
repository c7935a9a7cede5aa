#pragma once

#include "engine/drawing/Camera.h"
#include "engine/input/Input.h"
#include "engine/interface/Canvas.h"
#include "support/WholeGame.h"

namespace Brenvik::Velmora {

/// Touches and keys for a test that plays the `WholeGame`.
namespace Finger {

/// The active object of that name on a screen; none if there is none.
inline Engine::Transform* Find(std::string_view name) {
    for (const Engine::Canvas* canvas : Engine::Canvas::Roots())
        for (auto* part : canvas->GetObject().GetComponentsInChildren<Engine::Transform>(false))
            if (part->Name() == name) return part;
    return nullptr;
}

/// Puts the finger on the screen where that object's pivot is, and returns the pixel.
inline Engine::Vector2 Hold(std::string_view name) {
    const Engine::Transform* target = Find(name);
    EXPECT_TRUE(target) << name;
    if (!target) return Engine::Vector2(-1);
    const Engine::Camera* camera = target->GetObject().GetComponentInParent<Engine::Canvas>()->GetCamera();
    const Engine::Vector3 place = target->PointToWorld(Engine::Zero);
    const Engine::Vector2 pixel(camera ? camera->WorldToPixel(place) : place);
    Engine::Input::SendTouch(0, Engine::Touch::Phase::Began, pixel);
    return pixel;
}

/// Touches that object, and lets the game answer.
inline void Tap(std::string_view name) {
    const Engine::Vector2 pixel = Hold(name);
    WholeGame::Frames(9); // as long as a person's finger rests
    Engine::Input::SendTouch(0, Engine::Touch::Phase::Ended, pixel);
    WholeGame::Frames(30);
}

inline void Press(Engine::Key key) {
    Engine::Input::SendKey(key, true);
    Engine::Input::SendKey(key, false);
    WholeGame::Frames(30);
}

}

}
