#pragma once

// Pictures in memory and in files, for tools:
//   taking       CaptureScreenshot, CaptureImage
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

// Both need a display. The first cuts a piece, in pixels from the lower left, out of the frame that was drawn last; the second draws
// what one camera sees, without the interface, at `size` times the screen's size.
Snapshot CaptureScreenshot(const Area& rect);
Snapshot CaptureImage(const Camera& camera, float size);

// Out of the graphics card's memory, if so wished in another size. Needs a display too.
Snapshot TextureToTexture2D(const Texture& texture, std::optional<Vec2Int> size = std::nullopt);

// As PNG. Reading throws std::runtime_error for bytes that are no picture, and ignores what follows one.
std::string Texture2DToBytes(const Snapshot& image);
Snapshot BytesToTexture2D(std::string_view bytes);
Snapshot ResizedImage(const Snapshot& image, Vec2Int size);

// A captured picture's file is a PNG, a line feed, and one line of text.
struct ImageIOEventData {
    std::filesystem::path path;
    std::string data, bytes;
};
using ImageIOEventDataAct = std::function<void(const ImageIOEventData&)>;

// The disk is left to a worker thread; listeners are called in a later frame, and only if all went well.
// Saving throws std::invalid_argument for a path without a folder.
Snapshot SaveCaptureImageAsyn(const Camera& camera, const std::filesystem::path& path, std::string extendedData,
                              ImageIOEventDataAct onSaveEnd, float size = 1);
void LoadCaptureImageAsyn(const std::filesystem::path& path, ImageIOEventDataAct onLoadEnd);
void LoadCaptureAllImageAsyn(const std::filesystem::path& directory, const ImageIOEventDataAct& onLoadEnd);
// The same file as a picture and its note.
void LoadWWWImage(const std::filesystem::path& path, std::function<void(const Snapshot&, const std::string& note)> onLoadEnd);

}  // namespace tallivar
