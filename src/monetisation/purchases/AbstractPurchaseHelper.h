#pragma once

#include <utility>
#include <vector>

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

class GridIapPackManager;
struct IapPack;

/// The base of an app's service that grants and takes currencies.
class AbstractPurchaseHelper : public Engine::Object {
public:
    /// Packs and amounts to show when the app next resumes.
    std::vector<std::pair<const IapPack*, int>> afterAppResumeRewardBubbles;

    void OnAppResume() {
        for (const auto& [pack, amount] : std::exchange(afterAppResumeRewardBubbles, {}))
            EnqueueRewardBubble(*pack, amount);
    }
    virtual void EnqueueRewardBubble(const IapPack& pack, int amount) = 0;
};

class AbstractPurchaseManager : public Engine::Object {
public:
    Engine::Wired<GridIapPackManager> gridIapPackManager;
};

}
