#include "run/screens/RescueInfoUIController.h"

#include "characters/CharacterType.h"
#include "core/localisation/Localizer.h"
#include "engine/interface/Image.h"
#include "engine/registry/Class.h"
#include "screens/buttons/GameActionButton.h"

namespace Brenvik::Velmora {

void RescueInfoUIController::OnAwake() {
    for (auto& button : {buttonClose, buttonSkip, buttonOk})
        button->RegisterClick(*gameStateManager, GameAction::Close);
}

void RescueInfoUIController::SetCharacter(CharacterType type) {
    constexpr const char* Descriptions[]{"character.rescue_mirena_description", "character.rescue_dorvo_description",
                                         "character.rescue_tibbo_description", "character.rescue_osker_description"};
    const int index = CharacterTypeUtils::GetRightCharacterIndex(type);
    if (index >= 0) image->SetSprite(sprites[static_cast<size_t>(index)]);
    if (index >= 1) text->Localize(Descriptions[index - 1]);
}

void RescueInfoUIController::Register() {
    using This = RescueInfoUIController;
    Engine::Class<This, UIController>("RescueInfoUIController")
        .Field("ButtonClose", &This::buttonClose)
        .Field("ButtonSkip", &This::buttonSkip)
        .Field("ButtonOk", &This::buttonOk)
        .Field("Text", &This::text)
        .Field("Image", &This::image)
        .Field("Sprites", &This::sprites);
}

}
