#include "engine/frame/Frame.h"
#include "engine/objects/SceneCalls.h"

using namespace Engine;

namespace {

std::vector<std::string> told;
std::function<void(Component&, const std::string&)> react;

/// Tells each callback it gets as "name.Callback".
struct Witness : Component {
    void Tell(const char* callback) {
        std::string text = Name() + "." + callback;
        told.push_back(text);
        if (react) react(*this, text);
    }
    void WhenCreated() override { Tell("Created"); }
    void WhenEnabled() override { Tell("Enabled"); }
    void WhenStarted() override { Tell("Started"); }
    void EachFrame() override { Tell("Frame"); }
    void EachLateFrame() override { Tell("Late"); }
    void WhenDisabled() override { Tell("Disabled"); }
    void WhenDestroyed() override { Tell("Destroyed"); }
};

class LifeCycle : public testing::Test {
protected:
    ~LifeCycle() override {
        react = nullptr;
        Scene::Clear();
        told.clear();
        Log::ForgetErrors();
    }
    static SceneObject& Make(const char* name, SceneObject* parent = nullptr) {
        SceneObject& object = SceneObject::Create(name, parent ? &parent->GetTransform() : nullptr);
        object.AddComponent<Witness>();
        return object;
    }
    /// What happened since the last time, as one line.
    static std::string Told() {
        std::string line;
        for (auto& text : std::exchange(told, {})) line += line.empty() ? text : " " + text;
        return line;
    }
};

TEST_F(LifeCycle, FromFirstFrameToLast) {
    SceneObject& a = Make("a");
    EXPECT_EQ(Told(), "a.Created a.Enabled");
    Frame::Run();
    EXPECT_EQ(Told(), "a.Started a.Frame a.Late");
    Frame::Run();
    EXPECT_EQ(Told(), "a.Frame a.Late");
    a.SetActive(false);
    a.SetActive(true);
    EXPECT_EQ(Told(), "a.Disabled a.Enabled");
    Destroy(&a);
    EXPECT_EQ(Told(), "");
    Frame::Run();
    EXPECT_EQ(Told(), "a.Frame a.Late a.Disabled a.Destroyed");
}

}
