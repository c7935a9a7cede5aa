#pragma once

#include "core/platform/AndroidPluginManager.h"

namespace Dromel {

/// The partner's side of the phone is the same activity as the game's: `AndroidManager::Instance().ActivityCall(...)`.
using AndroidManager = Brenvik::AndroidPluginManager;

}
