#include "engine/objects/Object.h"
#include "engine/objects/Callbacks.h"
#include "engine/objects/List.h"

using namespace Engine;

namespace {

struct Bell : Object {
    int rung = 0;
    CallbackList<>* list = nullptr;
    void Ring() { ++rung; }
    void RingOnce() {
        Ring();
        list->Remove(this, &Bell::RingOnce);
    }
};

TEST(Object, ReferenceReadsAsNoneOnceItsObjectIsGone) {
    auto bell = std::make_unique<Bell>();
    Ref<Bell> ref = bell.get();
    ref->Ring();
    bell.reset();
    Bell other; // takes the same place
    EXPECT_FALSE(ref);
    EXPECT_EQ(ref, nullptr);
    EXPECT_THROW(ref->Ring(), NullReferenceError);
}

TEST(Callbacks, HandlersComeAndGoWhileTheListRuns) {
    CallbackList<> list;
    Bell once, twice, gone;
    once.list = &list;
    auto doomed = std::make_unique<Bell>();
    list.Add(&once, &Bell::RingOnce);
    list.Add([&] { doomed.reset(); });
    list.Add(doomed.get(), &Bell::Ring);
    list.Add(&twice, &Bell::Ring);
    list.Remove(&twice, &Bell::Ring);
    list.Add(&twice, &Bell::Ring);
    list();
    list();
    EXPECT_EQ(once.rung, 1);
    EXPECT_EQ(twice.rung, 2);
    EXPECT_EQ(list.Count(), 2);
}

TEST(Callbacks, WhoLeavesTakesNobodyAlongWhenAnotherIsGone) {
    CallbackList<> list;
    auto gone = std::make_unique<Bell>();
    Bell leaves, stays, last;
    for (Bell* bell : {gone.get(), &leaves, &stays, &last}) list.Add(bell, &Bell::Ring);
    gone.reset();
    list.Remove(&leaves, &Bell::Ring);
    list();
    EXPECT_EQ(leaves.rung, 0);
    EXPECT_EQ(stays.rung, 1);
    EXPECT_EQ(last.rung, 1);
}

TEST(Callbacks, AddingOnceLeavesOneEntryAtTheEnd) {
    CallbackList<> list;
    Bell bell;
    int rungBefore = 0;
    list.AddOrRemove(true, &bell, &Bell::Ring);
    list.Add([&] { rungBefore = bell.rung; });
    list();
    EXPECT_EQ(rungBefore, 1);
    list.AddOrRemove(true, &bell, &Bell::Ring);
    list();
    EXPECT_EQ(rungBefore, 1);
    EXPECT_EQ(bell.rung, 2);
    list.AddOrRemove(false, &bell, &Bell::Ring);
    EXPECT_EQ(list.Count(), 1);
}

TEST(List, IndexOutsideThrows) {
    List<int> list{1, 2};
    EXPECT_EQ(list[1], 2);
    EXPECT_THROW(list[2], IndexError);
    EXPECT_THROW(list[-1], IndexError);
}

}
