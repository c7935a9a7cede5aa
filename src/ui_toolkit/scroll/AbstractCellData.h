#pragma once

#include "engine/objects/Callbacks.h"
#include "engine/registry/Registry.h"

namespace Brenvik {

class AbstractCellController;

/// One item of a scroll view. The screen that fills the view shares it with the view.
class AbstractCellData {
public:
    virtual ~AbstractCellData() = default;

    Engine::Ref<AbstractCellController> cellControllerRef; // none while the item is off the screen
    Engine::Callback<AbstractCellData&> onSpawn, onDespawn;

    /// The registered class of the controller that shows it. The view needs a template of that class.
    virtual const Engine::Type& CellControllerType() const = 0;
    /// Shows the item again if it is on the screen.
    void UpdateCellController();
};

/// An item that a `Controller` shows: `struct RowData : CellDataOf<RowController> { std::string title; };`
template <class Controller> class CellDataOf : public AbstractCellData {
public:
    const Engine::Type& CellControllerType() const override {
        const Engine::Type* type = Engine::FindType(typeid(Controller));
        if (!type) throw Engine::InvalidOperationError("the class of a cell controller has to be registered");
        return *type;
    }
};

}
