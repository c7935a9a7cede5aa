/*
 * Makes the component known to the engine under its name.
 */
#include "partner/platform/DMLocalizationManager.h"

#include "engine/registry/Class.h"

namespace Dromel {

void DMLocalizationManager::Register() {
    Engine::Class<DMLocalizationManager, Engine::Component>("DMLocalizationManager");
}

}
