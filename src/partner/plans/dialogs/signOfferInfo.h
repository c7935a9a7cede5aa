#pragma once

#include "partner/plans/dialogs/DMActionActivity.h"

namespace Engine {
class Sprite;
class Text;
}

namespace Dromel {

enum class SignOfferRewardInfoType : int { Rewarded, Rewarding, Lock };

/// A day of the calendar. It may lack any of its parts.
class SignOffer_rewardInfo : public Engine::Component {
public:
    Engine::Ref<Engine::SceneObject> lock_img; // covers a day that has been claimed
    Engine::Ref<Engine::Text> reward_count;
    Engine::Ref<Engine::SceneObject> rewarded, rewarding, lock; // the marks of the three states

    void changeState(SignOfferRewardInfoType state);
    void setReward_count(int count);

    static void Register();
};

struct RewardIconType {
    std::string type; // the reward's id
    Engine::Ref<Engine::Sprite> icon;
};

/// The sign-in calendar: a week of rewards, one for each day on which the player signs. A day that is missed skips
/// nothing. Up to seven rewards come again and again; of a longer list, those behind the seventh do.
class signOfferInfo : public DMActionActivity {
public:
    Engine::Ref<Engine::Transform> itemGroup;                      // of seven days, each a button with a child "Icon"
    Engine::Ref<Engine::Text> user_coins_info, user_diamonds_info; // optional
    Engine::List<RewardIconType> rewardIcon;

    DromActioDataEnum DromActioData() const override { return DromActioDataEnum::Sign; }
    /// Refuses a calendar without rewards.
    bool TransmissionData(const ActivityInput& input) override;

    void watchVideoComplete() { SignToday(2); }
    void watchVideoFailed() { SignToday(1); }

    void WhenStarted() override;
    void WhenDisabled() override;
    static void Register();

private:
    void ChooseToday();
    void SetUpVideoButton();
    void ShowDay(int cellIndex);
    void SignToday(int factor);

    std::shared_ptr<DromelSignOfferData> signOffer;
    int day_Index = 0; // today's place in the list of rewards
    DromelOfferTypeData reward_Pack;
    Engine::Ref<DromelOfferManager> videoSource; // while it listens there
};

}
