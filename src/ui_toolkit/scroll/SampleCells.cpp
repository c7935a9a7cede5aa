#include "ui_toolkit/scroll/SampleCells.h"

#include "engine/registry/Class.h"

namespace Brenvik {

using namespace Engine;

void SampleCell::UpdateCell(std::shared_ptr<AbstractCellData> item) {
    AbstractCellController::UpdateCell(std::move(item));
    image->SetSprite(static_cast<Data&>(*data).picture);
}

void SampleCells::WhenStarted() {
    const Ref view(GetComponent<AbstractScrollViewController>());
    view->Clear();
    for (const auto& picture : pictures) {
        auto item = std::make_shared<SampleCell::Data>();
        item->picture = picture;
        view->Add(item);
    }
    view->RefreshView();
}

void SampleCells::Register() {
    Class<SampleCell, AbstractCellController>("SampleCell").Field("image", &SampleCell::image);
    Class<SampleCells, Component>("SampleCells").Field("pictures", &SampleCells::pictures);
}

}
