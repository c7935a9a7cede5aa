/*
 * Runs the Register function of each class that pictures are built from, once per process, so that
 * several callers can ask for it without registering a class twice.
 */
#include "app/scenery/Register.h"

#include "app/home/HomePoster.h"
#include "app/home/PaperFrame.h"
#include "app/home/PosterLandscape.h"
#include "app/samples/RunSample.h"
#include "app/scenery/Landscape.h"
#include "app/scenery/BarShadow.h"
#include "app/scenery/Floating.h"
#include "app/scenery/MistBars.h"
#include "app/scenery/NameSign.h"
#include "app/scenery/PictureLens.h"

namespace Brenvik::Velmora {

void RegisterScenery() {
    static bool done = false;
    if (done) return;
    // Set before the calls below, so a Register that led back here would return at once instead of
    // starting over.
    done = true;

    WorldLook::Register();
    PictureLens::Register();
    Landscape::Register();
    MistBars::Register();
    BarShadow::Register();
    Floating::Register();
    NameSign::Register();
    PosterLandscape::Register();
    PaperFrame::Register();
    HomePoster::Register();
    RunSample::Register();
}

}
