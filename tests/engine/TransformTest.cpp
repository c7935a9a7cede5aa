/*
 * Builds small trees of transforms and checks their world and local values through new parents,
 * copies, sibling moves and changes further up. Objects come from Make, which puts them into the
 * scene, and the fixture clears the scene after each test so that none reaches the next. Results
 * are compared by ExpectNear, since they have gone through chains of floating point products.
 */
#include "engine/Register.h"
#include "engine/maths/Maths.h"
#include "engine/objects/SceneObject.h"

using namespace Engine;

namespace {

// Takes the length of the difference, so the tolerance holds for the three axes together. A NaN
// fails too, because it is less than nothing.
void ExpectNear(Vector3 actual, Vector3 expected, float tolerance = 1e-5f) {
    EXPECT_LT(Distance(actual, expected), tolerance) << actual.x << " " << actual.y << " " << actual.z << " instead of "
                                                     << expected.x << " " << expected.y << " " << expected.z;
}

class Transforms : public testing::Test {
protected:
    ~Transforms() override { Scene::Clear(); }
    // The object gets its parent first and its values afterwards, so they are read as local to
    // that parent. With a null parent it becomes a root.
    static Transform& Make(Transform* parent, Vector3 position, Vector3 euler, Vector3 scale) {
        Transform& made = SceneObject::Create("t", parent).GetTransform();
        made.SetLocalPosition(position);
        made.SetLocalEuler(euler);
        made.SetLocalScale(scale);
        return made;
    }
};

TEST_F(Transforms, MapPointsVectorsAndDirections) {
    Transform& parent = Make(nullptr, {1, 2, 3}, {0, 90, 0}, {2, 2, 2});
    Transform& child = Make(&parent, {0, 0, 1}, {0, 0, 0}, {1, 3, 1});
    // Turned to the right, forward is x and right is -z.
    ExpectNear(child.Position(), {3, 2, 3});
    // The child scales to (1, 3, 1) and shifts to (1, 3, 2), the parent doubles to (2, 6, 4) and
    // turns to (4, 6, -2), and its position brings it to (5, 8, 1).
    ExpectNear(child.PointToWorld({1, 1, 1}), {5, 8, 1});
    // A vector takes scale and turn but no position; a direction takes the turn alone.
    ExpectNear(child.VectorToWorld({1, 1, 1}), {2, 6, -2});
    ExpectNear(child.DirectionToWorld({1, 1, 1}), {1, 1, -1});
    ExpectNear(child.WorldScale(), {2, 6, 2});
    ExpectNear(child.GetForward(), Right);
    for (Vector3 v : {Vector3{1, -2, 3}, Vector3{0.1f, 50, -7}}) {
        ExpectNear(child.PointToLocal(child.PointToWorld(v)), v, 1e-4f);
        ExpectNear(child.VectorToLocal(child.VectorToWorld(v)), v, 1e-4f);
        ExpectNear(child.DirectionToLocal(child.DirectionToWorld(v)), v, 1e-4f);
        ExpectNear(child.WorldToLocal() * Vector4(v, 1), child.PointToLocal(v), 1e-4f);
    }
}

TEST_F(Transforms, WorldValuesReadBackAsWritten) {
    // Also below mirrored and turned parents.
    for (Vector3 scale : {Vector3{2, 2, 2}, Vector3{-1, 1, 1}, Vector3{2, -2, -2}}) {
        Transform& parent = Make(nullptr, {1, 2, 3}, {10, 20, 30}, scale);
        Transform& child = Make(&parent, {4, 5, 6}, {40, 50, 60}, One);
        child.SetPosition({7, 8, 9});
        ExpectNear(child.Position(), {7, 8, 9});
        child.SetEuler({15, 25, 35});
        ExpectNear(child.Euler(), {15, 25, 35}, 1e-3f);
        // What is seen along the forward axis is what the matrix shows.
        ExpectNear(child.GetForward(), Normalised(child.VectorToWorld(Forward)) * (scale.z < 0 ? -1.0f : 1.0f));
        // Reading and writing back must not add up to a drift.
        for (int i = 0; i < 1000; ++i) child.SetEuler(child.Euler());
        ExpectNear(child.Euler(), {15, 25, 35}, 1e-2f);
    }
}

TEST_F(Transforms, NoRotationAndNoExtentMakeNoNaN) {
    Transform& parent = Make(nullptr, One, Zero, One);
    Transform& child = Make(&parent, One, Zero, One);
    // Four zeros are no rotation and have no length to divide by. They have to act like no turn,
    // which leaves the child at (1, 1, 1) + (1, 1, 1).
    parent.SetLocalRotation(Rotation(0, 0, 0, 0));
    child.SetWorldRotation(Rotation(0, 0, 0, 0));
    ExpectNear(child.Position(), {2, 2, 2});
    ExpectNear(child.Euler(), Zero);
    parent.SetLocalScale(Zero);
    // There is no way back through a scale of zero. The parent's part gives 0, and taking off the
    // child's own position of 1 leaves -1.
    ExpectNear(child.PointToLocal({5, 5, 5}), {-1, -1, -1});
    // Looking at its own place gives no direction, so the rotation has to stay.
    child.LookAt(child.Position());
    ExpectNear(child.Euler(), Zero);

    // It comes back to its own size when the parent grows again.
    Transform& mover = Make(nullptr, Zero, Zero, One);
    // Keeping the world scale would need 1 divided by 0 here.
    mover.SetParent(&parent);
    parent.SetLocalScale(One);
    ExpectNear(mover.WorldScale(), One);
}

TEST_F(Transforms, NewParentKeepsTheWorldOrTheLocalPlace) {
    Transform& first = Make(nullptr, {1, 0, 0}, {0, 90, 0}, {2, 2, 2});
    Transform& second = Make(nullptr, {0, 5, 0}, {30, 0, 0}, {0.5f, 0.5f, 0.5f});
    Transform& child = Make(&first, {1, 2, 3}, {0, 0, 45}, {1, 2, 3});
    // Read before the move, since these are worked out from the parent. Both parents scale evenly,
    // so the child's world scale can be kept exactly.
    const Vector3 position = child.Position(), euler = child.Euler(), scale = child.WorldScale();
    child.SetParent(&second);
    ExpectNear(child.Position(), position);
    ExpectNear(child.Euler(), euler, 1e-3f);
    ExpectNear(child.WorldScale(), scale, 1e-4f);
    child.SetLocalPosition({1, 2, 3});
    // With false the local values stay and the world place changes.
    child.SetParent(&first, false);
    ExpectNear(child.LocalPosition(), {1, 2, 3});
    // The child is below first, so this would close a ring. The refusal must leave the tree as it
    // was.
    EXPECT_THROW(first.SetParent(&child), InvalidOperationError);
    EXPECT_EQ(child.Parent(), &first);
}

TEST_F(Transforms, CopiesKeepTheLocalOrTheWorldPlaceOfTheirOriginal) {
    RegisterEngine();
    Transform& parent = Make(nullptr, {1, 0, 0}, {0, 90, 0}, {2, 2, 2});
    Transform& other = Make(nullptr, {0, 5, 0}, {0, 0, 90}, {3, 3, 3});
    Transform& original = Make(&parent, {1, 2, 3}, {0, 0, 45}, One);
    Transform& local = Instantiate(original.GetObject(), &other).GetTransform();
    ExpectNear(local.LocalPosition(), {1, 2, 3});
    // To keep a world scale of 2 below a parent of 3, the copy needs a local scale of 2/3, where
    // the copy above just takes over 1.
    Transform& world = Instantiate(original.GetObject(), &other, Keep::WorldPlace).GetTransform();
    ExpectNear(world.Position(), original.Position());
    ExpectNear(world.Euler(), original.Euler(), 1e-3f);
    ExpectNear(world.WorldScale(), original.WorldScale());
}

TEST_F(Transforms, TurnAndLook) {
    Transform& turned = Make(nullptr, {0, 0, -1}, Zero, One);
    turned.Turn({0, 180, 0});
    ExpectNear(turned.GetForward(), {0, 0, -1});
    // The target is straight above, so Up can't serve as the upper side as well; Right takes its
    // place.
    turned.LookAt({0, 10, -1}, Right);
    ExpectNear(turned.GetForward(), Up);
}

TEST_F(Transforms, SiblingsHaveAnOrder) {
    Transform& parent = Make(nullptr, Zero, Zero, One);
    for (const char* name : {"a", "b", "c", "d"}) SceneObject::Create(name, &parent);
    auto order = [&] {
        std::string names;
        for (Transform* child : parent.Children()) names += child->Name();
        return names;
    };
    parent.Child(3).SetSiblingIndex(1);
    EXPECT_EQ(order(), "adbc");
    parent.Child(0).SetAsLastSibling();
    EXPECT_EQ(order(), "dbca");
    // An index below zero ends at the first place.
    parent.Child(2).SetSiblingIndex(-1000);
    EXPECT_EQ(order(), "cdba");
    EXPECT_EQ(parent.Child(1).SiblingIndex(), 1);
    EXPECT_THROW(parent.Child(4), IndexError);
    Transform& root = Make(nullptr, Zero, Zero, One);
    root.SetAsFirstSibling();
    EXPECT_EQ(Scene::Active().Roots()[0], &root.GetObject());
}

TEST_F(Transforms, ChangesAboveAreSeenBelow) {
    Transform& top = Make(nullptr, Zero, Zero, One);
    Transform& middle = Make(&top, Zero, Zero, One);
    Transform& leaf = Make(&middle, One, Zero, One);
    // Reading the version must not raise it, or whoever compares versions would see changes that
    // never came.
    const uint64_t before = leaf.WorldVersion();
    EXPECT_EQ(leaf.WorldVersion(), before);
    top.SetLocalPosition({5, 0, 0});
    // The change is made two levels up, and the leaf itself was never touched.
    EXPECT_GT(leaf.WorldVersion(), before);
    ExpectNear(leaf.Position(), {6, 1, 1});
}

}
