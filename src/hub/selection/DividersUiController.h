#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

/// Stands beside a bar, and shows on it how many parts of a skin the player has.
class DividersUiController : public Engine::Component {
public:
    /// The bar is hidden once no part is missing.
    void ShowParts(int owned, int all);
    /// Cuts the bar into 5 to 8 pieces; any other number leaves it whole.
    void ShowDividers(int bucketsCount);

    static void Register();
};

}
