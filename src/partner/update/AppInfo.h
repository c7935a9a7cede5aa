#pragma once

#include <functional>
#include <string>

namespace Engine {
class Component;
}

namespace Dromel {

/// The version that is installed, and the one that the update service offers. A version file is one line:
/// "1.0.3,HASH", where the hash is the MD5 digest of the code module and may be missing.
class AppInfo {
public:
    struct RemoteVerCfg {
        std::string fullVer = "0.0";
        std::string fullUrl;
        std::string verName = "0.0"; // the server's content version
        std::string type = "0";
        std::string ext = "null";
    };
    /// The error is empty on success.
    using Done = std::function<void(const std::string& error)>;

    std::string versionName = "0.1";
    std::string dllMD5Hash = "none";
    std::string remoteDllMD5Hash = "none";
    RemoteVerCfg remoteVerCfg;
    std::string remoteResUrl; // ends with "/"

    /// Makes the instance. Throws if there is one already, or if updates are on and there is no version file.
    static void Init();
    /// Throws before `Init`.
    static AppInfo& Instance();
    /// Writes the version with the server's hash. Throws if the file can't be written.
    static void SaveLocalVer(const std::string& root, const std::string& version);

    // The host runs the requests.
    void GetRemoteConfig(Engine::Component& host, Done done);
    void GetRemoteDllMD5Hash(Engine::Component& host, Done done);

    /// No if either version has a part that isn't a whole number.
    bool IsNeedUpdate() const;
    bool IsNeedUpdateDll() const;

private:
    void initLocal();
    void ReadRemoteVerCfg(const std::string& text);
};

}
