/*
 * Tests the pools and the placing of catalogue kinds without a running game, along with the choice
 * of templates, the clearing rules, weighted picks, the content checker and mesh batches. Each
 * test starts with newly opened content, a fixed random seed, an error count of zero and an empty
 * pool manager. The pool tests then call Pool for a kind, place entries of it with Place, and read
 * the state of the copy or its pool. run stays null throughout.
 */
#include "PlaceablesTest.h"

#include <gmock/gmock.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "core/util/BuildConfig.h"
#include "engine/base/Allocations.h"
#include "engine/content/ContentCheck.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/frame/Frame.h"
#include "kinds/ClearType.h"
#include "kinds/Worlds.h"
#include "run/placeables/base/CollidableTypes.h"
#include "run/placeables/base/ObstacleGroup.h"
#include "run/placeables/data/CollidableObjectData.h"
#include "run/placeables/data/ObstacleGroupData.h"
#include "run/placeables/data/RandomObjectData.h"
#include "run/placeables/instancing/MeshInstancing.h"
#include "run/placeables/instancing/MeshInstancingRenderer.h"
#include "run/placeables/pickups/Pickup.h"

namespace {

using namespace Brenvik;

/// The game's catalogue in its pools, outside a run.
class PoolsTest : public PlaceablesTest {
protected:
    PoolsTest() {
        Velmora::RegisterGame();
        Content::Open("content");
        Random::Seed(3);
        // Tests compare the count with exact numbers, so it has to start at zero.
        Log::ForgetErrors();
        pools = &SceneObject::Create("Pools").AddComponent<PrefabPoolManager>();
    }
    ~PoolsTest() override {
        // One test switches to Development, and that setting would otherwise carry over to the
        // next test.
        BuildConfig::SetFlavour(BuildConfig::Flavour::Release);
        Scene::Clear();
        Content::Close();
    }

