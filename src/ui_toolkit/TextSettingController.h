#pragma once

#include "engine/interface/Text.h"
#include "engine/interface/VertexEffect.h"
#include "ui_toolkit/TextSettings.h"

namespace Brenvik {

/// Gives the text beside it one of the looks of an asset.
class TextSettingController : public Engine::Component {
public:
    Engine::Ref<TextSettings> textSettings;
    int indexOfSetting = 0; // the look to begin with
    // Found beside it when missing.
    Engine::Ref<Engine::Text> text;
    Engine::Ref<Engine::Outline> outline;
    Engine::Ref<Engine::Shadow> shadow;

    /// A name that no look has changes nothing.
    void SetTextSetting(const std::string& name);
    void ApplySettings();
    void SetComponents();
    void WhenCreated() override;

    static void Register();

private:
    TextSettings::TextSetting textSetting; // in use
};

}
