#pragma once

#include <memory>
#include <optional>

#include "engine/app/FrameBuffer.h"
#include "engine/core/Platform.h"
#include "engine/input/SdlEvents.h"
#include "engine/input/SdlSubsystem.h"

struct SDL_Window;

namespace tallivar {

// SDL's window with its OpenGL ES context. It stays hidden until it has a first picture to show; an offscreen one never does.
class SystemWindow final : public Platform {
public:
    // Throws if there can be none.
    SystemWindow(Vec2Int size, bool offscreen);

    // The picture has the window's pixels, but on a full screen those of the chosen resolution, with black bars if need be.
    Vec2Int PictureSize() const;
    PictureInWindow Layout() const;
    void Show(const FrameBuffer& picture);

    // While it is off, no input method swallows keys. The caret is in the picture's pixels.
    void SetTyping(bool typing, Vec2 caret);

    std::vector<Vec2Int> Resolutions() const override;
    Vec2Int DisplaySize() const override;
    float Dpi() const override;
    void SetResolution(Vec2Int size, WindowMode mode) override;
    void KeepAwake(bool awake) override;
    std::string Clipboard() const override;
    void SetClipboard(const std::string& text) override;
    bool OpenAddress(const std::string& address) override;

private:
    int Display() const;
    Vec2Int SizeInPixels() const;

    std::optional<SdlSubsystem> video_;
    std::unique_ptr<SDL_Window, void (*)(SDL_Window*)> window_;
    std::unique_ptr<void, void (*)(void*)> context_;
    std::optional<Vec2Int> fullScreenResolution_;
    bool shown_ = false;
    std::optional<Vec2> caret_;
};

}  // namespace tallivar
