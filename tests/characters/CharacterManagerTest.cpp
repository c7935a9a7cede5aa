/*
 * Checks what a player owns, pays and sees of the heroes' outfits: prices that fall with the parts
 * won, release dates, the choice of a hero and the look of missing parts. RosterTest supplies the
 * roster, the tracker and Start, which gives a manager; a second Start plays the next launch of
 * the app and shows what was saved. Dates follow the engine's clock, which a test moves by hand.
 */
#include "RosterTest.h"
#include "characters/roster/CharacterSkinGroup.h"
#include "core/config/ItemConfig.h"
#include "economy/items/SkinPurhcaseConfigurationParser.h"
#include "engine/content/Content.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Renderer.h"

using testing::ElementsAre;
using CharacterManagerTest = RosterTest;
using enum SkinPartType;

namespace {

/// Of the outfits that these tests are about: a hero may get more.
std::vector<std::string> VisibleSkins(CharacterManager& manager, CharacterType type) {
    // Other ids are dropped and the manager's order is kept, so the lists below also check the
    // order.
    const std::set<std::string> known{"Kasimo0", "Kasimo1", "Kasimo2", "Dorvo0", "Dorvo1"};
    std::vector<std::string> ids;
    for (const auto& skin : manager.GetUnlockableSkinsForCharacter(type, true))
        if (known.contains(skin->id)) ids.push_back(skin->id);
    return ids;
}

float ValueOn(const Renderer* renderer, const char* name) { return renderer->SharedMaterial()->values.GetFloat(name); }

}

TEST_F(CharacterManagerTest, PartsLowerThePriceAndTheLastCompletesTheSkin) {
    CharacterManager& manager = Start();
    std::string currency;
    const auto price = [&](const char* id) {
        // The progress is asked for anew on each call, so the same id gets cheaper as parts are
        // won. The currency comes back through the last argument.
        return manager.GetSkinPrice(id, manager.GetCharacterSkinUnlockProgress(id), currency);
    };
    EXPECT_EQ(price("Kasimo1"), 120);
    EXPECT_EQ(currency, "tokens");

    manager.UnlockSkinPart("Kasimo1", FaceAddon, "open-chest");
    // One part of eight takes an eighth off: 120 - 15 = 105.
    EXPECT_EQ(price("Kasimo1"), 105);
    EXPECT_FALSE(manager.IsSkinPartUnlockable("Kasimo1", FaceAddon));
    EXPECT_TRUE(manager.IsSkinPartUnlockable("Kasimo1", UpperBody));
    EXPECT_FALSE(manager.IsSkinPartUnlockable("Mirena1", UpperBody));
    // A single part doesn't make an outfit new; the finished one is new after the restart below.
    EXPECT_FALSE(manager.IsAnySkinNew());

    // 254 has seven bits set, which stand for the seven parts still missing. Progress therefore
    // jumps from 1/8 to 8/8 in one event, and the outfit's own event follows.
    manager.UnlockSkinPart("Kasimo1", static_cast<SkinPartType>(254), "score-event");
    // An unknown outfit is passed over without an event, whereas asking for its price throws.
    manager.UnlockSkinPart("Nobody", FaceAddon, "coupon");
    EXPECT_THAT(tracker.events,
                ElementsAre("part Kasimo1 1/8", "part Kasimo1 8/8", "outfit Kasimo1 score-event forced"));
    EXPECT_EQ(price("Kasimo1"), 0);

    EXPECT_EQ(manager.GetSkinPrice("Mirena1", 0.1875f, currency), 98); // a discount of 22.5 goes to the even 22
    EXPECT_EQ(manager.GetCharacterSkinUnlockProgress("Kasimo2", 8), 1);
    EXPECT_EQ(manager.GetCharacterSkinUnlockProgress("Kasimo0"), 0);
    EXPECT_THROW(price("Nobody"), ArgumentError);
    manager.UnlockFullSkin("Dorvo1", "coupon");
    CharacterManager& next = Start();
    EXPECT_TRUE(next.IsSkinNew("Kasimo1"));
    // Unlocked in full as well, yet it doesn't count as new; it reports a change in its progress
    // instead.
    EXPECT_FALSE(next.IsSkinNew("Dorvo1"));
    EXPECT_TRUE(next.DoesSkinProgressionStateHaveChange("Dorvo1"));
}

