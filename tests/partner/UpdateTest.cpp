#include <gmock/gmock.h>

#include <thread>

#include "engine/Register.h"
#include "engine/drawing/Texture.h"
#include "engine/frame/Frame.h"
#include "engine/http/Http.h"
#include "engine/storage/Preferences.h"
#include "partner/update/AppInfo.h"
#include "partner/update/ResourceBundleManager.h"
#include "partner/update/UpdateBehaviour.h"
#include "partner/update/UpdatePlaces.h"
#include "support/FakePhone.h"
#include "support/LocalServer.h"

namespace Dromel {
namespace {

namespace Files = Engine::Files;

const std::string Module = "abcdefghijklmnopqrstuvwxyz";
const std::string ModuleHash = "c3fcd3d76192e4007dfb496cca67e13b";

std::string Bundle(const std::string& fileName, const std::string& bytes) {
    return Engine::Json::Object({{fileName, bytes.size()}}).ToText() + "\n" + bytes;
}
std::string Manifest(const std::string& hashes) { return Bundle("bundlemanifest.json", hashes); }

class UpdateScreen : public UpdateBehaviour {
public:
    std::vector<std::string> heard;
    std::function<void()> atFailure, atProgress;

    bool DisableUpdate() const override { return false; }
    void OnUpdateCheckEnd(const std::string& version, int count, int64_t size, const std::string&) override {
        heard.push_back(Engine::Format("{0}: {1} files, {2} bytes", version, count, size));
    }
    void OnUpdateComplete() override { heard.push_back("complete"); }
    void OnUpdateFail(ECode, const std::string& message) override {
        heard.push_back("failed: " + message);
        if (atFailure) std::exchange(atFailure, nullptr)();
    }
    void OnUpdateProgress(int, int64_t) override {
        if (atProgress) atProgress();
    }
};

class Update : public testing::Test {
protected:
    void SetUp() override {
        Engine::RegisterEngine();
        Engine::Http::Open();
        Engine::Http::SetReachability(2);
        Engine::Clock::UseFixedSteps(1e-5, Engine::DateTime(2026, 1, 1)); // so that no request times out
        phone = &FakePhone::Install();
        Files::Write(packaged + "ver", "1.9, 00\n");
        Files::Write(packaged + "PackagedAssets", Manifest(R"({"same": "1", "changed": "1"})"));
        server.On("/v2/games/updates", {.body = server.Address("/files")});
        server.On("/files/config", [this](auto&) { return LocalServer::Reply{.body = config}; });
        server.On("/files/ver", [this](auto&) { return LocalServer::Reply{.body = "1.10," + hash}; });
        server.On("/files/PackagedAssets", [this](auto&) { return LocalServer::Reply{.body = Manifest(hashes)}; });
        server.On("/files/changed", {.body = "1234"});
        server.On("/files/game-module.bin", [this](const LocalServer::Request& request) {
            if (request.method == "HEAD") return LocalServer::Reply{.body = Module};
            const size_t from = honoursRanges ? std::stoul(request.Header("Range").substr(6)) : 0;
            return LocalServer::Reply{.status = from ? 206 : 200, .body = Module.substr(from), .way = way};
        });
    }
    void TearDown() override {
        Engine::Scene::Clear();
        PartnerContext::Renew();
        Engine::Clock::UseRealTime();
        Files::DeleteFolder(packaged);
        Files::DeleteFolder(UpdatePlaces::PersistentPath());
        Files::Delete(UpdatePlaces::CodeModulePath());
    }

