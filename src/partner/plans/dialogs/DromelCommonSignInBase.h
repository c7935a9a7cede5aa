#pragma once

#include <optional>

#include "engine/objects/List.h"
#include "engine/values/DateTime.h"
#include "partner/plans/framework/DMDialog.h"

namespace Engine {
class Button;
class Text;
}

namespace Dromel {

enum class SignInEnum : int { Null, NotSignIn, SignIn };
enum class SignInBtnState : int { NULL_, CURSIGNIN, VOIDESIGNIN, COINSSIGNIN };

struct SiginInReward {
    std::string id, type;
    int count = 0;
    std::string swapId;
    int swapCount = 0;
    bool wardrobeExist = false;
};

/// A day of the common sign-in page. It may lack any of its parts.
class DromelCommonSignInItem : public Engine::Component {
public:
    Engine::Ref<Engine::SceneObject> signInStateTag, selectTag, notSignInTag;
    Engine::Ref<Engine::Text> textNum;
    Engine::Ref<Engine::SceneObject> itemIcon, swapItemIcon;

    void SwitchSignInState(SignInEnum state);
    void SetSelectTag(bool selected);
    void SetTextNum(const std::string& text);
    /// Shows the icon of the replacement.
    void SetRewardIcon();

    void WhenCreated() override;
    static void Register();
};

/// The sign-in page that the partner's games share. It only reports to its owner, and this game has none for it: its
/// calendar is `signOfferInfo`.
class DromelCommonSignInBase : public DMDialog {
public:
    Engine::Ref<Engine::Button> close_btn, signInBtn, signedBtn, signInCoinBtn;
    Engine::Ref<Engine::Text> timeTxt;
    Engine::List<Engine::Ref<DromelCommonSignInItem>> signInItems;

    // Set by the owner. The callbacks get the day.
    Engine::Callback<int> clickSignInRewardDelegate;              // at the tap
    Engine::Callback<int> signInCallBack, signInCallBackDelegate; // after the day's animation
    Engine::Callback<int> signedVideoCallBackDelegate;
    Engine::Callback<int, int> diamondsToGcCallBackDelegate; // also the price
    SiginInReward rewardInfo;
    std::string curScreenId;

    /// Shows the one button of that state. A page without days asks to be closed.
    void InitPage(int day, SignInBtnState state);
    void SetEndTime(Engine::DateTime localTime) { endTime = localTime; }
    virtual int SingInConis() const { return 5; }

    void WhenCreated() override;
    void WhenStarted() override;
    static void Register();

private:
    void ShowButton(SignInBtnState state);
    void ClickClose();
    void ClickSignInReward();
    void SignInReward();
    void RunSignInCallBack();
    void SignedReward();
    void SignInCoinReward();
    void SignAddKvBQEvents(const std::string& kind) const;
    void UpdateSignInTimeCallBack();

    std::optional<Engine::DateTime> endTime;
    int curDay = 0;
    bool isPlayAnimation = false;
};

}
