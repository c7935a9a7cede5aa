/*
 * Runs the news state in a scene loaded on top of the game's, and unloads that scene when no state
 * is left.
 */
#include "news/NewsStateManager.h"

#include "engine/objects/SceneObject.h"
#include "news/screen/NewsUiController.h"

namespace Brenvik::Velmora {

void NewsStateManager::Enter(NewsInteraction& interaction) {
    if (IsActive()) return;
    newsState.newsInteractionRef = &interaction;
    ChangeState(&newsState, this);
}

void NewsStateManager::StartStateChange() {
    stateChanging = true;
    const Engine::Scene& scene = Engine::Scene::Load(LoadLevelName(), true);
    isSceneLoaded = true;
    // The screens get this manager before OnStateChanged announces the new state.
    for (Engine::SceneObject* root : scene.Roots())
        if (auto* screen = root->GetComponent<NewsUiController>()) screen->Init(*this);
    OnStateChanged();
}

void NewsStateManager::ToNullState() {
    // Clearing the flag while reading it allows one unload per load.
    if (std::exchange(isSceneLoaded, false)) Engine::Scene::Unload(LoadLevelName());
}

}
