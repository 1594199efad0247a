// A framebuffer between a camera and its target.
#pragma once

namespace velden {

class GpuSurface {
 public:
  struct Form {
    int width = 0, height = 0;
    int samples = 0;
    bool hasColor = true, hasDepth = false;  // depth includes a stencil
    bool operator==(const Form&) const = default;
  };
  GpuSurface() = default;
  GpuSurface(const GpuSurface&) = delete;
  ~GpuSurface() { Free(); }

  void Prepare(const Form& form);  // makes it anew if the form has changed
  void Bind() const;               // draws go into it from now on
  // Scales if the sizes differ. `buffers` are OpenGL's buffer bits.
  void CopyTo(const GpuSurface& other, unsigned buffers) const;

  Form form;
  unsigned framebuffer = 0, color = 0, depth = 0;  // the last two are textures

 private:
  void Free();
};

}  // namespace velden