    void Pool(const char* kind, int count) {
        // Uses the same world as Place, so the pool belongs to the template that will be asked
        // for.
        pools->CreatePool(Kind(kind)->GetPrefabForWorld(Worlds::World1), count, false);
    }
};

TEST_F(PoolsTest, HandsOutTheLastReturnedAndGrowsWithAnErrorWhenEmpty) {
    Pool("wall", 2);
    // A second call for the same template adds nothing: the total below is still 2.
    Pool("wall", 9);
    const PrefabPool& pool = *pools->Pools().back();
    PlaceableObject* first = Place(Entry("wall", Zero));
    Place(Entry("wall", Zero));
    pools->Despawn(first);
    EXPECT_FALSE(first->GetObject().ActiveSelf());
    // T counts the copies made, U those in use and F the free ones: two made, one still placed,
    // one returned.
    EXPECT_EQ(pool.ToString(), "Wall T2-U1:F1");
    EXPECT_EQ(Place(Entry("wall", Zero)), first);
    EXPECT_EQ(Log::ErrorsSoFar().count, 0);

    BuildConfig::SetFlavour(BuildConfig::Flavour::Development);
    // Both copies are out again. An empty pool throws in Development, while in Release it makes
    // one more copy and logs an error.
    EXPECT_THROW(Place(Entry("wall", Zero)), InvalidOperationError);
    BuildConfig::SetFlavour(BuildConfig::Flavour::Release);
    PlaceableObject* extra = Place(Entry("wall", Zero));
    EXPECT_EQ(Log::ErrorsSoFar().count, 1);
    pools->Despawn(extra);
    // Returning a copy twice logs the second error and leaves the counts alone: 3 made, 2 in use,
    // 1 free.
    pools->Despawn(extra);
    EXPECT_EQ(pool.ToString(), "Wall T3-U2:F1");
    EXPECT_EQ(Log::ErrorsSoFar().count, 2);
}

TEST_F(PoolsTest, CopiesOutliveTheirSceneByAFewFrames) {
    SceneObject& scene = SceneObject::Create("Run");
    pools->GetTransform().SetParent(&scene.GetTransform());
    Pool("wall", 100);
    for (int frame = 0; frame < 100; ++frame) Frame::Run(); // makes them
    // Turns false once the manager is destroyed, which lets the test see that it lasts through the
    // first frame and is gone after five more.
    const Ref<PrefabPoolManager> leaving = pools;
    // Has to come before Destroy, as the manager is still a child of the scene here.
    pools->LeaveScene();
    Destroy(&scene);
    Frame::Run();
    ASSERT_TRUE(leaving);
    EXPECT_GT(leaving->GetTransform().ChildCount(), 0);
    for (int frame = 0; frame < 5; ++frame) Frame::Run();
    EXPECT_FALSE(leaving);
}

TEST_F(PoolsTest, APlacementThatFailsLosesNoCopy) {
    EXPECT_THROW(Place(Entry("super_jump", Zero)), InvalidOperationError) << "it has no pool";
    Pool("super_jump", 1);
    EXPECT_THROW(Place(Entry("super_jump", Zero)), InvalidCastError) << "it needs its own data";
    // The copy for the failed placement is back, so the pool of one still has one free.
    EXPECT_EQ(pools->Pools().back()->FreeCount(), 1);
}

TEST_F(PoolsTest, AKindHasATemplateForEachWorld) {
    PlaceableObject* own = Kind("wall")->GetPrefabForWorld(Worlds::World1);
    PlaceableObject* common = Kind("coin")->GetPrefabForWorld(Worlds::World1);
    PlaceableData kind;
    const auto add = [&](Worlds world, PlaceableObject* prefab) {
        kind.prefabPairs.emplace_back().world = world;
        kind.prefabPairs.back().prefab = prefab;
    };
    add(Worlds::World1, own);
    EXPECT_EQ(kind.GetPrefabForWorld(Worlds::World3), nullptr);
    // With only World1 listed, LaserShipWorld falls back to its template, but World3 gets none.
    EXPECT_EQ(kind.GetPrefabForWorld(Worlds::LaserShipWorld), own);
    add(Worlds::AllWorlds, common);
    // A template for the exact world wins over the one for AllWorlds.
    EXPECT_EQ(kind.GetPrefabForWorld(Worlds::World1), own);
    EXPECT_EQ(kind.GetPrefabForWorld(Worlds::JetbikeWorld), common);
    add(Worlds::World2, own);
    // Once World2 has a template, JetbikeWorld takes that one before the one for AllWorlds.
    EXPECT_EQ(kind.GetPrefabForWorld(Worlds::JetbikeWorld), own);
}

// The first placement changes the wall's position, turn, flip, type, despawn offset, flags and
// parent. As the pool holds one wall, the second placement must get the same copy, and anything
// left over would show in the checks at the end.
TEST_F(PoolsTest, ACopyKeepsNothingOfItsLastPlacement) {
    Pool("wall", 1);
    Pool("group", 1);
    auto& odd = Entry<CollidableObjectData>("wall", {1.25f, 1, 7});
    odd.rotationY = 180;
    odd.renderFlipX = true;
    odd.overrideCollidableTypeToIndestructible = true;
    odd.customDespawnOffset = 20;
    auto& groupData = Entry<ObstacleGroupData>("group", {0, 0, 30});
    groupData.collidablesData = {&odd};
    auto* group = Place<ObstacleGroup>(groupData);
    auto& wall = static_cast<CollidableObject&>(*group->collidableObjects[0]);
    // A child's position counts from its group: 30 + 7 gives a z of 37.
    EXPECT_EQ(wall.GetTransform().Position(), Vector3(1.25f, 1, 37));
    EXPECT_FALSE(wall.CanClearWithClearType(ClearType::Shield));
    EXPECT_EQ(wall.mainMeshRenderers[0]->SharedMaterial()->values.GetFloat("_FlipX"), -1);
    wall.NearPoolMovePosition();
    wall.OnCustomTriggerEnter(&wall);
    wall.HandleCollisionWithClearType(ClearType::Shield, Zero);
    // Would show in the wall's WorldScale below if the wall stayed a child of the group.
    group->childrenTransform->SetLocalScale(Vector3(3));
    pools->Despawn(&wall);
    // Returning a child also takes it off its group's list, and the group still has its own
    // despawn position.
    EXPECT_TRUE(group->collidableObjects.empty());
    EXPECT_EQ(group->DeSpawnPosition().z, 30);

    ASSERT_EQ(Place(Entry("wall", {0, 0, 10})), &wall);
    EXPECT_FALSE(wall.cleared || wall.isTriggerEntered || wall.IsChild());
    EXPECT_EQ(wall.collidableType, CollidableTypes::NonClimb);
    EXPECT_EQ(wall.GetTransform().WorldScale(), One);
    EXPECT_EQ(wall.NearPoolMovePosition(), Vector3(0.6f, 0, 8));
    // The custom offset of 20 is gone: just the obstacle's size is added to its position.
    EXPECT_EQ(wall.DeSpawnPosition(), Vector3(0, 0, 10) + wall.obstacleSize);
    EXPECT_EQ(wall.mainMeshRenderers[0]->SharedMaterial()->values.GetFloat("_FlipX"), 1);
    EXPECT_TRUE(wall.colliders.empty());
    EXPECT_EQ(wall.colliderTransforms.Count(), 1);
}

TEST_F(PoolsTest, WhatEachEffectClears) {
    using enum ClearType;
    // These lists must follow the order of the enum, because the loop below collects in that order
    // and vectors compare element by element.
    const std::vector<ClearType> usual{SaveMe,
                                       SuperpowerBlast,
                                       SuperpowerHit,
                                       SnowballHit,
                                       Shield,
                                       RaccoonPushback,
                                       LaneClearBlast,
                                       MadScientistProjectile,
                                       TeamworkFriendHit,
                                       RaccoonSmash,
                                       TeamworkFriendBlast,
                                       LaserShipLaser,
                                       ExplosionBlast};
    const std::pair<const char*, std::vector<ClearType>> cases[]{
        {"wall", usual},
        {"portal", {LaserShipLaser}},
        {"pod", {SuperpowerBlast, SuperpowerHit, SnowballHit, LaserShipLaser}},
        {"magnet",
         {SaveMe, SuperpowerBlast, SuperpowerHit, SnowballHit, Shield, RaccoonPushback, LaneClearBlast, RaccoonSmash}},
        {"coin", {SaveMe, SuperpowerBlast, SuperpowerHit, SnowballHit, Shield, LaneClearBlast}},
        {"super_jump", {SuperpowerHit, SnowballHit, LaneClearBlast}},
        {"coin_box",
         {Shockwave, SuperjumpSmash, SaveMe, SuperpowerBlast, SuperpowerHit, SnowballHit, Shield, RaccoonPushback,
          LaneClearBlast, RaccoonSmash, LaserShipLaser, ExplosionBlast}},
    };
    for (const auto& [kind, expected] : cases) {
        // The template itself is asked, so no pool is needed.
        const auto& prefab = static_cast<CollidableObject&>(*Kind(kind)->GetPrefabForWorld(Worlds::World1));
        std::vector<ClearType> found;
        // Stops at ExplosionBlast, so a value added after it in the enum would not be tried.
        for (int type = 0; type <= static_cast<int>(ExplosionBlast); ++type)
            if (prefab.CanClearWithClearType(static_cast<ClearType>(type)))
                found.push_back(static_cast<ClearType>(type));
        EXPECT_EQ(found, expected) << kind;
    }
}

TEST_F(PoolsTest, RandomObjectsFollowTheirWeightsAndThePowerRule) {
    auto& random = Entry<RandomObjectData>("random_pickup", Zero);
    EXPECT_TRUE(RandomObjectData::IsSuperpowerProxy(*random.GetRandomPlaceable(true, nullptr)));

    PlaceableProxyData& often = Entry("magnet", Zero);
    random.chancePlaceables = {{&Entry("shield", Zero), 1}, {&Entry("power", Zero), 50}, {&often, 3}};
    random.SetSuperpowerSpawn(false);
    int count = 0;
    for (int i = 0; i < 2000; ++i) count += random.GetRandomPlaceable(true, nullptr) == &often;
    // Without power the weights are 1 and 3, so magnet gets 3/4 of 2000 draws, which is 1500. If
    // power still took its share, the count would be near 2000 * 3 / 54, or 111.
    EXPECT_NEAR(count, 1500, 80);

    random.chancePlaceables = {{&Entry("power", Zero), 1}};
    // The only choice is a power, which is still switched off, so nothing is placed.
    EXPECT_EQ(Place(random), nullptr);
}

TEST_F(PoolsTest, TheCheckerFindsWhatWouldFailInARun) {
    // The process id keeps test processes that run side by side out of each other's folder.
    const std::string folder = testing::TempDir() + "velmora-placeables-" + std::to_string(getpid());
    std::filesystem::create_directories(folder + "/placeables");
    const auto write = [&](const char* name, const char* json) { std::ofstream(folder + name) << json; };
    write("/placeables/catalogue.json", R"({"type": "PlaceablesData", "placeables": [
        {"type": "PlaceableData", "id": "moving", "prefabPairs": {"prefab": "moving"}}]})");
    write("/moving.json", R"({"MovingObstacle": {}})");
    // This kind is not in the catalogue, so an entry for it finds no pool.
    write("/stray.json", R"({"type": "PlaceableData", "prefabPairs": {"prefab": "moving"}})");
    // A plain entry for a MovingObstacle, which needs MovingObstacleData.
    write("/plain.json", R"({"type": "PlaceableProxyData", "placeableData": "placeables/catalogue#moving"})");
    write("/unpooled.json", R"({"type": "MovingObstacleData", "placeableData": "stray"})");
    // The sequence has an INIT bookmark but no ACTIVATION.
    write("/spring.json",
          R"({"SuperJumpPickup": {"activationSequence": "."}, "OrrinSequence": {"bookmarks": {"INIT": 0}}})");
    using testing::HasSubstr;
    // Expects exactly three messages, in whatever order the checker finds them.
    EXPECT_THAT(ContentCheck::Run(folder),
                testing::UnorderedElementsAre(HasSubstr("placed by MovingObstacleData"), HasSubstr("no pool"),
                                              HasSubstr("ACTIVATION")));
    std::filesystem::remove_all(folder);
}

