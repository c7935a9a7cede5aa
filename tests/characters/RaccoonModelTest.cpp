#include "RosterTest.h"
#include "characters/addons/AddOnController.h"
#include "engine/base/Allocations.h"
#include "engine/content/Content.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/registry/Type.h"
#include "run/setpieces/raccoons/RaccoonCharacterController.h"

namespace {

struct RaccoonModelTest : RosterTest {
    static RaccoonCharacterController& Place(RaccoonType type) {
        auto& raccoon = Instantiate(*Content::Load<RaccoonCharacterController>("characters/raccoons/raccoon"));
        raccoon.Preload();
        raccoon.Init(true, 0, type, SeasonalConfigType::Default, RaccoonLevel::Level1);
        return raccoon;
    }
};

}

TEST_F(RaccoonModelTest, EveryAddOnFindsItsJointAndIsMadeOnce) {
    RaccoonCharacterController& raccoon = Place(RaccoonType::Big);
    const std::vector<Object*> addOns =
        Content::LoadAll(*FindType(typeid(AddOnController)), "characters/raccoons/addons");
    ASSERT_FALSE(addOns.empty());
    for (const Object* addOn : addOns) {
        SCOPED_TRACE(addOn->Name());
        raccoon.EquipAddOnAndAddToList(static_cast<const AddOnController*>(addOn));
        const AddOnController* worn = raccoon.currentAddon;
        for (const auto& mesh : worn->meshRenderers) EXPECT_TRUE(mesh->GetTransform().IsChildOf(*raccoon.rootJoint));
        raccoon.Reset();
        EXPECT_FALSE(worn->meshRenderers[0]->IsShown());
        raccoon.EquipAddOnAndAddToList(static_cast<const AddOnController*>(addOn));
        EXPECT_EQ(raccoon.currentAddon.Get(), worn);
    }
}

TEST_F(RaccoonModelTest, OnlyADauberHitsTheScreenAndNothingOfItStays) {
    RaccoonCharacterController& runner = Place(RaccoonType::Runner);
    runner.PlayDefeat(5);
    EXPECT_FALSE(runner.CanFlyToTheScreen());

    RaccoonCharacterController& dauber = Place(RaccoonType::Basic);
    const Renderer& body = *dauber.bodyRenderers[0];
    const auto usual = body.SharedMaterials();
    dauber.PlayHitEffect();
    dauber.PlayDefeat(3);
    dauber.PlayDefeat(4);
    dauber.OnUpdate(0.05f);
    EXPECT_TRUE(dauber.CanFlyToTheScreen());
    EXPECT_EQ(body.SharedMaterials().Count(), 2);
    EXPECT_GT(body.Values().GetFloat("_FlashMult"), 0.5f);
    EXPECT_FALSE(dauber.eyesRenderer->IsShown());

    dauber.Reset();
    dauber.Init(true, 0, RaccoonType::Basic, SeasonalConfigType::Default);
    dauber.OnUpdate(0.01f);
    EXPECT_EQ(body.SharedMaterials(), usual);
    EXPECT_EQ(body.Values().GetFloat("_FlashMult"), 0);
    EXPECT_TRUE(dauber.eyesRenderer->IsShown());
    EXPECT_FALSE(dauber.eyeRendererL->IsShown());
}

TEST_F(RaccoonModelTest, ADressedDauberHitsTheScreenWithoutAllocatingAndLeavesNoMaterialBehind) {
    RaccoonCharacterController& dauber = Place(RaccoonType::Basic);
    dauber.EquipAddOnAndAddToList(Content::Load<AddOnController>("characters/raccoons/addons/neckerchief"));
    const Renderer& cloth = *dauber.currentAddon->meshRenderers[0];
    const Ref<Material> ownCloth = cloth.SharedMaterial();
    dauber.PreloadOverdraw();

    const uint64_t before = AllocationCount();
    for (int hit = 0; hit < 2; ++hit) {
        dauber.Reset();
        dauber.PlayDefeat(3);
    }
    EXPECT_EQ(AllocationCount() - before, 0u);
    EXPECT_EQ(cloth.SharedMaterials().Count(), 2);

    DestroyNow(&dauber.GetObject());
    EXPECT_FALSE(ownCloth);
}
