/*
 * Asks the OpenGL driver for its renderer, vendor and version texts. All three stay empty without
 * a display, and a text that the driver doesn't provide becomes empty instead of a null pointer.
 */
#include "engine/render/gpu/GraphicsCard.h"

#include <epoxy/gl.h>

#include "engine/core/Screen.h"
#include "engine/core/The.h"

namespace tallivar {

GraphicsCard GraphicsCard::Current() {
    if (!The<Screen>().CanDraw()) return {};
    const auto told = [](GLenum fact) {
        const GLubyte* text = glGetString(fact);
        return std::string(text ? reinterpret_cast<const char*>(text) : "");
    };
    return {told(GL_RENDERER), told(GL_VENDOR), told(GL_VERSION)};
}

}  // namespace tallivar
