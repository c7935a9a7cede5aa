#pragma once

#include "engine/interface/Image.h"
#include "screens/kit/Palette.h"

namespace Brenvik::Velmora {

/// A bar with round ends on its track. It is an image, so whatever fills an image fills it.
class Bar : public Engine::Image {
public:
    // After a change of these call `MarkVertices`.
    Engine::Colour track = Palette::Track;
    bool goldWhenFull = true;
    int steps = 1; // pieces with gaps between them

    /// Fills or empties it smoothly. An inactive bar is there at once.
    void FillTo(float amount);

    void BuildMesh(Engine::InterfaceMesh& mesh) override;

    static void Register();

private:
    Engine::Routine Glide(float from, float to);

    Engine::RoutineHandle gliding;
};

}
