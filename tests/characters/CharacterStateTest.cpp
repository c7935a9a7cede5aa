#include "RosterTest.h"
#include "engine/values/Json.h"

using testing::ElementsAre;
using CharacterStateTest = RosterTest;

namespace {

constexpr const char* Stored =
    R"({"CharacterIdAtPosition":["Kasimo1",""],"CharactersProgressionState":[{"CharacterType":1,"SelectedSkinIndex":1,)"
    R"("SkinsProgressionStates":[)"
    R"({"ChangeWasMade":false,"Id":"Kasimo0","UnlockedSkinData":0,"Locked":false,"IsNew":true,"IsShownToUser":false},)"
    R"({"ChangeWasMade":true,"Id":"Gone","UnlockedSkinData":5,"Locked":true,"IsNew":false,"IsShownToUser":true},)"
    R"({"ChangeWasMade":false,"Id":"Kasimo1","UnlockedSkinData":130,"Locked":true,"IsNew":false,"IsShownToUser":false}]}]})";

void Save(const std::string& text) { UserPrefs::SetString(CharacterManager::PrefsCharacterManager, text); }

}

TEST_F(CharacterStateTest, GoesThroughBothTextForms) {
    const CharacterState state = CharacterState::FromJson(Stored).value();
    EXPECT_EQ(state.ToJson(), Stored);

    const std::string sent = state.ToBEJson().ToQuotedText();
    EXPECT_EQ(sent, R"({"cIAP":["Kasimo1",""],"cPS":[{"cT":"1","sPS":[{"id":"Kasimo0","uSD":"0","l":"false"},)"
                    R"({"id":"Gone","uSD":"5","l":"true"},{"id":"Kasimo1","uSD":"130","l":"true"}]}]})");
    CharacterState received;
    received.FromBEJson(Json::Parse(sent));
    EXPECT_EQ(received.ToBEJson().ToQuotedText(), sent);
    EXPECT_EQ(received.GetSelectedSkinIndexForCharacterType(CharacterType::Kasimo), 0);
    EXPECT_TRUE(received.FindSkin("Kasimo0")->isShownToUser);
    EXPECT_FALSE(received.FindSkin("Gone")->isShownToUser);

    const auto older =
        CharacterState::FromJson(R"({"CharactersProgressionState":[{"SkinsProgressionStates":[{"Id":"A"}]}]})");
    EXPECT_TRUE(older.value().FindSkin("A")->locked);
}

TEST_F(CharacterStateTest, MigrationKeepsUnknownSkinsAndAddsNewOnes) {
    Save(Stored);
    CharacterManager& manager = Start();
    EXPECT_EQ(manager.selectedCharacter->skinData->id, "Kasimo1");
    EXPECT_EQ(static_cast<int>(manager.GetCharacterUnlockedSkinData("Kasimo1")), 130); // by id: its place is another's
    EXPECT_FALSE(manager.IsSkinLocked("Kasimo1"));
    EXPECT_TRUE(manager.IsSkinLocked("Kasimo2"));
    EXPECT_TRUE(manager.IsCharacterLocked(CharacterType::Mirena));
    EXPECT_THAT(manager.state.characterIdAtPosition, ElementsAre("Kasimo1", ""));

    manager.UnlockEverySkin();
    EXPECT_EQ(static_cast<int>(Start().state.FindSkin("Gone")->unlockedSkinData), 5);
}

TEST_F(CharacterStateTest, CopiesShareSkinsButNotChoices) {
    const CharacterState state(*roster);
    CharacterState copy = state.CopyCharacterState(*roster);
    copy.FindSkin("Dorvo1")->isNew = true;
    copy.SetSelectedSkinIndexForCharacterType(CharacterType::Dorvo, 1);
    EXPECT_TRUE(state.FindSkin("Dorvo1")->isNew);
    EXPECT_EQ(state.GetSelectedSkinIndexForCharacterType(CharacterType::Dorvo), 0);
}

