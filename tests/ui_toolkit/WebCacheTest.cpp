#include <thread>

#include "core/prefs/UserPrefs.h"
#include "engine/base/Allocations.h"
#include "engine/drawing/Picture.h"
#include "engine/http/Http.h"
#include "support/InterfaceTest.h"
#include "support/LocalServer.h"
#include "ui_toolkit/web/MeshSerializer.h"
#include "ui_toolkit/web/WebImageLoader.h"
#include "ui_toolkit/web/WebImageManager.h"
#include "ui_toolkit/web/WebMeshLoader.h"
#include "ui_toolkit/web/WebMeshManager.h"

using namespace Engine;
using namespace Brenvik;
using Status = CachedObject::DownloadStatus;

namespace {

/// One triangle with every channel; all bounds are -1 to 1.
Bytes Triangle() {
    Bytes file{3, 0, 1, 0, 15};
    const auto add = [&](const Bytes& part, int times) {
        while (times-- > 0) file.insert(file.end(), part.begin(), part.end());
    };
    const Bytes bounds{0, 0, 0x80, 0xBF, 0, 0, 0x80, 0x3F};
    add(bounds, 3);
    add({0, 0, 255, 255, 0, 0}, 3);
    add({128, 255, 1}, 3);
    add({255, 128, 0, 255}, 3);
    add(bounds, 2);
    add({255, 255, 0, 0}, 3);
    add({0, 0, 2, 0, 1, 0}, 1);
    return file;
}

TEST(MeshSerializerTest, ReadsEveryChannel) {
    ASSERT_EQ(Triangle().size(), 102u);
    const auto mesh = MeshSerializer::ReadMesh(Triangle());
    EXPECT_EQ(mesh->positions[2], Vector3(-1, 1, -1));
    EXPECT_EQ(mesh->normals[2], Vector3(0, 1, -1));
    EXPECT_EQ(mesh->colours[2], (Colour32{255, 0, 0, 255}));
    EXPECT_EQ(mesh->uv[2], Vector2(1, -1));
    EXPECT_EQ(mesh->subMeshes[0], (std::vector<uint32_t>{0, 2, 1}));
    EXPECT_EQ(MeshSerializer::ReadMesh(Bytes{0, 0, 0, 0, 9, 77})->VertexCount(), 0);
}

TEST(MeshSerializerTest, AMalformedFileLeavesTheMeshAlone) {
    const Bytes whole = Triangle();
    std::vector<Bytes> files{
        {0, 0, 0, 0, 2}, {0, 0, 0, 0, 17}, {1, 250, 0, 0, 1}, {0, 0, 1, 250, 1}, {0, 0, 1, 0, 1, 0, 0, 0, 0, 0, 0}};
    for (auto end = whole.begin(); end != whole.end(); ++end) files.emplace_back(whole.begin(), end);
    const auto addChanged = [&](std::initializer_list<std::pair<size_t, uint8_t>> changes) {
        files.push_back(whole);
        for (auto [at, value] : changes) files.back()[at] = value;
    };
    addChanged({{100, 3}});                                     // an index behind the vertices
    addChanged({{7, 0xFF}, {8, 0xFF}});                         // a bound that is no number
    addChanged({{7, 0x7F}, {8, 0xFF}, {11, 0x7F}, {12, 0x7F}}); // bounds too far apart for a float
    const auto mesh = MeshSerializer::ReadMesh(whole);
    for (const Bytes& file : files) EXPECT_THROW(MeshSerializer::ReadMesh(file, mesh.get()), FormatError);
    EXPECT_EQ(mesh->positions.size(), 3u);
}

class WebCacheTest : public Velmora::InterfaceTest {
protected:
    void SetUp() override {
        InterfaceTest::SetUp();
        UserPrefs::Remove("WebImageManagerUrls");
        UserPrefs::Remove("WebMeshManagerUrls");
        WebImageManager::Init(3);
        WebMeshManager::Init(3);
    }
    static std::string AsText(const Bytes& bytes) { return {bytes.begin(), bytes.end()}; }
    static std::string Png() { return AsText(EncodePng({2, 1, Bytes(8, 255)})); }
    static void Pass() {
        Clock::BeginFrame();
        WebImageManager::LateUpdate();
        WebMeshManager::LateUpdate();
    }
    /// Ends after many seconds only if the cache is broken.
    template <class F> static void PassUntil(F condition) {
        for (int pass = 0; pass < 20000 && !condition(); ++pass) {
            Pass();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        ASSERT_TRUE(condition());
    }
    std::shared_ptr<CachedImage> Download(const std::string& path) {
        server.On(path, {.body = Png()});
        auto entry = WebImageManager::Preload(server.Address(path));
        PassUntil([&] { return entry->ready; });
        return entry;
    }

    LocalServer server;
};

TEST_F(WebCacheTest, OnlySoManyDownloadAtOnce) {
    std::vector<std::shared_ptr<CachedImage>> entries;
    for (std::string path : {"/a", "/b", "/c", "/d", "/e"}) {
        server.On(path, {.body = Png(), .way = LocalServer::Way::Held});
        entries.push_back(WebImageManager::Preload(server.Address(path)));
    }
    Pass();
    Pass();
    EXPECT_TRUE(entries[2]->www && !entries[3]->www);
    server.GoOn();
    PassUntil([&] { return std::ranges::all_of(entries, [](auto& entry) { return entry->ready; }); });
    EXPECT_EQ(entries[4]->texture->Width(), 2);
    EXPECT_EQ(server.Requests().size(), 5u);
}

TEST_F(WebCacheTest, FailuresAreTriedAgainButAGifIsNot) {
    server.On("/late", {.status = 500});
    server.On("/late", {.body = "no picture"});
    server.On("/late", {.body = Png()});
    server.On("/gif", {.body = "GIF89a"});
    auto& image = Add<RawImage>();
    auto& loader = image.GetObject().AddComponent<WebImageLoader>();
    loader.image = &image;
    loader.defaultTexture = &Texture::PlainWhite();
    std::vector<Status> failures;
    const auto note = [&](CachedImage&, Status status) { failures.push_back(status); };

    loader.Load(server.Address("/gif"), {}, note);
    PassUntil([&] { return !failures.empty(); });
    loader.Load(server.Address("/late"), {}, note);
    EXPECT_EQ(image.GetTexture(), &Texture::PlainWhite());
    PassUntil([&] { return image.GetTexture()->Width() == 2; });
    EXPECT_EQ(failures, (std::vector{Status::FormatNotSupported, Status::Error, Status::Error}));
    EXPECT_EQ(server.Requests().size(), 4u);
}

TEST_F(WebCacheTest, TryingAgainOfflineAllocatesNothing) {
    server.On("/later", {.body = Png()});
    Http::SetReachability(0);
    int failures = 0;
    const auto picture = WebImageManager::Preload(server.Address("/later"));
    picture->onErrorLoading.Add([&](CachedImage&, Status) { ++failures; });
    WebMeshManager::Preload(server.Address("/mesh"));
    PassUntil([&] { return failures == 1; });
    const uint64_t before = AllocationCount();
    PassUntil([&] { return failures == 3; });
    EXPECT_EQ(AllocationCount(), before);
    Http::SetReachability(2);
    PassUntil([&] { return picture->ready; });
}

TEST_F(WebCacheTest, ABadMeshOrListenerCostsOnlyItself) {
    server.On("/bad", {.body = "\x03\x01\x01\x01\x01 too short"});
    server.On("/good", {.body = AsText(Triangle())});
    int failures = 0, calls = 0;
    const auto bad = WebMeshManager::Preload(server.Address("/bad"));
    bad->onErrorLoading.Add([&](CachedMesh&, Status) { ++failures; });
    const auto good = WebMeshManager::Preload(server.Address("/good"), [&](CachedMesh&) {
        ++calls;
        throw Error("a listener fails");
    });
    PassUntil([&] { return good->ready && failures >= 2; });
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(bad->ready);

    WebMeshManager::SaveCachedMeshes();
    WebMeshManager::Init(3);
    auto& loader = SceneObject::Create("Model").AddComponent<WebMeshLoader>();
    loader.meshFilter = &loader.GetObject().AddComponent<MeshRenderer>();
    loader.Load(good->url);
    EXPECT_EQ(loader.meshFilter->mesh->VertexCount(), 3);
}

TEST_F(WebCacheTest, ARestartRestoresWhatIsWholeUntilItExpires) {
    const auto odd = Download("/size=1,2\\2C");
    const auto damaged = Download("/damaged");
    WebImageManager::SaveCachedImages();
    Files::Write(damaged->cacheFilePath, "half a picture");

    WebImageManager::Init(3);
    EXPECT_TRUE(WebImageManager::Preload(odd->url)->ready);
    EXPECT_FALSE(WebImageManager::Preload(damaged->url)->ready);
    Download("/damaged");
    WebImageManager::SaveCachedImages();
    WebImageManager::Init(3);
    EXPECT_TRUE(WebImageManager::Preload(damaged->url)->ready);

    const DateTime written = *Files::WrittenAt(odd->cacheFilePath);
    for (double days : {6.9, 7.1, 7.1}) {
        Clock::UseFixedSteps(0.1, written + TimeSpan::FromDays(days));
        WebImageManager::SaveCachedImages();
        EXPECT_EQ(Files::Exists(odd->cacheFilePath), days < 7);
    }
    EXPECT_FALSE(WebImageManager::Preload(odd->url)->ready);
    EXPECT_EQ(Download("/size=1,2\\2C")->texture.Get(), odd->texture.Get()) << "or every week would cost a picture";
}

TEST_F(WebCacheTest, WhatIsInUseOutlastsItsWeekUntilAFreshFileHasCome) {
    for (const int width : {2, 3}) {
        const Bytes pixels(static_cast<size_t>(width) * 4, 255);
        server.On("/art", {.body = AsText(EncodePng({width, 1, pixels}))});
    }
    const auto art = WebImageManager::Preload(server.Address("/art"));
    PassUntil([&] { return art->ready; });
    WebImageManager::SaveCachedImages();
    Clock::UseFixedSteps(0.1, *Files::WrittenAt(art->cacheFilePath) + TimeSpan::FromDays(8));
    const auto widthAfterAStart = [&] {
        WebImageManager::SaveCachedImages();
        WebImageManager::Init(3);
        const auto entry = WebImageManager::Preload(art->url);
        return entry->ready ? entry->texture->Width() : 0;
    };
    Http::SetReachability(0);
    EXPECT_EQ(widthAfterAStart(), 2);
    for (int pass = 0; pass < 20; ++pass) Pass();
    EXPECT_EQ(widthAfterAStart(), 2);
    Http::SetReachability(2);
    PassUntil([&] { return WebImageManager::Preload(art->url)->texture->Width() == 3; });
    EXPECT_EQ(widthAfterAStart(), 3);
}

}
