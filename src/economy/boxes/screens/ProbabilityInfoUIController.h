#pragma once

#include "economy/boxes/ProbabilityInfoState.h"
#include "screens/stack/UIController.h"

namespace Brenvik::Velmora {

class ClickableText;
class GameActionButton;

/// Tells that rewards are drawn, with a link to the page that publishes their chances.
class ProbabilityInfoUIController : public UIController {
public:
    Engine::Ref<GameActionButton> closeButton, skipButton, okButton;
    Engine::Ref<ClickableText> linkText;
    Engine::Colour linkColor = Engine::White;

    void OnAwake() override;
    /// Throws ArgumentError for an unknown type.
    /// Without a page the text has no link to it.
    void Init(ProbabilityInfoType type, bool hasPage);

    static void Register();
};

}
