/*
 * Makes the classes that screens are built from known to the registry, once per process. Most
 * bring their own static Register, while a few plain ones are described right here with their base
 * class and fields. A new widget belongs in this list, or content has no name to find it by.
 */
#include "app/RegisterWidgets.h"

#include "app/fitting/AspectUtility.h"
#include "app/fitting/OffsetedUIController.h"
#include "app/fitting/ScreenOffsetAdjuster.h"
#include "app/fitting/UiAspectRatioFitter.h"
#include "app/haptics/HapticConfiguration.h"
#include "app/numbers/CurrencyPanelController.h"
#include "app/numbers/CurrencyUIController.h"
#include "app/numbers/ProgressBarController.h"
#include "app/numbers/SpriteTextFor3D.h"
#include "app/performance/PerformanceTest.h"
#include "app/performance/QualityDependantEnabler.h"
#include "app/ui/ClickableText.h"
#include "app/ui/GameActionButton.h"
#include "app/ui/GameDelegateButton.h"
#include "app/ui/UIElementsConfiguration.h"
#include "app/ui/UIManager.h"
#include "app/widgets/AdProviderScrollViewController.h"
#include "app/widgets/AutoScroll.h"
#include "app/widgets/ImageLooper.h"
#include "app/widgets/LerpAnimation.h"
#include "app/widgets/ScreenShot.h"
#include "app/widgets/ScreenSwipeController.h"
#include "app/widgets/SmallWidgets.h"
#include "app/widgets/TextOutlineFixer.h"
#include "app/widgets/TiledUiSprite.h"
#include "app/widgets/VertexSpring.h"
#include "engine/registry/Class.h"
#include "movement/MainTouchController.h"

namespace Brenvik::Velmora {

void RegisterWidgets() {
    static bool done = false;
    if (done) return;
    // The flag is raised before the work, so neither a nested call nor one after an exception runs
    // the list a second time.
    done = true;

    // The template arguments give the class and its base, the string the name that content uses.
    // The name is separate from the C++ one, so renaming the class in code alone doesn't change
    // it.
    Engine::Class<MainTouchController, Engine::Component>("MainTouchController");
    UIManager::Register();
    UIElementsConfiguration::Register();
    GameActionButton::Register();
    Engine::Class<GameDelegateButton, AbstractActionButton>("GameDelegateButton");
    ClickableText::Register();

    // The base class is registered ahead of ImageTextController.
    BaseImageTextController::Register();
    ImageTextController::Register();
    CurrencyPanelController::Register();
    CurrencyUIController::Register();
    SpriteTextFor3D::Register();
    SkewedRectangle::Register();
    ProgressBarController::Register();

    ScreenOffsetAdjuster::Register();
    OffsetedUIController::Register();
    UiAspectRatioFitter::Register();
    AspectUtility::Register();

    TiledUiSprite::Register();
    VertexSpring::Register();
    ScreenShot::Register();
    LerpAnimation::Register();
    ImageLooper::Register();
    AutoScroll::Register();
    ScreenSwipeController::Register();
    TextOutlineFixer::Register();
    AdProviderScrollViewController::Register();
    RegisterSmallWidgets();

    PerformanceManager::Register();
    Engine::Class<PerformanceTest, Engine::Component>("PerformanceTest");
    // Field ties a key in the content to a member through its member pointer. The key is spelled
    // apart from the member, here RequiredQuality for requiredQuality, and must stay as the
    // content has it.
    Engine::Class<QualityDependantEnabler, Engine::Component>("QualityDependantEnabler")
        .Field("RequiredQuality", &QualityDependantEnabler::requiredQuality);
    Engine::Class<PerformanceGroupItem, Engine::Component>("PerformanceGroupItem")
        .Field("PerformanceQualityLimit", &PerformanceGroupItem::performanceQualityLimit);
    HapticConfiguration::Register();
}

}
