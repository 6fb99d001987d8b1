#include "engine/app/SystemWindow.h"

#include <SDL.h>
#include <epoxy/egl.h>
#include <epoxy/gl.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <string_view>

#include "engine/core/text/Format.h"

namespace tallivar {
namespace {

constexpr Vec2Int smallestWindow{640, 360};
constexpr float titleBarShare = 0.05f;

constexpr std::string_view noDriver =
    "No graphics driver with OpenGL ES 3.0 is found ({0}).\n"
    "Install the driver of your graphics card: on Debian libgl1-mesa-dri, or nvidia-driver for newer cards by NVIDIA.\n"
    "Or set LIBGL_ALWAYS_SOFTWARE=1 to play without it, but more slowly.";

Vec2 LargestWithin(Vec2 shape, Vec2 room) { return shape * std::min(room.x / shape.x, room.y / shape.y); }

// For each function that it looks up, libepoxy checks whether the desktop's GL library is loaded, and if not, searches all library folders.
// Loading the library here avoids that. Without such a library nothing changes.
void SpareLibrarySearches() { [[maybe_unused]] static void* const loadedForGood = SDL_LoadObject("libGL.so.1"); }

// Xlib ends the program at any error, even at one after which SDL would try another way to draw.
void SurviveXErrors() {
    using Handler = int (*)(void* display, void* error);
    static void* const xlib = SDL_LoadObject("libX11.so.6");
    const auto setHandler = reinterpret_cast<Handler (*)(Handler)>(xlib ? SDL_LoadFunction(xlib, "XSetErrorHandler") : nullptr);
    if (setHandler) setHandler([](void*, void*) { return 0; });
}

// If SDL reaches no display, it chooses a driver that shows nothing, and the game would run unseen.
void ExpectDisplay() {
    const char* const wanted = SDL_GetHint(SDL_HINT_VIDEODRIVER);
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    if ((wanted && *wanted) || (driver != "offscreen" && driver != "dummy")) return;
    throw std::runtime_error("No display can be reached. DISPLAY or WAYLAND_DISPLAY must name one.");
}

}  // namespace

SystemWindow::SystemWindow(Vec2Int size, bool offscreen) : window_(nullptr, SDL_DestroyWindow), context_(nullptr, SDL_GL_DeleteContext) {
    if (offscreen) SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    // Otherwise SDL would create a click for each tap and a tap for each click.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
    SurviveXErrors();

    if (offscreen) size = smallestWindow;
    if (!Open(size)) {
        // An X server without GLX may still work with EGL.
        SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1");
        if (!Open(size)) throw std::runtime_error(Format(noDriver, SDL_GetError()));
    }
    SpareLibrarySearches();
    AskEglForResets();
    tellsOfResets_ = epoxy_has_gl_extension("GL_KHR_robustness");

    SDL_SetWindowMinimumSize(window_.get(), std::min(size.x, smallestWindow.x), std::min(size.y, smallestWindow.y));
    SDL_GL_SetSwapInterval(1);
    SDL_StopTextInput();
}

bool SystemWindow::Open(Vec2Int size) {
    window_.reset();
    video_.reset();
    video_.emplace(SDL_INIT_VIDEO, "No display can be reached");
    ExpectDisplay();

    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    for (SDL_GLattr channel : {SDL_GL_RED_SIZE, SDL_GL_GREEN_SIZE, SDL_GL_BLUE_SIZE}) SDL_GL_SetAttribute(channel, 8);

    constexpr Uint32 flags = SDL_WINDOW_OPENGL | SDL_WINDOW_HIDDEN | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    window_.reset(SDL_CreateWindow("Tallivar", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y, flags));
    // Not every driver can tell of resets.
    for (const int onReset : {SDL_GL_CONTEXT_RESET_LOSE_CONTEXT, SDL_GL_CONTEXT_RESET_NO_NOTIFICATION}) {
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_RESET_NOTIFICATION, onReset);
        if (window_ && !context_) context_.reset(SDL_GL_CreateContext(window_.get()));
    }
    return context_ != nullptr;
}

// SDL asks GLX to tell of resets, but not EGL. There, a context that is told of them replaces SDL's, which is an EGL context as well.
void SystemWindow::AskEglForResets() {
    if (!epoxy_has_egl() || eglGetCurrentContext() != context_.get()) return;
    const EGLDisplay display = eglGetCurrentDisplay();
    if (!epoxy_has_egl_extension(display, "EGL_EXT_create_context_robustness")) return;

    EGLint same[] = {EGL_CONFIG_ID, 0, EGL_NONE}, count = 0;
    EGLConfig config = nullptr;
    eglQueryContext(display, context_.get(), EGL_CONFIG_ID, &same[1]);
    eglChooseConfig(display, same, &config, 1, &count);

    constexpr EGLint wishes[] = {EGL_CONTEXT_CLIENT_VERSION, 3, EGL_CONTEXT_OPENGL_RESET_NOTIFICATION_STRATEGY_EXT,
                                 EGL_LOSE_CONTEXT_ON_RESET_EXT, EGL_NONE};
    decltype(context_) own(eglCreateContext(display, config, EGL_NO_CONTEXT, wishes), SDL_GL_DeleteContext);
    if (own && SDL_GL_MakeCurrent(window_.get(), own.get()) == 0) context_.swap(own);
}

