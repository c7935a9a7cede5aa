#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"

namespace Engine {
class FadeGroup;
}

namespace Brenvik::Velmora {

/// Stands beside a layout group. When the screen opens, the rows that have a `FadeGroup` rise and fade in, one after
/// another.
class RowEntrance : public Engine::Component {
public:
    /// Lets them enter again, for a list that was filled anew.
    void Play();

    void WhenStarted() override { Play(); }
    void WhenDisabled() override { Finish(); }

    static void Register();

private:
    struct Row {
        Engine::Ref<Engine::FadeGroup> fade;
        float sunk = 0;
    };
    Engine::Routine Enter();
    void Finish();

    std::vector<Row> rows;
    Engine::RoutineHandle entering;
};

}