TEST_F(CharacterManagerTest, ADownloadedPriceListCountsWholeOrNotAtAll) {
    Start();
    SkinPurhcaseConfigurationParser parser;
    parser.Init(Content::Load<DefaultGridConfiguration>("user/defaults")->skinPurchaseConfig, *dispatcher, tracker);
    ItemConfig table;
    // Both rows are valid: a price may be written as text, and the later row for the same outfit
    // wins, hence 9.
    table.data = Json::Parse(R"([{"cId":"Kasimo1","p":7},{"cId":"Kasimo1","p":"9"}])");
    parser.UpdateItemConfig(table);
    // The price of 0 spoils the whole list, so Kasimo1 keeps its 9 though its own row with 5 is
    // fine. One error is logged for it.
    table.data = Json::Parse(R"([{"cId":"Kasimo1","p":5},{"cId":"Dorvo1","p":0}])");
    parser.UpdateItemConfig(table);
    EXPECT_EQ(parser.skinPurchaseConfig.GetInitialSkinPrice("Kasimo1"), 9);
    EXPECT_EQ(Log::ErrorsSoFar().count, 1);
    // The error was expected; the count is global and would carry over to other tests.
    Log::ForgetErrors();
}

TEST_F(CharacterManagerTest, SkinsShowOnceTheyAreReleasedOrWon) {
    const int64_t inThreeDays = Clock::UtcNow().AddDays(3).UnixMilliseconds();
    // Set before Start, so that the manager finds the later dates from the beginning.
    for (const char* id : {"Kasimo1", "Dorvo1"}) roster->GetSkinDataBySkinId(id)->unlockDate = inThreeDays;
    CharacterManager& manager = Start();
    EXPECT_THAT(VisibleSkins(manager, CharacterType::Kasimo), ElementsAre("Kasimo0"));
    EXPECT_TRUE(manager.IsSkinLocked("Kasimo1"));

    manager.UnlockPreregistrationSkin();
    EXPECT_THAT(VisibleSkins(manager, CharacterType::Kasimo), ElementsAre("Kasimo0", "Kasimo2"));
    EXPECT_EQ(manager.GetFirstSkinDataWithSkinPartChange()->id, "Kasimo2");
    // One part won is enough to show an outfit ahead of its date.
    manager.UnlockSkinPart("Dorvo1", BackAddon, "coupon");
    EXPECT_THAT(VisibleSkins(manager, CharacterType::Dorvo), ElementsAre("Dorvo0", "Dorvo1"));
    EXPECT_EQ(manager.GetFirstSkinDataWithSkinPartChange()->id, "Dorvo1");

    // Five days pass the date three days ahead. The same manager then lists Kasimo1 without a
    // restart.
    Clock::Advance(TimeSpan::FromDays(5));
    EXPECT_THAT(VisibleSkins(manager, CharacterType::Kasimo), ElementsAre("Kasimo0", "Kasimo1", "Kasimo2"));
    EXPECT_FALSE(Start().IsSkinLocked("Kasimo1"));
}