    void StartApp() {
        Engine::Scene::Clear();
        PartnerContext::Renew();
        UpdatePlaces::Instance().packagedPath = packaged;
        UpdatePlaces::Instance().versionConfigUrl = endpoint;
        screen = &Engine::SceneObject::Create("Update").AddComponent<UpdateScreen>();
    }
    static void Until(const std::function<bool()>& condition) {
        for (int frame = 0; frame < 10'000 && !condition(); ++frame) {
            Engine::Frame::Run();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }
    std::string Hear() {
        Until([this] { return !screen->heard.empty(); });
        return Engine::Join(std::exchange(screen->heard, {}), "; ");
    }
    std::string Check() {
        StartApp();
        return Hear();
    }
    std::string Download() {
        screen->StartUpdateSource();
        return Hear();
    }

    // What the server says.
    std::string config = R"({"verName": "1.10"})";
    std::string hash = ModuleHash;
    std::string hashes = R"({"same": "1", "changed": "2"})";
    LocalServer::Way way = LocalServer::Way::Whole;
    bool honoursRanges = true;

    LocalServer server;
    std::string endpoint = server.Address("/v2/games/updates");
    const std::string packaged = Files::PathTo("packaged/");
    FakePhone* phone = nullptr;
    UpdateScreen* screen = nullptr;
};

TEST_F(Update, ADownloadThatIsCutGoesOnAfterARestart) {
    for (const bool ranges : {true, false}) {
        Files::DeleteFolder(UpdatePlaces::PersistentPath());
        Files::Delete(UpdatePlaces::CodeModulePath());
        honoursRanges = ranges;
        way = LocalServer::Way::CutOff;
        EXPECT_EQ(Check(), "1.10: 2 files, 30 bytes");
        EXPECT_THAT(Download(), testing::StartsWith("failed: 200:"));
        EXPECT_FALSE(Files::Exists(UpdatePlaces::CodeModulePath()));

        way = LocalServer::Way::Whole;
        EXPECT_EQ(Check(), "1.10: 2 files, 17 bytes");
        EXPECT_EQ(Download(), "complete");
        EXPECT_EQ(server.Requests().back().Header("Range"), "bytes=13-");
        EXPECT_EQ(Files::ReadText(UpdatePlaces::CodeModulePath()), Module);
        EXPECT_EQ(Check(), "1.10: 0 files, 0 bytes");
    }
    EXPECT_EQ(server.Requests()[0].path, "/v2/games/updates?app_id=1&platform_id=6&version=1.9");
}

TEST_F(Update, AModuleWithAnotherDigestIsNotInstalled) {
    Files::Write(UpdatePlaces::CodeModulePath(), "old");
    hash = std::string(32, 'a');
    Check();
    EXPECT_EQ(Download(), "failed: the code module does not match its hash");
    EXPECT_EQ(Files::ReadText(UpdatePlaces::CodeModulePath()), "old");
    EXPECT_EQ(Check(), "1.10: 2 files, 30 bytes");
}

TEST_F(Update, NamesFromTheServerStayInTheirFolder) {
    hash = "../x";
    EXPECT_THAT(Check(), testing::HasSubstr("not hexadecimal"));
    Download();
    EXPECT_FALSE(Files::Exists(UpdatePlaces::PersistentPath() + "x.tmp"));

    hash = ModuleHash;
    for (const std::string name : {"../x", "/x", "a/../../x", "%2e%2e/x"}) {
        hashes = R"({")" + name + R"(": "1"})";
        StartApp();
        Until([this] { return screen->heard.size() == 2; });
        EXPECT_EQ(Hear(), "failed: cann't get remote resource bundle manifest; 1.10: 1 files, 26 bytes");
    }
    for (const auto& request : server.Requests()) EXPECT_FALSE(request.path.ends_with("x")) << request.path;
}

TEST_F(Update, OnlyASafeServerThatAnswersIsBelieved) {
    server.On("/chatty", {.body = "nothing new"});
    server.On("/silent", {.way = LocalServer::Way::Silent});
    for (const auto& [address, expected] : {std::pair(server.Address("/chatty"), "0.0: 0 files"),
                                            {server.Address("/gone"), "GET responseCode=404"},
                                            {"http://velmora.invalid/v2/games/updates", "need an https address"}}) {
        endpoint = address;
        EXPECT_THAT(Check(), testing::HasSubstr(expected));
    }
    endpoint = server.Address("/silent");
    Engine::Clock::UseFixedSteps(0.25, Engine::DateTime(2026, 1, 1));
    EXPECT_THAT(Check(), testing::HasSubstr("GET TimeOut"));
}

TEST_F(Update, AScreenMayTryAgainAtOnceOrThrow) {
    const std::string soundHashes = std::exchange(hashes, "broken");
    StartApp();
    screen->atFailure = [&] {
        hashes = soundHashes;
        screen->StartUpdateCheck();
    };
    EXPECT_THAT(Hear(), testing::StartsWith("failed"));
    EXPECT_EQ(Hear(), "1.10: 2 files, 30 bytes") << "the first check has ended";

    screen->atProgress = [] { throw Engine::Error("no bar"); };
    EXPECT_EQ(Download(), "complete");
}

TEST_F(Update, VersionsCompareByNumber) {
    for (const auto& [local, remote, isNewer] : {std::tuple("1.2.0", "1.2", false),
                                                 {"1.2", "1.2.0", false},
                                                 {"1.9", "1.10", true},
                                                 {"1.9.9", "2", true},
                                                 {"2", "1.9", false},
                                                 {"1", "2.x", false}}) {
        AppInfo app;
        app.versionName = local;
        app.remoteVerCfg.verName = remote;
        EXPECT_EQ(app.IsNeedUpdate(), isNewer) << local << " " << remote;
    }
}

TEST_F(Update, AReplacedAppRestartsOnce) {
    Check();
    Files::Write(packaged + "ver", "1.10,00");
    StartApp();
    EXPECT_THAT(phone->Calls(), testing::Contains("onRestartGame(DontMove)"));
    EXPECT_EQ(screen->GetCurUpdateState(), UpdateState::Normal);
    EXPECT_EQ(Check(), "1.10: 0 files, 0 bytes");
}

TEST_F(Update, WaitingBundlesAreInstalledAndLoadedWithACount) {
    const auto pictureOfWidth = [](int width) {
        const auto png = Engine::Texture::FromPixels(width, 1, std::vector<uint8_t>(4 * width))->ToPng();
        return Bundle("icon.png", {png.begin(), png.end()});
    };
    const std::string waiting = UpdatePlaces::TemporaryPath();
    Files::Write(packaged + "same", pictureOfWidth(1));
    Files::Write(waiting + "same", pictureOfWidth(2));
    Files::Write(waiting + "art/new", pictureOfWidth(3));
    Files::Write(waiting + "broken", "{\"icon.png\": 99}\nshort");
    Files::Write(waiting + "PackagedAssets", Manifest(R"({"same": "1", "art/new": "1", "broken": "1"})"));
    Engine::Preferences::SetInt("InstallReady", 1);
    config = R"({"verName": "1.9"})";
    Check();
    EXPECT_EQ(Engine::Preferences::GetInt("InstallReady", -1), 0);
    Engine::DestroyNow(&screen->GetObject());

    ResourceBundleManager& bundles = *ResourceBundleManager::Instance();
    const auto load = [&bundles](std::vector<std::string> names) {
        std::optional<bool> succeeded;
        bundles.LoadDynamicABundles(names, [&succeeded](bool value) { succeeded = value; });
        Until([&succeeded] { return succeeded.has_value(); });
        return succeeded;
    };
    EXPECT_EQ(load({"broken", "same"}), false);
    EXPECT_FALSE(bundles.FindBundle("same"));
    EXPECT_EQ(load({"unknown", "same"}), true);
    bundles.UnloadUnusedABundle(); // it has no use yet, and stays

    ASSERT_TRUE(bundles.FindInDynamicList("same"));
    const Engine::Ref<Engine::Texture> icon = bundles.LoadResource<Engine::Texture>("same", "icon");
    EXPECT_EQ(icon->Width(), 1);
    EXPECT_EQ(bundles.LoadResourceByAll<Engine::Texture>("art/new", "icon")->Width(), 3);
    bundles.UnloadUnusedABundle();
    EXPECT_TRUE(icon);
    bundles.UnloadResourceBundles({"same"});
    EXPECT_FALSE(icon);
}

TEST_F(Update, LoadsOverSeveralFramesAnswerOnceUnlessTheyAreCleared) {
    const auto png = Engine::Texture::FromPixels(1, 1, std::vector<uint8_t>(4))->ToPng();
    Files::Write(packaged + "same", Bundle("icon.png", {png.begin(), png.end()}));
    Files::Write(packaged + "music/tune", Bundle("Tune.png", {png.begin(), png.end()}));
    Files::Write(packaged + "PackagedAssets", Manifest(R"({"same": "1", "music/tune": "1", "gone": "1"})"));
    config = R"({"verName": "1.9"})";
    Check();

    ResourceBundleManager& bundles = *ResourceBundleManager::Instance();
    std::vector<std::string> answers;
    const auto note = [&answers](std::string name) {
        return [&answers, name](const auto& found) { answers.push_back(found ? name : "no " + name); };
    };
    bundles.AsyncLoadResourceByAll<Engine::Texture>("same", "icon", note("icon"));
    bundles.AsyncLoadResourceByAll<Engine::Texture>("same", "other", note("asset"));
    bundles.AsyncLoadResourceByAll<Engine::Texture>("gone", "icon", note("file"));
    bundles.StartRoutine(bundles.LoadMusic("music", "Tune", note("sound")));
    bundles.LoadStaticABundles({"music/tune"}, note("list"));
    EXPECT_TRUE(answers.empty());
    Until([&answers] { return answers.size() == 5; });
    EXPECT_THAT(answers, testing::UnorderedElementsAre("icon", "no asset", "no file", "no sound", "list"));
    EXPECT_TRUE(bundles.FindBundle("music/tune"));

    answers.clear();
    bundles.LoadStaticABundles({"same"}, [&bundles](bool) { bundles.ClearBundle(); });
    bundles.LoadStaticABundles({"same", "music/tune"}, note("cleared"));
    for (int frame = 0; frame < 4; ++frame) Engine::Frame::Run();
    EXPECT_TRUE(answers.empty());
    EXPECT_FALSE(bundles.FindBundle("same"));
}

}
}
