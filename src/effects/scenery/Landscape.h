#pragma once

#include <typeinfo>

#include "effects/scenery/LandscapePainter.h"
#include "engine/content/Held.h"
#include "engine/drawing/Backdrop.h"
#include "engine/frame/EarlyWork.h"

namespace Brenvik::Velmora {

/// What stands behind everything: painted once for the size of the screen, then laid down as one image. Equal ones
/// share it, and a worker begins to paint it when the first of them is switched on.
class Landscape : public Engine::Backdrop {
public:
    Engine::Ref<WorldLook> look;
    float horizon = 372; // below the upper edge of the picture; that of a camera with a PictureLens

    void WhenEnabled() override;
    void WhenDestroyed() override;
    void Draw(Engine::DrawList& list) override;

    static void Register();

protected:
    /// On a worker, so it takes the colours from `painter.look`.
    virtual void Paint(LandscapePainter& painter) const = 0;
    /// Those of one subject paint the same.
    virtual const std::type_info& Subject() const { return typeid(*this); }
    /// Lets a worker begin, if nobody has painted that look yet.
    void PaintAhead();

private:
    void PaintAhead(Engine::Vector2 size);
    bool IsComing(Engine::Vector2 size) const;

    Engine::EarlyWork<Engine::Picture> coming; // for a look and a size
    Engine::Held<WorldLook> comingLook;        // so that it outlives the painting
    Engine::Vector2 comingSize{0};
    float comingRise = 0; // of the paper, above a home indicator

    std::shared_ptr<Engine::Texture> canvas;
    Engine::Ref<WorldLook> paintedLook;
    float paintedRise = 0;
};

/// The landscape of a run: the sun stands on the horizon and carries the score.
class RunLandscape : public Landscape {
public:
    static constexpr float SunRadius = 104;
    static constexpr Engine::Vector2 SunCentre{270, 268}; // with the usual horizon

protected:
    void Paint(LandscapePainter& painter) const override;
    const std::type_info& Subject() const override { return typeid(RunLandscape); }
};

}
