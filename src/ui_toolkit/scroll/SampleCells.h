#pragma once

#include "engine/interface/Image.h"
#include "ui_toolkit/scroll/AbstractScrollViewController.h"

namespace Brenvik {

/// The smallest use of a scroll view, for the samples: a cell that shows a picture.
class SampleCell : public AbstractCellController {
public:
    struct Data : CellDataOf<SampleCell> {
        Engine::Ref<Engine::Sprite> picture;
    };

    Engine::Ref<Engine::Image> image;
    void UpdateCell(std::shared_ptr<AbstractCellData> item) override;
};

/// Fills the scroll view beside it with one such cell for each picture.
class SampleCells : public Engine::Component {
public:
    Engine::List<Engine::Ref<Engine::Sprite>> pictures;
    void WhenStarted() override;

    static void Register();
};

}
