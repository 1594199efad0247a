#pragma once
#include <array>
#include <memory>
#include <mutex>
#include <vector>

namespace velden {

// GPU objects that wait to be freed. A texture may be destroyed on any thread, even after its renderer.
struct GpuLeftovers {
  std::mutex lock;
  std::vector<unsigned> textures;
  std::vector<unsigned> buffers;
  std::vector<unsigned> framebuffers;
  std::vector<unsigned> renderbuffers;
};

struct GpuImage {
  explicit GpuImage(std::shared_ptr<GpuLeftovers> leftovers) : leftovers(std::move(leftovers)) {}
  GpuImage(const GpuImage&) = delete;
  ~GpuImage() {
    std::lock_guard guard(leftovers->lock);
    for (unsigned each : {texture, smaller[0], smaller[1]})
      if (each) leftovers->textures.push_back(each);
    if (framebuffer) leftovers->framebuffers.push_back(framebuffer);
    if (stencil) leftovers->renderbuffers.push_back(stencil);
  }

  std::shared_ptr<GpuLeftovers> leftovers;
  unsigned texture = 0;
  std::array<unsigned, 2> smaller{};  // the same picture at a half and a quarter of its size, once it is drawn small
  unsigned framebuffer = 0;           // only for a RenderTarget
  unsigned stencil = 0;
};

// Vertices or indices.
struct GpuBuffer {
  explicit GpuBuffer(std::shared_ptr<GpuLeftovers> leftovers) : leftovers(std::move(leftovers)) {}
  GpuBuffer(const GpuBuffer&) = delete;
  ~GpuBuffer() {
    std::lock_guard guard(leftovers->lock);
    leftovers->buffers.push_back(id);
  }

  std::shared_ptr<GpuLeftovers> leftovers;
  unsigned id = 0;
};

}  // namespace velden
