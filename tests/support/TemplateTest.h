#pragma once

#include "app/Register.h"
#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "support/InterfaceTest.h"

namespace Brenvik::Velmora {

/// For components that are tried on a small template of the test's own. The pack is open, and no error may be logged.
class TemplateTest : public InterfaceTest {
protected:
    void SetUp() override {
        RegisterGame();
        InterfaceTest::SetUp();
        Engine::Content::Open("content");
        Engine::Log::ForgetErrors();
    }
    void TearDown() override {
        Engine::Scene::Clear();
        Engine::Content::Close();
        InterfaceTest::TearDown();
        EXPECT_EQ(Engine::Log::ErrorsSoFar().count, 0);
    }

    /// Reads the JSON as a file of the pack. Throws if it has a mistake.
    template <class T> T& Read(const std::string& json) {
        const std::string path = "test/file" + std::to_string(++files);
        Engine::Content::AddFile(path + ".json", json);
        return *Engine::Ref<T>(Engine::Content::Load<T>(path));
    }
    /// Puts a copy of that template on the canvas.
    template <class T> T& Make(const std::string& json) { return Engine::Instantiate(Read<T>(json), canvas); }
    /// Throws if the child has no such component.
    template <class T> static T& Below(const Engine::Component& parent, std::string_view child) {
        return *Engine::Ref<T>(Engine::Ref(parent.GetTransform().Find(child))->template GetComponent<T>());
    }
    static void Pass(int frames) {
        while (frames-- > 0) Engine::Frame::Run();
    }

private:
    int files = 0;
};

}
