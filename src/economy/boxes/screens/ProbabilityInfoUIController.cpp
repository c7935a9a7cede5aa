/*
 * Fills the notice about drawn rewards and turns its buttons and link into game actions. OnAwake
 * connects the clicks; Init picks the text by type, colours the link and cuts it off when there is
 * no page.
 */
#include "economy/boxes/screens/ProbabilityInfoUIController.h"

#include "core/localisation/L10n.h"
#include "engine/interface/Text.h"
#include "engine/registry/Class.h"
#include "screens/buttons/ClickableText.h"
#include "screens/buttons/GameActionButton.h"

namespace Brenvik::Velmora {

using namespace Engine;

static const char* IntroductionKeyOf(ProbabilityInfoType type) {
    if (type == ProbabilityInfoType::Boxes) return "boxes.screen_title";
    if (type == ProbabilityInfoType::Roullete) return "watch_video.probabilities";
    // Reached only by a number cast to the enum that matches neither enumerator.
    throw ArgumentError("Wrong probability info type");
}

void ProbabilityInfoUIController::OnAwake() {
    UIController::OnAwake();
    closeButton->RegisterClick(*gameStateManager, GameAction::Close);
    skipButton->RegisterClick(*gameStateManager, GameAction::Close);
    okButton->RegisterClick(*gameStateManager, GameAction::Ok);
    linkText->RegisterClick(*gameStateManager, GameAction::OpenUrl);
}

void ProbabilityInfoUIController::Init(ProbabilityInfoType type, bool hasPage) {
    std::string colour = "#";
    // Two hex digits a channel, alpha last: white gives #FFFFFFFF, and a red of 0.2 becomes 51,
    // written 33.
    for (const float channel : {linkColor.r, linkColor.g, linkColor.b, linkColor.a})
        colour += Format("{0:X2}", RoundToInt(channel * 255));
    std::string text = L10n::GetText(IntroductionKeyOf(type), colour);
    // Everything from the link's start mark on is dropped. If the mark is missing, find returns
    // npos and the minimum keeps the whole text.
    if (!hasPage) text.resize(std::min(text.find(linkText->clickableTextStartString), text.size())); // the link is last
    linkText->text->SetText(text);
}

void ProbabilityInfoUIController::Register() {
    using This = ProbabilityInfoUIController;
    Class<This, UIController>("ProbabilityInfoUIController")
        .Field("CloseButton", &This::closeButton)
        .Field("SkipButton", &This::skipButton)
        .Field("OkButton", &This::okButton)
        .Field("LinkText", &This::linkText)
        .Field("LinkColor", &This::linkColor);
}

}
