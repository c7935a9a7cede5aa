#pragma once

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

/// Not built yet: which tutorials are done.
class TutorialManager : public Engine::Object {
public:
    virtual bool IsBuilderTutorialDone() const { return false; }
};

}
