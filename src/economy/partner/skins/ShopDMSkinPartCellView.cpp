/*
 * Runs the skin shop's cell, keeping stamps, price, button and hero in step with the chosen entry.
 * The first SetData builds the stage and the stamps, and later ones refresh what a purchase may
 * have changed. A click goes through Select, which redraws the stamps and the price at once, while
 * a routine changes the hero when the reading of clips is over. The choice lives in the cell, and
 * ShowPrice copies it into the row that the buy button holds. So ShowPrice has to run before
 * anything reads the row's price, item id or part.
 */
#include "economy/partner/skins/ShopDMSkinPartCellView.h"

#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/roster/CharacterCustomizations.h"
#include "characters/roster/SkinData.h"
#include "core/logging/KvLog.h"
#include "economy/partner/skins/DMPartSpriteConfiguration.h"
#include "economy/partner/skins/DMShopGift.h"
#include "economy/partner/skins/DMSkinPartAnimation.h"
#include "economy/partner/skins/DMSkinPartCellView.h"
#include "effects/environment/EnvironmentShaderController.h"
#include "engine/content/Content.h"
#include "engine/maths/Random.h"
#include "engine/registry/Class.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/kit/Piece.h"
#include "screens/numbers/TimerTextHelper.h"
#include "screens/stack/StateControllerManager.h"
#include "screens/states/VqGameStateManager.h"
#include "user/VqCurrencyManager.h"
#include "user/analytics/VqBigQueryTracker.h"

