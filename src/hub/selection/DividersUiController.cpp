/*
 * Turns a count of owned parts into the fill and the pieces of the Bar on the same object.
 */
#include "hub/selection/DividersUiController.h"

#include "engine/registry/Class.h"
#include "screens/kit/Bar.h"

namespace Brenvik::Velmora {

void DividersUiController::ShowParts(int owned, int all) {
    GetObject().SetActive(owned < all);
    if (owned >= all) return;
    // The return above keeps this below 1: 3 parts of 6 fill half, in 6 pieces.
    GetComponent<Bar>()->SetFillAmount(static_cast<float>(owned) / static_cast<float>(all));
    ShowDividers(all);
}

void DividersUiController::ShowDividers(int bucketsCount) {
    auto* bar = GetComponent<Bar>();
    // So 6 gives 6 steps, and 4 or 9 gives 1.
    bar->steps = bucketsCount >= 5 && bucketsCount <= 8 ? bucketsCount : 1;
    bar->MarkVertices();
}

void DividersUiController::Register() {
    Engine::Class<DividersUiController, Engine::Component>("DividersUiController");
}

}
