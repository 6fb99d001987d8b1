/*
 * Takes pictures from the screen, a camera or a texture as RGBA snapshots, converts them to and
 * from PNG, and stores them with a note. Functions that read from the graphics card first go
 * through `CurrentTarget`, which throws if nothing can be drawn. Saving draws and encodes at once
 * and leaves only the writing to `ThreadUtils`. Loading reads the bytes there, and splits off the
 * note in the function that runs afterwards.
 */
#include "game/devtools/desk/Images.h"

#include <stb_image.h>
#include <stb_image_resize.h>
#include <stb_image_write.h>

#include <fstream>
#include <sstream>

#include "engine/app/FrameBuffer.h"
#include "engine/core/Log.h"
#include "engine/core/Screen.h"
#include "engine/render/stage/Culling.h"
#include "engine/render/stage/StagePainter.h"
#include "game/common/data/Files.h"
#include "game/common/text/Substrings.h"
#include "game/devtools/desk/ThreadUtils.h"

namespace tallivar {
namespace {

constexpr int channels = 4;

// The cast comes first, so that the whole product is calculated as size_t and a large picture
// doesn't overflow an int.
size_t ByteCount(Vec2Int size) { return static_cast<size_t>(size.x) * size.y * channels; }

DrawTarget CurrentTarget() {
    if (!The<Screen>().CanDraw()) throw std::logic_error("There is no display to take a picture of");
    return DrawTarget::Current();
}

}  // namespace

Snapshot CaptureScreenshot(const Area& rect) { return FrameBuffer::Read(CurrentTarget().frameBuffer, rect.min, rect.Size()); }

Snapshot CaptureImage(const Camera& camera, float size) {
    // Remembered because `paper` becomes the target below. `before.Use()` restores it, or later
    // drawing would go to the wrong place.
    const DrawTarget before = CurrentTarget();
    FrameBuffer paper;
    // On a screen of 1920 x 1080, a `size` of 0.5 gives a picture of 960 x 540.
    paper.Begin(Vec2(The<Screen>().Size()) * size);
    The<Culling>().Look();
    The<StagePainter>().Paint(&camera);
    Snapshot image = paper.Read();
    before.Use();
    return image;
}

Snapshot TextureToTexture2D(const Texture& texture, std::optional<Vec2Int> size) {
    // Called only for its check, which throws if there is no display. The result isn't needed.
    CurrentTarget();
    texture.Bind(0);
    const Snapshot image = FrameBuffer::ReadBoundTexture(texture.Size());
    return size ? ResizedImage(image, *size) : image;
}

std::string Texture2DToBytes(const Snapshot& image) {
    std::string bytes;
    // stb calls this for each piece of the PNG and passes on `&bytes` as `text`. It can't capture
    // anything, as stb takes a plain function pointer.
    const auto append = [](void* text, void* piece, int length) {
        static_cast<std::string*>(text)->append(static_cast<char*>(piece), length);
    };
    // The last 0 is the stride: the rows follow each other without gaps.
    stbi_write_png_to_func(append, &bytes, image.size.x, image.size.y, channels, image.bytes.data(), 0);
    return bytes;
}

Snapshot BytesToTexture2D(std::string_view bytes) {
    Vec2Int size;
    // stb owns the format of this memory, so it is freed by `stbi_image_free`, also if the copy
    // below throws. Passing `channels` makes stb return four bytes per pixel even if the file has
    // fewer.
    const std::unique_ptr<stbi_uc, void (*)(void*)> pixels(
        stbi_load_from_memory(reinterpret_cast<const stbi_uc*>(bytes.data()), static_cast<int>(bytes.size()), &size.x, &size.y, nullptr,
                              channels),
        stbi_image_free);
    if (!pixels) throw std::runtime_error(Format("That is no picture: {0}", stbi_failure_reason()));
    return {size, {pixels.get(), pixels.get() + ByteCount(size)}};
}

Snapshot ResizedImage(const Snapshot& image, Vec2Int size) {
    Snapshot resized{size, std::vector<uint8_t>(ByteCount(size))};
    stbir_resize_uint8(image.bytes.data(), image.size.x, image.size.y, 0, resized.bytes.data(), size.x, size.y, 0, channels);
    return resized;
}

Snapshot SaveCaptureImageAsyn(const Camera& camera, const std::filesystem::path& path, std::string extendedData,
                              ImageIOEventDataAct onSaveEnd, float size) {
    // Checked before the picture is drawn, so a bad path fails early in the caller and not on the
    // other thread.
    if (!path.has_parent_path()) throw std::invalid_argument("\"" + path.string() + "\" names no folder");
    std::filesystem::create_directories(path.parent_path());
    Snapshot image = CaptureImage(camera, size);

    // Shared by both functions below, so it lives until the later one is done. The note follows
    // the PNG, where decoders ignore it.
    const auto file = std::make_shared<ImageIOEventData>(path, extendedData, Texture2DToBytes(image) + '\n' + extendedData);
    const auto write = [file] {
        // Without the flush, a full disk might only be noticed when the stream is destroyed, which
        // reports nothing.
        if (!(std::ofstream(file->path, std::ios::binary) << file->bytes).flush())
            throw std::runtime_error(file->path.string() + " can't be written");
    };
    ThreadUtils::AddAction(write, [file, onSaveEnd] {
        if (onSaveEnd) onSaveEnd(*file);
        Log::Info("照片已放至:{0}", file->path.string());  // the picture was saved
    });
    return image;
}

void LoadCaptureImageAsyn(const std::filesystem::path& path, ImageIOEventDataAct onLoadEnd) {
    const auto file = std::make_shared<ImageIOEventData>(path);
    // A file that can't be opened doesn't throw here. It leaves `bytes` empty, which the next
    // function checks.
    const auto read = [file] { file->bytes = (std::ostringstream() << std::ifstream(file->path, std::ios::binary).rdbuf()).str(); };
    ThreadUtils::AddAction(read, [file, onLoadEnd] {
        if (file->bytes.empty()) return Log::Error("图片不存在");  // there is no such picture
        // The note is what follows the last line feed. Line feeds inside the PNG therefore do no
        // harm, but one in the note would cut off its beginning.
        file->data = GetRemoveLastPreLastIndexOf(file->bytes, "\n");
        onLoadEnd(*file);
    });
}

void LoadCaptureAllImageAsyn(const std::filesystem::path& directory, const ImageIOEventDataAct& onLoadEnd) {
    const std::vector<std::string> files = GetFolderFiles(directory);
    Log::Info("{0};{1}", files.size(), directory.string());
    for (const std::string& file : files) {
        Log::Info("LoadImage:{0}", file);
        LoadCaptureImageAsyn(file, onLoadEnd);
    }
}

void LoadWWWImage(const std::filesystem::path& path, std::function<void(const Snapshot&, const std::string&)> onLoadEnd) {
    // `bytes` still contains the note here, which decoding skips. The picture is decoded in the
    // later function, not on the reading thread, and bytes that are no picture throw there.
    LoadCaptureImageAsyn(path, [onLoadEnd](const ImageIOEventData& file) { onLoadEnd(BytesToTexture2D(file.bytes), file.data); });
}

}  // namespace tallivar
