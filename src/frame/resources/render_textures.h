// Textures that cameras draw into, for portraits, cut-ins and screenshots. They go with the scene, unless they are
// marked as EXTERNAL. Formerly members of Utility.
#pragma once
#include <memory>

#include "engine/objects/world.h"
#include "engine/values/containers.h"
#include "engine/values/enums.h"
#include "engine/values/vectors.h"

namespace velden {

class RenderTarget;

VELDEN_ENUM(Utility_TEXTURE_OPTION, IGNORE_ECO_MODE, IGNORE_DEVICE_MEMORY, EXTERNAL, NUM)

struct RenderTextures {
  using TEXTURE_OPTION = Utility_TEXTURE_OPTION;
  using TextureOption = Array<bool>;  // by TEXTURE_OPTION; whoever changes the set changes it for its textures
  static TextureOption& DefaultTextureOption();

  // Smaller than asked on weak devices. With IGNORE_DEVICE_MEMORY only the player's screen resolution counts.
  static std::shared_ptr<RenderTarget> CreateRenderTexture(const String& name, std::int32_t width, std::int32_t height,
                                                           std::int32_t depth, const TextureOption& option);
  static void ChangeRenderTextureOption(const std::shared_ptr<RenderTarget>& texture, const TextureOption& option);
  static void DestroyRenderTexture(const std::shared_ptr<RenderTarget>& tex);
  static Vector2 ShrinkInto(Vector2 size, Vector2 limit);

  struct RenderTextureInfo {
    std::shared_ptr<RenderTarget> texture;
    TextureOption option;
    String name;
    std::int32_t depth;  // bits
  };
  static const std::vector<RenderTextureInfo>& RenderTextureList();
};

}  // namespace velden
