/*
 * Paints the backdrop of the result screen from back to front: the sky, two far peaks, then two
 * near ones, with mist after each pair.
 */
#include "hub/game_over/GameOverLandscape.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void GameOverLandscape::Paint(LandscapePainter& painter) const {
    painter.PaintSky();
    painter.PaintFarPeak({.x = 40, .foot = 70, .width = 190, .height = 190, .lean = 0.35f, .shape = 3});
    painter.PaintFarPeak({.x = 480, .foot = 70, .width = 220, .height = 230, .lean = 0.25f, .shape = 5});
    // This mist has to come between the pairs: painted later, it would lie over the near peaks as
    // well.
    painter.PaintMist({110, 14}, 330, 14, 0.6f);
    painter.PaintMist({440, 2}, 300, 14, 0.6f);
    painter.PaintNearPeak({.x = 120, .foot = 110, .width = 190, .height = 130, .lean = 0.4f, .shape = 7});
    painter.PaintNearPeak({.x = 560, .foot = 110, .width = 180, .height = 140, .lean = 0.4f, .shape = 8});
    painter.PaintMist({90, 62}, 380, 20, 0.8f);
    painter.PaintMist({470, 74}, 320, 22, 0.8f);
}

void GameOverLandscape::Register() { Engine::Class<GameOverLandscape, Landscape>("GameOverLandscape"); }

}
