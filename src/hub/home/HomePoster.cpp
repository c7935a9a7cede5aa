/*
 * Makes its own copy of the picture when first enabled, then only switches that copy on and off
 * until it destroys it.
 */
#include "hub/home/HomePoster.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void HomePoster::WhenEnabled() {
    if (!shown) shown = &Instantiate(*picture);
    shown->SetActive(true);
}

void HomePoster::WhenDisabled() {
    if (shown) shown->SetActive(false);
}

void HomePoster::WhenDestroyed() { Destroy(shown); }

void HomePoster::Register() { Class<HomePoster, Component>("HomePoster").Field("picture", &HomePoster::picture); }

}
