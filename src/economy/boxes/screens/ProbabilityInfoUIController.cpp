#include "economy/boxes/screens/ProbabilityInfoUIController.h"

#include "core/localisation/L10n.h"
#include "core/util/Assert.h"
#include "economy/rewards/RewardView.h"
#include "engine/interface/Text.h"
#include "engine/registry/Class.h"
#include "screens/buttons/ClickableText.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/buttons/UIManager.h"
#include "screens/kit/Piece.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

/// What can happen never reads as 0 %, and what can fail never as 100 %.
static std::string ChanceText(double share) {
    constexpr double Rounding = 1e-9;
    if (share < 0.001) return "< 0.1 %";
    if (share > 0.999 && share < 1 - Rounding) return "> 99.9 %";
    return Format("{0:0.0} %", share * 100);
}

static const char* IntroductionKeyOf(ProbabilityInfoType type) {
    if (type == ProbabilityInfoType::Boxes) return "boxes.screen_title";
    if (type == ProbabilityInfoType::Roullete) return "watch_video.probabilities";
    Assert::IsTrue(type == ProbabilityInfoType::All, "Wrong probability info type");
    return "chances.all";
}

void RewardChanceRow::Register() {
    Class<RewardChanceRow, Component>("RewardChanceRow")
        .Field("Reward", &RewardChanceRow::reward)
        .Field("Chance", &RewardChanceRow::chance);
}

void ProbabilityInfoUIController::OnAwake() {
    OffsetedUIController::OnAwake();
    closeButton->RegisterClick(*gameStateManager, GameAction::Close);
    okButton->RegisterClick(*gameStateManager, GameAction::Ok);
    linkText->RegisterClick(*gameStateManager, GameAction::OpenUrl);
}

void ProbabilityInfoUIController::Init(ProbabilityInfoType type, bool hasPage) {
    std::string colour = "#";
    for (const float channel : {linkColor.r, linkColor.g, linkColor.b, linkColor.a})
        colour += Format("{0:X2}", RoundToInt(channel * 255));
    std::string text = L10n::GetText(IntroductionKeyOf(type), colour);
    if (!hasPage) text.resize(std::min(text.find(linkText->clickableTextStartString), text.size())); // the link is last
    linkText->text->SetText(text);
}

void ProbabilityInfoUIController::AddChances(const std::string& headingKey, const List<RewardChance>& chances) {
    if (chances.empty()) return;
    Instantiate(*headingPrefab, rows).SetText(L10n::GetText(headingKey));
    for (const auto& [reward, share] : chances) {
        RewardChanceRow& row = Instantiate(*rowPrefab, rows);
        row.reward->SetIcon(gameStateManager->uiManager->GetSpriteForRewardType(reward.type));
        row.reward->SetText(L10n::GetText("chances.amount", RewardView::NameOfReward(reward.type), reward.amount));
        row.chance->SetText(ChanceText(share));
    }
    okButton->GetTransform().SetAsLastSibling();
}

void ProbabilityInfoUIController::Register() {
    using This = ProbabilityInfoUIController;
    Class<This, OffsetedUIController>("ProbabilityInfoUIController")
        .Field("CloseButton", &This::closeButton)
        .Field("OkButton", &This::okButton)
        .Field("LinkText", &This::linkText)
        .Field("LinkColor", &This::linkColor)
        .Field("Rows", &This::rows)
        .Field("HeadingPrefab", &This::headingPrefab)
        .Field("RowPrefab", &This::rowPrefab);
}

}
