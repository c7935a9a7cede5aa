#include "engine/Register.h"
#include "engine/objects/SceneObject.h"
#include "sequencer/OrrinAutoRegisterComponent.h"
#include "sequencer/OrrinCondition.h"
#include "sequencer/OrrinPropertyComponent.h"
#include "sequencer/OrrinSequence.h"
#include "sequencer/Register.h"
#include "sequencer/events/OrrinTrackGroup.h"
#include "sequencer/util/OrrinLog.h"

using namespace Engine;
using namespace Pentaro::Orrin;

namespace {

struct Driven : OrrinPropertyComponent {
    int changes = 0;
    OrrinPropertyComponent* ChildPropertyComponent() const override { return nullptr; }
    int ParameterIndex() const override { return -1; }
    void OnEnter() override {}
    void OnSetTargets(const ActorList&) override { ++changes; }
    std::vector<Object*> Targets() const {
        if (!HasOverridenTargetComponents()) return {targetComponent};
        return {overridenTargetComponents.begin(), overridenTargetComponents.end()};
    }
};
struct DrivenEvent : OrrinEvent {
    Ref<OrrinPropertyComponent> property;
    EOrrinEventType EventType() const override { return EOrrinEventType::Trigger; }
    OrrinPropertyComponent* PropertyComponent() const override { return property; }
    void OnEnter(int) override {}
};

class Parameters : public testing::Test {
protected:
    Parameters() {
        RegisterEngine();
        RegisterSequencer();
        Internal::OrrinLog::LogCallback = [this](const std::string& line, auto) { return logged = line; };
        sequence.parameters.resize(3);
        sequence.parameters[0].name = "number";
        sequence.parameters[1].name = "float";
        sequence.parameters[1].parameterType = EOrrinParameterType::Float;
        sequence.parameters[2].name = "actors";
        sequence.parameters[2].parameterType = EOrrinParameterType::ActorList;
    }
    ~Parameters() override {
        Internal::OrrinLog::LogCallback = nullptr;
        Scene::Clear();
    }

    bool Holds(OrrinCondition condition) {
        condition.Initialize(sequence);
        return condition.IsTrue();
    }

    std::string logged;
    static SceneObject& MakeInactive() {
        SceneObject& made = SceneObject::Create("sequence");
        made.SetActive(false); // or the sequence would begin before it is authored
        return made;
    }
    SceneObject& object = MakeInactive();
    OrrinSequence& sequence = object.AddComponent<OrrinSequence>();
};

TEST_F(Parameters, ByNameAndByIndex) {
    sequence.SetBoolParameter("number", true);
    EXPECT_EQ(sequence.GetIntParameter(0), 1);
    sequence.SetVectorParameter(0, {0.1f, 0.2f, 0.3f, 0.4f});
    EXPECT_EQ(sequence.GetColorParameter("number"), (Colour{0.1f, 0.2f, 0.3f, 0.4f}));
    sequence.SetIntParameter("unknown", 3);
    EXPECT_EQ(sequence.GetIntParameter("unknown"), 0);
    EXPECT_EQ(sequence.GetActorListParameter("unknown"), nullptr);
    EXPECT_EQ(logged, "Failed to find parameter by name unknown");
    EXPECT_THROW(sequence.SetIntParameter(3, 1), IndexError);
    EXPECT_THROW(sequence.SetIntParameter(-1, 1), IndexError);
}

TEST_F(Parameters, Conditions) {
    using Mode = EOrrinConditionMode;
    auto on = [](int parameter, Mode mode, int value, float number = 0) {
        OrrinCondition condition;
        condition.parameterIndex = parameter;
        condition.conditionMode = mode;
        condition.valueInt = value;
        condition.valueFloat = number;
        return condition;
    };
    sequence.SetIntParameter(0, 0b0110);
    EXPECT_TRUE(Holds(on(0, Mode::Equal, 6)));
    EXPECT_TRUE(Holds(on(0, Mode::Less, 7)));
    EXPECT_FALSE(Holds(on(0, Mode::Greater, 6)));
    EXPECT_TRUE(Holds(on(0, Mode::BitSet, 33))); // bit 1
    EXPECT_FALSE(Holds(on(0, Mode::BitNotSet, 33)));
    EXPECT_FALSE(Holds(on(0, Mode::BitMaskSet, 0b0111)));
    EXPECT_FALSE(Holds(on(0, Mode::BitMaskNotSet, 0b0011)));
    EXPECT_TRUE(Holds(on(0, Mode::BitMaskNotSet, 0)));

    sequence.SetFloatParameter(1, 0.50004f);
    EXPECT_TRUE(Holds(on(1, Mode::Equal, 0, 0.5f)));
    sequence.SetFloatParameter(1, 0.5002f);
    EXPECT_FALSE(Holds(on(1, Mode::Equal, 0, 0.5f)));
    EXPECT_THROW(Holds(on(1, Mode::BitSet, 0)), Error);
    EXPECT_THROW(Holds(on(2, Mode::Equal, 0)), ArgumentError);
    EXPECT_THROW(Holds(on(7, Mode::Equal, 0)), NullReferenceError);

    OrrinCondition withAnother = on(0, Mode::Equal, 0);
    withAnother.valueIndex = 0;
    EXPECT_TRUE(Holds(withAnother));
}

TEST_F(Parameters, ActorsTakeTheTargetsPlace) {
    auto& group = object.AddComponent<OrrinTrackGroup>();
    auto& track = object.AddComponent<OrrinPropertyTrack>();
    auto& event = object.AddComponent<DrivenEvent>();
    auto& driven = object.AddComponent<Driven>();
    driven.targetComponent = &object.GetTransform();
    event.property = &driven;
    track.events = {&event};
    group.propertyTrack = &track;
    group.overrideTargetsParameterIndex = 2;
    sequence.sortedTrackGroups = {&group};
    SceneObject &a = SceneObject::Create("a"), &b = SceneObject::Create("b");
    sequence.SetActorParameter("actors", &a);
    object.SetActive(true);
    using Targets = std::vector<Object*>;
    EXPECT_EQ(driven.Targets(), (Targets{&a.GetTransform()}));

    sequence.SetActorListParameter("actors", {&a, &b});
    sequence.SetActorListParameter("actors", {&a, &b}); // nothing new
    EXPECT_EQ(driven.Targets(), (Targets{&a.GetTransform(), &b.GetTransform()}));
    EXPECT_EQ(driven.changes, 2);
    sequence.SetActorListParameter("actors", {nullptr, &b}); // refused
    EXPECT_EQ(driven.Targets().size(), 2);
    sequence.SetActorParameter("actors", nullptr);
    EXPECT_EQ(driven.Targets(), Targets());

    SceneObject& stage = SceneObject::Create("stage");
    for (const char* name : {"actors", "unknown", "actors"})
        SceneObject::Create(name, &stage.GetTransform()).AddComponent<OrrinAutoRegisterComponent>().parameter = name;
    sequence.RegisterOrrinComponents(stage);
    EXPECT_EQ(driven.Targets(), (Targets{&stage.GetTransform().Child(0), &stage.GetTransform().Child(2)}));
}

}
