#include "engine/time/ObjectClock.h"

#include "engine/objects/Transform.h"
#include "engine/time/Clock.h"

namespace Engine {
namespace {

struct Ruled {
    List<Ref<Transform>> trees;
    float pace = 1;
    double setAt = 0;  // when the pace was set
    double behind = 0; // by how much they were behind the frame clock then

    bool Contains(const Component& component) const {
        return std::ranges::any_of(
            trees, [&](const Transform* tree) { return tree && component.GetTransform().IsChildOf(*tree); });
    }
    double Behind() const { return behind + (Clock::SinceStart() - setAt) * (1 - pace); }
};

Ruled& TheRuled() {
    static auto& ruled = *new Ruled; // content may go later
    return ruled;
}

}

namespace ObjectClock {

float PaceOf(const Component& component) {
    const Ruled& ruled = TheRuled();
    return ruled.pace != 1 && ruled.Contains(component) ? ruled.pace : 1;
}

float FrameStep(const Component& component) { return Clock::FrameStep() * PaceOf(component); }

double SinceStart(const Component& component) {
    const Ruled& ruled = TheRuled();
    const double behind = ruled.Behind();
    return Clock::SinceStart() - (behind != 0 && ruled.Contains(component) ? behind : 0);
}

void Rule(List<Ref<Transform>> trees) {
    Ruled& ruled = TheRuled();
    const bool goesOn = !ruled.trees.empty() && !trees.empty();
    ruled.trees = std::move(trees);
    if (goesOn) return; // who joins in the middle of a run takes its time
    ruled.setAt = Clock::SinceStart();
    ruled.behind = 0;
}

void SetPace(float pace) {
    Ruled& ruled = TheRuled();
    ruled.behind = ruled.Behind();
    ruled.setAt = Clock::SinceStart();
    ruled.pace = pace;
}

}

}
