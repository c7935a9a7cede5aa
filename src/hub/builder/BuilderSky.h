#pragma once

#include <future>

#include "effects/environment/EnvironmentConfig.h"
#include "engine/drawing/Picture.h"
#include "engine/drawing/Renderer.h"

namespace Brenvik::Velmora {

class BuilderScrollController;
class Island;

/// The sky, the peaks, the light and the mist of the world that is shown. While the worlds scroll, one sky fades into
/// the next; a worker paints those of the neighbours ahead of time. It stands below the BuilderManager.
class BuilderSky : public Engine::Renderer {
public:
    EnvironmentConfig environmentConfig; // its colours come from the islands' looks
    float horizon = 520;                 // below the upper edge of the picture

    BuilderSky();
    ~BuilderSky() override;

    void WhenEnabled() override;
    void EachLateFrame() override;
    Engine::Bounds WorldBounds() const override;
    void Draw(Engine::DrawList& list) override;

    static void Register();

private:
    struct Blend {
        int from, to;
        float share; // of the second
    };
    Blend CurrentBlend() const;
    Engine::Texture& Painting(int world);
    void PaintNeighboursAhead(int world);
    void TakeFromWorker();

    Engine::Ref<BuilderScrollController> scroll;
    Engine::List<Engine::Ref<Island>> islands;
    std::vector<std::shared_ptr<Engine::Texture>> paintings; // by world; only the nearest are kept
    Engine::Vector2 pixels{0};                               // their size
    std::future<Engine::Picture> comingPicture;              // valid while a worker has one
    int comingWorld = 0;
    std::unique_ptr<Engine::Material> under, over;
};

}
