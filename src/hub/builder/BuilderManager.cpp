#include "hub/builder/BuilderManager.h"

#include "engine/registry/Class.h"
#include "hub/builder/BuilderData.h"
#include "setpieces/boss/BossData.h"

namespace Brenvik::Velmora {

void BuilderManager::Init() { stateLogic.InitWithMetaData(*data); }

BossData* BuilderManager::CurrentBossData() const { return data->TryGetBossDataForWorld(CurrentWorldIndex()); }

bool BuilderManager::IsBossFightAvailable() const {
    const BossData* boss = CurrentBossData();
    return boss && boss->HasBossFight() && !stateLogic.State().isBossDefeated;
}

bool BuilderManager::AllBossesDefeated() const {
    const bool inLastWorld = CurrentWorldIndex() + 1 == stateLogic.WorldsCount();
    return inLastWorld && stateLogic.State().isBossDefeated && !stateLogic.MustUnlockWorld();
}

void BuilderManager::RestoreState(const Model::BuilderState& backendState) {
    stateLogic.RestoreState(backendState);
    if (stateLogic.CanUnlockNewWorld()) stateLogic.FinishWorld();
}

void BuilderManager::Register() {
    Engine::Class<BuilderManager, Engine::Component>("BuilderManager").Field("Data", &BuilderManager::data);
}

}
