/*
 * Gathers what a camera sees into one shared draw list and draws that list into the camera's
 * target or onto the screen. Render does so for one camera; DrawFrame goes through the cameras and
 * then fills the same list once more with what lies on the screen itself. As the list is shared,
 * each use has to be finished before the next Begin. Pictures for others come either from a fresh
 * Render or from a copy of the window's last picture.
 */
#include "engine/drawing/Drawing.h"

#include "engine/base/Log.h"
#include "engine/drawing/Graphics.h"
#include "engine/drawing/Renderer.h"
#include "engine/drawing/ShaderSource.h"
#include "engine/drawing/Window.h"

namespace Engine {
namespace {

// The range comes first, as shifting by a negative or too large count is undefined. With layers 5
// (binary 101), layer 2 gives 5 >> 2 & 1 = 1 and is seen, layer 1 gives 0.
bool IsSeen(const Camera& camera, int layer) { return layer >= 0 && layer < 32 && (camera.layers >> layer & 1); }

void AddRenderers(DrawList& list, const Camera& camera) {
    const auto& all = Renderer::All();
    // An index and a fresh size() at each step stay valid if a Draw makes the list of renderers
    // grow.
    for (size_t i = 0; i < all.size(); ++i) {
        Renderer& renderer = *all[i];
        if (!renderer.IsShown() || !IsSeen(camera, renderer.GetObject().layer)) continue;
        Guarded("drawing", [&] {
            if (list.Sees(renderer.WorldBounds())) renderer.Draw(list);
        });
    }
}

/// Before the list is drawn. What earlier cameras left in the stencil stays: the interface's dim layer spares it.
void Clear(const Camera& camera, const DrawList& list) {
    GLbitfield what = GL_DEPTH_BUFFER_BIT;
    if (camera.clear == Camera::Clear::Nothing) return;
    if (camera.clear == Camera::Clear::Background)
        what |= GL_COLOR_BUFFER_BIT | GL_STENCIL_BUFFER_BIT;
    else if (!list.UsesDepth())
        return; // depth shares its memory with the stencil: it takes long to clear alone
    const Colour colour = camera.background;
    glClearColor(colour.r, colour.g, colour.b, colour.a);
    // glClear obeys the stencil mask, so bits masked off by earlier drawing would survive the
    // clearing.
    glStencilMask(255);
    glClear(what);
}

DrawList& TheDrawList() {
    // Made at first use and never destroyed, so no destructor runs at the end of the program, when
    // the drawing context may be gone.
    static auto& list = *new DrawList;
    return list;
}

}

void Drawing::Render(Camera& camera, const Shader* instead) {
    if (!Window::IsOpen()) return;
    const Texture& target = camera.target ? *camera.target : Window::Screen();
    DrawList& list = TheDrawList();
    list.Begin(&camera, camera.Projection() * camera.WorldToCamera(), camera.CullingMatrix(), target.Width(),
               target.Height());
    // Collecting comes before clearing, because Clear asks the list whether anything in it uses
    // depth.
    AddRenderers(list, camera);
    DrawList::OnCollect().RaiseGuarded("pictures of the interface", list);

    glBindFramebuffer(GL_FRAMEBUFFER, target.FrameBuffer());
    glViewport(0, 0, target.Width(), target.Height());
    Clear(camera, list);
    list.Draw(instead);
    if (camera.target) target.Resolve();
    Window::CountFigures(list.Drawn().drawCalls, list.Drawn().triangles);
}

// By way of the screen, which the next frame paints over anyway: a target with smooth edges would take 18 MB.
void Drawing::TakePicture(Camera& camera, std::unique_ptr<Texture>& picture) {
    if (!Window::IsOpen()) return;
    const Texture& target = camera.target ? *camera.target : Window::Screen();
    const int width = target.Width();
    const int height = target.Height();
    // A picture of the right size is used again, so taking one repeatedly makes no new texture
    // each time.
    if (!picture || picture->Width() != width || picture->Height() != height)
        picture = Texture::Unfilled(width, height);
    // Without the camera's replacementShader, which DrawFrame does pass on.
    Render(camera);
    target.CopyTo(*picture);
}

std::unique_ptr<Texture> Drawing::TakeLastPicture() {
    const Texture* last = Window::LastPicture();
    if (!last) return nullptr;
    auto copy = Texture::Unfilled(last->Width(), last->Height());
    GLuint frame = 0; // the screen's own frame may hold what a camera has drawn since
    glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, frame);
    glFramebufferTexture2D(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, last->Handle(), 0);
    glBindTexture(GL_TEXTURE_2D, copy->Handle());
    // Copies from the framebuffer bound for reading into the texture bound just before, so both
    // bindings have to stand by now.
    glCopyTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, 0, 0, last->Width(), last->Height());
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_A, GL_ONE); // nothing shines through a screen
    // Deleting a bound framebuffer also sets its binding back to 0, so later reads don't meet a
    // deleted one.
    glDeleteFramebuffers(1, &frame);
    return copy;
}

void Drawing::DrawFrame() {
    if (!enabled || !Window::IsOpen()) return;
    Window::BeginPicture();
    const auto& cameras = Camera::All();
    for (size_t i = 0; i < cameras.size(); ++i)
        Guarded("drawing", [&] { Render(*cameras[i], cameras[i]->replacementShader); });

    // What lies on the screen itself counts in pixels from the lower left.
    const Texture& screen = Window::Screen();
    const auto width = static_cast<float>(screen.Width()), height = static_cast<float>(screen.Height());
    // Maps pixels to the range from -1 to 1: at a width of 800, x = 400 becomes 400 * 2 / 800 - 1
    // = 0. Depth is flattened to 0.
    Matrix toScreen(1.0f);
    toScreen[0].x = 2 / width;
    toScreen[1].y = 2 / height;
    toScreen[2].z = 0;
    toScreen[3] = {-1, -1, 0, 1};
    DrawList& list = TheDrawList();
    // No renderers are added in this round; the list gets only what the listeners of OnCollect put
    // in.
    list.Begin(nullptr, toScreen, toScreen, screen.Width(), screen.Height());
    DrawList::OnCollect().RaiseGuarded("pictures of the interface", list);
    if (!list.Empty()) {
        glBindFramebuffer(GL_FRAMEBUFFER, screen.FrameBuffer());
        glViewport(0, 0, screen.Width(), screen.Height());
        list.Draw();
        Window::CountFigures(list.Drawn().drawCalls, list.Drawn().triangles);
    }
    // Ends what BeginPicture began, even when the screen's own list was empty.
    Window::ShowPicture();
}

}
