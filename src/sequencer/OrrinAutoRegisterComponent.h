#pragma once

#include "sequencer/SceneObjectComponent.h"

namespace Pentaro::Orrin {

/// Marks an object that joins the actor list of this name when a sequence looks for its actors.
class OrrinAutoRegisterComponent : public SceneObjectComponent {
public:
    std::string parameter;

    static void Register();
};

}
