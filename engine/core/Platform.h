#pragma once

#include <string>
#include <vector>

#include "engine/core/Math.h"

namespace tallivar {

// How the game's window is shown. Settings store these numbers, so they must never change.
enum class WindowMode { ExclusiveFullScreen, FullScreenWindow, MaximisedWindow, Windowed };

// The functions that need a real window on a real machine. Only Screen and System use it.
class Platform {
public:
    virtual std::vector<Vec2Int> Resolutions() const = 0;
    virtual Vec2Int DisplaySize() const = 0;
    virtual float Dpi() const = 0;
    virtual Vec2Int Resolution() const = 0;
    virtual void SetResolution(Vec2Int size, WindowMode mode) = 0;
    virtual void KeepAwake(bool awake) = 0;

    virtual std::string Clipboard() const = 0;
    virtual void SetClipboard(const std::string& text) = 0;
    virtual bool OpenAddress(const std::string& address) = 0;

protected:
    ~Platform() = default;
};

}  // namespace tallivar
