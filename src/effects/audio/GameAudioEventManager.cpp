#include "effects/audio/GameAudioEventManager.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

// Not built yet: it waits for the music machine.
void GameAudioEventManager::Init() {}
void GameAudioEventManager::OnAppResume() {}

void GameAudioEventManager::Register() {
    Engine::Enumeration<MusicState>("MusicState", {{"Ignore", MusicState::Ignore},
                                                   {"None", MusicState::None},
                                                   {"Hub", MusicState::Hub},
                                                   {"BuilderBad", MusicState::BuilderBad},
                                                   {"BuilderGood", MusicState::BuilderGood},
                                                   {"Run", MusicState::Run},
                                                   {"Outro", MusicState::Outro},
                                                   {"StopAll", MusicState::StopAll},
                                                   {"Rooftop", MusicState::Rooftop},
                                                   {"BossMusic", MusicState::BossMusic},
                                                   {"BossQte", MusicState::BossQte},
                                                   {"BossWin", MusicState::BossWin},
                                                   {"Portal", MusicState::Portal},
                                                   {"HubIntro", MusicState::HubIntro},
                                                   {"Go", MusicState::Go},
                                                   {"GoIntro", MusicState::GoIntro},
                                                   {"Gadget", MusicState::Gadget}});
    Engine::RecordClass<MusicBuilderTypeData>("MusicBuilderTypeData")
        .Field("RuinedWorldAudio", &MusicBuilderTypeData::ruinedWorldAudio)
        .Field("CompletedWorldAudio", &MusicBuilderTypeData::completedWorldAudio);
    Engine::RecordClass<MusicWorldTypeData>("MusicWorldTypeData")
        .Field("IntroAudio", &MusicWorldTypeData::introAudio)
        .Field("RunnerAudio", &MusicWorldTypeData::runnerAudio)
        .Field("RooftopIntroAudio", &MusicWorldTypeData::rooftopIntroAudio)
        .Field("RooftopRunnerAudio", &MusicWorldTypeData::rooftopRunnerAudio)
        .Field("RooftopAdditionalRunnerAudio", &MusicWorldTypeData::rooftopAdditionalRunnerAudio);
    Engine::Class<GameAudioEventManager, Component>("GameAudioEventManager");
}

}
