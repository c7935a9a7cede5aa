#include "core/platform/AndroidPluginManager.h"

#include "engine/base/Error.h"

namespace Brenvik {

std::unique_ptr<AndroidPluginManager> AndroidPluginManager::instance;

AndroidPluginManager& AndroidPluginManager::Instance() {
    if (!instance) instance.reset(new AndroidPluginManager(Engine::NativeSide::Current()));
    return *instance;
}

void AndroidPluginManager::Forget() { instance.reset(); }

void AndroidPluginManager::Find(std::string_view getter) {
    if (services.contains(getter)) return;
    if (!activity.HasService(getter)) throw Engine::ArgumentNullError("obj", "Argument 'obj' must not be null");
    services.emplace(getter);
}

void AndroidPluginManager::ThrowWrongAnswer(std::string_view method) {
    throw Engine::InvalidCastError("the native side's answer to '" + std::string(method) + "' is of another type");
}

}
