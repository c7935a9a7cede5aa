/*
 * Registers the asset with its one flag, which WhatsNewState::Init reads to decide about
 * announcing.
 */
#include "news/WhatsNewConfiguration.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void WhatsNewConfiguration::Register() {
    Engine::Class<WhatsNewConfiguration, Engine::Asset>("WhatsNewConfiguration")
        .Field("MustShowWhatsNew", &WhatsNewConfiguration::mustShowWhatsNew);
}

}
