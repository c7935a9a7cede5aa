/*
 * Lays out stars in a circle and lights the first ones, reusing the copies made by earlier calls.
 */
#include "economy/partner/roulette/DMRouletteBallController.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void DMRouletteBallController::Init(int maxBall, int currectUnlockCount) {
    while (items.Count() < maxBall) {
        items.push_back(&Instantiate(*goPrefab, &GetTransform()));
        for (Transform* part : items.back()->GetComponentsInChildren<Transform>(true))
            part->GetObject().layer = GetObject().layer;
    }
    int index = 0;
    for (const auto& item : items) {
        // A smaller ring hides the surplus copies instead of destroying them.
        item->SetActive(index < maxBall);
        Transform& ball = item->GetTransform();
        ball.Child(0).GetObject().SetActive(index < currectUnlockCount);
        ball.Child(1).GetObject().SetActive(index >= currectUnlockCount);
        // With 4 balls, index 1 lies at 90 degrees, which is (0.018, 0, 0) at the default radius.
        // The max avoids a division by zero when maxBall is 0 but older copies remain.
        const float angle = glm::radians(360.0f / static_cast<float>(std::max(1, maxBall)) * static_cast<float>(index));
        ball.SetLocalPosition({radius * std::sin(angle), 0, radius * std::cos(angle)});
        ++index;
    }
}

void DMRouletteBallController::Register() {
    Class<DMRouletteBallController, Component>("DMRouletteBallController")
        .Field("Radius", &DMRouletteBallController::radius)
        .Field("GoPrefab", &DMRouletteBallController::goPrefab);
}

}
