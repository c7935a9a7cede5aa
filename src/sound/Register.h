#pragma once

namespace Brenvik {

/// The classes of this folder, for content.
void RegisterSoundEvents();

}