TEST_F(PoolsTest, InstancingFillsBatchesFromNearToFar) {
    auto& instancing = SceneObject::Create("Instancing").AddComponent<MeshInstancing>();
    instancing.OnAwake();
    Mesh mesh;
    const auto plain = Material::Make("world"), other = Material::Make("world");
    std::vector<SceneObject*> objects;
    for (float z : {5.0f, 1.0f, 4.0f, 2.0f, 3.0f, 9.0f}) {
        SceneObject& object = *objects.emplace_back(&SceneObject::Create("Line"));
        // Inactive until mesh, material and count are set, so that the renderer is complete when
        // it goes live.
        object.SetActive(false);
        object.GetTransform().SetPosition({0, 0, z});
        auto& renderer = object.AddComponent<MeshInstancingRenderer>();
        renderer.sharedMesh = &mesh;
        renderer.sharedMaterial = z < 9 ? plain.get() : other.get();
        renderer.instanceCount = 2;
        object.SetActive(true);
    }
    // Reads two instances from each batch, at three rows apiece. The w of an instance's third row
    // is its z, hence rows 2 and 5.
    const auto depths = [&] {
        instancing.OnLateUpdate();
        std::vector<float> found;
        for (const MeshInstancing::Batch& batch : instancing.Batches())
            for (size_t row : {2u, 5u}) found.push_back(batch.values.Find("_InstanceData")->numbers.at(row).w);
        return found;
    };
    // Sorted by z and cut into twos: 1 and 2, 3 and 4, then 5 with an unused slot that reads 0.
    // The object at 9 has another material and so gets its own batch.
    EXPECT_EQ(depths(), (std::vector<float>{1, 2, 3, 4, 5, 0, 9, 0}));
    DestroyNow(objects[1]);
    objects[5]->SetActive(false);
    // A destroyed renderer and an inactive one both drop out, and the four left fill two batches.
    EXPECT_EQ(depths(), (std::vector<float>{2, 3, 4, 5}));
    const uint64_t before = AllocationCount();
    // With nothing changed since the last update, this one must do without new memory.
    instancing.OnLateUpdate();
    EXPECT_EQ(AllocationCount(), before);
}

}
