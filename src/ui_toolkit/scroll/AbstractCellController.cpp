#include "ui_toolkit/scroll/AbstractCellController.h"

#include "engine/interface/Rectangle.h"
#include "engine/registry/Class.h"

namespace Brenvik {

void AbstractCellData::UpdateCellController() {
    if (cellControllerRef) cellControllerRef->UpdateCell();
}

void AbstractCellController::UpdateCell(std::shared_ptr<AbstractCellData> item) {
    data = std::move(item);
    data->cellControllerRef = this;
}

void AbstractCellController::UpdateCell() {
    if (data) UpdateCell(data);
}

void AbstractCellController::Register() {
    Engine::Class<AbstractCellController, Component>("AbstractCellController").StandsOn<Engine::Rectangle>();
}

}
