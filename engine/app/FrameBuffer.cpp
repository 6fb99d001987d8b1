#include "engine/app/FrameBuffer.h"

#include <epoxy/gl.h>

#include <algorithm>

#include "engine/core/The.h"
#include "engine/render/DrawList.h"
#include "engine/render/gpu/Surface.h"

namespace tallivar {
namespace {

// Clearing depends on the masks and scissors, which the last draw call may have changed.
void Clear(GLbitfield what) {
    glDisable(GL_SCISSOR_TEST);
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    glDepthMask(GL_TRUE);
    glStencilMask(0xff);
    glClearColor(0, 0, 0, 1);
    glClear(what);
}

// Draws a picture from a texture into the window.
struct WindowPainter {
    Surface copy;
    DrawList list;
};

}  // namespace

FrameBuffer::FrameBuffer() {
    glGenFramebuffers(1, &buffer_);
    glGenRenderbuffers(1, &colour_);
    glGenRenderbuffers(1, &depthAndStencil_);
}

FrameBuffer::~FrameBuffer() {
    glDeleteFramebuffers(1, &buffer_);
    glDeleteRenderbuffers(1, &colour_);
    glDeleteRenderbuffers(1, &depthAndStencil_);
}

void FrameBuffer::Begin(Vec2Int size) {
    glBindFramebuffer(GL_FRAMEBUFFER, buffer_);
    if (size != size_) Resize(size);
    glViewport(0, 0, size.x, size.y);
    Clear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
}

void FrameBuffer::Resize(Vec2Int size) {
    size_ = size;
    const auto attach = [size](GLuint storage, GLenum format, GLenum attachment) {
        glBindRenderbuffer(GL_RENDERBUFFER, storage);
        glRenderbufferStorage(GL_RENDERBUFFER, format, size.x, size.y);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, attachment, GL_RENDERBUFFER, storage);
    };
    // Without alpha, because the picture is opaque whatever blending does.
    attach(colour_, GL_RGB8, GL_COLOR_ATTACHMENT0);
    attach(depthAndStencil_, GL_DEPTH24_STENCIL8, GL_DEPTH_STENCIL_ATTACHMENT);
}

Snapshot FrameBuffer::Read(unsigned buffer, Vec2Int corner, Vec2Int size) {
    const size_t rowBytes = size.x * 4;
    Snapshot snapshot{size, std::vector<uint8_t>(rowBytes * size.y)};
    glBindFramebuffer(GL_READ_FRAMEBUFFER, buffer);
    glReadPixels(corner.x, corner.y, size.x, size.y, GL_RGBA, GL_UNSIGNED_BYTE, snapshot.bytes.data());

    const auto row = [&](int y) { return snapshot.bytes.begin() + y * rowBytes; };
    for (int y = 0; y < size.y / 2; ++y) std::swap_ranges(row(y), row(y + 1), row(size.y - 1 - y));
    return snapshot;
}

Snapshot FrameBuffer::ReadBoundTexture(Vec2Int size) {
    Snapshot snapshot{size, std::vector<uint8_t>(static_cast<size_t>(size.x) * size.y * 4)};
    GLint name = 0;
    glGetIntegerv(GL_TEXTURE_BINDING_2D, &name);

    GLuint reader = 0;
    glGenFramebuffers(1, &reader);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, reader);
    glFramebufferTexture2D(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, name, 0);
    glReadPixels(0, 0, size.x, size.y, GL_RGBA, GL_UNSIGNED_BYTE, snapshot.bytes.data());
    glDeleteFramebuffers(1, &reader);
    return snapshot;
}

void FrameBuffer::CopyToWindow(Vec2Int corner, Vec2Int size) const {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, buffer_);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    Clear(GL_COLOR_BUFFER_BIT);
    GLint windowHasSamples = 0;
    glGetIntegerv(GL_SAMPLE_BUFFERS, &windowHasSamples);
    if (windowHasSamples) return DrawToWindow(corner, size);
    glBlitFramebuffer(0, 0, size_.x, size_.y, corner.x, corner.y, corner.x + size.x, corner.y + size.y, GL_COLOR_BUFFER_BIT, GL_LINEAR);
}

// Some drivers can be set to smooth the edges of all programs. OpenGL ES can't copy into such a window.
void FrameBuffer::DrawToWindow(Vec2Int corner, Vec2Int size) const {
    auto& [copy, list] = The<WindowPainter>();
    copy.Begin(size_);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, buffer_);
    glBlitFramebuffer(0, 0, size_.x, size_.y, 0, 0, size_.x, size_.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);

    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glViewport(corner.x, corner.y, size.x, size.y);
    list.Clear({1, 1});
    list.Use(*Material::Plain("tile"), nullptr, &copy.Picture());
    DrawRow row = DrawRow::Pixels({1, 1});
    row.values = {1, 1, 0, 0};
    list.UseRow(row);
    list.Add(PlainQuad({{0, 0}, {1, 1}}));
    list.Draw();
}

}  // namespace tallivar
