#pragma once

#include <memory>
#include <vector>

#include "engine/drawing/Material.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Component.h"
#include "engine/objects/List.h"

namespace Engine {

class DrawList;

/// What puts a scene object on the screen. Three ways to vary its look: the shared material (all who use it change), an
/// own copy (made when the own material is first read), and values of this renderer alone.
class Renderer : public Component {
public:
    ~Renderer() override;

    bool IsShown() const { return shown; } // beside the component's own flag
    void SetShown(bool value) { shown = value; }
    int sortingOrder = 0;

    Material* SharedMaterial() const;           // the first one, or none
    void SetSharedMaterial(Material* material); // in place of the first one
    const List<Ref<Material>>& SharedMaterials() const { return materials; }
    /// More materials than sub-meshes draw the last sub-mesh again, in list order.
    void SetSharedMaterials(List<Ref<Material>> value);
    /// The renderer draws with the copies from now on, so they are its shared ones too, and destroys them at its own
    /// end. Whoever puts others in their place destroys them.
    Material& OwnMaterial(size_t index = 0);
    const List<Ref<Material>>& OwnMaterials();
    void SetMaterial(Material* material) { SetSharedMaterial(material); }

    const ShaderValues& Values() const { return values; } // read, change, write back: the others survive
    ShaderValues& Values() { return values; }
    void SetValues(const ShaderValues& value) { values = value; }

    virtual Bounds WorldBounds() const = 0;
    /// Hands what it shows to what a camera sees.
    virtual void Draw(DrawList& list) = 0;

    /// All that are active and enabled.
    static const std::vector<Renderer*>& All();

    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;

protected:
    friend void RegisterDrawing();
    bool shown = true;
    List<Ref<Material>> materials;
    ShaderValues values;

private:
    size_t place = 0; // among all
};

}
