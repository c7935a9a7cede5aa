#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class AgeGateManager;

enum class UserGender : int { None, Male, Female };

/// The phone's side of the age and gender gates. It decides when they are due, and keeps the answers.
class GatePlugin : public Engine::Component {
public:
    enum class EAgeGateShowType : int { DontShow, ShowNormally, ShowForcingly };

    Engine::Wired<AgeGateManager> ageGateManager;

    bool GetAgeGatePassed() const;
    EAgeGateShowType MustShowAgeGate() const;
    bool MustShowGenderGate() const;
    void SetUserBirthYear(int birthYear);
    void SetUserGender(UserGender gender);
    void SetAgeGatePassed(bool passed);

    static void Register();

private:
    void OnAgeGatePassed(const std::string& text);
};

}
