#include "news/screen/NewsUiController.h"

#include "engine/registry/Class.h"
#include "news/screen/NewsActionButton.h"

namespace Brenvik::Velmora {

void NewsUiController::Init(NewsStateManager& manager) {
    closeButton->RegisterClick(manager, NewsAction::Close);
    closeButton->GetObject().SetActive(false);
}

void NewsUiController::Register() {
    Engine::Class<NewsUiController, Engine::Component>("NewsUiController")
        .Field("CloseButton", &NewsUiController::closeButton);
}

}
