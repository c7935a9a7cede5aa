#include "news/button/ManualNewsButtonHandler.h"

#include "core/assets/TextureLoader.h"
#include "core/threading/SimpleWorker.h"

namespace Brenvik::Velmora {

std::shared_ptr<ManualNewsButtonHandler> ManualNewsButtonHandler::Prepare(std::string buttonImgUrl,
                                                                          std::string buttonEffectId) {
    auto handler = std::make_shared<ManualNewsButtonHandler>();
    handler->buttonImgUrl = std::move(buttonImgUrl);
    handler->buttonEffectId = std::move(buttonEffectId);
    SimpleWorker::RunAsync([handler] { handler->ReadImageData(); });
    return handler;
}

void ManualNewsButtonHandler::ReadImageData() {
    if (auto bytes = Engine::Files::ReadBytes(buttonImgUrl); bytes && TextureLoader::IsImage(*bytes))
        buttonImageData = std::move(*bytes); // a damaged one would leave the button without its sign
    done.store(true, std::memory_order_release);
}

}
