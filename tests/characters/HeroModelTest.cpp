#include "RosterTest.h"
#include "characters/addons/SnowballController.h"
#include "characters/roster/BaseCustomizations.h"
#include "engine/base/Allocations.h"
#include "engine/drawing/Renderer.h"
#include "kinds/GadgetType.h"
#include "sequencer/OrrinSequence.h"

using HeroModelTest = RosterTest;

TEST_F(HeroModelTest, TheShadowComesAndGoesWithoutAllocating) {
    VqCharacterController& model = *Start().selectedCharacter->characterController;
    const Renderer& body = *model.bodyRenderer;
    const Material* skin = body.SharedMaterial();
    model.TryEnableShadow(Quality::High);

    const uint64_t before = AllocationCount();
    model.TryEnableShadow(Quality::Low);
    const int withoutShadow = body.SharedMaterials().Count();
    model.TryEnableShadow(Quality::High);
    model.TryEnableShadow(Quality::High);
    EXPECT_EQ(AllocationCount() - before, 0u);
    EXPECT_EQ(withoutShadow, 1);
    ASSERT_EQ(body.SharedMaterials().Count(), 2);
    EXPECT_EQ(body.SharedMaterial(), skin);
    model.SetShadowValues(2, 0.25f);
    EXPECT_EQ(body.SharedMaterials()[1]->values.GetFloat("_Fade"), 0.75f);

    model.bodyRenderer->OwnMaterial(); // as a sequence does that colours him
    model.ChangeShadowRenderQueue(false);
    EXPECT_EQ(body.SharedMaterials()[1]->queue, 3000);
}

TEST_F(HeroModelTest, AfterAGadgetStageTheWorldLightsTheHeroAgain) {
    CharacterInstance& hero = *Start().selectedCharacter;
    const auto ownLight = [&] {
        return Vector3(hero.characterController->bodyRenderer->Values().GetVector("_LightColor"));
    };
    hero.TryEnableGadgetColors(true, GadgetType::JetBike);
    const Vector3 onTheBike = ownLight();
    EXPECT_NE(onTheBike, Zero);
    hero.TryEnableGadgetColors(true, GadgetType::LaserShip);
    EXPECT_EQ(ownLight(), onTheBike);
    hero.TryEnableGadgetColors(false, GadgetType::None);
    EXPECT_EQ(ownLight(), Zero); // black stands for the world's light
}

TEST_F(HeroModelTest, AnotherSkinTakesOverTheMachineAndTheOldModelsEffectsGo) {
    CharacterInstance& hero = Start().InstantiateCharacterCopy("Kasimo0");
    const Ref<VqCharacterController> first = hero.characterController;
    SceneObject& sparks = SceneObject::Create("Sparks");
    CharacterAnimationUpgradeVfxData& data = first->characterAnimationUpgradeVfxDatas.emplace_back();
    data.parent = first->leftHandJoint;
    data.baseData.dontParent = true;
    data.baseData.vfxPrefab = &sparks;
    const int leftHandChildren = first->leftHandJoint->ChildCount();
    EXPECT_THROW(first->OnSpawnBuilderVfx(1), ArgumentError);
    first->OnSpawnBuilderVfx(0);
    data.baseData.dontParent = false;
    first->OnSpawnBuilderVfx(0);
    first->OnSpawnBuilderVfx(0);
    ASSERT_EQ(first->leftHandJoint->ChildCount(), leftHandChildren + 1);
    const Ref<Transform> effect = &first->leftHandJoint->Child(leftHandChildren);
    effect->SetParent(nullptr);

    EXPECT_EQ(&hero.Load(*hero.skinData), first.Get());
    VqCharacterController& second = hero.Load(*roster->GetSkinDataBySkinId("Kasimo1"));
    const Vector3 handAtRest = second.leftHandJoint->Position();
    for (int frame = 0; frame < 2; ++frame) {
        hero.OnUpdate(0.2f);
        Frame::Run();
    }
    EXPECT_FALSE(first);
    EXPECT_FALSE(effect);
    EXPECT_NE(second.leftHandJoint->Position(), handAtRest);
    hero.Destroy();
    hero.Destroy();
    Frame::Run();
}

TEST_F(HeroModelTest, EachHerosSnowballGlowsInAColourOfItsOwn) {
    CharacterInstance& hero = *Start().selectedCharacter;
    hero.InstantiateRunnerEffects();
    SnowballController& ball = *hero.characterController->snowballController;
    ball.EnableSnowball(true);
    std::vector<Vector4> colours;
    for (const auto& group : roster->characterSkinGroups) {
        ball.snowballEffectsSequence->Play(CharacterTypeUtils::CharacterTypeAsString(group->characterType), true);
        ball.snowballEffectsSequence->Play("Start", false);
        Frame::Run();
        const Renderer& glow = *ball.GetTransform().Find("Glow")->GetComponent<Renderer>();
        const bool isOwn = glow.Values().Find("_Color");
        const Vector4 colour = (isOwn ? glow.Values() : glow.SharedMaterial()->values).GetVector("_Color");
        EXPECT_THAT(colours, testing::Not(testing::Contains(colour))) << group->Name();
        colours.push_back(colour);
    }
}

TEST(BaseCustomizationsTest, EqualIndicesKeepTheirOrderAndAnUnknownIdThrows) {
    std::array<BaseData, 3> items;
    BaseCustomizations<BaseData> catalogue;
    for (size_t i = 0; i < items.size(); ++i) {
        items[i].customization = {.id = std::to_string(i), .customizationIndex = i == 2 ? 0 : 1};
        catalogue.list.push_back(&items[i]);
    }
    EXPECT_THAT(catalogue.GetCustomizations(),
                testing::ElementsAre(&items[2].customization, &items[0].customization, &items[1].customization));
    EXPECT_EQ(&catalogue.GetById("1"), &items[1]);
    EXPECT_THROW(catalogue.GetById("3"), NotImplementedError);
}
