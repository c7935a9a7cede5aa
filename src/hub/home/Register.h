#pragma once

namespace Brenvik::Velmora {

/// The classes of the home screen and of the heroes' screen.
void RegisterHome();

}
