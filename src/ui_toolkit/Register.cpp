#include "ui_toolkit/Register.h"

#include "engine/registry/Class.h"
#include "ui_toolkit/AbstractActionButton.h"
#include "ui_toolkit/GraphicFadeTween.h"
#include "ui_toolkit/MoveTween.h"
#include "ui_toolkit/ProgressBarController.h"
#include "ui_toolkit/RichText.h"
#include "ui_toolkit/SpriteLocalizer.h"
#include "ui_toolkit/SubmitInputField.h"
#include "ui_toolkit/TextSettingController.h"
#include "ui_toolkit/TouchEventSystem.h"
#include "ui_toolkit/TouchRectTransform.h"

namespace Brenvik {

void RegisterUiToolkit() {
    static bool done = false;
    if (done) return;
    done = true;

    AbstractActionButton::Register();
    TouchEventSystem::Register();
    Engine::Class<TouchRectTransform, Engine::TouchArea>("TouchRectTransform");
    RichText::Register();

    BaseTween::Register();
    GraphicFadeTween::Register();
    MoveTween::Register();
    TextSettings::Register();
    TextSettingController::Register();
    SpriteLocalizer::Register();
    Engine::Class<SubmitInputField, Engine::TextField>("SubmitInputField");
    UI::ProgressBarController::Register();
}

}
