/*
 * Creates textures on the graphics card, fills them and binds them to texture units. A
 * TextureArray gets fixed storage in Allocate, which its constructor and Grow share, while a
 * Texture gets its storage and optional mip levels in its constructor. In both, name_ stays 0
 * without a display, and that 0 is what turns later writes and the destructors into no-ops.
 */
#include "engine/render/materials/Texture.h"

#include <epoxy/gl.h>

#include "engine/core/Screen.h"
#include "engine/core/The.h"
#include "engine/render/gpu/Surface.h"

namespace tallivar {
namespace {

void SetSampling(GLenum target, bool hasMipLevels, GLint wrap) {
    // A texture from glTexImage2D that has only level 0 is incomplete under a mipmap filter and
    // reads as black, so the filter must match the levels.
    glTexParameteri(target, GL_TEXTURE_MIN_FILTER, hasMipLevels ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR);
    glTexParameteri(target, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(target, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(target, GL_TEXTURE_WRAP_T, wrap);
}

}  // namespace

TextureArray::TextureArray(Holds holds, int size, int pages, int mipLevels)
    : holds_(holds), size_(size), pages_(pages), mipLevels_(mipLevels) {
    if (The<Screen>().CanDraw()) name_ = Allocate(pages);
}

TextureArray::~TextureArray() {
    if (name_) glDeleteTextures(1, &name_);
}

unsigned TextureArray::Allocate(int pages) const {
    GLuint name = 0;
    glGenTextures(1, &name);
    glBindTexture(GL_TEXTURE_2D_ARRAY, name);
    glTexStorage3D(GL_TEXTURE_2D_ARRAY, mipLevels_, holds_ == Holds::Coverage ? GL_R8 : GL_RGBA8, size_, size_, pages);
    SetSampling(GL_TEXTURE_2D_ARRAY, mipLevels_ > 1, GL_CLAMP_TO_EDGE);
    return name;
}

void TextureArray::Write(int page, Vec2Int corner, Vec2Int size, const void* pixels, int mipLevel) {
    if (!name_) return;
    glBindTexture(GL_TEXTURE_2D_ARRAY, name_);
    // Rows are tightly packed. With OpenGL's default alignment of 4, a Coverage row of 5 pixels
    // would be read as 8 bytes.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexSubImage3D(GL_TEXTURE_2D_ARRAY, mipLevel, corner.x, corner.y, page, size.x, size.y, 1,
                    holds_ == Holds::Coverage ? GL_RED : GL_RGBA, GL_UNSIGNED_BYTE, pixels);
}

void TextureArray::Grow(int pages) {
    // The count changes even without a display, so that Pages() stays right.
    const int pagesBefore = std::exchange(pages_, pages);
    if (!name_) return;

    // Allocate leaves the new array bound, which makes it the destination of the copies below.
    const GLuint before = std::exchange(name_, Allocate(pages));
    // Remembered before the reader is bound, so that the caller's target can be restored.
    const DrawTarget target = DrawTarget::Current();
    GLuint reader = 0;
    glGenFramebuffers(1, &reader);
    glBindFramebuffer(GL_FRAMEBUFFER, reader);
    for (int page = 0; page < pagesBefore; ++page) {
        for (int level = 0; level < mipLevels_; ++level) {
            glFramebufferTextureLayer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, before, level, page);
            // Each level halves the side: with a size of 256, level 2 copies 64 by 64 pixels.
            glCopyTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, 0, 0, page, 0, 0, size_ >> level, size_ >> level);
        }
    }
    target.Use();
    glDeleteFramebuffers(1, &reader);
    glDeleteTextures(1, &before);
}

void TextureArray::Bind(int unit) const {
    glActiveTexture(GL_TEXTURE0 + unit);
    glBindTexture(GL_TEXTURE_2D_ARRAY, name_);
}

Texture::Texture(Vec2Int size, const void* pixels) : size_(size) {
    if (!The<Screen>().CanDraw()) return;
    glGenTextures(1, &name_);
    glBindTexture(GL_TEXTURE_2D, name_);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, size.x, size.y, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
    SetSampling(GL_TEXTURE_2D, pixels != nullptr, pixels ? GL_REPEAT : GL_CLAMP_TO_EDGE);
    if (pixels) glGenerateMipmap(GL_TEXTURE_2D);
}

Texture::~Texture() {
    if (name_) glDeleteTextures(1, &name_);
}

void Texture::Bind(int unit) const {
    glActiveTexture(GL_TEXTURE0 + unit);
    glBindTexture(GL_TEXTURE_2D, name_);
}

}  // namespace tallivar
