#pragma once

#include "engine/interface/Graphic.h"

namespace Brenvik::Velmora {

/// The game's name in the sky of the home poster, with its O as the sun. It fills a rectangle of 450 x 344.
class PosterName : public Engine::Graphic {
public:
    /// One line leaves room for more tabs, or a banner. A name that shows already fades into its other form.
    void SetOneLine(bool value);
    /// Gives another rectangle the place and the size of the O.
    void PutOnSun(Engine::Rectangle& other) const;

    Engine::Texture* GetTexture() const override { return painted.get(); }
    void BuildMesh(Engine::InterfaceMesh& mesh) override;

    static void Register();

private:
    Engine::Routine ChangeForm();
    void Paint(float scale);

    std::unique_ptr<Engine::Texture> painted;
    float paintedScale = 0;
    Engine::Vector2 sun{0}; // the middle of the O, from the upper left corner
    float sunRadius = 0;
    bool oneLine = false;
    Engine::RoutineHandle changing;
};

}
