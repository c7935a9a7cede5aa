#pragma once

#include <memory>

#include "characters/roster/SkinPartType.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Texture.h"
#include "engine/objects/Component.h"

namespace Engine {
class RawImage;
}

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

class CharacterInstance;
class CharacterManager;

/// The stage of the skin shop's preview. It stands away from every scene, and its camera draws one hero into a picture.
class DMSkinPartAnimation : public Engine::Component {
public:
    Engine::Ref<Engine::Camera> camera;
    Engine::Ref<Engine::Transform> dmMainRootSet;       // where the hero stands
    Engine::Ref<Pentaro::Orrin::OrrinSequence> seqShow; // the flourish for a whole skin

    /// From now on that image shows the hero, as sharp as the display has pixels.
    void ShowOn(Engine::RawImage& image);
    /// Both replace the hero. They throw for a skin that the roster lacks.
    void ShowSkin(CharacterManager& characters, const std::string& skinId);
    void ShowPart(CharacterManager& characters, const std::string& skinId, SkinPartType part);

    // The hero moves only while the camera is on.
    void EachFrame() override;
    void EachLateFrame() override;
    void WhenDestroyed() override { RemoveCharacterInstance(); }

    static void Register();

private:
    void FitPicture();
    void CreateCharacter(CharacterManager& characters, const std::string& skinId);
    void RemoveCharacterInstance();

    Engine::Ref<Engine::RawImage> preview;
    std::unique_ptr<Engine::Texture> picture;
    Engine::Ref<CharacterInstance> characterInstance;
};

}
