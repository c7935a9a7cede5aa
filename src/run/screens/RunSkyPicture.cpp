#include "run/screens/RunSkyPicture.h"

#include "effects/scenery/Landscape.h"
#include "effects/scenery/PaintedRunSky.h"
#include "effects/scenery/PictureLens.h"
#include "engine/drawing/Texture.h"
#include "engine/interface/Rectangle.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void RunSkyPicture::EachLateFrame() {
    const WorldLook* look = WorldLook::Shown();
    if (sky || !look) return;
    sky = PaintedRunSky(*look);
    if (sky) MarkAll();
}

void RunSkyPicture::BuildMesh(InterfaceMesh& mesh) {
    if (!sky) return Graphic::BuildMesh(mesh);
    const Rect place = GetRectangle().GetRect();
    const Vector2 pixels(sky->Width(), sky->Height());
    const float unit = PictureLens::Scale(pixels);               // in pixels of the sky
    const float scale = unit * PictureLens::Width / place.width; // pixels of the sky in a unit of the dialog
    const Vector2 centre =
        (RunLandscape::SunCentre + Vector2(PictureLens::Beside(pixels), PictureLens::SkyAbove(pixels))) * unit;
    const float left = centre.x - (place.width / 2 + sun.x) * scale;
    const float bottom = pixels.y - centre.y - (place.height / 2 + sun.y) * scale;
    mesh.AddQuad(place,
                 {left / pixels.x, bottom / pixels.y, place.width * scale / pixels.x, place.height * scale / pixels.y},
                 GetColour());
}

void RunSkyPicture::Register() { Class<RunSkyPicture, Graphic>("RunSkyPicture").Field("sun", &RunSkyPicture::sun); }

}
