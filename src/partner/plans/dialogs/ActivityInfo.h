#pragma once

#include "partner/plans/dialogs/DMActionActivity.h"

namespace Engine {
class Image;
class Sprite;
class Text;
}

namespace Brenvik::Velmora {
class Piece;
}

namespace Dromel {

class TimeCount_btn;
class TimeCount_panel;

/// An offer's entry in the store.
class ActivityInfo : public Engine::Component {
public:
    Engine::Ref<Brenvik::Velmora::Piece> coins_text, diamonds_text; // optional; hidden if the offer has none
    Engine::Ref<Engine::Sprite> coins_sp, diamonds_sp;
    Engine::Ref<Engine::Button> comfirm_btn; // its piece shows the price
    // Optional: an offer with a time limit has another picture, a stamp and a countdown.
    Engine::Ref<Engine::Image> discount;
    Engine::Ref<Engine::Sprite> discount_normal, discount_isTime;
    Engine::Ref<Engine::SceneObject> stamp_img;
    Engine::Ref<TimeCount_btn> timeCounter;

    void Show(const DromelOfferData& offer, const DromelOfferManager& manager);
    static void Register();
};

/// The dialog of one offer.
class ActivityInfo_panel : public DMActionActivity {
public:
    Engine::Ref<Engine::Sprite> coinsIcon_sp, diamondsIcon_sp;
    Engine::Ref<Brenvik::Velmora::Piece> reward_coins_amount, reward_diamonds_amount;
    Engine::Ref<Engine::Button> close_btn, comfirm_btn;
    Engine::Ref<TimeCount_panel> time_count; // optional

    DromActioDataEnum DromActioData() const override { return DromActioDataEnum::Offer; }
    bool TransmissionData(const ActivityInput& input) override;

    void WhenStarted() override;
    static void Register();

private:
    std::shared_ptr<DromelOfferData> offerData;
};

/// A dialog whose template names its offer. Whoever makes it writes the amounts.
class ActionActivity : public DMActionActivity {
public:
    enum class ItemKind : int { Coins, Diamonds, Originprice };

    std::string activityKey;
    Engine::Ref<Engine::Transform> coins_rewardItems, diamonds_rewardItems; // the first child of each is its text

    /// Does nothing if the template has no text for that kind.
    void getItemAmount(ItemKind kind, int amount);

    void WhenStarted() override;
    static void Register();
};

}
