// Textures that cameras draw into, for portraits, cut-ins and screenshots. They go with the scene, unless they are
// marked as EXTERNAL.
#pragma once
#include <memory>

#include "engine/objects/world.h"
#include "engine/values/containers.h"
#include "engine/values/enums.h"
#include "engine/values/vectors.h"

namespace velden {

class RenderTarget;

VELDEN_ENUM(TextureOption, IGNORE_ECO_MODE, IGNORE_DEVICE_MEMORY, EXTERNAL, COUNT)

struct RenderTextures {
  // Whether each TextureOption is on. Textures that were given the same array share it: a change counts for all.
  using TextureOptions = Array<bool>;
  static TextureOptions& DefaultTextureOptions();

  // Smaller than asked on weak devices. With IGNORE_DEVICE_MEMORY only the player's screen resolution counts.
  static std::shared_ptr<RenderTarget> CreateRenderTexture(const String& name, std::int32_t width, std::int32_t height,
                                                           std::int32_t depth, const TextureOptions& options);
  static void ChangeRenderTextureOptions(const std::shared_ptr<RenderTarget>& texture, const TextureOptions& options);
  static void DestroyRenderTexture(const std::shared_ptr<RenderTarget>& texture);
  static Vector2 ShrinkInto(Vector2 size, Vector2 limit);

  struct RenderTextureInfo {
    std::shared_ptr<RenderTarget> texture;
    TextureOptions options;
    String name;
    std::int32_t depth;  // bits
  };
  static const std::vector<RenderTextureInfo>& RenderTextureList();
};

}  // namespace velden
