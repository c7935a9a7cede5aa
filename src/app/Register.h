#pragma once

namespace Brenvik::Velmora {

/// Makes every class of every layer known to content. Further calls do nothing.
void RegisterGame();

}
