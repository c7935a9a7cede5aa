#pragma once

#include "screens/states/BaseGameState.h"

namespace Brenvik::Velmora {

/// What belongs to one opening of a state: made anew each time the state goes onto the stack, before its screen is.
/// Until then it keeps its last values, since `OnExit` and late answers come after the closing.
///
///     struct Progress {
///         int rewardIndex = 0;
///     };
///     Visit<Progress> now{*this};
///
/// A member beside it lasts from visit to visit, and says why.
template <class T> class Visit : BaseGameState::VisitBase {
public:
    explicit Visit(BaseGameState& state) : VisitBase(state) {}

    T* operator->() { return &value; }
    const T* operator->() const { return &value; }

private:
    void Begin() override { value = T(); }

    T value;
};

}
