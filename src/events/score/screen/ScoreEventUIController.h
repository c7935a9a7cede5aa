#pragma once

#include "engine/objects/Routine.h"
#include "screens/fitting/OffsetedUIController.h"

namespace Engine {
class FadeGroup;
class Image;
class ListCell;
class RawImage;
class Texture;
}

namespace Brenvik::Velmora {

class GameActionButton;
class Piece;
class ScoreEventManager;
class ScoreEventScrollerController;

/// The score event's screen: its picture, the pass and all milestones in one list, above a foot with two shortcuts.
class ScoreEventUIController : public OffsetedUIController {
public:
    Engine::Ref<Engine::RawImage> backgroundImage, backgroundPatternImage;
    Engine::Ref<Engine::Image> headerGradientImage, bottomScrollVignetteImage;
    Engine::Ref<ScoreEventScrollerController> scrollerController;
    Engine::Ref<GameActionButton> buttonClose, buttonInfo, buttonBackToTop, buttonNextBigMilestone;
    Engine::Ref<Engine::RawImage> nextMilestoneImage;
    Engine::Ref<Engine::FadeGroup> topStrip; // shows behind the corner buttons once the picture has scrolled away
    Engine::Ref<Piece> scoreText;
    float topStripPosition = 0;     // how far the list is scrolled by then
    float shineVFXTimeInterval = 2; // seconds without scrolling until the premium rewards shine

    /// Builds the list anew and begins to listen, until `DeInit`.
    void Init(ScoreEventManager& event);
    void DeInit();
    /// Builds the list anew where it stands.
    void ShowProgress();
    /// Centres the milestone, unless none is reached yet.
    void SetScrollToElement(int milestoneIndex);
    void JumpToTop();
    void JumpToNextBigMilestone();
    void CheckVideoClipAvailability();

    void OnAwake() override;
    void OnUpdate() override;
    void OnLateUpdate() override;

    static void Register();

private:
    void FillScrollerList();
    void PointAtNextBigMilestone(int fromPosition);
    void OnCellViewVisibilityChanged(Engine::ListCell& cell);
    void OnVideoClipAvailabilityChange(bool) { CheckVideoClipAvailability(); }
    Engine::Routine WobbleSoon(int milestoneIndex);
    void UpdateShine();

    Engine::Wired<ScoreEventManager> scoreEventManager;
    float refreshTime = 0;
    int nextBigMilestoneIndex = 0;
    float shineTimer = 0;
    bool isIdle = false; // the shine has played since the list came to rest
};

}
