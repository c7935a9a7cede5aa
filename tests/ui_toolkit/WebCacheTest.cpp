#include "engine/base/Allocations.h"
#include "engine/drawing/Picture.h"
#include "engine/http/Http.h"
#include "support/InterfaceTest.h"
#include "ui_toolkit/web/MeshSerializer.h"
#include "ui_toolkit/web/WebImageLoader.h"
#include "ui_toolkit/web/WebImageManager.h"
#include "ui_toolkit/web/WebMeshLoader.h"
#include "ui_toolkit/web/WebMeshManager.h"

using namespace Engine;
using namespace Brenvik;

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
        Http::Open();
        Http::SetReachability(2);
        Http::SetStandIn([this](const std::string& path, const Bytes&) {
            ++requests[path];
            return replies[path];
        });
        WebImageManager::Init(3);
        WebMeshManager::Init(3);
    }
    void TearDown() override {
        Http::SetStandIn(nullptr);
        InterfaceTest::TearDown();
    }

    static Bytes Png(int width, int height = 1) {
        return EncodePng({width, height, Bytes(static_cast<size_t>(width) * static_cast<size_t>(height) * 4, 255)});
    }
    static std::string Address(const std::string& path) { return "https://velmora.invalid" + path; }
    static void Pass(double seconds) {
        for (double passed = 0; passed < seconds; passed += 1.0 / 16) {
            Frame::Run();
            WebImageManager::LateUpdate();
            WebMeshManager::LateUpdate();
        }
    }

    std::map<std::string, Http::StandInReply> replies;
    std::map<std::string, int> requests;
};

TEST_F(WebCacheTest, WhatFailsIsTriedLessAndLessOftenAndHoldsNobodyBack) {
    replies["/missing"] = {.status = 404};
    replies["/page"] = {.body = {'<', 'h', 't', 'm', 'l', '>'}}; // of a network that wants a login
    replies["/silent"] = {.silent = true};
    replies["/empty"] = {};
    replies["/dot"] = {.body = Png(1)};
    replies["/wide"] = {.body = Png(CachedImage::LargestSide + 1)};
    std::vector<std::shared_ptr<CachedImage>> bad;
    for (const auto& [path, reply] : replies) bad.push_back(WebImageManager::Preload(Address(path)));
    replies["/good"] = {.body = Png(2)};
    const auto good = WebImageManager::Preload(Address("/good"));
    EXPECT_EQ(good, WebImageManager::Preload(Address("/good")));
    EXPECT_FALSE(good->HasFailed());
    Pass(2);
    ASSERT_TRUE(good->IsReady());
    EXPECT_EQ(good->GetTexture()->Width(), 2);

    Pass(600);
    for (const auto& picture : bad) EXPECT_TRUE(picture->HasFailed() && !picture->GetTexture()) << picture->url;
    for (const auto& [path, count] : requests) EXPECT_EQ(count, path == "/good" ? 1 : 10) << path;

    replies["/missing"] = replies["/good"];
    Http::SetReachability(0);
    Pass(1);
    Http::SetReachability(1);
    Pass(1);
    EXPECT_EQ(requests["/missing"], 11);
    EXPECT_TRUE(bad[2]->IsReady()) << bad[2]->url;

    bad.clear();
    requests.clear();
    Pass(600);
    EXPECT_TRUE(requests.empty()) << "nobody holds them any more";
}

TEST_F(WebCacheTest, WaitingForTheNetworkAllocatesNothing) {
    Http::SetReachability(0);
    const auto picture = WebImageManager::Preload(Address("/later"));
    Pass(1);
    const uint64_t before = AllocationCount();
    for (int frame = 0; frame < 100; ++frame) WebImageManager::LateUpdate();
    EXPECT_EQ(AllocationCount(), before);
    EXPECT_TRUE(picture->HasFailed() && requests.empty());
}

TEST_F(WebCacheTest, AStoredFileServesUntilAFreshOneHasCome) {
    replies["/a"] = {.body = Png(2)};
    auto picture = WebImageManager::Preload(Address("/a"));
    Pass(1);
    const std::string path = picture->cacheFilePath;
    const auto startAnew = [&] {
        picture = nullptr;
        requests.clear();
        WebImageManager::Init(3);
        picture = WebImageManager::Preload(Address("/a"));
        EXPECT_TRUE(picture->IsReady());
        Pass(1);
    };
    startAnew();
    EXPECT_TRUE(requests.empty());

    Clock::UseFixedSteps(1.0 / 16, Files::WrittenAt(path)->AddDays(8));
    replies["/a"] = {.status = 500};
    startAnew();
    EXPECT_EQ(requests["/a"], 1);
    WebImageManager::DeleteUnused();
    EXPECT_EQ(picture->GetTexture()->Width(), 2);
    replies["/a"] = {.body = Png(3)};
    startAnew();
    EXPECT_EQ(picture->GetTexture()->Width(), 3);

    Clock::UseFixedSteps(1.0 / 16, *Files::WrittenAt(path));
    Files::Write(path, "half a picture");
    startAnew();
    EXPECT_FALSE(picture->GetTexture());
    Pass(1);
    EXPECT_EQ(picture->GetTexture()->Width(), 3);

    picture = nullptr;
    Clock::UseFixedSteps(1.0 / 16, Files::WrittenAt(path)->AddDays(8));
    WebImageManager::Init(3);
    const auto other = WebImageManager::Preload(Address("/other"));
    WebImageManager::DeleteUnused();
    EXPECT_FALSE(Files::Exists(path));
}

TEST_F(WebCacheTest, LoadersShowWhatArrives) {
    replies["/picture"] = {.body = Png(2)};
    replies["/mesh"] = {.body = Triangle()};
    replies["/bad"] = {.body = {3, 1, 1, 1, 1}};
    auto& image = Add<RawImage>();
    auto& pictures = image.GetObject().AddComponent<WebImageLoader>();
    pictures.image = &image;
    pictures.defaultTexture = &Texture::PlainWhite();
    auto& meshes = SceneObject::Create("Model").AddComponent<WebMeshLoader>();
    meshes.meshFilter = &meshes.GetObject().AddComponent<MeshRenderer>();

    pictures.Load(Address("/picture"));
    meshes.Load(Address("/bad"));
    EXPECT_EQ(image.GetTexture(), &Texture::PlainWhite());
    Pass(1);
    EXPECT_EQ(image.GetTexture()->Width(), 2);
    EXPECT_FALSE(meshes.meshFilter->mesh);
    meshes.Load(Address("/mesh"));
    Pass(1);
    EXPECT_EQ(meshes.meshFilter->mesh->VertexCount(), 3);
}

}
