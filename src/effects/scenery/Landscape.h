#pragma once

#include <typeinfo>

#include "effects/scenery/LandscapePainter.h"
#include "engine/drawing/Backdrop.h"

namespace Brenvik::Velmora {

/// What stands behind everything: painted once for the size of the screen, then laid down as one image. Equal ones
/// share it.
class Landscape : public Engine::Backdrop {
public:
    Engine::Ref<WorldLook> look;
    float horizon = 372; // below the upper edge of the picture; that of a camera with a PictureLens

    void Draw(Engine::DrawList& list) override;

    static void Register();

protected:
    virtual void Paint(LandscapePainter& painter) const = 0;
    /// Those of one subject paint the same.
    virtual const std::type_info& Subject() const { return typeid(*this); }

private:
    std::shared_ptr<Engine::Texture> canvas;
    Engine::Ref<WorldLook> paintedLook;
};

/// That of a run: the sun stands on the horizon and carries the score.
class RunLandscape : public Landscape {
public:
    static constexpr float SunRadius = 104;
    static constexpr Engine::Vector2 SunCentre{270, 268}; // with the usual horizon

protected:
    void Paint(LandscapePainter& painter) const override;
    const std::type_info& Subject() const override { return typeid(RunLandscape); }
};

}
