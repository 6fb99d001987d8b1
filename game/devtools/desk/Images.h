#pragma once

// Images in memory and in files, for tools. A captured image is stored in one file with a note, which is a line of text:
//   capturing    CaptureScreenshot, CaptureImage
//   converting   TextureToTexture2D, Texture2DToBytes, BytesToTexture2D, ResizedImage
//   with a note  SaveCaptureImageAsyn, LoadCaptureImageAsyn, LoadCaptureAllImageAsyn, LoadWWWImage

#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/app/Snapshot.h"
#include "engine/render/Area.h"

namespace tallivar {

class Camera;
class Texture;

// Both need a display. `CaptureScreenshot` copies a part of the last drawn frame, in pixels from the lower left. `CaptureImage` draws what
// a camera shows, without the interface, at `size` times the screen's size.
Snapshot CaptureScreenshot(const Area& rect);
Snapshot CaptureImage(const Camera& camera, float size);

// Copies a texture from the graphics card to memory, and scales it if a size is given. This also needs a display.
Snapshot TextureToTexture2D(const Texture& texture, std::optional<Vec2Int> size = std::nullopt);

// Convert to and from PNG. Reading throws std::runtime_error if the bytes aren't an image, and ignores any bytes after it.
std::string Texture2DToBytes(const Snapshot& image);
Snapshot BytesToTexture2D(std::string_view bytes);
Snapshot ResizedImage(const Snapshot& image, Vec2Int size);

// A captured image with a note, as stored in a file: a PNG, a line feed, and one line of text.
struct ImageIOEventData {
    std::filesystem::path path;
    std::string data, bytes;
};
using ImageIOEventDataAct = std::function<void(const ImageIOEventData&)>;

// Save and load captured images on another thread. The functions that are passed are called in a later frame, and only after success.
// Saving throws std::invalid_argument if the path has no folder.
Snapshot SaveCaptureImageAsyn(const Camera& camera, const std::filesystem::path& path, std::string extendedData,
                              ImageIOEventDataAct onSaveEnd, float size = 1);
void LoadCaptureImageAsyn(const std::filesystem::path& path, ImageIOEventDataAct onLoadEnd);
void LoadCaptureAllImageAsyn(const std::filesystem::path& directory, const ImageIOEventDataAct& onLoadEnd);
// Loads a file with a captured image, and passes on the image and its note.
void LoadWWWImage(const std::filesystem::path& path, std::function<void(const Snapshot&, const std::string& note)> onLoadEnd);

}  // namespace tallivar
