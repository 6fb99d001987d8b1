#include "engine/app/AppOptions.h"

#include <SDL.h>

#include <algorithm>
#include <charconv>
#include <memory>
#include <stdexcept>

#include "engine/core/Format.h"
#include "engine/input/SdlSubsystem.h"

namespace tallivar {
namespace {

constexpr int longestSide = 8192;

template <class Number>
bool Read(std::string_view text, Number& number) {
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size();
}

Vec2Int ReadSize(std::string_view text) {
    const size_t cross = text.find('x');
    Vec2Int size;
    if (cross == text.npos || !Read(text.substr(0, cross), size.x) || !Read(text.substr(cross + 1), size.y) ||
        size != glm::clamp(size, 1, longestSide)) {
        throw std::runtime_error(Format("--size wants something like 1280x720, not \"{0}\".", text));
    }
    return size;
}

}  // namespace

AppOptions AppOptions::ForGame(Display display) {
    return {.display = display, .firstScene = "Boot", .withTestScreens = display != Display::Window};
}

void AppOptions::ReadCommandLine(int count, char** words) {
    arguments.assign(words + std::min(count, 1), words + count);
    if (const auto text = TakeOption("--data")) dataFolder = std::filesystem::absolute(*text);
    if (const auto text = TakeOption("--size")) size = ReadSize(*text);
    if (const auto text = TakeOption("--seed"); text && !Read(*text, seed.emplace())) {
        throw std::runtime_error(Format("--seed wants a whole number, not \"{0}\".", *text));
    }
}

std::optional<std::string> AppOptions::TakeOption(std::string_view name) {
    const auto option = std::ranges::find(arguments, name);
    if (option == arguments.end()) return std::nullopt;
    if (option + 1 == arguments.end()) throw std::runtime_error(Format("{0} wants a value.", name));

    std::string value = std::move(option[1]);
    arguments.erase(option, option + 2);
    return value;
}

std::filesystem::path SystemDataFolder() {
    const std::unique_ptr<char, void (*)(void*)> path(SDL_GetPrefPath("", "Tallivar"), SDL_free);
    if (!path) ThrowSdlError("There is no place for the player's files; name one with --data");
    return path.get();
}

}  // namespace tallivar
