#include "ui_toolkit/web/CachedMesh.h"

#include "engine/http/Http.h"
#include "ui_toolkit/web/MeshSerializer.h"

namespace Brenvik {

using namespace Engine;

CachedObject::DownloadStatus CachedMesh::IsMeshDownloaded() {
    if (!www->Finished()) return DownloadStatus::NotDone;
    if (!www->Error().empty()) return Fail(DownloadStatus::Error);
    bytes = www->Body();
    return LoadMeshFromBytes() ? Succeed() : Fail(DownloadStatus::Error);
}

bool CachedMesh::LoadMeshFromBytes() {
    try {
        mesh = KeepForEver(MeshSerializer::ReadMesh(bytes));
        return true;
    } catch (const FormatError& error) {
        Log::Warning("The downloaded mesh " + encryptedUrl + " can't be read: " + error.what());
        return false;
    }
}

}
