#pragma once

#include "run/interludes/Teleport.h"

namespace Brenvik::Velmora {

class WorldData;

/// The way into another world: the one that the portal shows, or the next one behind a beaten boss.
class WorldPortal : public Teleport {
public:
    using Teleport::Teleport;

    void Begin(WorldData& nextWorld);

private:
    void Arrive() override;

    Engine::Ref<WorldData> world;
};

/// The way into the stage of the gadget that the hero has mounted.
class GadgetPortal : public Teleport {
public:
    using Teleport::Teleport;

    void Begin() { Teleport::Begin(); }

private:
    void Arrive() override;
    bool LeadsIntoGadgetStage() const override { return true; }
};

/// The way out of a gadget's stage, into the world that the hero came from.
class WayBack : public Teleport {
public:
    using Teleport::Teleport;

    void Begin() { Teleport::Begin(); }

private:
    void Arrive() override;
};

}
