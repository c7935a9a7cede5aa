#include "engine/drawing/Window.h"

#include <SDL2/SDL.h>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/drawing/Graphics.h"
#include "engine/drawing/Picture.h"
#include "engine/drawing/Texture.h"
#include "engine/frame/Frame.h"
#include "engine/input/WindowInput.h"
#include "engine/storage/Files.h"
#include "engine/time/Clock.h"

namespace Engine::Window {
namespace {

struct OpenWindow {
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    Settings settings;
    std::unique_ptr<Texture> screen; // everything is drawn here, then shown
    int left = 0, fullWidth = 0;     // where the picture stands in the window, and the window's width, in pixels
    Figures figures, counting;
    GLsync lastPicture = nullptr;
    int64_t shownFrame = -1; // whose picture `screen` holds
    bool hasKeys = true;
};
OpenWindow& TheWindow() {
    static auto& window = *new OpenWindow;
    return window;
}

[[noreturn]] void Fail(const char* what) {
    const std::string reason = SDL_GetError();
    const char* advice = IsHeadless() ? "" : ": use --headless to play without a window";
    Close();
    throw InvalidOperationError(std::string(what) + " (" + reason + ")" + advice);
}

/// Fine displays have several pixels where others have one. Only X11 leaves it to us to make windows larger there.
int FinenessOfDisplay() {
    constexpr float Ordinary = 96; // dots per inch
    float dots = 0;
    const bool isCounted = std::string_view(SDL_GetCurrentVideoDriver()) != "x11";
    if (isCounted || SDL_GetDisplayDPI(0, &dots, nullptr, nullptr) != 0) return 1;
    return std::clamp(static_cast<int>(dots / Ordinary), 1, 4);
}

/// Phones are taller than most desks' displays: a window that doesn't fit is smaller, in the same shape. Gives back
/// where it stands, beside panels and with its title in sight.
SDL_Point FitDisplay(Settings& settings) {
    constexpr int TitleBar = 40;
    SDL_Rect room{};
    if (SDL_GetDisplayUsableBounds(0, &room) != 0 || room.w <= 0 || room.h <= TitleBar)
        return {SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED};
    room.h -= TitleBar;
    const double scale =
        std::min({static_cast<double>(room.w) / settings.width, static_cast<double>(room.h) / settings.height,
                  static_cast<double>(FinenessOfDisplay())});
    settings.width = std::max(static_cast<int>(settings.width * scale), 1);
    settings.height = std::max(static_cast<int>(settings.height * scale), 1);
    return {room.x + (room.w - settings.width) / 2, room.y + (room.h - settings.height) / 2};
}

/// After opening, and whenever the window has another size.
void TakeSize() {
    OpenWindow& open = TheWindow();
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(open.window, &width, &height);
    width = std::clamp(width, 1, Texture::LargestSide);
    height = std::clamp(height, 1, Texture::LargestSide);
    open.fullWidth = width;
    if (open.settings.widest > 0)
        width = std::clamp(static_cast<int>(static_cast<float>(height) * open.settings.widest), 1, width);
    open.left = (open.fullWidth - width) / 2;
    if (open.screen && open.screen->Width() == width && open.screen->Height() == height) return;
    open.screen = Texture::Target(width, height, open.settings.samples);
    open.shownFrame = -1;
    open.settings.width = width;
    open.settings.height = height;

    DeviceFacts::Facts facts = DeviceFacts::Get();
    facts.width = width;
    facts.height = height;
    float dots = 0;
    if (!open.settings.headless &&
        SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(open.window), &dots, nullptr, nullptr) == 0)
        facts.dotsPerInch = dots;
    facts.graphicsName = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &facts.largestTexture);
    DeviceFacts::Set(facts);
}

}

void Open(const Settings& settings) {
    OpenWindow& open = TheWindow();
    if (open.window) return Resize(settings.width, settings.height);
    open.settings = settings;
    open.hasKeys = true;

    if (settings.headless) SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    // Fingers and mouse are told apart: neither plays the other.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_ORIENTATIONS, "Portrait");
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1"); // see KeepAwake
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) Fail("there is no display");
    // Rather than fail, SDL draws where nobody sees it.
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    if (!settings.headless && !SDL_GetHint(SDL_HINT_VIDEODRIVER) && (driver == "offscreen" || driver == "dummy")) {
        SDL_SetError("no window system answers");
        Fail("there is no display");
    }
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0); // the window only gets finished pictures
    // Drivers leak when they are unloaded, so this one stays for the next window.
    static const bool loaded = SDL_GL_LoadLibrary(nullptr) == 0;
    if (!loaded) Fail("there is no OpenGL ES");
    Uint32 flags = SDL_WINDOW_OPENGL;
    if (!settings.headless) flags |= SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    const SDL_Point place = settings.headless ? SDL_Point{} : FitDisplay(open.settings);
    open.window =
        SDL_CreateWindow(settings.title.c_str(), place.x, place.y, open.settings.width, open.settings.height, flags);
    if (!open.window) Fail("no window can be opened");
    if (!settings.headless) SDL_SetWindowMinimumSize(open.window, 135, 240); // smaller, drawings would vanish
    open.context = SDL_GL_CreateContext(open.window);
    if (!open.context) Fail("there is no OpenGL ES 3.0");
    SDL_GL_SetSwapInterval(settings.headless ? 0 : 1);
    Graphics::ContextOpened();
    TakeSize();
}

void Close() {
    OpenWindow& open = TheWindow();
    open.screen.reset();
    if (open.lastPicture) glDeleteSync(open.lastPicture);
    open.lastPicture = nullptr;
    Graphics::ContextClosed();
    if (open.context) SDL_GL_DeleteContext(open.context);
    if (open.window) SDL_DestroyWindow(open.window);
    open.context = nullptr;
    open.window = nullptr;
}

