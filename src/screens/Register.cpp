/*
 * Makes the types that the screens are built from known to the engine, all from one function.
 * `RegisterScreens` runs straight through without conditions: first come free functions for groups
 * and enumerations, then the components class by class, and last the states, each by type and
 * name. It keeps no state and returns nothing, so its whole effect lies in what the called
 * functions record. A new component or state of the screens needs its header above and its call
 * below.
 */
#include "screens/Register.h"

#include "screens/RewardType.h"
#include "screens/buttons/ClickableText.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/buttons/GameDelegateButton.h"
#include "screens/buttons/TapNotSwipe.h"
#include "screens/buttons/UIElementsConfiguration.h"
#include "screens/buttons/UIManager.h"
#include "screens/fitting/AspectUtility.h"
#include "screens/fitting/OffsetedUIController.h"
#include "screens/fitting/ScreenOffsetAdjuster.h"
#include "screens/fitting/UiAspectRatioFitter.h"
#include "screens/haptics/HapticConfiguration.h"
#include "screens/kit/Register.h"
#include "screens/numbers/BaseImageTextController.h"
#include "screens/numbers/CurrencyPanelController.h"
#include "screens/numbers/CurrencyUIController.h"
#include "screens/numbers/ImageTextController.h"
#include "screens/numbers/ProgressBarController.h"
#include "screens/numbers/ScorePanelController.h"
#include "screens/numbers/SkewedRectangle.h"
#include "screens/numbers/SpriteTextFor3D.h"
#include "screens/performance/PerformanceManager.h"
#include "screens/performance/PerformanceTest.h"
#include "screens/performance/QualityDependantEnabler.h"
#include "screens/shell/ExitState.h"
#include "screens/shell/LoadingState.h"
#include "screens/shell/NoConnectionState.h"
#include "screens/shell/NoConnectionUIController.h"
#include "screens/shell/VideoGalleryState.h"
#include "screens/stack/SceneController.h"
#include "screens/stack/StateControllerManager.h"
#include "screens/stack/UIController.h"
#include "screens/states/GameAction.h"
#include "screens/states/GameStates.h"
#include "screens/states/RegisterState.h"
#include "screens/states/StatesData.h"
#include "screens/touch/MainTouchController.h"
#include "screens/widgets/AutoScroll.h"
#include "screens/widgets/ImageLooper.h"
#include "screens/widgets/LerpAnimation.h"
#include "screens/widgets/ScreenShot.h"
#include "screens/widgets/ScreenSwipeController.h"
#include "screens/widgets/SmallWidgets.h"
#include "screens/widgets/TextOutlineFixer.h"
#include "screens/widgets/TiledUiSprite.h"
#include "screens/widgets/VertexSpring.h"

namespace Brenvik::Velmora {

void RegisterScreens() {
    RegisterKit();
    RegisterGameActions();
    RegisterGameStates();
    // Registers an enumeration and not a class: it ties text names to the values of `RewardType`.
    RegisterRewardTypes();
    // From here on each class describes itself in a static method, so its registered name and
    // fields are kept beside the class and not in this list. Leaving out a line still compiles, as
    // nothing here uses a result; the class would simply not be registered by this function.
    SceneController::Register();
    UIController::Register();
    StatesData::Register();
    NoConnectionUIController::Register();
    StateControllerManager::Register();
    MainTouchController::Register();
    // No header above bears this class's name, so its declaration arrives through one of the
    // others. The same goes for `PerformanceGroupItem` further down.
    TouchController::Register();
    UIManager::Register();
    UIElementsConfiguration::Register();
    GameActionButton::Register();
    GameDelegateButton::Register();
    ClickableText::Register();
    TapNotSwipe::Register();
    BaseImageTextController::Register();
    ImageTextController::Register();
    ScorePanelController::Register();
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
    RegisterSmallWidgets();
    PerformanceManager::Register();
    PerformanceTest::Register();
    QualityDependantEnabler::Register();
    PerformanceGroupItem::Register();
    HapticConfiguration::Register();

    // States get their names here, unlike the classes above. Each name is the class name without
    // its ending, so `NoConnectionState` becomes "NoConnection". The text does not follow when a
    // class is renamed.
    RegisterState<NoConnectionState>("NoConnection");
    RegisterState<VideoGalleryState>("VideoGallery");
    RegisterState<ExitState>("Exit");
    RegisterState<LoadingState>("Loading");
}

}
