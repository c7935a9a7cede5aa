#include "ui_toolkit/Register.h"

#include "engine/registry/Class.h"
#include "ui_toolkit/AbstractActionButton.h"
#include "ui_toolkit/GraphicFadeTween.h"
#include "ui_toolkit/MoveTween.h"
#include "ui_toolkit/ProgressBarController.h"
#include "ui_toolkit/RichText.h"
#include "ui_toolkit/SpriteLocalizer.h"
#include "ui_toolkit/SubmitInputField.h"
#include "ui_toolkit/TextSettingController.h"
#include "ui_toolkit/TouchEventSystem.h"
#include "ui_toolkit/TouchRectTransform.h"
#include "ui_toolkit/graphics/AspectRawImage.h"
#include "ui_toolkit/graphics/CanvasCameraEnabler.h"
#include "ui_toolkit/graphics/CanvasMeshRenderer.h"
#include "ui_toolkit/graphics/CanvasSetter.h"
#include "ui_toolkit/graphics/InstantiateUiGraphicMaterial.h"
#include "ui_toolkit/graphics/LayeredComponents.h"
#include "ui_toolkit/graphics/SecondUvEffects.h"
#include "ui_toolkit/layout/AspectRatioMove.h"
#include "ui_toolkit/layout/CenterDistanceResizer.h"
#include "ui_toolkit/layout/EmbeddedContentSizeFitter.h"
#include "ui_toolkit/scroll/AbstractCellController.h"
#include "ui_toolkit/scroll/AbstractScrollViewController.h"
#include "ui_toolkit/scroll/InfiniteScrollRect.h"
#include "ui_toolkit/scroll/InfiniteScrollViewController.h"
#include "ui_toolkit/scroll/SampleCells.h"
#include "ui_toolkit/scroll/ScrollViewController.h"
#include "ui_toolkit/text/AtlasImage.h"
#include "ui_toolkit/text/AtlasText.h"
#include "ui_toolkit/text/CanvasAtlas.h"
#include "ui_toolkit/text/RichTextWithPanels.h"
#include "ui_toolkit/web/WebImageLoader.h"
#include "ui_toolkit/web/WebMeshLoader.h"

namespace Brenvik {

void RegisterUiToolkit() {
    static bool done = false;
    if (done) return;
    done = true;

    AbstractActionButton::Register();
    TouchEventSystem::Register();
    Engine::Class<TouchRectTransform, Engine::TouchArea>("TouchRectTransform");
    RichText::Register();

    BaseTween::Register();
    GraphicFadeTween::Register();
    MoveTween::Register();
    TextSettings::Register();
    TextSettingController::Register();
    SpriteLocalizer::Register();
    Engine::Class<SubmitInputField, Engine::TextField>("SubmitInputField");
    UI::ProgressBarController::Register();

    AbstractCellController::Register();
    AbstractScrollViewController::Register();
    ScrollViewController::Register();
    InfiniteScrollRect::Register();
    InfiniteScrollViewController::Register();
    SampleCells::Register();

    CanvasAtlas::Register();
    AtlasImage::Register();
    AbstractAtlasText::Register();
    RichTextWithPanels::Register();

    AspectRatioMove::Register();
    CenterDistanceResizer::Register();
    EmbeddedContentSizeFitter::Register();

    AspectRawImage::Register();
    CanvasCameraEnabler::Register();
    CanvasMeshRenderer::Register();
    CanvasSetter::Register();
    InstantiateUiGraphicMaterial::Register();
    ScreenStack::Components::LayeredComponentBase::Register();
    RegisterSecondUvEffects();

    WebImageLoader::Register();
    WebMeshLoader::Register();
}

}
