#pragma once

#include "engine/maths/Vectors.h"
#include "engine/objects/Component.h"
#include "engine/objects/List.h"
#include "kinds/ClearType.h"
#include "sound/AudioEventObject.h"

namespace Engine {
class Image;
class Rectangle;
class Sprite;
}

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

class HapticManager;
class ImageTextController;

/// Praises quick hits, superpowers and checkpoints with a word and the number of raccoons hit. Times are seconds.
class RunnerComboController : public Engine::Component {
public:
    enum class ComboType : int { None, Normal, Shockwave, Epic, Checkpoint, Superpower, TeamworkCheckpoint };
    struct ComboSprites {
        Engine::List<Engine::Ref<Engine::Sprite>> englishSprites, chineseSprites;
    };
    static constexpr int EpicRaccoonsHitRequired = 3;
    static constexpr float ShowAtTimeAmount = 0.7f; // it opens when so much of the combo's window is left

    Engine::Ref<Engine::Rectangle> contentPanel;
    Engine::Vector2 leftPosition{0}, rightPosition{0};
    Engine::Vector3 leftRotation{0}, rightRotation{0};
    Engine::Vector3 textLeftRotation{0}, textRightRotation{0};
    ComboSprites level1Sprites, level2Sprites; // the second from `Checkpoint` on
    Engine::Ref<Engine::Image> comboSpriteImage;
    Engine::Ref<Engine::SceneObject> pinkComboFlashImg, blueComboFlashImg;
    Engine::Ref<ImageTextController> raccoonImageTextController;
    Engine::Ref<Pentaro::Orrin::OrrinSequence> textSequence, raccoonSequence;
    AudioEventObject comboAudio;
    float hitTimeAmount = 0.85f; // the window for the next hit
    float displayTimeAmount = 2;

    /// It listens to the run from `Init` to `EndRun`.
    void Init(HapticManager& manager);
    void EndRun();
    void OnUpdate(float deltaTime);
    void ResetTimersAndCount();
    bool IsDisplayActive() const { return isDisplayActive; }
    ComboType ActiveComboType() const { return activeComboType; }

    // Sequences call these.
    void SetRaccoonsValue();
    void AmplifyRaccoonCount() { BumpCounter("RaccoonAmplify"); }
    void AmplifyComboText();

    static void Register();

private:
    void OnRaccoonHit(ClearType clearType);
    void OnCheckpointHit();
    void OnTeamworkCheckpointHit();
    void Open();
    void Close();
    void BumpCounter(const char* bookmark);

    Engine::Wired<HapticManager> hapticManager;
    ComboType activeComboType = ComboType::None;
    std::optional<ClearType> lastRaccoonClearType;
    int raccoonsHit = 0;
    float hitTimer = 0;
    float displayTimer = 0;
    bool isDisplayActive = false;
};

}
