#pragma once

#include "screens/stack/UIController.h"

namespace Engine {
class Image;
class Sprite;
}

namespace Brenvik {
class Localizer;
}

namespace Brenvik::Velmora {

class GameActionButton;
enum class CharacterType : int;

/// Tells where a hero is held.
class RescueInfoUIController : public UIController {
public:
    Engine::Ref<GameActionButton> buttonClose, buttonSkip, buttonOk;
    Engine::Ref<Localizer> text;
    Engine::Ref<Engine::Image> image;
    Engine::List<Engine::Ref<Engine::Sprite>> sprites; // in the order of the heroes

    /// The first hero, who is free from the start, has no text. Values that are no hero change nothing.
    void SetCharacter(CharacterType type);

    void OnAwake() override;

    static void Register();
};

}
