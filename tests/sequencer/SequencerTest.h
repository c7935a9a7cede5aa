#pragma once

#include "engine/Register.h"
#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/objects/Copying.h"
#include "engine/registry/Class.h"
#include "sequencer/OrrinSequence.h"
#include "sequencer/Register.h"
#include "sound/Register.h"

namespace Pentaro::Orrin {

/// Something to animate and to call.
class Lamp : public Engine::Component {
public:
    bool on = false;
    int count = 0;
    float brightness = 5;
    Engine::Colour colour{0.1f, 0.2f, 0.3f, 0.4f};
    Engine::Rect frame{4, 0, 8, 8};
    Engine::Rotation turn{0.5f, 0.5f, 0.5f, 0.5f};
    Engine::Vector3 size{1, 2, 3};
    Engine::Ref<OrrinSequence> sequence;
    std::string told; // calls in order

    void Tell(const std::string& what) { told += (told.empty() ? "" : " ") + what; }
    void Reset() { Tell("Reset"); }
    void Switch(bool value) { Tell(value ? "On" : "Off"); }
    void Dim(float value) { Tell("Dim " + std::to_string(static_cast<int>(value))); }
    void Paint(Engine::Colour value) { Tell("Paint " + std::to_string(static_cast<int>(value.r * 255))); }
    void Shout(const std::string& text) { Tell(text + "!"); }
    void Turn(bool left, bool up) { Tell(std::string(left ? "left" : "right") + (up ? "-up" : "-down")); }
    void Follow(OrrinSequence* other) { Tell(other ? other->Name() : "nobody"); }
    void Say(std::string_view text, bool loud) { Tell(std::string(text) + (loud ? "!" : "")); }

    static void Register() {
        Engine::Class<Lamp, Engine::Component>("Lamp")
            .Field("on", &Lamp::on)
            .Field("count", &Lamp::count)
            .Field("brightness", &Lamp::brightness)
            .Field("colour", &Lamp::colour)
            .Field("frame", &Lamp::frame)
            .Field("turn", &Lamp::turn)
            .Field("size", &Lamp::size)
            .Field("sequence", &Lamp::sequence)
            .Uses({"Show", "Strength"})
            .Call("Reset", &Lamp::Reset)
            .Call("Switch", &Lamp::Switch)
            .Call("Dim", &Lamp::Dim)
            .Call("Paint", &Lamp::Paint)
            .Call("Shout", &Lamp::Shout)
            .Call("Turn", &Lamp::Turn)
            .Call("Follow", &Lamp::Follow)
            .Call("Say", &Lamp::Say, 12345);
    }
};

/// Plays sequences of objects that content describes.
class SequencerTest : public testing::Test {
protected:
    SequencerTest() {
        static bool done = false;
        if (std::exchange(done, true)) return;
        Engine::RegisterEngine();
        Brenvik::RegisterSoundEvents();
        RegisterSequencer();
        Lamp::Register();
    }
    ~SequencerTest() override {
        Engine::Scene::Clear();
        Engine::Content::Close();
    }

    /// An object with a lamp and a sequence.
    Lamp& MakeLamp(const std::string& sequence) {
        Engine::Content::AddFile("lamp.json", R"({"Lamp": {}, "OrrinSequence": )" + sequence + "}");
        return *Instantiate(*Engine::Content::Load<Engine::SceneObject>("lamp")).GetComponent<Lamp>();
    }
    static OrrinSequence& SequenceOf(Lamp& lamp) { return *lamp.GetComponent<OrrinSequence>(); }
    /// Shows what the sequence does at this time.
    static void GoTo(OrrinSequence& sequence, double time) {
        sequence.CustomUpdate(time - sequence.CurrentTime());
        sequence.CustomUpdate(0);
    }
};

}
