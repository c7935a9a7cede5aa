#include "ui_toolkit/MoveTween.h"

#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"

namespace Brenvik {

void MoveTween::UpdateProgress(float progress) { rectTransform->SetAnchoredPosition(Engine::Lerp(from, to, progress)); }

void MoveTween::Register() {
    Engine::Class<MoveTween, BaseTween>("MoveTween")
        .Field("RectTransform", &MoveTween::rectTransform)
        .Field("From", &MoveTween::from)
        .Field("To", &MoveTween::to);
}

}
