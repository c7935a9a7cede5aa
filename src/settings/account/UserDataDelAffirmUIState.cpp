/*
 * Leads the player through two pages of questions and then asks the backend to delete the account.
 * The first Ok turns the page, and the second starts the time-out and sends the request, whose
 * answer comes back over the event bus to OnRefreshResults. A success is written to the
 * preferences before the phone's data is cleared, so that FinishDeletion can complete the work if
 * the app dies in between. The steps are reported to analytics along the way.
 */
#include "settings/account/UserDataDelAffirmUIState.h"

#include "core/platform/AppPlugin.h"
#include "core/prefs/UserPrefs.h"
#include "partner/platform/DMVqAppPlugin.h"
#include "screens/GameEvents.h"
#include "screens/VqEventBus.h"
#include "screens/stack/StateControllerManager.h"
#include "screens/states/VqGameStateManager.h"
#include "settings/account/UserDataDelAffirmUIController.h"
#include "settings/restore/UserStateRestoreHelper.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/services/VqAppPlugin.h"
#include "user/services/VqGridManager.h"

namespace Brenvik::Velmora {

class NoConnectionState;

using namespace Engine;

namespace {

// The built-in content of one page. Neither page below sets sizes of its own, so both use 50 and
// 38.
struct DeletionPage {
    Json (VqGridManager::*remoteTexts)() const; // replace those below
    const char* title;
    const char* body;
    int titleSize = 50;
    int bodySize = 38;
};

// What to check before.
constexpr DeletionPage FirstDeletionPage{&VqGridManager::GetGridExtGeFpu, "申请注销游戏账号",
                                         "注销前，请先确认以下事项：\n\n"
                                         "\t1. 账号处于安全状态；\n"
                                         "\t2. 账号内的资产与欠款均已结清；\n"
                                         "\t3. 账号没有未处理的纠纷或投诉；\n"
                                         "\t4. 手机已连接网络。"};

// What is lost.
constexpr DeletionPage SecondDeletionPage{&VqGridManager::GetGridExtGeSpu, "注销账号重要提醒",
                                          "注销后，账号的全部数据将被删除，且无法恢复。您将放弃：\n"
                                          "\t1. 角色数据；\n"
                                          "\t2. 道具及虚拟物品；\n"
                                          "\t3. 未使用的优惠券和礼品卡；\n"
                                          "\t4. 历史订单的返现和积分；\n"
                                          "\t5. 其他已产生或预期的收益；\n"
                                          "\t6. 其他一切权益。\n"
                                          "注销不免除您此前使用账号的责任。\n"
                                          "如有疑问，请联系客服，\n"
                                          "我们将在15个工作日内答复。\n"
                                          "\t邮箱：support@velmora.invalid\n"
                                          "\t电话：400-000-0000\n"
                                          "注销后游戏将关闭，以清除本地数据。"};

}

// Casting to a reference throws std::bad_cast if the state has been given another kind of
// controller.
UserDataDelAffirmUIController& UserDataDelAffirmUIState::Screen() const {
    return dynamic_cast<UserDataDelAffirmUIController&>(*uiController);
}

void UserDataDelAffirmUIState::OnEnter(BaseGameState* previousState, Value data) {
    BaseGameState::OnEnter(previousState, std::move(data));
    // Each visit begins with the first page again, even if the last one ended on the second.
    isFirstPop = true;
    // OnExit has to remove exactly this listener, or an answer that comes late would reach a state
    // that has been left.
    gameStateManager->eventBus->AddListener(PartnerEvent::RestoreDecisionDone, this,
                                            &UserDataDelAffirmUIState::OnRefreshResults);
    ShowPage();
}

void UserDataDelAffirmUIState::OnExit(BaseGameState* nextState, Value data) {
    BaseGameState::OnExit(nextState, std::move(data));
    gameStateManager->eventBus->RemoveListener(PartnerEvent::RestoreDecisionDone, this,
                                               &UserDataDelAffirmUIState::OnRefreshResults);
}

void UserDataDelAffirmUIState::ShowPage() {
    const DeletionPage& page = isFirstPop ? FirstDeletionPage : SecondDeletionPage;
    // The page names the getter through a pointer to a member function, so one ShowPage serves
    // both pages. The two lambdas below read this copy by reference.
    const Json remote = ((*gameStateManager->gridManager).*page.remoteTexts)();
    // Nobody should agree to an empty page.
    const auto text = [&](const char* key, const char* builtIn) {
        return remote[key].AsText().empty() ? builtIn : remote[key].AsText();
    };
    const auto size = [&](const char* key, int builtIn) {
        constexpr int Largest = 100; // beyond that no word would fit
        // Sizes from 1 to 100 are taken over. For the first title, 0, -3 or 120 would all give the
        // built-in 50.
        const int told = remote[key].AsInt();
        return told > 0 && told <= Largest ? told : builtIn;
    };
    Screen().SetDlgContextDesc(text("tT", page.title), text("mT", page.body), size("tTS", page.titleSize),
                               size("mTS", page.bodySize));
}

void UserDataDelAffirmUIState::OnAction(GameAction gameAction, Value data) {
    switch (gameAction) {
    // Swallowed here rather than passed to the base class, so the back button does nothing on
    // either page.
    case GameAction::BackButton:
        return;
    case GameAction::Close:
        return Close();
    case GameAction::Ok:
        return Confirm();
    case GameAction::Restart:
        return VqAppPlugin::Quit();
    default:
        return BaseGameState::OnAction(gameAction, std::move(data));
    }
}

void UserDataDelAffirmUIState::Close() {
    // While a request is running, or a success waits for the data to be cleared, the page can't be
    // left this way.
    if (Screen().IsDeleting()) return;
    Report(isFirstPop ? "data-delete-close" : "double-check-close");
    ChangeState(nullptr);
}

void UserDataDelAffirmUIState::Confirm() {
    VqGameStateManager& game = *gameStateManager;
    if (Screen().IsDeleting()) return;
    game.sceneControllerManager->DissolvePicture(); // each page has another size
    // The exchange makes the first Ok turn the page and lets later ones through to the request.
    // After a failure the flag is still false, so Ok tries again without showing the first page
    // anew.
    if (std::exchange(isFirstPop, false)) {
        ShowPage();
        Report("double-check-open");
    } else if (AppPlugin::IsNetworkAvailable()) {
        // The timer starts before the request goes out. An answer that came at once then finds a
        // timer to stop, instead of one being started after it that would block the buttons for 30
        // seconds.
        Screen().OutTimeRunFail();
        Screen().SetDelIngShow(true);
        game.userStateRestoreHelper->DMSendRestoreDecision();
    } else {
        game.CloseAndOpen<NoConnectionState>();
    }
}

void UserDataDelAffirmUIState::OnRefreshResults(Value succeeded) {
    // Whatever doesn't equal true counts as a failure, and nothing is written to the preferences.
    if (succeeded != Value(true)) return Screen().DelFail();
    // Saved before DelSuccess, which clears the data only after a delay. If the app is killed
    // within it, the key is still there for FinishDeletion.
    UserPrefs::SetBool(DeletedKey, true);
    UserPrefs::Save();
    Screen().DelSuccess();
    Report("data-delete-finish");
    gameStateManager->bqTracker->SendEventsToBackend(true, true);
}

bool UserDataDelAffirmUIState::FinishDeletion() {
    // The presence of the key is what counts, not its value.
    if (!UserPrefs::HasKey(DeletedKey)) return false;
    UserPrefs::Remove(DeletedKey); // a phone that only ends the game must not do so at every start
    UserPrefs::Save();
    DMVqAppPlugin::ClearApplicationData();
    return true;
}

// The steps share one event and differ only in its first parameter.
void UserDataDelAffirmUIState::Report(const char* step) const {
    gameStateManager->bqTracker->CreateBuilder("dm-check", "data-delete")->SetP1(step).Add();
}

}
