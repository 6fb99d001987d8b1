#include "engine/app/MousePointer.h"

#include <SDL.h>

#include <utility>

#include "engine/core/System.h"
#include "engine/core/The.h"

namespace tallivar {

MousePointer::~MousePointer() { SDL_FreeCursor(cursor_); }

void MousePointer::SetPicture(const Snapshot& picture, Vec2Int hotSpot) {
    picture_ = picture;
    hotSpot_ = glm::clamp(hotSpot, Vec2Int(0), glm::max(picture.size - 1, 0));
    if (The<System>().IsSimulated()) return;

    SDL_Cursor* cursor = nullptr;
    if (!picture_.bytes.empty()) {
        const Vec2Int size = picture_.size;
        SDL_Surface* surface =
            SDL_CreateRGBSurfaceWithFormatFrom(picture_.bytes.data(), size.x, size.y, 32, size.x * 4, SDL_PIXELFORMAT_RGBA32);
        cursor = SDL_CreateColorCursor(surface, hotSpot_.x, hotSpot_.y);
        SDL_FreeSurface(surface);
    }
    SDL_SetCursor(cursor ? cursor : SDL_GetDefaultCursor());
    SDL_FreeCursor(std::exchange(cursor_, cursor));
}

void MousePointer::SetVisible(bool visible) {
    visible_ = visible;
    if (!The<System>().IsSimulated()) SDL_ShowCursor(visible ? SDL_ENABLE : SDL_DISABLE);
}

}  // namespace tallivar