TEST_F(CharacterStateTest, AnUnreadableSaveIsSetAsideAndTheGameStarts) {
    const std::string cutOff = std::string(Stored).substr(0, 100);
    for (const std::string text :
         {cutOff.c_str(), "[]", "{}", R"({"CharacterIdAtPosition":["Kasimo0"],"CharactersProgressionState":[7]})"}) {
        SCOPED_TRACE(text);
        Save(text);
        const CharacterManager& manager = Start();
        EXPECT_EQ(UserPrefs::GetString("Home.SelectedCharacter.Unreadable"), text);
        EXPECT_EQ(UserPrefs::GetString(CharacterManager::PrefsCharacterManager), manager.state.ToJson());
        EXPECT_THAT(manager.state.characterIdAtPosition,
                    ElementsAre("Kasimo0", "Mirena0", "Dorvo0", "Tibbo0", "Osker0"));
        EXPECT_EQ(manager.GetAmountOfUnlockedCharacters(), 1);
        EXPECT_EQ(Log::ErrorsSoFar().count, 1);
        Log::ForgetErrors();
    }
}

TEST_F(CharacterStateTest, ABadRecordCostsOnlyItself) {
    for (const auto& [whole, damaged] :
         {std::pair(R"(["Kasimo1",""])", "[]"), std::pair(R"([{"CharacterType")", R"([7,{"CharacterType")"),
          std::pair(R"([{"ChangeWasMade")", R"([null,{"ChangeWasMade")")}) {
        SCOPED_TRACE(damaged);
        std::string text = Stored;
        Save(text.replace(text.find(whole), std::strlen(whole), damaged));
        const CharacterManager& manager = Start();
        EXPECT_EQ(static_cast<int>(manager.GetCharacterUnlockedSkinData("Kasimo1")), 130);
        EXPECT_FALSE(manager.IsCharacterLocked(CharacterType::Kasimo));
        EXPECT_THAT(manager.state.characterIdAtPosition, testing::Contains(testing::StartsWith("Kasimo")));
        Log::ForgetErrors();
    }
}

TEST_F(CharacterStateTest, ASkinThatIsGoneCostsNeitherProgressNorItsHerosPlace) {
    CharacterState state = CharacterState::FromJson(Stored).value();
    const std::pair<List<std::string>, List<std::string>> lineUps[] = {{{"Gone", "Mirena0"}, {"Kasimo0", "Mirena0"}},
                                                                       {{"Mirena0", "Gone"}, {"Mirena0", "Kasimo0"}},
                                                                       {{"Gone", "Kasimo1"}, {"Kasimo0", ""}},
                                                                       {{"Kasimo1", "Gone"}, {"Kasimo1", "Gone"}},
                                                                       {{"Other", "Other"}, {"Kasimo0", "Other"}}};
    for (const auto& [stored, migrated] : lineUps) {
        state.characterIdAtPosition = stored;
        Save(state.ToJson());
        const CharacterManager& manager = Start();
        EXPECT_EQ(manager.state.characterIdAtPosition, migrated);
        EXPECT_EQ(manager.selectedCharacter->skinData->id, migrated[0]);
        EXPECT_EQ(manager.GetPartUnlockedCount("Kasimo1"), 2);
    }
}

TEST_F(CharacterStateTest, ABadBackendStateIsRefusedAndOneWithoutHeroesIsANewGame) {
    CharacterState received;
    EXPECT_THROW(received.FromBEJson(Json::Parse(R"({"cIAP":["Kasimo0"],"cPS":[{"cT":1,"sPS":3}]})")), FormatError);
    EXPECT_THROW(received.FromBEJson(Json::Parse(R"({"cIAP":["Kasimo0"]})")), FormatError);
    EXPECT_TRUE(received.characterIdAtPosition.empty());

    CharacterManager& manager = Start();
    manager.UnlockCharacter(CharacterType::Tibbo);
    manager.RestoreState(received);
    EXPECT_TRUE(manager.IsCharacterLocked(CharacterType::Tibbo)) << "he was the other game's";
    EXPECT_FALSE(manager.IsCharacterLocked(CharacterType::Kasimo));

    manager.RestoreState(CharacterState::FromJson(Stored).value());
    EXPECT_FALSE(manager.selectedCharacter); // its skin isn't loaded yet
    EXPECT_TRUE(Start().IsCharacterLocked(CharacterType::Tibbo));
}
