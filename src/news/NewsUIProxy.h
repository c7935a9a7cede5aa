#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

/// The game's look for pages of news that it draws itself. While the phone draws them, nothing reads it.
class NewsUIProxy : public Engine::Component {
public:
    static void Register();
};

}
