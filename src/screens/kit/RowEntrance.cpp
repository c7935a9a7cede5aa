/*
 * Lets the rows of a list rise and fade in one after another. `Play` ends an entrance that still
 * runs, collects the rows and starts `Enter`, which moves them frame by frame. `Finish` brings
 * them to their final state, whether the entrance ran out, began anew or was cut off by disabling.
 */
#include "screens/kit/RowEntrance.h"

#include "engine/interface/FadeGroup.h"
#include "engine/interface/layout/LayoutGroup.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"

namespace Brenvik::Velmora {

using namespace Engine;

void RowEntrance::Play() {
    Finish();
    if (!ActiveAndEnabled()) return;
    // Children without an active `FadeGroup` are left out and take up no turn in the order.
    for (Transform* child : GetTransform().Children())
        if (auto* fade = child->GetComponent<FadeGroup>(); fade && fade->ActiveAndEnabled()) rows.push_back({fade});
    entering = StartRoutine(Enter());
}

Routine RowEntrance::Enter() {
    constexpr float RowSeconds = 0.2f, Apart = 0.04f, Rise = 16;
    constexpr size_t MostWaits = 12; // later rows are off the screen
    for (float passed = 0; passed < RowSeconds + Apart * MostWaits; passed += Clock::FrameStep()) {
        for (size_t i = 0; i < rows.size(); ++i) {
            if (!rows[i].fade) continue;
            // Row 3 waits 0.12 s; at 0.22 s it has half its time left, so it is 4 units low and
            // half opaque. Rows from 12 on all start at 0.48 s.
            const float left = 1 - Clamp01((passed - Apart * static_cast<float>(std::min(i, MostWaits))) / RowSeconds);
            const float sunk = Rise * left * left;
            auto* place = rows[i].fade->GetComponent<Rectangle>();
            // Moves the row by the change since the last frame, so its place from the layout
            // needn't be stored.
            place->SetAnchoredPosition(place->AnchoredPosition() + Vector2(0, rows[i].sunk - sunk));
            rows[i].sunk = sunk;
            rows[i].fade->SetAlpha(1 - left);
        }
        co_await NextFrame();
    }
    Finish();
}

void RowEntrance::Finish() {
    for (Row& row : rows)
        if (row.fade) row.fade->SetAlpha(1);
    rows.clear();
    if (auto* group = GetComponent<LayoutGroup>()) group->MarkLayout(); // puts every row back in its place
    entering.Stop();
}

void RowEntrance::Register() {
    // Content calls this "Enter", but it runs `Play`, which collects the rows first.
    Class<RowEntrance, Component>("RowEntrance").StandsOn<Rectangle>().Call("Enter", &RowEntrance::Play);
}

}
