#include "engine/drawing/Mesh.h"
#include "engine/storage/Files.h"
#include "hub/builder/world/MeshCachingUtils.h"
#include "support/WholeGame.h"

namespace Brenvik::Velmora {
namespace {

using namespace Engine;

TEST(IslandCache, GivesBackOnlyAWholeMeshThatWasMadeFromTheSameContent) {
    WholeGame phone;
    phone.expectedErrors = 4;
    phone.Play([](VqGameStateManager&) {
        constexpr uint64_t Stamp = 77;
        const std::string path = "BuilderMeshes/test.mesh";
        Mesh mesh;
        mesh.positions = {{0, 0, 0}, {1, 0, 0}, {0, 2, 0}};
        mesh.uv2 = {{0, 0}, {1, 0}, {0, 1}};
        mesh.subMeshes[0] = {0, 2, 1};
        EXPECT_FALSE(MeshCachingUtils::CreateMesh(path, Stamp));
        ASSERT_TRUE(MeshCachingUtils::SaveMesh(mesh, path, Stamp));

        const auto read = MeshCachingUtils::CreateMesh(path, Stamp);
        ASSERT_TRUE(read);
        EXPECT_EQ(read->positions, mesh.positions);
        EXPECT_EQ(read->uv2, mesh.uv2);
        EXPECT_EQ(read->subMeshes, mesh.subMeshes);
        EXPECT_TRUE(read->uv.empty());
        EXPECT_FALSE(MeshCachingUtils::CreateMesh(path, Stamp + 1)) << "made from other content";

        const Bytes whole = *Files::ReadBytes(path);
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
        }
    });
}

}
}
