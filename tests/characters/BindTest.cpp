/*
 * Checks how a piece of clothing moves from its own skeleton to a hero's: bones are replaced by
 * those of the same name, and added bones take a share of the nearby vertices. The fixture builds
 * a tiny cloak and skeleton for each test. The tests bind through the component in a frame, by a
 * direct call, and through BindVertices alone.
 */
#include "characters/Bind.h"

#include "app/Register.h"
#include "characters/addons/JointsController.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/frame/Frame.h"
#include "engine/objects/SceneObject.h"

using namespace Brenvik::Velmora;
using namespace Engine;
using testing::ElementsAre;
using testing::FloatEq;
using testing::FloatNear;

namespace {

Transform* Node(const char* name, Transform* parent = nullptr) {
    return &SceneObject::Create(name, parent).GetTransform();
}

/// A cloak on a skeleton of its own, with vertices at x = 0, 0.4 and 0.8, and a hero's skeleton to put it on.
struct BindTest : testing::Test {
    BindTest() {
        RegisterGame();
        hips = Node("Hips");
        spine = Node("Spine", hips);
        Node("Tail", Node("Spine", hips)); // out of reach below a second "Spine"

        mesh.positions = {{0, 0, 0}, {0.4f, 0, 0}, {0.8f, 0, 0}};
        // All three vertices hang fully on bone 1, so any share of another bone comes from the
        // binding.
        mesh.weights.assign(3, {.bone = {1, 0, 0, 0}, .weight = {1, 0, 0, 0}});
        mesh.bindPoses.assign(2, Matrix(1));
        mesh.subMeshes = {{0, 1, 2}};
        mesh.Changed();
        cloak = &SceneObject::Create("Cloak").AddComponent<SkinnedRenderer>();
        cloak->mesh = &mesh;
        // The "Rig:" in front mustn't hinder the match with "Hips" and "Spine".
        cloak->bones = {Node("Rig:Hips"), Node("Rig:Spine")};
        cloak->rootBone = cloak->bones[0];
    }
    ~BindTest() override { Scene::Clear(); }

    Transform *hips, *spine;
    Mesh mesh;
    SkinnedRenderer* cloak;
};

}

TEST_F(BindTest, FindsBonesByNameAndLetsAddedOnesPull) {
    Transform* flap = Node("Flap", &cloak->GetTransform());
    flap->GetObject().AddComponent<BindTransform>().scale = {2, 1, 1};
    auto& bind = cloak->GetObject().AddComponent<Bind>();
    bind.root = hips;
    bind.parentJoint = spine;
    Frame::Run();

    EXPECT_THAT(cloak->bones, ElementsAre(hips, spine, flap));
    EXPECT_EQ(flap->Parent(), spine);
    const std::vector<BoneWeights>& weights = cloak->mesh->weights;
    // Beside the old weight of 1, the flap pulls with 1, 0.4 and 0 as the distance grows. Divided
    // by the sum, that gives 0.5 and 0.5, then 1/1.4 and 0.4/1.4, then the old bone alone.
    EXPECT_THAT(weights[0].weight, ElementsAre(FloatEq(0.5f), FloatEq(0.5f), 0, 0));
    EXPECT_THAT(weights[1].weight, ElementsAre(FloatNear(1 / 1.4f, 1e-5f), FloatNear(0.4f / 1.4f, 1e-5f), 0, 0));
    EXPECT_THAT(weights[1].bone, ElementsAre(1, 2, 0, 0));
    EXPECT_THAT(weights[2].weight, ElementsAre(1, 0, 0, 0));
    EXPECT_EQ(mesh.bindPoses.size(), 2u); // the shared mesh stays as it was
}

TEST_F(BindTest, AMissingBoneLeavesTheMeshOnItsOwnSkeleton) {
    cloak->bones[1]->SetName("Tail");
    const auto before = cloak->bones;
    cloak->GetObject().AddComponent<Bind>().BindTo(*hips);
    // "Rig:Hips" alone would have a match, but bones are replaced all together or not at all. The
    // root bone moves to the hero even so.
    EXPECT_EQ(cloak->bones, before);
    EXPECT_EQ(cloak->rootBone.Get(), hips);

    cloak->bones[0]->SetName("Hips");
    JointsController joints{.joints = {hips, spine}};
    EXPECT_THROW(joints.AttachSkinnedMeshToJoints(*cloak), Error);
    EXPECT_EQ(cloak->bones, before);
    cloak->bones[1]->SetName("Spine");
    joints.AttachSkinnedMeshToJoints(*cloak);
    EXPECT_THAT(cloak->bones, ElementsAre(hips, spine));
}

TEST_F(BindTest, AVertexKeepsItsFourHeaviestBonesAndNeverNone) {
    const std::vector<Vector3> vertices{{0.2f, 0, 0}, {5, 0, 0}};
    std::vector<BoneWeights> weights{{.bone = {0, 1, 2, 3}, .weight = {0.5f, 0.3f, 0.15f, 0.05f}},
                                     {.bone = {3, 0, 0, 0}}};
    const Matrix toBind(1);
    // The added bone has index 4. Its pull on the first vertex ranks between 0.5 and 0.3, so bone
    // 3 with 0.05 drops out. The second vertex is too far away and has no weights of its own, so
    // its first bone gets the whole weight.
    Bind::BindVertices(vertices, weights, std::span(&toBind, 1), 4, 1, 3, 4);
    EXPECT_THAT(weights[0].bone, ElementsAre(0, 4, 1, 2));
    EXPECT_THAT(weights[1].weight, ElementsAre(1, 0, 0, 0));
}
