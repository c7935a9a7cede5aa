#include "engine/content/Content.h"
#include "engine/drawing/Renderer.h"
#include "engine/interface/Graphic.h"
#include "sequencer/SequencerTest.h"

namespace Pentaro::Orrin {
namespace {

using namespace Engine;

constexpr const char* TwoChanges = R"({"tracks": [{"entries": [
    {"from": 0, "to": 0.5, "set": "Float", "material": "_AlphaMult", "value": 1, "restoreMaterialOnEnd": true},
    {"from": 0.2, "to": 1, "set": "Float", "material": "_Transparency", "value": 2, "restoreMaterialOnEnd": true}]}]})";

/// A renderer or a graphic, and what it draws with.
class MaterialProperties : public SequencerTest, public testing::WithParamInterface<const char*> {
protected:
    OrrinSequence& Make(const std::string& sequence) {
        Content::AddFile("drawn.json",
                         std::string("{\"") + GetParam() + R"(": {}, "OrrinSequence": )" + sequence + "}");
        object = &Instantiate(*Content::Load<SceneObject>("drawn"));
        if (auto* renderer = object->GetComponent<Renderer>())
            renderer->SetSharedMaterial(material.get());
        else
            object->GetComponent<Graphic>()->SetMaterial(material.get());
        return *object->GetComponent<OrrinSequence>();
    }
    Material* Drawn() const { return MaterialOf(*object); }
    static Material* MaterialOf(SceneObject& object) {
        auto* renderer = object.GetComponent<Renderer>();
        return renderer ? renderer->SharedMaterial() : object.GetComponent<Graphic>()->GetMaterial();
    }

    std::unique_ptr<Material> material = Material::Make("world");
    SceneObject* object = nullptr;
};

TEST_P(MaterialProperties, GiveTheOldOneBackWithTheLastChange) {
    OrrinSequence& sequence = Make(TwoChanges);
    sequence.Play(true, false);
    GoTo(sequence, 0.3);
    Ref<Material> copy = Drawn();
    EXPECT_NE(copy, material.get());
    EXPECT_EQ(copy->values.GetFloat("_AlphaMult"), 1);
    EXPECT_EQ(copy->values.GetFloat("_Transparency"), 2);
    GoTo(sequence, 0.7);
    EXPECT_EQ(Drawn(), copy.Get());
    GoTo(sequence, 1.2);
    EXPECT_EQ(Drawn(), material.get());
    EXPECT_FALSE(copy);
    EXPECT_FALSE(material->values.Has("_AlphaMult") || material->values.Has("_Transparency"));
}

TEST_P(MaterialProperties, EndWhereTheyBeganThoughActorsCameBetween) {
    std::string text = TwoChanges;
    text.insert(1, R"("parameters": {"Actors": "ActorList"}, )");
    text.insert(text.find(R"("entries")"), R"("actors": "Actors", )");
    OrrinSequence& sequence = Make(text);
    SceneObject& actor = Instantiate(*object);
    sequence.Play(true, false);
    GoTo(sequence, 0.3);
    sequence.SetActorParameter("Actors", &actor);
    GoTo(sequence, 1.2);
    EXPECT_EQ(Drawn(), material.get());
    EXPECT_EQ(MaterialOf(actor), material.get());
    EXPECT_FALSE(material->values.Has("_AlphaMult"));
    sequence.Play(true, false);
    GoTo(sequence, 0.3);
    EXPECT_EQ(Drawn(), material.get());
    EXPECT_EQ(MaterialOf(actor)->values.GetFloat("_AlphaMult"), 1);
}

TEST_P(MaterialProperties, ChangeTheSharedOneForAll) {
    OrrinSequence& sequence = Make(R"({"tracks": [{"entries": [{"at": 0, "set": "Color", "material": "_Color",
        "value": "#FF0000", "useSharedMaterial": true, "restoreMaterialOnEnd": true}]}]})");
    sequence.Play(true, true);
    EXPECT_EQ(Drawn(), material.get());
    EXPECT_EQ(material->GetColour(), (Colour{1, 0, 0, 1}));
}

INSTANTIATE_TEST_SUITE_P(, MaterialProperties, testing::Values("MeshRenderer", "Image"));

TEST_F(SequencerTest, ShaderGlobalsNeedNoTarget) {
    Lamp& lamp = MakeLamp(R"({"tracks": [{"entries": [
        {"at": 0, "set": "Color", "global": "_GlobalHazeColor", "value": [1, 1, 1, 1], "only": "rgb"},
        {"from": 0, "to": 1, "tween": "Float", "global": "_GlobalShadowFade", "start": 2, "end": 4, "propertyType": "Add"}]}]})");
    SequenceOf(lamp).Play(true, false);
    GoTo(SequenceOf(lamp), 0.5);
    EXPECT_EQ(ShaderGlobals::Values().GetColour("_GlobalHazeColor"), (Colour{1, 1, 1, 0}));
    EXPECT_FLOAT_EQ(ShaderGlobals::Values().GetFloat("_GlobalShadowFade"), 3);
}

}
}
