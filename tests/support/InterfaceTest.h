/*
 * Gives tests of interface parts a canvas, a headless window and a clock with equal steps. `SetUp`
 * makes the canvas before the first `SetScreen`, which fits that canvas to the window, and `Add`
 * hangs parts on it. `TearDown` clears input and scene and puts the clock back on real time, since
 * the tests of one program share them.
 */
#pragma once

#include <gtest/gtest.h>

#include "engine/Register.h"
#include "engine/drawing/Window.h"
#include "engine/frame/Frame.h"
#include "engine/input/Input.h"
#include "engine/interface/EventSystem.h"
#include "engine/interface/Image.h"
#include "engine/time/Clock.h"

namespace Brenvik::Velmora {

/// A canvas as wide as 540 units on a screen of any size, and frames of 1/16 s.
class InterfaceTest : public testing::Test {
protected:
    void SetUp() override {
        Engine::RegisterEngine();
        Engine::Clock::UseFixedSteps(1.0 / 16, Engine::DateTime(2026, 1, 1));
        canvas = &Engine::Rectangle::Create("Canvas", nullptr);
        canvas->GetObject().AddComponent<Engine::Canvas>();
        SetScreen(540, 960);
    }
    void TearDown() override {
        Engine::Input::Clear();
        Engine::Scene::Clear();
        Engine::Clock::UseRealTime();
        Engine::Window::Close();
    }

    // A test may call it again later, to see the parts it has added on another screen size.
    void SetScreen(int width, int height) {
        Engine::Window::Open({.width = width, .height = height, .headless = true, .samples = 1});
        canvas->GetComponent<Engine::Canvas>()->Fit();
    }
    template <class T>
    T& Add(Engine::Vector2 position = Engine::Vector2(0), Engine::Vector2 size = Engine::Vector2(50)) {
        Engine::Rectangle& place = Engine::Rectangle::Create("Part", canvas);
        place.SetAnchoredPosition(position);
        place.SetSizeDelta(size);
        return place.GetObject().template AddComponent<T>();
    }

    Engine::Rectangle* canvas = nullptr;
};

}
