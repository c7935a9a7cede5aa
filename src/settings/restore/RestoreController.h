#pragma once

#include "characters/BorrowedCharacter.h"
#include "screens/stack/SceneController.h"

namespace Brenvik::Velmora {

/// The stage on which the heroes of two saved games stand. They are copies, and go with it.
class RestoreController : public SceneController {
public:
    void SetCharacters(const std::string& oldSkinId, const std::string& currentSkinId);
    void OnUpdate() override;
    void OnLateUpdate() override;
    void OnUnload() override;

    static void Register();

private:
    void Show(BorrowedCharacter& character, const std::string& skinId, Engine::Transform& place, float headStart);

    Engine::Ref<Engine::Transform> targetPosition1, targetPosition2;
    std::array<BorrowedCharacter, 2> characters;
};

}