TEST_F(CharacterManagerTest, SelectingReplacesTheHeroAndReordersTheLineUp) {
    CharacterManager& manager = Start();
    // These references don't keep their objects alive, so they can show below that the old hero
    // and its model are gone.
    const Ref<CharacterInstance> first = manager.selectedCharacter;
    const Ref<VqCharacterController> firstModel = first->characterController;
    EXPECT_THROW(manager.SelectCharacter("Nobody"), ArgumentError);
    EXPECT_TRUE(manager.IsCharacterActive(*first));
    // The hero in use is left out of the draw, and no other is unlocked yet, so the answer is
    // empty. With Dorvo chosen, Kasimo0 is the one candidate and the random result is certain.
    EXPECT_EQ(manager.GetRandomUnlockedCharacterSkinId(first), "");

    manager.UnlockCharacter(CharacterType::Dorvo);
    manager.SelectCharacter("Dorvo0");
    // The old hero's objects are gone after a frame has run, so the references are looked at after
    // it.
    Frame::Run();
    EXPECT_FALSE(first || firstModel);
    EXPECT_EQ(manager.GetRandomUnlockedCharacterSkinId(manager.selectedCharacter), "Kasimo0");

    manager.LoadCharacter("Kasimo1", false);
    manager.SelectNewSkinAndDestroyPreviousCharacter(*roster->GetSkinDataBySkinId("Kasimo1"));
    EXPECT_EQ(manager.loadedCharacters.Count(), 1);
    const CharacterManager& restarted = Start();
    // Read from the saved state: the chosen outfit stands in front, and Dorvo0 is third although
    // it was chosen in between.
    EXPECT_THAT(restarted.state.characterIdAtPosition, ElementsAre("Kasimo1", "Mirena0", "Dorvo0", "Tibbo0", "Osker0"));
    EXPECT_EQ(restarted.state.GetSelectedSkinIndexForCharacterType(CharacterType::Kasimo), 1);
}

TEST_F(CharacterManagerTest, OnlyWhatThePlayerLacksIsAHologram) {
    CharacterManager& manager = Start();
    manager.UnlockSkinPart("Kasimo1", UpperBody, "coupon");
    const VqCharacterController& partly = *manager.LoadCharacter("Kasimo1", false).characterController;
    const VqCharacterController& locked = *manager.LoadCharacter("Mirena1", false).characterController;
    Frame::Run();
    // The materials are looked at after a frame and an update of the manager, which set the
    // values.
    manager.OnUpdate(0.1f);
    EXPECT_EQ(ValueOn(partly.gearBodyRenderer, "_HOLOGRAM_ON"), 1);
    // UpperBody is the one part the player has, and this is the one item value expected to be 0;
    // parts still missing are above 0.
    EXPECT_EQ(ValueOn(partly.gearBodyRenderer, "_ItemG"), 0);
    EXPECT_GT(ValueOn(partly.gearBodyRenderer, "_ItemB"), 0);
    EXPECT_GT(ValueOn(partly.gearHeadRenderers[0], "_Item1"), 0);
    // Nothing of this outfit is owned, so one value covers it as a whole. The chosen hero below
    // shows no hologram at all.
    EXPECT_EQ(ValueOn(locked.eyeRendererL, "_ItemALL"), 1);
    EXPECT_EQ(ValueOn(manager.selectedCharacter->characterController->eyeRendererL, "_HOLOGRAM_ON"), 0);
}

TEST_F(CharacterManagerTest, EverySkinMovesAndWearsItsEffectsOnce) {
    CharacterManager& manager = Start();
    for (const auto& group : roster->characterSkinGroups) {
        for (const auto& skin : group->skins) {
            SCOPED_TRACE(skin->id);
            CharacterInstance& hero = manager.InstantiateCharacterCopy(skin->id);
            const auto countObjects = [&] {
                return hero.characterController->GetObject().GetComponentsInChildren<Transform>().size();
            };
            // Taken before any update, as the pose to compare with once the animation has run.
            const Vector3 handAtRest = hero.characterController->leftHandJoint->Position();
            hero.InstantiateRunnerEffects();
            const size_t dressed = countObjects();
            hero.InstantiateRunnerEffects();
            // The second call must find the effects already there; doubled ones would raise the
            // number of objects below the model.
            EXPECT_EQ(countObjects(), dressed);
            hero.OnUpdate(0.2f);
            Frame::Run();
            EXPECT_NE(hero.characterController->leftHandJoint->Position(), handAtRest);
            // Removes the copy before the next outfit is built, so that heroes don't pile up in
            // the scene.
            hero.Destroy();
        }
    }
}
