/*
 * Turns drawings into bytes and back with one template, Pass, which runs through the members in a
 * fixed order and leaves it to the stream whether they are written or read. Keep puts the source's
 * fingerprint in front of the drawing, and Find compares it before it reads on. A change to these
 * members or their order needs a new bakerVersion, or stored files would be read in the wrong
 * layout.
 */
#include "tools/bake/Drawer.h"

#include <algorithm>
#include <cstring>
#include <type_traits>

namespace tallivar::bake {
namespace {

// The files never leave the build folder, so values are stored as they lie in memory.
struct Writer {
    std::string bytes;

    bool Copy(const void* from, size_t size) {
        bytes.append(static_cast<const char*>(from), size);
        return true;
    }
};

struct Reader {
    std::string_view bytes;

    bool Copy(void* to, size_t size) {
        if (size > bytes.size()) return false;
        if (size > 0) std::memcpy(to, bytes.data(), size);
        bytes.remove_prefix(size);
        return true;
    }
};

// Reads or writes, whichever the stream does.
template <class Stream, class T>
bool Pass(Stream& stream, T& value) {
    const auto all = [&](auto&... members) { return (Pass(stream, members) && ...); };
    if constexpr (std::is_trivially_copyable_v<T>) {
        return stream.Copy(&value, sizeof value);
    } else if constexpr (std::is_same_v<T, Mark>) {
        return all(value.name, value.area);
    } else if constexpr (std::is_same_v<T, Part>) {
        // The page and the position on it are left out, because packing sets them anew.
        return all(value.name, value.hidden, value.left, value.top, value.width, value.height, value.pixels);
    } else if constexpr (std::is_same_v<T, Drawing>) {
        return all(value.frame, value.marks, value.parts);
    } else {
        // A Writer passes its own size, so the resize changes nothing there. A Reader replaces the
        // count with the stored one and makes room before the items follow.
        size_t count = value.size();
        if (!Pass(stream, count)) return false;
        value.resize(count);
        if constexpr (std::is_trivially_copyable_v<typename T::value_type>) return stream.Copy(value.data(), count * sizeof value[0]);
        return std::ranges::all_of(value, [&](auto& item) { return Pass(stream, item); });
    }
}

}  // namespace

std::optional<Drawing> Drawer::Find(const Source& source) const {
    const std::string bytes = ReadFile(FileOf(source));
    Reader reader{bytes};
    std::uint64_t fingerprint = 0;
    Drawing drawing;
    if (!Pass(reader, fingerprint) || fingerprint != source.Fingerprint() || !Pass(reader, drawing)) return std::nullopt;
    return drawing;
}

void Drawer::Keep(const Source& source, Drawing drawing) const {
    Writer writer;
    std::uint64_t fingerprint = source.Fingerprint();
    Pass(writer, fingerprint);
    Pass(writer, drawing);
    WriteIfChanged(FileOf(source), writer.bytes);
}

}  // namespace tallivar::bake
