#pragma once
#include <memory>
#include <optional>
#include <span>
#include <string>

#include "engine/draw/draw_list.h"

namespace velden {

class RenderTarget;
class Texture;
struct DrawBatch;
struct GpuImage;
struct GpuLeftovers;
struct Picture;

// Draws with the thread's current OpenGL context (3.3 core), which an AppWindow brings.
class Renderer {
 public:
  Renderer();
  ~Renderer();

  // The lists' surfaces have the size of the window, or of `target`. Without a `background` they are drawn over what is
  // there.
  void Draw(std::span<const DrawList* const> lists, std::optional<Rgba> background, RenderTarget* target = nullptr);
  void Draw(const DrawList& list, std::optional<Rgba> background, RenderTarget* target = nullptr);

  // What was drawn last. Call it before that is presented.
  Picture ReadPicture(int width, int height, RenderTarget* target = nullptr);
  std::string DeviceName() const;

  // For SpacePainter, which shares the context.
  const GpuImage& ImageOf(Texture& texture);  // uploads the texture if it is new
  const std::shared_ptr<GpuLeftovers>& Leftovers() const;

 private:
  void Begin(int width, int height, std::optional<Rgba> background, RenderTarget* target);
  void Gather(std::span<const DrawList* const> lists, std::span<const DrawBatch> batches);
  void SetState(const DrawList::State& state, int width, int height);
  void Upload(Texture& texture);
  void MakeFramebuffer(Texture& texture);
  void FreeLeftovers();

  struct Data;
  std::unique_ptr<Data> _data;
};

}  // namespace velden
