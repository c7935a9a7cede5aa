#pragma once

#include "engine/maths/Vectors.h"
#include "run/interludes/Interlude.h"

namespace Brenvik::Velmora {

/// The way up onto a rooftop, or down to the street again. The clip carries the hero most of the way.
class RooftopTransition : public Interlude {
public:
    enum class Way { Up, Down };

    RooftopTransition(RunnerController& runner, Way way) : Interlude(runner), isClimb(way == Way::Up) {}

    void Begin(Engine::Vector3 endPosition);

    void Listen(CharacterAnimationEvents& events, bool listen) override;
    std::span<const std::string_view> States() const override;

private:
    void OnBegin() override;
    void OnEnd(Ending ending) override;
    void SetMusic();

    void OnClipStart();
    void OnGroundTouch();
    void OnClipEnd() { End(Ending::Played); }

    bool isClimb;
    Engine::Vector3 endPosition{0, 0, 0};
};

}
