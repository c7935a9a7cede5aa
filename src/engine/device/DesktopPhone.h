#pragma once

#include "engine/device/Device.h"
#include "engine/values/Json.h"

namespace Engine {

/// Stands in for a phone: answers every call as a friendly one would, or as a device file says (`--device FILE`, see
/// docs/device.md), always on a later frame, and keeps what it is told in the data folder.
class DesktopPhone : public NativeSide {
public:
    /// `answers` is the device file's content, or missing.
    explicit DesktopPhone(const Json& answers = {});
    ~DesktopPhone() override;

    NativeValue Call(std::string_view service, std::string_view method, std::span<const NativeValue> arguments) override;
    bool HasService(std::string_view getter) override;

    /// Something happens now, as the device file's "events" say it at a time: {"event": "purchase", "id": "gems-1"},
    /// {"event": "videoClosed", "reward": true}, {"event": "network", "value": 0}, {"event": "send", "method": …, "text": …}.
    void Happen(const Json& event);

    /// What it was told, in order: {"call": "setReminder", "arguments": […]}.
    std::vector<Json> Noted() const;
    std::vector<Json> Noted(std::string_view call) const;
    void ForgetNoted();

private:
    struct State;
    std::unique_ptr<State> state;
};

}
