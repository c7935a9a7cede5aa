#pragma once

#include "engine/maths/Vectors.h"
#include "engine/objects/Component.h"

namespace Engine {
class Graphic;
class Image;
class Outline;
class Sprite;
class Text;
class VerticalGradient;
}

namespace Brenvik::Velmora {

class Piece;

/// What one slot of a wheel shows.
class RewardWheelPiece : public Engine::Component {
public:
    /// The jackpot's picture covers the reward. A secondary reward is hidden until it is set again.
    void SetData(int amount, Engine::Sprite* image, float iconScale, bool isJackpot);
    void SetSecondaryReward(int amount, Engine::Sprite* image);
    void SetColors(Engine::Colour top, Engine::Colour bottom);
    void SetSecondaryColors(Engine::Colour background, Engine::Colour outline);

    static void Register();

private:
    Engine::Ref<Engine::SceneObject> jackpotImage;
    Engine::Ref<Engine::Image> iconImage;
    Engine::Ref<Engine::Text> amountText;
    Engine::Ref<Engine::VerticalGradient> backgroundGradient;
    Engine::Ref<Engine::SceneObject> secondaryRewardObject;
    Engine::Ref<Piece> secondaryAmountText;
    Engine::Ref<Engine::Graphic> secondaryAmountBackground;
    Engine::Ref<Engine::Outline> secondaryAmountOutline;
};

}
