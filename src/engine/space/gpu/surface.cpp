#include "engine/space/gpu/surface.h"

#include <epoxy/gl.h>

namespace velden {
namespace {

unsigned AttachTexture(const GpuSurface::Form& form, GLenum attachment) {
  bool isColor = attachment == GL_COLOR_ATTACHMENT0;
  GLenum format = isColor ? GL_RGBA8 : GL_DEPTH24_STENCIL8;
  GLenum kind = form.samples ? GL_TEXTURE_2D_MULTISAMPLE : GL_TEXTURE_2D;
  unsigned texture = 0;
  glGenTextures(1, &texture);
  glBindTexture(kind, texture);
  if (form.samples) {
    glTexImage2DMultisample(kind, form.samples, format, form.width, form.height, true);
  } else {
    glTexImage2D(kind, 0, static_cast<int>(format), form.width, form.height, 0, isColor ? GL_RGBA : GL_DEPTH_STENCIL,
                 isColor ? GL_UNSIGNED_BYTE : GL_UNSIGNED_INT_24_8, nullptr);
    for (GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
      glTexParameteri(kind, filter, isColor ? GL_LINEAR : GL_NEAREST);
    for (GLenum axis : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) glTexParameteri(kind, axis, GL_CLAMP_TO_EDGE);
  }
  glFramebufferTexture2D(GL_FRAMEBUFFER, attachment, kind, texture, 0);
  return texture;
}

}  // namespace

void GpuSurface::Prepare(const Form& wanted) {
  if (form == wanted) return;
  Free();
  form = wanted;
  glGenFramebuffers(1, &framebuffer);
  glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
  if (form.hasDepth) depth = AttachTexture(form, GL_DEPTH_STENCIL_ATTACHMENT);
  if (form.hasColor) {
    color = AttachTexture(form, GL_COLOR_ATTACHMENT0);
  } else {
    glDrawBuffer(GL_NONE);
    glReadBuffer(GL_NONE);
  }
}

void GpuSurface::Bind() const {
  glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
  glViewport(0, 0, form.width, form.height);
}

void GpuSurface::CopyTo(const GpuSurface& other, unsigned buffers) const {
  glBindFramebuffer(GL_READ_FRAMEBUFFER, framebuffer);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, other.framebuffer);
  glBlitFramebuffer(0, 0, form.width, form.height, 0, 0, other.form.width, other.form.height, buffers,
                    form.width == other.form.width ? GL_NEAREST : GL_LINEAR);
}

void GpuSurface::Free() {
  if (!framebuffer) return;
  glDeleteFramebuffers(1, &framebuffer);
  glDeleteTextures(1, &color);
  glDeleteTextures(1, &depth);
  framebuffer = color = depth = 0;
}

}  // namespace velden
