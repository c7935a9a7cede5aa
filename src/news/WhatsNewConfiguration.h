#pragma once

#include "engine/objects/Asset.h"

namespace Brenvik::Velmora {

class WhatsNewConfiguration : public Engine::Asset {
public:
    bool mustShowWhatsNew = false; // this version has something to announce

    static void Register();
};

}
