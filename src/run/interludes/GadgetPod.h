#pragma once

#include <optional>

#include "run/interludes/Interlude.h"

namespace Brenvik::Velmora {

/// The hero opens a gadget pod, and the run stands still while the player chooses. A gadget that is taken ends it as
/// `Played`; the hero then stays where they are, and mounts.
class GadgetPod : public Interlude {
public:
    using Interlude::Interlude;

    void Begin();
    /// The pod is open, and the run stands still.
    void StartChoosing() { isChoosing = true; }
    bool IsChoosing() const { return IsOn() && isChoosing; }

    void Listen(CharacterAnimationEvents& events, bool listen) override;
    std::span<const std::string_view> States() const override;

private:
    void OnBegin() override;
    void OnEnd(Ending ending) override;
    void OnStatesLeft() override { End(Ending::CutShort); }
    void OnPrepare();
    void OnOpen();

    bool isChoosing = false;
    std::optional<float> nearClipPlane; // the camera's own, while the pod's has replaced it
};

}
