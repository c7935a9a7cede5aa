#pragma once

#include "desktop/PhoneScreen.h"
#include "engine/device/Device.h"
#include "engine/values/Json.h"

namespace Brenvik::Velmora {

/// Stands in for a phone: answers every call as a friendly one would, or as a device file says (`--device FILE`, see
/// docs/device.md), sends what follows on a later frame, and keeps what it is told in the data folder.
class DesktopPhone : public Engine::NativeSide {
public:
    /// `device` is a device file's content, or missing. Each mistake in it is a line in the log that starts with
    /// `fileName`, and costs no more than itself.
    explicit DesktopPhone(const Engine::Json& device = {}, const std::string& fileName = "device");
    /// Throws ContentError for a file that isn't there, can't be read or is no JSON.
    static std::shared_ptr<DesktopPhone> FromFile(const std::string& fileName);
    /// The program's: of a device file, or the friendly one for an empty name. It draws on the game's screen.
    static std::shared_ptr<Engine::NativeSide> ForProgram(const std::string& fileName);
    ~DesktopPhone() override;

    /// Tells the content pack which of its files are only the phone's.
    static void Register();

    void SetScreen(std::shared_ptr<PhoneScreen> screen);

    /// The text of the remote configuration that the content pack brings.
    static std::string ConfigurationOfPack();
    /// Serves this text in place of the pack's. The device file's changes still apply to it.
    void SetConfiguration(std::string text);

    Engine::NativeValue Call(std::string_view service, std::string_view method,
                             std::span<const Engine::NativeValue> arguments) override;
    bool HasService(std::string_view getter) override;
    void EachFrame() override;

    /// Something happens now, written as in a device file: {"event": "purchase", "id": "gems-1"},
    /// {"event": "videoClosed", "reward": false}, {"event": "network", "value": 0},
    /// {"event": "send", "method": "_OnAdsEnabled", "text": "true"}.
    void Happen(const Engine::Json& event);

    /// What it was told, in order, since the start: {"call": "setReminder", "arguments": […]}. Questions don't count.
    std::vector<Engine::Json> Noted() const;
    std::vector<Engine::Json> Noted(std::string_view call) const;
    void ForgetNoted();

private:
    struct State;
    std::unique_ptr<State> state;
};

}
