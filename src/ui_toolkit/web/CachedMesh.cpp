/*
 * Makes a mesh of the downloaded bytes; a format error is logged and returned as false, while
 * other exceptions pass through to the caller.
 */
#include "ui_toolkit/web/CachedMesh.h"

#include "engine/base/Log.h"
#include "engine/drawing/Mesh.h"
#include "ui_toolkit/web/MeshSerializer.h"

namespace Brenvik {

using namespace Engine;

bool CachedMesh::LoadFromBytes() {
    try {
        mesh = MeshSerializer::ReadMesh(*bytes).release();
        return true;
    } catch (const FormatError& error) {
        Log::Warning("The downloaded mesh " + encryptedUrl + " can't be read: " + error.what());
        return false;
    }
}

}
