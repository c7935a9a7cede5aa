#include "partner/update/UpdateBehaviour.h"

#include "engine/objects/SceneObject.h"
#include "engine/values/Text.h"
#include "monetisation/channel/AndroidManager.h"
#include "monetisation/channel/ChannelInfo.h"
#include "monetisation/channel/DMDebug.h"
#include "partner/update/AppInfo.h"
#include "partner/update/ResourceBundleManager.h"
#include "partner/update/UpdatePlaces.h"

namespace Dromel {

namespace {

/// Bundles are loaded long after the update screen has gone, so its last word is kept.
struct UpdateSwitch : DromelSingleton<UpdateSwitch> {
    Engine::Ref<UpdateBehaviour> behaviour;
    bool wasDisabled = true;
};

}

UpdateManager::UpdateManager(UpdateBehaviour& behaviour) : updateController(behaviour, behaviour) {
    UpdateSwitch::Instance().behaviour = &behaviour;
}

bool UpdateManager::DisableUpdate() {
    const UpdateSwitch& last = UpdateSwitch::Instance();
    return last.behaviour ? last.behaviour->DisableUpdate() : last.wasDisabled;
}

void UpdateBehaviour::WhenCreated() {
    updateManager.emplace(*this);
    ChannelInfo::Instance().Init();
    AppInfo::Init();
    if (!Engine::SceneObject::Find("BundleHub")) {
        auto& hub = Engine::SceneObject::Create("BundleHub");
        Engine::Scene::Keep(hub);
        hub.AddComponent<ResourceBundleManager>();
    }

    const bool isSameApp = CheckAppUpdate();
    DMDebug::Log(std::string("DllCheck ret = ") + (isSameApp ? "True" : "False"));
    canStart = true;
    if (isSameApp)
        StartUpdateCheck();
    else
        AndroidManager::Instance().ActivityCall("onRestartGame", {std::string("DontMove")});
}

void UpdateBehaviour::WhenDestroyed() { UpdateSwitch::Instance().wasDisabled = DisableUpdate(); }

bool UpdateBehaviour::CheckAppUpdate() const {
    if (DisableUpdate()) return true;
    const std::string path = UpdatePlaces::PersistentPath() + "tmpVer";
    const std::string remembered = Engine::Files::ReadText(path).value_or("");
    const std::string packaged =
        Engine::Files::ReadText(UpdatePlaces::Instance().packagedPath + UpdatePlaces::VersionFile).value_or("");
    DMDebug::Log("DllCheck-path=" + path);
    DMDebug::Log("persistentText=====" + remembered);
    DMDebug::Log("streamingText=====" + packaged);

    if (remembered.empty()) {
        Engine::Files::Write(path, packaged);
        DMDebug::Log("DllCheck write end");
        return true;
    }
    if (packaged.empty() || Engine::Trim(remembered) == Engine::Trim(packaged)) return true;
    Engine::Files::Delete(path);
    return false;
}

void UpdateBehaviour::StartUpdateCheck() {
    UpdateManager& manager = Manager();
    if (canStart) manager.StartUpdateCheck();
}

UpdateManager& UpdateBehaviour::Manager() {
    if (!updateManager) throw Engine::InvalidOperationError("a subclass must call UpdateBehaviour::WhenCreated first");
    return *updateManager;
}

}