bool IsOpen() { return TheWindow().context; }
bool IsHeadless() { return TheWindow().settings.headless; }
int Width() { return TheWindow().settings.width; }
int Height() { return TheWindow().settings.height; }

void Resize(int width, int height) {
    OpenWindow& open = TheWindow();
    if (!open.window) {
        open.settings.width = width;
        open.settings.height = height;
        return;
    }
    SDL_SetWindowSize(open.window, width, height);
    TakeSize();
}

void Minimise() {
    if (TheWindow().window) SDL_MinimizeWindow(TheWindow().window);
}

bool HasKeys() { return TheWindow().hasKeys; }

void SetIcon(Picture picture) {
    const size_t row = static_cast<size_t>(picture.width) * 4;
    for (size_t low = 0, high = picture.pixels.size(); low + row < high; low += row, high -= row)
        std::swap_ranges(picture.pixels.begin() + static_cast<std::ptrdiff_t>(low),
                         picture.pixels.begin() + static_cast<std::ptrdiff_t>(low + row),
                         picture.pixels.begin() + static_cast<std::ptrdiff_t>(high - row));
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(picture.pixels.data(), picture.width, picture.height, 32,
                                                              static_cast<int>(row), SDL_PIXELFORMAT_RGBA32);
    if (surface && TheWindow().window) SDL_SetWindowIcon(TheWindow().window, surface);
    SDL_FreeSurface(surface);
}

bool SaveScreenshot(const std::string& file) {
    if (!IsOpen()) {
        Log::Error("no screenshot without a window: " + file);
        return false;
    }
    Screen().Resolve();
    Picture picture{Width(), Height(), Screen().ReadPixels()};
    for (size_t alpha = 3; alpha < picture.pixels.size(); alpha += 4)
        picture.pixels[alpha] = 255; // nothing shines through a screen
    return Files::Write(file, EncodePng(picture));
}

Figures LastFrame() { return TheWindow().figures; }

Texture* LastPicture() {
    const OpenWindow& open = TheWindow();
    const bool isDrawnOver = open.settings.samples < 2; // otherwise it stays until the new picture is shown
    if (isDrawnOver || open.shownFrame < Clock::FrameCount() - 1) return nullptr;
    glBindTexture(GL_TEXTURE_2D, open.screen->Handle());
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_A, GL_ONE); // nothing shines through a screen
    return open.screen.get();
}

void CollectEvents() {
    SDL_Event event;
    while (IsOpen() && SDL_PollEvent(&event)) {
        switch (event.type) {
        case SDL_QUIT:
            Frame::RequestQuit();
            break;
        case SDL_APP_LOWMEMORY:
            Frame::TellMemoryIsLow();
            break;
        case SDL_APP_WILLENTERBACKGROUND:
            Frame::PauseApp(true);
            break;
        case SDL_APP_DIDENTERFOREGROUND:
            Frame::PauseApp(false);
            break;
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) TakeSize();
            if (event.window.event == SDL_WINDOWEVENT_MINIMIZED || event.window.event == SDL_WINDOWEVENT_HIDDEN)
                Frame::PauseApp(true);
            if (event.window.event == SDL_WINDOWEVENT_RESTORED || event.window.event == SDL_WINDOWEVENT_SHOWN)
                Frame::PauseApp(false);
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) TheWindow().hasKeys = false;
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) TheWindow().hasKeys = true;
            break;
        default:
            break;
        }
        const OpenWindow& open = TheWindow();
        int windowWidth = 1, windowHeight = 1;
        SDL_GetWindowSize(open.window, &windowWidth, &windowHeight);
        WindowInput::Take(event, {open.fullWidth, Height()},
                          static_cast<float>(open.fullWidth) / static_cast<float>(std::max(windowWidth, 1)),
                          static_cast<float>(open.left));
    }
}

Texture& Screen() { return *TheWindow().screen; }
void BeginPicture() { TheWindow().counting = {}; }

void CountFigures(int drawCalls, int triangles) {
    Figures& counting = TheWindow().counting;
    counting.drawCalls += drawCalls;
    counting.triangles += triangles;
}

void ShowPicture() {
    OpenWindow& open = TheWindow();
    open.figures = open.counting;
    open.shownFrame = Clock::FrameCount();
    // Several samples a pixel can't go straight to a window: its colours may be stored in another way.
    Screen().Resolve();
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    if (open.fullWidth > Width()) {
        glClearColor(0, 0, 0, 1);
        glClear(GL_COLOR_BUFFER_BIT);
    }
    glBlitFramebuffer(0, 0, Width(), Height(), open.left, 0, open.left + Width(), Height(), GL_COLOR_BUFFER_BIT,
                      GL_NEAREST);
    if (open.settings.headless) return glFinish();
    const Uint64 before = SDL_GetPerformanceCounter();
    SDL_GL_SwapWindow(open.window);
    open.figures.waited = static_cast<double>(SDL_GetPerformanceCounter() - before) * 1000 /
                          static_cast<double>(SDL_GetPerformanceFrequency());
    // At most one picture is under way: more would show touches late, and come in bursts.
    if (open.lastPicture) {
        glClientWaitSync(open.lastPicture, GL_SYNC_FLUSH_COMMANDS_BIT, 1'000'000'000);
        glDeleteSync(open.lastPicture);
    }
    open.lastPicture = glFenceSync(GL_SYNC_GPU_COMMANDS_COMPLETE, 0);
}

}
