/*
 * Checks the island meshes kept on disk from two sides: one test saves a small mesh, reads it back
 * and then damages its file, the other lets the builder write a whole world and tampers with that.
 * A mesh may come back only from an intact file whose stamp equals the one asked for. Saving goes
 * through jobs, so Frame::FinishJobs has to run before the files are looked at.
 */
#include "engine/drawing/Mesh.h"
#include "engine/storage/Files.h"
#include "hub/builder/BuilderManager.h"
#include "hub/builder/world/MeshCachingUtils.h"
#include "support/WholeGame.h"

namespace Brenvik::Velmora {
namespace {

using namespace Engine;

TEST(IslandCache, GivesBackOnlyAWholeMeshThatWasMadeFromTheSameContent) {
    WholeGame phone;
    // One error for each of the four damages. Neither the missing file at the start nor the wrong
    // stamp is meant to count as an error.
    phone.expectedErrors = 4;
    phone.Play([](VqGameStateManager&) {
        constexpr uint64_t Stamp = 77;
        const std::string path = "BuilderMeshes/test.mesh";
        Mesh mesh;
        mesh.positions = {{0, 0, 0}, {1, 0, 0}, {0, 2, 0}};
        mesh.uv2 = {{0, 0}, {1, 0}, {0, 1}};
        mesh.subMeshes[0] = {0, 2, 1};
        EXPECT_FALSE(MeshCachingUtils::CreateMesh(path, Stamp));
        MeshCachingUtils::SaveMeshes({MeshCachingUtils::FileOf(mesh, path, Stamp)});
        Frame::FinishJobs();

        const auto read = MeshCachingUtils::CreateMesh(path, Stamp);
        ASSERT_TRUE(read);
        EXPECT_EQ(read->positions, mesh.positions);
        EXPECT_EQ(read->uv2, mesh.uv2);
        EXPECT_EQ(read->subMeshes, mesh.subMeshes);
        EXPECT_TRUE(read->uv.empty());
        EXPECT_FALSE(MeshCachingUtils::CreateMesh(path, Stamp + 1)) << "made from other content";

        const Bytes whole = *Files::ReadBytes(path);
        // Flips a single bit in a copy and keeps the length, so the file's size can't give the
        // damage away.
        const auto changedAt = [&](size_t place) {
            Bytes bytes = whole;
            bytes[place] ^= 0x40;
            return bytes;
        };
        const std::pair<const char*, Bytes> damages[]{{"empty", Bytes()},
                                                      {"cut short", Bytes(whole.begin(), whole.end() - 1)},
                                                      {"a huge count", changedAt(15)},
                                                      {"another position", changedAt(20)}};
        for (const auto& [damage, bytes] : damages) {
            Files::Write(path, bytes);
            EXPECT_FALSE(MeshCachingUtils::CreateMesh(path, Stamp)) << damage;
            // One damaged file costs the whole folder, so each round begins with nothing but the
            // file it writes itself.
            EXPECT_FALSE(Files::FolderExists("BuilderMeshes")) << damage;
        }
    });
}

TEST(IslandCache, AWorldIsWrittenOnceAndAgainWhenAFileIsMissingOrOld) {
    WholeGame phone;
    phone.Play([](VqGameStateManager& game) {
        const auto respawn = [&] {
            game.builderManager->TryRespawn();
            Frame::FinishJobs();
        };
        respawn();
        const auto names = Files::List("BuilderMeshes");
        ASSERT_FALSE(names.empty());
        for (const std::string& name : names) {
            const std::string path = "BuilderMeshes/" + name;
            const Bytes whole = *Files::ReadBytes(path);
            Bytes old = whole;
            old[0] ^= 1;
            Files::Write(path, old);
            respawn();
            EXPECT_TRUE(Files::ReadBytes(path) == whole) << name;
            Files::Delete(path);
            respawn();
            EXPECT_TRUE(Files::ReadBytes(path) == whole) << name;
        }

        const std::string path = Files::PathTo("BuilderMeshes/" + names.front());
        // A file that is in order must not be written again. Even with the same bytes a new write
        // would move the time from 24 hours ago to now.
        const auto longAgo = std::filesystem::last_write_time(path) - std::chrono::hours(24);
        std::filesystem::last_write_time(path, longAgo);
        respawn();
        EXPECT_TRUE(std::filesystem::last_write_time(path) == longAgo);
    });
}

}
}
