#pragma once

#include <memory>
#include <optional>

#include "engine/app/FrameBuffer.h"
#include "engine/core/Platform.h"
#include "engine/input/SdlEvents.h"
#include "engine/input/SdlSubsystem.h"

struct SDL_Window;

namespace tallivar {

// An SDL window with an OpenGL ES context. It stays hidden until it has a first picture to show. An offscreen window is never shown.
class SystemWindow final : public Platform {
public:
    // Creates a window of this size. Throws if that fails.
    SystemWindow(Vec2Int size, bool offscreen);

    // The size in pixels at which the game is drawn. It is that of the window. On a full screen it is the chosen resolution, with black
    // bars if necessary.
    Vec2Int PictureSize() const;
    PictureInWindow Layout() const;
    void Show(const FrameBuffer& picture);
    // Whether the graphics driver has reset the card. All textures are gone then, and the window stays black.
    bool WasCardReset() const;

    // Switches text input on or off. While it is off, no input method intercepts keys. An input method shows its window beside the caret,
    // whose position is in pixels from the lower left of the game's picture.
    void SetTyping(bool typing, Vec2 caret);

    std::vector<Vec2Int> Resolutions() const override;
    Vec2Int DisplaySize() const override;
    float Dpi() const override;
    Vec2Int Resolution() const override;
    void SetResolution(Vec2Int size, WindowMode mode) override;
    void KeepAwake(bool awake) override;
    std::string Clipboard() const override;
    void SetClipboard(const std::string& text) override;
    bool OpenAddress(const std::string& address) override;

private:
    // Returns false if there is no driver for it.
    bool Open(Vec2Int size);
    void AskEglForResets();
    int Display() const;
    Vec2Int SizeInPixels() const;
    Vec2Int RoomForWindow() const;

    std::optional<SdlSubsystem> video_;
    std::unique_ptr<SDL_Window, void (*)(SDL_Window*)> window_;
    std::unique_ptr<void, void (*)(void*)> context_;
    // Set while the picture has another size than the window, and while the window is maximised because it would be too large.
    std::optional<Vec2Int> fullScreenResolution_, tooLarge_;
    bool tellsOfResets_ = false, shown_ = false;
    std::optional<Vec2> caret_;
};

}  // namespace tallivar
