#include "economy/boxes/stage/BoxStage.h"

#include "economy/boxes/stage/BoxController.h"
#include "effects/environment/EnvironmentShaderController.h"
#include "effects/scenery/LandscapePainter.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void BoxLandscape::Paint(LandscapePainter& painter) const {
    painter.PaintSky();
    const Vector2 sun = sunCentre - Vector2(0, painter.paperRise); // as the box before it
    for (const float halo : {78.0f, 56.0f})
        painter.Fill(FlatShape::Disc(sun, sunRadius + halo),
                     Colour{painter.look.sun.r, painter.look.sun.g, painter.look.sun.b, 0.07f});
    painter.PaintSun(sun, sunRadius);
    painter.PaintFarPeak({.x = 50, .foot = 50, .width = 200, .height = 190, .lean = 0.35f, .shape = 3});
    painter.PaintFarPeak({.x = 490, .foot = 50, .width = 220, .height = 210, .lean = 0.25f, .shape = 5});
    painter.PaintMist({70, -8}, 300, 14, 0.55f);
    painter.PaintMist({470, -18}, 280, 14, 0.55f);
    painter.PaintNearPeak({.x = 100, .foot = 70, .width = 190, .height = 120, .lean = 0.4f, .shape = 7});
    painter.PaintNearPeak({.x = 540, .foot = 70, .width = 180, .height = 130, .lean = 0.4f, .shape = 8});
    painter.PaintMist({90, 36}, 380, 20, 0.8f);
    painter.PaintMist({470, 46}, 320, 22, 0.8f);
}

void BoxLandscape::Register() {
    Class<BoxLandscape, Landscape>("BoxLandscape")
        .Field("sunCentre", &BoxLandscape::sunCentre)
        .Field("sunRadius", &BoxLandscape::sunRadius);
}

void BoxStage::OnAwake() { Adopt(GetTransform()); }

void BoxStage::Show(bool show) {
    GetObject().SetActive(show);
    EnvironmentShaderController& environment = *gameStateManager->environmentShaderController;
    if (show) {
        environment.ApplyLightSettings(FromEuler({38, 42, 0})); // from the upper left
    } else {
        environment.ApplyShaderSettings();
        environment.ApplyLightSettings();
    }
}

void BoxStage::OnUnload() {
    Show(false); // its camera would outlast it by a frame
    SceneController::OnUnload();
}

BoxController& BoxStage::Box() {
    if (!box) {
        box = &Instantiate(*boxPrefab, boxParent);
        Adopt(box->GetTransform());
    }
    return *box;
}

void BoxStage::ShowBackground(bool doubleRewards) {
    normalBackground->SetActive(!doubleRewards);
    doubleRewardsBackground->SetActive(doubleRewards);
}

void BoxStage::Adopt(Transform& part) const {
    part.GetObject().layer = GetObject().layer;
    for (Transform* child : part.Children()) Adopt(*child);
}

void BoxStage::Register() {
    Class<BoxStage, SceneController>("BoxStage")
        .Field("BoxPrefab", &BoxStage::boxPrefab)
        .Field("BoxParent", &BoxStage::boxParent)
        .Field("NormalBackground", &BoxStage::normalBackground)
        .Field("DoubleRewardsBackground", &BoxStage::doubleRewardsBackground);
}

}
