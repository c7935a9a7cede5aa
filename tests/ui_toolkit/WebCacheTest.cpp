#include "core/prefs/UserPrefs.h"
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
using namespace std::literals;

namespace {

/// One triangle with every channel; all bounds are -1 to 1.
Bytes Triangle() {
    // Three vertices and one triangle, as little-endian 16-bit counts; 15 sets four flag bits, and
    // four channels follow.
    Bytes file{3, 0, 1, 0, 15};
    const auto add = [&](const Bytes& part, int times) {
        while (times-- > 0) file.insert(file.end(), part.begin(), part.end());
    };
    const Bytes bounds{0, 0, 0x80, 0xBF, 0, 0, 0x80, 0x3F};
    add(bounds, 3);
    // 16 bits for each axis, spread over its bounds: 0 gives -1 and 65535 gives 1.
    add({0, 0, 255, 255, 0, 0}, 3);
    // A byte counts from 128 in steps of 1/127, so these are 0, 1 and -1.
    add({128, 255, 1}, 3);
    add({255, 128, 0, 255}, 3);
    add(bounds, 2);
    add({255, 255, 0, 0}, 3);
    add({0, 0, 2, 0, 1, 0}, 1);
    return file;
}

TEST(MeshSerializerTest, ReadsEveryChannel) {
    // 5 header, 24 + 18 positions with bounds, 9 normals, 12 colours, 16 + 12 uv with bounds and 6
    // indices. The offsets changed in the next test rest on this.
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
    // In turn: no lowest flag, an unknown flag, 64001 vertices or triangles with nothing behind
    // them, and a triangle without vertices.
    std::vector<Bytes> files{
        {0, 0, 0, 0, 2}, {0, 0, 0, 0, 17}, {1, 250, 0, 0, 1}, {0, 0, 1, 250, 1}, {0, 0, 1, 0, 1, 0, 0, 0, 0, 0, 0}};
    for (auto end = whole.begin(); end != whole.end(); ++end) files.emplace_back(whole.begin(), end);
    const auto addChanged = [&](std::initializer_list<std::pair<size_t, uint8_t>> changes) {
        files.push_back(whole);
        for (auto [at, value] : changes) files.back()[at] = value;
    };
    // Byte 100 is the low half of the third index, and three vertices end at 2. Bytes 5 to 8 and 9
    // to 12 are the first bounds, little-endian; the last change makes them about -3.4e38 and
    // 3.4e38, whose distance overflows.
    addChanged({{100, 3}});                                     // an index behind the vertices
    addChanged({{7, 0xFF}, {8, 0xFF}});                         // a bound that is no number
    addChanged({{7, 0x7F}, {8, 0xFF}, {11, 0x7F}, {12, 0x7F}}); // bounds too far apart for a float
    const auto mesh = MeshSerializer::ReadMesh(whole);
    // One mesh is offered to all of them, so a reader that resized it before finding the error
    // would show below.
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
        // These outlast a test, so they go before Init can bring back old entries.
        UserPrefs::Remove("WebImageManagerUrls");
        UserPrefs::Remove("WebMeshManagerUrls");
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
        // A sixteenth is exact in binary, so Pass(2) is 32 frames with no rounding.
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
    replies["/silent"] = {.silent = true};
    replies["/page"] = {.body = {'<', 'h', 't', 'm', 'l', '>'}}; // of a network that wants a login
    replies["/half"] = {.body = Png(100, 100)};
    replies["/half"].body.resize(replies["/half"].body.size() / 2);
    replies["/gif"] = {.body = {'G', 'I', 'F', '8', '9', 'a'}};
    replies["/wide"] = {.body = Png(4000)};
    // The width is big-endian in bytes 16 to 19, so 4000, or 0x0FA0, becomes 0xFFA0, which is
    // 65440.
    replies["/wide"].body[18] = 0xFF; // the header tells of more pixels than that
    std::vector<std::shared_ptr<CachedImage>> bad;
    // Six failing addresses are queued ahead of the two good ones, while three may download at
    // once.
    for (const auto& [path, reply] : replies) bad.push_back(WebImageManager::Preload(Address(path)));
    replies["/dot"] = {.body = Png(1)};
    replies["/good"] = {.body = Png(Texture::LargestSide)};
    const auto dot = WebImageManager::Preload(Address("/dot")), good = WebImageManager::Preload(Address("/good"));
    EXPECT_EQ(good, WebImageManager::Preload(Address("/good")));
    EXPECT_FALSE(good->WasTried());
    Pass(2);
    ASSERT_TRUE(good->IsReady() && dot->IsReady());
    EXPECT_EQ(good->GetTexture()->Width(), Texture::LargestSide);

    Pass(100);
    for (const auto& picture : bad) EXPECT_TRUE(picture->WasTried() && !picture->IsReady()) << picture->url;
    // Nine requests fit into the 102 seconds. The GIF arrives, but as a kind that isn't read it is
    // given up after one.
    for (const auto& [path, count] : requests) {
        const bool isDone = path == "/dot" || path == "/good" || path == "/gif";
        EXPECT_EQ(count, isDone ? 1 : 9) << path;
    }
    // The server recovers, and the retries alone must notice it within 30 seconds.
    for (const char* path : {"/missing", "/page", "/gif"}) replies[path] = replies["/good"];
    Pass(30);
    for (const char* path : {"/missing", "/page", "/gif"})
        EXPECT_EQ(WebImageManager::Preload(Address(path))->IsReady(), path != "/gif"s) << path;
}

TEST_F(WebCacheTest, AllPicturesTogetherHaveALimit) {
    Bytes large = Png(1);
    // Four files make 60 MiB and five 75, so the limit lies between. Each shows one pixel, so it
    // is the bytes that count.
    large.resize(15u << 20); // what follows a picture's end is let be
    std::vector<std::shared_ptr<CachedImage>> pictures;
    for (const char* path : {"/1", "/2", "/3", "/4", "/5"}) {
        replies[path] = {.body = large};
        pictures.push_back(WebImageManager::Preload(Address(path)));
    }
    Pass(60);
    EXPECT_EQ(std::ranges::count_if(pictures, &CachedImage::IsReady), 4);
    EXPECT_TRUE(std::ranges::all_of(pictures, &CachedImage::WasTried));
    for (const auto& [path, count] : requests) EXPECT_EQ(count, 1) << "to fetch " << path << " again brings no room";
}

TEST_F(WebCacheTest, OnlySoManyDownloadAtOnce) {
    WebImageManager::Init(2);
    for (const char* path : {"/a", "/b", "/c"}) {
        replies[path] = {.body = Png(2)};
        WebImageManager::Preload(Address(path));
    }
    // A single update starts two; the third waits for a free place.
    WebImageManager::LateUpdate();
    EXPECT_EQ(requests.size(), 2u);
    Pass(1);
    EXPECT_EQ(requests.size(), 3u);
}

TEST_F(WebCacheTest, WaitingAllocatesNothing) {
    Http::SetReachability(0);
    const auto picture = WebImageManager::Preload(Address("/later"));
    // Lets the first attempt, with whatever it allocates, go by before counting.
    Pass(20);
    const uint64_t before = AllocationCount();
    for (int frame = 0; frame < 10; ++frame) WebImageManager::LateUpdate();
    EXPECT_EQ(AllocationCount(), before);
    EXPECT_TRUE(picture->WasTried() && requests.empty());
}

TEST_F(WebCacheTest, AFileServesForAWeekFromThePauseOn) {
    const std::string address = Address("/w_200,h_200/a");
    replies["/w_200,h_200/a"] = {.body = Png(2)};
    auto picture = WebImageManager::Preload(address);
    Pass(1);
    EXPECT_FALSE(Files::Exists(picture->cacheFilePath));
    WebImageManager::SaveCachedImages();
    const DateTime written = *Files::WrittenAt(picture->cacheFilePath);

    for (const double days : {6.9, 7.1}) {
        // Both times count from the first save, so the save at 6.9 days doesn't begin a new week.
        // At 7.1 the file still serves after Init, and the next save deletes it.
        Clock::UseFixedSteps(1.0 / 16, written + TimeSpan::FromDays(days));
        WebImageManager::Init(3);
        picture = WebImageManager::Preload(address);
        EXPECT_TRUE(picture->IsReady());
        EXPECT_EQ(picture->GetTexture()->Width(), 2);
        WebImageManager::SaveCachedImages();
        EXPECT_EQ(Files::Exists(picture->cacheFilePath), days < 7);
    }
    EXPECT_EQ(requests.size(), 1u);
    EXPECT_FALSE(WebImageManager::Preload(address)->IsReady());

    Pass(1);
    WebImageManager::SaveCachedImages();
    // The path is that of the earlier object, as an address keeps its file. A damaged file must
    // lead to a new download.
    Files::Write(picture->cacheFilePath, "half a picture");
    WebImageManager::Init(3);
    EXPECT_FALSE(WebImageManager::Preload(address)->IsReady());
    Pass(1);
    WebImageManager::SaveCachedImages();
    WebImageManager::Init(3);
    EXPECT_TRUE(WebImageManager::Preload(address)->IsReady());
}

TEST_F(WebCacheTest, LoadersShowWhatArrives) {
    replies["/picture"] = {.body = Png(2)};
    replies["/mesh"] = {.body = Triangle()};
    // Promises 259 vertices and 257 triangles, then ends.
    replies["/bad"] = {.body = {3, 1, 1, 1, 1}};
    auto& image = Add<RawImage>();
    auto& pictures = image.GetObject().AddComponent<WebImageLoader>();
    pictures.image = &image;
    pictures.defaultTexture = &Texture::PlainWhite();
    auto& meshes = SceneObject::Create("Model").AddComponent<WebMeshLoader>();
    meshes.meshFilter = &meshes.GetObject().AddComponent<MeshRenderer>();

    pictures.Load(Address("/picture"));
    std::vector<CachedObject::DownloadStatus> failures;
    meshes.Load(Address("/bad"), {}, [&](CachedObject&, auto status) { failures.push_back(status); });
    EXPECT_EQ(image.GetTexture(), &Texture::PlainWhite());
    Pass(1);
    EXPECT_EQ(image.GetTexture()->Width(), 2);
    // at throws if no failure came, where an index would read past the end.
    EXPECT_EQ(failures.at(0), CachedObject::DownloadStatus::Error);
    EXPECT_FALSE(meshes.meshFilter->mesh);
    meshes.Load(Address("/mesh"));
    Pass(1);
    EXPECT_EQ(meshes.meshFilter->mesh->VertexCount(), 3);

    int calls = 0;
    const WebCache::Downloaded count([&](CachedObject&) { ++calls; });
    // Calls back inside Preload, before another frame.
    WebImageManager::Preload(Address("/picture"), count);
    EXPECT_EQ(calls, 1) << "it is here";
    replies["/bad"] = replies["/mesh"];
    meshes.Load(Address("/bad"), count);
    Pass(1);
    EXPECT_EQ(calls, 2) << "what failed gets another chance";
}

}
