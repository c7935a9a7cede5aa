#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/List.h"

namespace Engine {
class Sprite;
}

namespace Brenvik::Velmora {

class GameActionButton;
class Piece;
class VqGameStateManager;

/// The name of the world that the next run starts in, between arrows to the others that the player has reached.
class SelectWorldPanelUIController : public Engine::Component {
public:
    Engine::Ref<GameActionButton> enterWorldButton;
    Engine::Ref<GameActionButton> enterWorldAboveBuilderButton; // lies over the island in the distance
    Engine::Ref<GameActionButton> previousWorldButton, nextWorldButton;
    Engine::Ref<Engine::SceneObject> contentTransform;
    Engine::Ref<Piece> worldName;

    void Init(VqGameStateManager& states);
    void SetupUi(int currentWorld, int selectedWorld, bool mustUnlockWorld, bool isBossFight);
    /// The panel stays hidden while a world waits to be unlocked or its boss to be fought.
    void TrySetUiVisible(bool visible);
    void SetSelectedWorld(int worldIndex);

    static void Register();

private:
    void SetupEnterWorldSprite(int worldIndex);

    // By world, as the islands say.
    Engine::List<Engine::Ref<Engine::Sprite>> enterWorldSprites;
    Engine::List<std::string> worldNameKeys;
    int currentWorldIndex = 0;
    bool allowWholeUiVisible = false, allowPreviousNextButtonsVisible = false;
};

}