namespace Brenvik::Velmora {

using namespace Engine;

void ShopDMSkinPartCellView::SetData(std::shared_ptr<ShopCellData> data) {
    // Comes first, since Row() gets its data through the base class.
    ShopCellView::SetData(data);
    gameStateManager = Row().gameStateManager;
    VqGameStateManager& game = *gameStateManager;
    // The button shares this very row object, so what ShowPrice later writes into it is what a
    // click on Buy carries.
    btnBuy->RegisterClick(game, GameAction::Buy, std::static_pointer_cast<ShopDMSkinPaetCellData>(data));
    shopGift->InitShopGift(game);
    game.environmentShaderController->SetWorldCurvatureEnabled(false, false);

    // A missing stage marks the first call. The stage has to exist before InitCell, which ends by
    // showing a hero on it.
    if (!dmSkinPartAnimation) {
        title->SetText(ShopDMSkinPaetCellData::TitleKey);
        CreateCharacterEnv();
        InitCell();
        game.dmSkinPartManager->SetShowHandTime();
    } else if (curSkinPartData) {
        // The row may be a new object that holds no entry yet. ShowPrice fills it again even if
        // the choice is the same, as Price() would throw without one.
        ShowStamps();
        ShowPrice();
        // The hero is made anew only if the owned parts differ from those recorded at the last
        // preview, so a plain refresh leaves it alone.
        if (game.characterManager->GetCharacterUnlockedSkinData(curSkinPartData->id) != partsInPreview) ShowNewParts();
    }
    RefreshCellView();
}

void ShopDMSkinPartCellView::RefreshCellView() {
    shopGift->RefreshShopGiftTime();
    const TimeSpan left = gameStateManager->dmSkinPartManager->AcitveDuration();
    timeLeftText->GetObject().SetActive(left.ticks > 0);
    const int seconds = ToInt(left.TotalSeconds());
    // The text is built again only when the number of seconds changes. secondsShown starts at -1,
    // so a first value of 0 is written too.
    if (std::exchange(secondsShown, seconds) != seconds)
        timeLeftText->SetText(TimerTextHelper::GetFormattedTimerText(left));
}

// The entries

void ShopDMSkinPartCellView::InitCell() {
    const DMSkinPartManager& skinParts = *gameStateManager->dmSkinPartManager;
    std::vector<DMSkinPartData> entries = skinParts.GetDMSkinPartData();
    // The order is turned before the reward entries are added, so these stay at the end either
    // way.
    if (Random::Range(0, 100) <= 50) std::ranges::reverse(entries);
    for (const DMSkinPartData* parts : {skinParts.GetPartDataReward_1(), skinParts.GetPartDataReward_2()})
        if (parts) entries.push_back(*parts);

    for (const DMSkinPartData& entry : entries) {
        // The number of stamps in use is also the index of the next free one. An entry without a
        // skin group takes none: if the second of three is skipped, the third gets stamp 1.
        if (dmSkinPartCellViews.size() == dmSkinPartCellObj.size()) break;
        if (!gameStateManager->characterManager->GetCharacterSkinGroup(entry.id)) continue;
        DMSkinPartCellView& stamp = *dmSkinPartCellObj[dmSkinPartCellViews.size()];
        stamp.SetData(entry, {this, &ShopDMSkinPartCellView::ButtonClickCallBack});
        dmSkinPartCellViews.push_back(&stamp);
    }
    // With no stamp filled, curSkinPartData stays empty, and later SetData calls skip all that
    // needs it.
    if (dmSkinPartCellViews.empty()) return;
    Select(dmSkinPartCellViews.front()->data);
    ShowPreview();
}

// Reads curSkinPartData unchecked. That holds because stamps get their callback in InitCell, which
// selects the first of them before it returns.
void ShopDMSkinPartCellView::ButtonClickCallBack(const DMSkinPartData& entry) {
    if (entry.id == curSkinPartData->id) return;
    Select(entry);
    // Ends the routine of an earlier click, so that two quick clicks don't both go on to change
    // the hero.
    previewRoutine.Stop();
    previewRoutine = StartRoutine(ShowPreviewOnceRead());
}

/// A hero who has been on no screen yet brings many clips.
Routine ShopDMSkinPartCellView::ShowPreviewOnceRead() {
    const CharacterCustomizations& roster = *gameStateManager->characterManager->characterCustomizations;
    CharacterInstance::ReadClipsAhead(*roster.animationStateMachine,
                                      roster.GetCharacterTypeBySkinId(curSkinPartData->id));
    // The test names no hero, so it waits for whatever is being read ahead. ShowPreview takes the
    // chosen entry only after that.
    co_await Until([] { return !Content::IsReadingAhead(); });
    gameStateManager->sceneControllerManager->DissolvePicture();
    ShowPreview();
    gameStateManager->sceneControllerManager->DissolvePicture();
}

// The order matters: ShowStamps compares against the new choice, and ReportShow takes its item id
// from the row that ShowPrice fills.
void ShopDMSkinPartCellView::Select(const DMSkinPartData& entry) {
    curSkinPartData = entry;
    ShowStamps();
    ShowPrice();
    ReportShow();
}

void ShopDMSkinPartCellView::ReportShow() const {
    const std::string way = gameStateManager->dmSkinPartManager->GetSkinPartIntoShopType();
    gameStateManager->bqTracker->CreateBuilder("skin-shop", "show", true)->SetP2(Row().ItemId()).SetP5(way).Add();
}

void ShopDMSkinPartCellView::ShowStamps() {
    for (DMSkinPartCellView* stamp : dmSkinPartCellViews) {
        stamp->SetSprite(IconOf(stamp->data));
        // A stamp for parts shows the next part as its icon, so the owner's sprite is added to
        // tell whose it is. Once the set is complete the icon is the skin itself, and the owner
        // goes.
        const bool showsPart =
            stamp->data.type == DMSkinType::Part && !gameStateManager->dmSkinPartManager->IsComplete(stamp->data);
        stamp->SetOwner(showsPart ? dmPartSpriteConfiguration->GetSpriteForSkinId(stamp->data.id) : nullptr);
        stamp->SetShowTagObj(stamp->data.id == curSkinPartData->id && stamp->data.type == curSkinPartData->type);
    }
}

// Picks one of three sprites: the configured one for a whole skin, the roster's for a completed
// set of parts, and otherwise that of the part which is sold next.
Sprite* ShopDMSkinPartCellView::IconOf(const DMSkinPartData& entry) const {
    const DMSkinPartManager& skinParts = *gameStateManager->dmSkinPartManager;
    if (entry.type == DMSkinType::Skin) return dmPartSpriteConfiguration->GetSpriteForSkinId(entry.id);
    if (skinParts.IsComplete(entry))
        return gameStateManager->characterManager->characterCustomizations->GetSkinDataBySkinId(entry.id)
            ->spriteForSkin;
    return dmPartSpriteConfiguration->GetSpriteForSkinIdAndPartName(entry.id,
                                                                    skinParts.GetSkinCurPartBySkinId(entry.id));
}

/// Also tells the row what its button buys.
void ShopDMSkinPartCellView::ShowPrice() {
    const DMSkinPartManager& skinParts = *gameStateManager->dmSkinPartManager;
    const CharacterManager& characters = *gameStateManager->characterManager;
    const DMSkinPartData& entry = *curSkinPartData;
    // Has to precede the SetPrice call below, because Row().Price() looks up the row's copy of the
    // entry and not the cell's.
    Row().curSkinPartData = entry;
    Row().curSkinPartType = skinParts.GetSkinCurPartBySkinId(entry.id);

    btnBuy->GetObject().SetActive(!skinParts.IsComplete(entry));
    buyPass->SetActive(skinParts.IsComplete(entry));
    skinPriceTxt->SetPrice(*gameStateManager->currencyManager, VqCurrencyManager::DMSkinPartCurrencyId, Row().Price());
    const int owned = characters.NumberOfUnlockedSkinParts(entry.id);
    const int all = characters.NumberOfAllSkinParts(entry.id);
    // For an entry of parts the format gets the owned number first, then the total, such as 2 and
    // 5.
    kindText->SetText(entry.type == DMSkinType::Skin ? skinText : Format(partFormat, owned, all));
}

// The preview

void ShopDMSkinPartCellView::CreateCharacterEnv() {
    dmSkinPartAnimation = &Instantiate(*dmSkinPartEnv);
    dmSkinPartAnimation->ShowOn(*preview);
    // WhenEnabled may have run before there was a stage, and EnablePreview did nothing then. The
    // camera therefore gets the cell's present state here.
    EnablePreview(ActiveAndEnabled());
}

void ShopDMSkinPartCellView::EnablePreview(bool enable) {
    if (dmSkinPartAnimation && dmSkinPartAnimation->camera) dmSkinPartAnimation->camera->SetEnabled(enable);
}

void ShopDMSkinPartCellView::ShowPreview() {
    CharacterManager& characters = *gameStateManager->characterManager;
    const DMSkinPartData& entry = *curSkinPartData;
    // Recorded before the attempt, so a preview that throws isn't tried again at each SetData,
    // only after the owned parts change or another entry is clicked.
    partsInPreview = characters.GetCharacterUnlockedSkinData(entry.id);
    try {
        if (entry.type == DMSkinType::Skin || gameStateManager->dmSkinPartManager->IsComplete(entry))
            dmSkinPartAnimation->ShowSkin(characters, entry.id);
        else
            dmSkinPartAnimation->ShowPart(characters, entry.id, Row().curSkinPartType);
    } catch (const std::exception& error) {
        // A hero that can't be shown costs only the preview: the error is logged, and price and
        // button go on working.
        KvLog::Error("{0}", error.what());
    }
}

void ShopDMSkinPartCellView::ShowNewParts() {
    // Kept aside because ShowPreview overwrites partsInPreview with the present parts.
    const SkinPartType before = partsInPreview;
    ShowPreview();
    if (!gameStateManager->dmSkinPartManager->IsComplete(*curSkinPartData)) return;
    // Analytics hear of the last one.
    Row().curSkinPartType = static_cast<SkinPartType>(static_cast<int>(partsInPreview) ^ static_cast<int>(before));
    ReportShow();
}

void ShopDMSkinPartCellView::WhenDestroyed() {
    // The stage is an instance that this cell made from the template, so the cell also removes it.
    if (dmSkinPartAnimation) Destroy(&dmSkinPartAnimation->GetObject());
}

void ShopDMSkinPartCellView::Register() {
    using This = ShopDMSkinPartCellView;
    // Only the public members are registered; the private ones get their values while the cell
    // runs.
    Class<This, ShopCellView>("ShopDMSkinPartCellView")
        .Field("Title", &This::title)
        .Field("KindText", &This::kindText)
        .Field("SkinText", &This::skinText)
        .Field("PartFormat", &This::partFormat)
        .Field("SkinPriceTxt", &This::skinPriceTxt)
        .Field("TimeLeftText", &This::timeLeftText)
        .Field("BtnBuy", &This::btnBuy)
        .Field("BuyPass", &This::buyPass)
        .Field("Preview", &This::preview)
        .Field("DMSkinPartEnv", &This::dmSkinPartEnv)
        .Field("DMPartSpriteConfiguration", &This::dmPartSpriteConfiguration)
        .Field("DMSkinPartCellObj", &This::dmSkinPartCellObj)
        .Field("ShopGift", &This::shopGift);
}

}
