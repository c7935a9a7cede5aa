#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"

namespace Brenvik::Velmora {

/// A board that takes the blow of a hero who runs into it: it leans back about its feet, rocks, and stands again.
class StruckBoard : public Engine::Component {
public:
    void Strike() { StartRoutine(Rock()); }

    static void Register();

private:
    Engine::Routine Rock();
};

}
