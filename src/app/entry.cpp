#include "app/VelmoraGame.h"
#include "core/util/BuildConfig.h"

int main(int count, char** arguments) {
    // What runs from a checkout is for its developers; phones get release builds.
    Brenvik::BuildConfig::SetFlavour(Brenvik::BuildConfig::Flavour::Development);
    return Engine::RunProgram(count, arguments, Brenvik::Velmora::VelmoraGame());
}
