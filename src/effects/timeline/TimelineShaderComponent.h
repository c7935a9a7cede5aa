/*
 * Separates the swapping of a material from the place where it sits: the base class works through
 * three virtual methods, which the subclasses answer for an image and for a renderer. Callers
 * assign the copy, change it through AnimatedMaterial and finally revert.
 */
#pragma once

#include "engine/drawing/Renderer.h"

namespace Engine {
class Image;
}

namespace Brenvik {

/// Lets a timeline animate a private copy of its target's material.
class TimelineShaderComponent : public Engine::Component {
public:
    virtual Engine::SceneObject* TargetObject() const = 0;
    // This and the setter need a target; check TargetObject first.
    virtual Engine::Material* GetBindingMaterial() const = 0;
    virtual void SetBindingMaterial(Engine::Material* material) = 0;

    // Null until AssignAnimatedMaterial has run.
    Engine::Material* AnimatedMaterial() const { return animatedMaterial.get(); }
    Engine::Material* OriginalMaterial();
    /// The target draws with a fresh copy from now on; the copy before it is dropped.
    void AssignAnimatedMaterial();
    // Becomes false once something else sets the target's material.
    bool IsAnimating() const { return GetBindingMaterial() == AnimatedMaterial(); }
    void RevertMaterial() { SetBindingMaterial(OriginalMaterial()); }

    void WhenDestroyed() override;
    static void Register();

private:
    // Owned here and handed to the target as a plain pointer. Reverting doesn't free it.
    std::unique_ptr<Engine::Material> animatedMaterial;
    Engine::Ref<Engine::Material> originalMaterial;
};

class TimelineImageShaderComponent : public TimelineShaderComponent {
public:
    Engine::Ref<Engine::Image> targetImage;

    Engine::SceneObject* TargetObject() const override;
    Engine::Material* GetBindingMaterial() const override;
    void SetBindingMaterial(Engine::Material* material) override;
};

class TimelineRendererShaderComponent : public TimelineShaderComponent {
public:
    Engine::Ref<Engine::Renderer> targetRenderer;

    Engine::SceneObject* TargetObject() const override {
        return targetRenderer ? &targetRenderer->GetObject() : nullptr;
    }
    Engine::Material* GetBindingMaterial() const override { return targetRenderer->SharedMaterial(); }
    void SetBindingMaterial(Engine::Material* material) override { targetRenderer->SetSharedMaterial(material); }
};

}
