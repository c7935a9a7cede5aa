#include "screens/kit/KitCheck.h"

#include "core/localisation/LocalizationAsset.h"
#include "core/localisation/Localizer.h"
#include "engine/content/ContentCheck.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/kit/Piece.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

/// A dim, or a whole picture that takes taps.
bool IsBackdrop(const Button& button) {
    const auto* rectangle = button.GetComponent<Rectangle>();
    return rectangle && rectangle->AnchorMin() == Vector2(0) && rectangle->AnchorMax() == Vector2(1);
}

/// One that doesn't lies over a thing of the scene, and has nothing that could sink.
bool ShowsSomething(const SceneObject& object) {
    const auto* graphic = object.GetComponent<Graphic>();
    if (graphic && !dynamic_cast<const TouchArea*>(graphic)) return true;
    return std::ranges::any_of(object.GetTransform().Children(), [](const Transform* child) {
        return child->GetObject().ActiveSelf() && ShowsSomething(child->GetObject());
    });
}

/// Rows have no face that could sink: one lights up behind them.
bool LightsUp(const Piece* piece) { return piece && piece->GetTone() == Tone::Bare && !piece->faces.empty(); }

void CheckButton(Object& object, ContentCheck& check) {
    const auto& button = static_cast<Button&>(object);
    const auto* piece = button.GetComponent<Piece>();
    const auto* gameButton = dynamic_cast<const GameActionButton*>(&button);
    const bool isOfTheKit = piece || gameButton; // the stand-in phone's and the debug tools' are not
    if (!isOfTheKit || IsBackdrop(button)) return;

    const bool sinks = button.face && button.sinks > 0;
    if (!sinks && !LightsUp(piece) && ShowsSomething(button.GetObject()))
        check.Mistake("the button doesn't sink: it needs a \"face\" and \"sinks\"");
    if (gameButton && !(gameButton->audioEventDown.HasData() && gameButton->audioEventUp.HasData()))
        check.Mistake("the button makes no sound: take it from \"ui/parts/button\"");
}

}

void CheckText(const std::string& key, ContentCheck& check) {
    const auto* keys = Content::Load<LocalizationAsset>("Localizations/key");
    if (keys && keys->values.empty()) return; // en.json has a mistake of its own
    if (!key.empty() && keys && std::ranges::find(keys->values, key) == keys->values.end())
        check.Mistake("en.json has no text \"" + key + "\"");
}

void AddKitChecks() {
    ContentCheck::Add(typeid(Button), CheckButton);
    ContentCheck::Add(typeid(Piece),
                      [](Object& piece, ContentCheck& check) { CheckText(static_cast<Piece&>(piece).key, check); });
    ContentCheck::Add(typeid(Localizer), [](Object& localizer, ContentCheck& check) {
        CheckText(static_cast<Localizer&>(localizer).key, check);
    });
}

}
