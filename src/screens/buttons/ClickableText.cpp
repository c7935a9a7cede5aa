#include "screens/buttons/ClickableText.h"

#include "engine/interface/EventSystem.h"
#include "engine/registry/Class.h"
#include "engine/values/Text.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void ClickableText::RegisterClick(VqGameStateManager& manager, GameAction action) {
    gameStateManager = &manager;
    clickGameAction = action;
}
void ClickableText::RegisterClick(VqGameStateManager& manager, GameAction action, Value data) {
    RegisterClick(manager, action);
    userActionData = std::move(data);
}

bool ClickableText::CanTriggerPointerClick() const {
    return IsClickActionSet() && GameActionButton::AcceptsActions(*gameStateManager);
}
bool ClickableText::FireActionClick() { return gameStateManager->FireAction(clickGameAction, userActionData); }

void ClickableText::WhenClicked(PointerEvent& event) {
    if (!CanTriggerPointerClick()) return;
    event.used = true;
    if (IsClickable(CharacterAt(event))) FireActionClick();
}

int ClickableText::CharacterAt(const PointerEvent& event) const {
    const auto hit = EventSystem::PixelToRectangle(text->GetRectangle(), event.position, event.pressCamera);
    if (!hit) return -1;
    text->GetMesh(); // lays it out, if it has changed
    const auto& corners = text->GetLayout().Vertices();
    for (size_t i = 0; i + 3 < corners.size(); i += 4) {
        const Vector3 upperLeft = corners[i].position, lowerRight = corners[i + 2].position;
        if (hit->x >= upperLeft.x && hit->x <= lowerRight.x && hit->y >= lowerRight.y && hit->y <= upperLeft.y)
            return static_cast<int>(i / 4);
    }
    return -1;
}

bool ClickableText::IsClickable(int character) const {
    const std::u32string all = ToCodePoints(text->GetText());
    const size_t start = all.find(ToCodePoints(clickableTextStartString));
    const size_t end = all.find(ToCodePoints(clickableTextEndString));
    if (character < 0 || start == all.npos || end == all.npos) return false;
    return static_cast<size_t>(character) >= start && static_cast<size_t>(character) < end;
}

void ClickableText::Register() {
    Class<ClickableText, Component>("ClickableText")
        .Field("Text", &ClickableText::text)
        .Field("ClickableTextStartString", &ClickableText::clickableTextStartString)
        .Field("ClickableTextEndString", &ClickableText::clickableTextEndString);
}

}
