/*
 * Passes the questions and answers of the age and gender gates to the Android activity by method
 * name. News also comes the other way: the registered call _SetAgeGatePassed brings a text, which
 * is turned into a bool and stored in AgeGateManager.
 */
#include "monetisation/gates/GatePlugin.h"

#include "core/platform/AndroidPluginManager.h"
#include "engine/registry/Class.h"
#include "monetisation/gates/AgeGateManager.h"

namespace Brenvik::Velmora {

bool GatePlugin::GetAgeGatePassed() const {
    return AndroidPluginManager::Instance().ActivityCall<bool>("getAgeGatePassed");
}

GatePlugin::EAgeGateShowType GatePlugin::MustShowAgeGate() const {
    // The number is cast unchecked, so the result may be none of the named values;
    // AgeGateManager::MustShow checks the range.
    return static_cast<EAgeGateShowType>(AndroidPluginManager::Instance().ActivityCall<int>("mustShowAgeGate"));
}

bool GatePlugin::MustShowGenderGate() const {
    return AndroidPluginManager::Instance().ActivityCall<bool>("mustShowGenderGate");
}

void GatePlugin::SetUserBirthYear(int birthYear) {
    AndroidPluginManager::Instance().ActivityCall("setUserBirthYear", {birthYear});
}

void GatePlugin::SetUserGender(UserGender gender) {
    // Sent by its position in the enum, None 0, Male 1, Female 2, so reordering UserGender changes
    // what the phone is told.
    AndroidPluginManager::Instance().ActivityCall("setUserGender", {static_cast<int>(gender)});
}

void GatePlugin::SetAgeGatePassed(bool passed) { ageGateManager->SetIsPassed(passed); }
void GatePlugin::OnAgeGatePassed(const std::string& text) { SetAgeGatePassed(IsTrue(text)); }

void GatePlugin::Register() {
    Engine::Class<GatePlugin, Engine::Component>("GatePlugin").Call("_SetAgeGatePassed", &GatePlugin::OnAgeGatePassed);
}

}
