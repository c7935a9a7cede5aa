#pragma once

#include <functional>
#include <vector>

#include "engine/objects/Component.h"
#include "partner/update/ResourceBundle.h"

namespace Engine {
class Sound;
}

namespace Dromel {

struct ResourceBundleInfo {
    std::string name;          // its path from the root of its set
    bool isPersistent = false; // it was downloaded, and didn't come with the app
};

struct LoadedBundleInfo {
    std::string name;
    std::unique_ptr<ResourceBundle> resourceBundle;
    int count = 0; // of uses

    void Retain() { ++count; }
    /// True if that was its last use: the bundle is unloaded then, with its assets. One without uses stays.
    bool Release();
};

/// Installs downloaded bundles, knows which file each bundle comes from, and loads them with a count of uses. The
/// bundles and assets that it hands out live until their bundle is unloaded.
class ResourceBundleManager : public Engine::Component {
public:
    using Names = std::vector<std::string>;
    using Done = std::function<void(bool succeeded)>;

    static constexpr const char* InstallReadyKey = "InstallReady"; // 1: an update waits in the temporary folder

    /// None while no such component exists.
    static Engine::Ref<ResourceBundleManager> Instance() { return instance; }

    /// Installs an update that waits, and reads the manifests. It fails only if the update can't be installed.
    void InitRecord(Done done);

    /// An unknown name is logged and skipped. A file that is no bundle ends the load as a failure.
    void LoadStaticABundles(Names names, Done done);
    /// Also releases the dynamic bundles that aren't named, and takes those that are loaded already off the list.
    void LoadDynamicABundles(Names& names, Done done);
    float AssetLoadProgress() const { return assetLoadProgress; }
    Engine::Routine LoadMusic(std::string folder, std::string musicName,
                              std::function<void(std::shared_ptr<Engine::Sound>)> done);

    // Each dynamic bundle that these find counts one more use.
    ResourceBundle* FindInDynamicList(const std::string& name);
    ResourceBundle* FindBundle(const std::string& name);
    /// Loads the bundle if it isn't among the dynamic ones.
    ResourceBundle* FindResourceByAll(const std::string& name);
    Engine::Routine FindResourceByAll(std::string name, std::function<void(ResourceBundle*)> done);

    template <class T> T* LoadResource(const std::string& bundleName, std::string_view assetName) {
        ResourceBundle* bundle = FindBundle(bundleName);
        return AssetOf<T>(bundle ? bundle : FindResourceByAll(bundleName), assetName);
    }
    template <class T> T* LoadResourceByAll(const std::string& bundleName, std::string_view assetName) {
        return AssetOf<T>(FindOrComplain(bundleName), assetName);
    }
    template <class T>
    void AsyncLoadResourceByAll(const std::string& bundleName, std::string assetName, std::function<void(T*)> done) {
        StartRoutine(
            FindResourceByAll(bundleName, [=](ResourceBundle* bundle) { done(AssetOf<T>(bundle, assetName)); }));
    }

    /// Releases every dynamic bundle once.
    void UnloadUnusedABundle();
    void UnloadResourceBundles(const Names& names);
    void UnloadDynamic() { dynamicBundleList.clear(); }
    void UnloadStatic() { staticBundleList.clear(); }
    void ClearBundle();

    void WhenCreated() override { instance = this; }
    void WhenDestroyed() override { ClearBundle(); }

private:
    using LoadedBundles = std::vector<LoadedBundleInfo>;

    template <class T> static T* AssetOf(ResourceBundle* bundle, std::string_view name) {
        return bundle ? bundle->LoadAsset<T>(name) : nullptr;
    }
    static bool InstallWaitingFiles();
    Engine::Routine Index(Done done);
    Engine::Routine LoadList(Names names, Done done, LoadedBundles* target);
    std::optional<std::string> PathOf(const std::string& name) const;
    ResourceBundle* FindOrComplain(const std::string& name);
    void ReleaseDynamic(const std::function<bool(const std::string& name)>& isMeant);

    static inline Engine::Ref<ResourceBundleManager> instance;
    std::vector<ResourceBundleInfo> allBundleInfo;
    LoadedBundles staticBundleList;
    LoadedBundles dynamicBundleList;
    float assetLoadProgress = 0; // of the current list, from 0 to 1
};

}
