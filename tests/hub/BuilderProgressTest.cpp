/*
 * Drives the builder's progress logic without its screen, checking how upgrades lead to the next
 * world and how restored or damaged progress is made to fit. Progress has two text forms, short
 * keys for the backend and long ones for the prefs, and the cases go in through one and are
 * compared in the other. They share one game, so later checks start from what earlier ones left.
 */
#include "core/prefs/UserPrefs.h"
#include "hub/builder/BuilderData.h"
#include "hub/builder/BuilderManager.h"
#include "support/WholeGame.h"

namespace Brenvik::Velmora {
namespace {

using Engine::Json;

TEST(BuilderProgress, GoesFromWorldToWorldAndFitsWhatItIsGiven) {
    WholeGame phone;
    // Equals the number of damaged saves loaded at the end, so look here again when adding one.
    phone.expectedErrors = 3;
    phone.Play([](VqGameStateManager& game) {
        BuilderStateLogic& logic = game.builderManager->StateLogic();
        const int worlds = game.builderManager->data->WorldsCountMetaData();
        const auto backendText = [&] { return logic.State().ToBEJson().ToText(); };
        const char* fresh = R"({"cWI":0,"sWI":0,"cWS":1,"bI":false,"bD":false,"cALs":[0,0,0,0]})";
        EXPECT_EQ(backendText(), fresh);
        // Progress that nobody has changed is not written to the prefs.
        EXPECT_FALSE(UserPrefs::HasKey("Builder.State"));

        // Eleven steps over four attractions bring the first three to level 3 and the last to 2.
        // The extra upgrade of attraction 0 is then ignored, so 11 of this world's 12 upgrades are
        // counted.
        for (int step = 0; step < 11; ++step) logic.UpgradeAttraction(step % 4);
        logic.UpgradeAttraction(0);
        EXPECT_FALSE(logic.FinishWorld());
        EXPECT_EQ(logic.GetTotalRemainingUpgradesCount(), 12 * worlds - 11);
        logic.UpgradeAttraction(3);
        EXPECT_TRUE(logic.FinishWorld());
        EXPECT_EQ(UserPrefs::GetString("Builder.State"),
                  R"({"CurrentWorldIndex":1,"SelectedWorldIndex":1,"CurrentWorldState":0,"IsBossIntroduced":false,)"
                  R"("IsBossDefeated":true,"CurrentAttractionLevels":[0,0,0,0]})");

        // World 77 is cut to the last one and the selection -1 to 0, and the fifth level is
        // dropped. The boss is beaten but no world follows, so the finished state stays.
        const std::string allRestored =
            R"({"cWI":)" + std::to_string(worlds - 1) + R"(,"sWI":0,"cWS":1,"bI":false,"bD":true,"cALs":[3,3,3,3]})";
        // In the first row numbers may come as text, 9 is cut to 3, -4 to 0, and the missing
        // fourth level becomes 0. In the second a beaten boss moves progress on to world 2 with
        // fresh levels.
        const std::pair<const char*, std::string> restores[] = {
            {R"({"cWI":"2","cWS":"1","cALs":["1",9,-4]})",
             R"({"cWI":2,"sWI":2,"cWS":1,"bI":false,"bD":false,"cALs":[1,3,0,0]})"},
            {R"({"cWI":1,"cWS":1,"bI":true,"bD":true,"cALs":[3,3,3,3]})",
             R"({"cWI":2,"sWI":2,"cWS":0,"bI":false,"bD":true,"cALs":[0,0,0,0]})"},
            {R"({"cWI":77,"sWI":-1,"cWS":1,"bD":true,"cALs":[3,3,3,3,3]})", allRestored}};
        for (const auto& [given, kept] : restores) {
            Model::BuilderState state;
            state.FromBEJson(Json::Parse(given));
            game.builderManager->StateLogic().RestoreState(state);
            // Loading again shows that the restored progress also reached the prefs in its
            // corrected form.
            logic.LoadFromPrefs();
            EXPECT_EQ(backendText(), kept);
        }
        // Relies on the last row above, which leaves the last world finished.
        EXPECT_TRUE(game.builderManager->AllBossesDefeated());
        EXPECT_THROW(Model::BuilderState().FromBEJson(Json::Parse(R"({"cWI":1})")), Engine::FormatError);

        // Text that is cut short gives fresh progress. Otherwise each field is judged alone:
        // unreadable levels become 0, and a bare 7 counts as the first level, cut to 3.
        const std::pair<const char*, const char*> damages[] = {
            {R"({"Curr)", fresh},
            {R"({"CurrentWorldIndex":4,"SelectedWorldIndex":4,"CurrentWorldState":"?","CurrentAttractionLevels":[3,{},1]})",
             R"({"cWI":4,"sWI":4,"cWS":1,"bI":false,"bD":false,"cALs":[3,0,1,0]})"},
            {R"({"CurrentWorldIndex":"?","SelectedWorldIndex":4,"CurrentAttractionLevels":7})",
             R"({"cWI":4,"sWI":4,"cWS":1,"bI":false,"bD":false,"cALs":[3,0,0,0]})"}};
        for (const auto& [damaged, kept] : damages) {
            UserPrefs::SetString("Builder.State", damaged);
            logic.LoadFromPrefs();
            EXPECT_EQ(backendText(), kept);
            // The damaged text is kept under a second key, replaced by each new one.
            EXPECT_EQ(UserPrefs::GetString("Builder.State.Unreadable"), damaged);
        }
    });
}

}
}