bool SystemWindow::WasCardReset() const { return tellsOfResets_ && glGetGraphicsResetStatusKHR() != GL_NO_ERROR; }

int SystemWindow::Display() const { return std::max(SDL_GetWindowDisplayIndex(window_.get()), 0); }

Vec2Int SystemWindow::SizeInPixels() const {
    Vec2Int size;
    SDL_GL_GetDrawableSize(window_.get(), &size.x, &size.y);
    return glm::max(size, 1);
}

Vec2Int SystemWindow::PictureSize() const { return fullScreenResolution_.value_or(SizeInPixels()); }

PictureInWindow SystemWindow::Layout() const {
    Vec2Int points;
    SDL_GetWindowSize(window_.get(), &points.x, &points.y);
    const Vec2 room = glm::max(points, 1), pixels = PictureSize();
    const Vec2 size = LargestWithin(pixels, room);
    return {room, (room - size) / 2.f, size, pixels};
}

void SystemWindow::Show(const FrameBuffer& picture) {
    if (!std::exchange(shown_, true)) SDL_ShowWindow(window_.get());
    const Vec2Int room = SizeInPixels();
    const Vec2Int size = glm::round(LargestWithin(PictureSize(), room));
    picture.CopyToWindow((room - size) / 2, size);
    SDL_GL_SwapWindow(window_.get());
}

void SystemWindow::SetTyping(bool typing, Vec2 caret) {
    if (typing && caret_ != caret) {
        const Vec2Int place = Layout().ToWindow(caret);
        const SDL_Rect beside{place.x, place.y, 1, 1};
        SDL_SetTextInputRect(&beside);
    }
    if (typing && !caret_) SDL_StartTextInput();
    if (!typing && caret_) SDL_StopTextInput();
    caret_ = typing ? std::optional(caret) : std::nullopt;
}

std::vector<Vec2Int> SystemWindow::Resolutions() const {
    std::vector<Vec2Int> sizes;
    // SDL lists the largest mode first, and each size once for every refresh rate.
    for (int index = SDL_GetNumDisplayModes(Display()) - 1; index >= 0; --index) {
        SDL_DisplayMode mode;
        if (SDL_GetDisplayMode(Display(), index, &mode) != 0) continue;
        if (mode.w >= smallestWindow.x && mode.h >= smallestWindow.y) sizes.emplace_back(mode.w, mode.h);
    }
    sizes.erase(std::unique(sizes.begin(), sizes.end()), sizes.end());
    return sizes;
}

Vec2Int SystemWindow::DisplaySize() const {
    SDL_DisplayMode mode;
    return SDL_GetDesktopDisplayMode(Display(), &mode) == 0 ? Vec2Int(mode.w, mode.h) : SizeInPixels();
}

float SystemWindow::Dpi() const {
    float dpi = 0;
    return SDL_GetDisplayDPI(Display(), &dpi, nullptr, nullptr) == 0 ? dpi : 0;
}

// The system tells how high the title bar is only after the window is visible, so it is estimated.
Vec2Int SystemWindow::RoomForWindow() const {
    SDL_Rect free;
    if (SDL_GetDisplayUsableBounds(Display(), &free) != 0) return DisplaySize();
    return {free.w, std::lround(free.h * (1 - titleBarShare))};
}

Vec2Int SystemWindow::Resolution() const {
    const bool isMaximised = SDL_GetWindowFlags(window_.get()) & SDL_WINDOW_MAXIMIZED;
    return isMaximised && tooLarge_ ? *tooLarge_ : PictureSize();
}

// The display's own mode is never changed, even for the exclusive full screen: scaling our picture is as fast, and survives a crash.
void SystemWindow::SetResolution(Vec2Int size, WindowMode mode) {
    SDL_Window* window = window_.get();
    const bool fullScreen = mode == WindowMode::ExclusiveFullScreen || mode == WindowMode::FullScreenWindow;
    const Vec2Int fitting = glm::min(size, RoomForWindow());
    const bool isTooLarge = mode == WindowMode::Windowed && fitting != size;
    fullScreenResolution_ = fullScreen ? std::optional(size) : std::nullopt;
    tooLarge_ = isTooLarge ? std::optional(size) : std::nullopt;
    SDL_SetWindowFullscreen(window, fullScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);

    if (mode == WindowMode::Windowed) {
        const int centred = SDL_WINDOWPOS_CENTERED_DISPLAY(Display());
        SDL_RestoreWindow(window);
        SDL_SetWindowSize(window, fitting.x, fitting.y);
        SDL_SetWindowPosition(window, centred, centred);
    }
    // Maximised, a window fits exactly between the system's bars.
    if (mode == WindowMode::MaximisedWindow || isTooLarge) SDL_MaximizeWindow(window);
}

void SystemWindow::KeepAwake(bool awake) { awake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver(); }

std::string SystemWindow::Clipboard() const {
    const std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), SDL_free);
    return text ? text.get() : "";
}

void SystemWindow::SetClipboard(const std::string& text) { SDL_SetClipboardText(text.c_str()); }

bool SystemWindow::OpenAddress(const std::string& address) { return SDL_OpenURL(address.c_str()) == 0; }

}  // namespace tallivar
