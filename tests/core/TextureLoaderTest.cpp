#include "core/assets/TextureLoader.h"
#include "core/assets/QueuedTextureLoader.h"
#include "engine/drawing/Texture.h"
#include "engine/time/Clock.h"

using namespace Brenvik;
using testing::ElementsAre;

namespace {

Engine::Bytes Picture(int size) {
    return Engine::Texture::FromPixels(size, size, std::vector<uint8_t>(static_cast<size_t>(size) * size * 4, 255))
        ->ToPng();
}

TEST(TextureLoader, KnowsPicturesByTheirFirstBytes) {
    const Engine::Bytes png{137, 80, 78, 71, 13, 10, 26, 10}, jpeg{255, 216};
    auto longer = [](Engine::Bytes data) {
        data.push_back(0);
        return data;
    };
    EXPECT_EQ(TextureLoader::GetImageFormat(png), TextureLoader::ImageFormat::Unknown);
    EXPECT_EQ(TextureLoader::GetImageFormat(longer(png)), TextureLoader::ImageFormat::Png);
    EXPECT_EQ(TextureLoader::GetImageFormat(jpeg), TextureLoader::ImageFormat::Unknown);
    EXPECT_EQ(TextureLoader::GetImageFormat(longer(jpeg)), TextureLoader::ImageFormat::Jpeg);
}

TEST(TextureLoader, ASinglePixelIsNoPicture) {
    EXPECT_EQ(TextureLoader::LoadImage(Picture(1)), nullptr);
    auto picture = TextureLoader::LoadImage(Picture(2));
    ASSERT_NE(picture, nullptr);
    EXPECT_EQ(picture->Width(), 2);
}

TEST(QueuedTextureLoader, StopsForTheFrameOnceItsTimeIsSpent) {
    Engine::Clock::UseFixedSteps(1.0 / 60, Engine::DateTime(2030, 1, 1));
    std::vector<std::string> done;
    auto onDone = [&](std::unique_ptr<Engine::Texture> texture, const Engine::Value& name) {
        done.push_back(name.Get<std::string>() + (texture ? "" : ": none"));
        Engine::Clock::Advance(Engine::TimeSpan::FromMilliseconds(4));
    };
    auto enqueue = [&](Engine::Bytes data, const char* name) {
        return QueuedTextureLoader::EnqueueWorker(std::move(data), onDone, name);
    };
    enqueue({'G', 'I', 'F', '8', '9', 'a'}, "a");
    int cancelled = enqueue(Picture(2), "b");
    enqueue(Picture(2), "c");
    enqueue(Picture(2), "d");
    QueuedTextureLoader::CancelWorker(cancelled);
    QueuedTextureLoader::CancelWorker(0);

    QueuedTextureLoader::OnUpdate(); // 4 ms, and 8 ms on top of them
    EXPECT_THAT(done, ElementsAre("a: none", "c"));
    QueuedTextureLoader::OnUpdate();
    EXPECT_THAT(done, ElementsAre("a: none", "c", "d"));
    Engine::Clock::UseRealTime();
}

}
