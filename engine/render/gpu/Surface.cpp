/*
 * Directs drawing either into the frame buffer that is bound already or into a texture.
 * Surface::Begin creates the texture and its frame buffer when the size changes, then clears and
 * binds them through a DrawTarget. A DrawTarget only names a frame buffer and owns nothing,
 * whereas a Surface deletes what it allocated.
 */
#include "engine/render/gpu/Surface.h"

#include <epoxy/gl.h>

namespace tallivar {

// Remembers the current target, so that Use can return to it later. Only the viewport's size is
// kept; Use places its corner at 0, 0.
DrawTarget DrawTarget::Current() {
    GLint frameBuffer = 0, viewport[4] = {};
    glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &frameBuffer);
    glGetIntegerv(GL_VIEWPORT, viewport);
    return {static_cast<unsigned>(frameBuffer), {viewport[2], viewport[3]}};
}

void DrawTarget::Use() const {
    glBindFramebuffer(GL_FRAMEBUFFER, frameBuffer);
    glViewport(0, 0, size.x, size.y);
}

void DrawTarget::Clear(Colour colour) const {
    Use();
    const Colour premultiplied = colour.Premultiplied();
    glClearColor(premultiplied.r, premultiplied.g, premultiplied.b, premultiplied.a);
    glClear(GL_COLOR_BUFFER_BIT);
}

void Surface::Begin(Vec2Int size, Colour background) {
    if (!picture_ || picture_->Size() != size) Allocate(size);
    DrawTarget{frameBuffer_, size}.Clear(background);
}

void Surface::Allocate(Vec2Int size) {
    Release();
    picture_ = std::make_unique<Texture>(size);
    glGenRenderbuffers(1, &depthAndStencil_);
    glBindRenderbuffer(GL_RENDERBUFFER, depthAndStencil_);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, size.x, size.y);
    glGenFramebuffers(1, &frameBuffer_);
    glBindFramebuffer(GL_FRAMEBUFFER, frameBuffer_);
    // The frame buffer refers to the texture by name, so both must be replaced together, as
    // Allocate does.
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, picture_->name_, 0);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, depthAndStencil_);
}

void Surface::Release() {
    // Zero means that nothing was allocated, so destroying an unused surface makes no OpenGL
    // calls. The texture is freed by picture_ itself.
    if (!frameBuffer_) return;
    glDeleteFramebuffers(1, &frameBuffer_);
    glDeleteRenderbuffers(1, &depthAndStencil_);
}

}  // namespace tallivar
