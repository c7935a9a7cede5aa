#include "core/util/BuildConfig.h"

namespace Brenvik::BuildConfig {
namespace {
std::atomic<Flavour> currentFlavour = Flavour::Release;
}

Flavour GetFlavour() { return currentFlavour; }
void SetFlavour(Flavour flavour) { currentFlavour = flavour; }

}
