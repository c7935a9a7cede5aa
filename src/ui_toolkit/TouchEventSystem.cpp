#include "ui_toolkit/TouchEventSystem.h"

#include "engine/registry/Class.h"

namespace Brenvik {

Engine::Ref<TouchEventSystem> TouchEventSystem::currentTouchEventSystem;

TouchEventSystem* TouchEventSystem::Current() {
    Engine::EventSystem* current = Engine::EventSystem::Current();
    return current ? dynamic_cast<TouchEventSystem*>(current) : currentTouchEventSystem.Get();
}

void TouchEventSystem::DeactivateModule() {
    if (currentTouchEventSystem) currentTouchEventSystem->SetEnabled(false);
}

void TouchEventSystem::ActivateModule() {
    if (currentTouchEventSystem) currentTouchEventSystem->SetEnabled(true);
}

void TouchEventSystem::ClearPointerData() {
    DeactivateModule();
    ActivateModule();
    if (currentTouchEventSystem) currentTouchEventSystem->MakeCurrent();
}

void TouchEventSystem::WhenDestroyed() {
    if (currentTouchEventSystem == this) currentTouchEventSystem = nullptr;
}

void TouchEventSystem::Register() { Engine::Class<TouchEventSystem, Engine::EventSystem>("TouchEventSystem"); }

}
