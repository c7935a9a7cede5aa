#pragma once

#include "engine/maths/Curve.h"
#include "engine/objects/Component.h"
#include "engine/objects/List.h"
#include "engine/objects/Routine.h"
#include "screens/RewardType.h"

namespace Engine {
class Image;
class Sprite;
}

namespace Brenvik::Velmora {

class BoostsIntroductionController;
class ImageTextController;
class Piece;
class VqGameStateManager;

/// A reward on the sun: its picture, amount and name, and the chip of the balance that it goes to. The screen's
/// sequences move them.
class RewardView : public Engine::Component {
public:
    Engine::Ref<Engine::Image> image;
    Engine::List<Engine::Ref<Engine::Image>> flyingCurrencyImages;
    Engine::Ref<Engine::Sprite> coinsSprite, tokensSprite; // for several
    Engine::Ref<Piece> amountText, title, chip;
    Engine::Ref<ImageTextController> counter;
    Engine::Ref<BoostsIntroductionController> boostsIntroduction; // takes the title's place for a head start
    std::shared_ptr<Engine::Curve> increaseCurve = Engine::Curve::Line(0, 0, 1, 1);

    /// The reward is credited already, so the chip shows the balance without it, 0 at least.
    void Show(VqGameStateManager& game, RewardType type, int amount);
    /// For what the screen shows in another way.
    void ShowTitleOnly(const std::string& text);
    /// Counts the chip up by the amount, with the sound of the currency.
    void PlayCountToNumber(float seconds);

    /// In the player's language.
    static std::string NameOfReward(RewardType type);

    static void Register();

private:
    Engine::Routine CountUp(float seconds);

    Engine::Wired<VqGameStateManager> gameStateManager;
    RewardType rewardType = RewardType::None;
    int64_t startBalance = 0, endBalance = 0, rewardAmount = 0;
    Engine::RoutineHandle counting;
};

}
