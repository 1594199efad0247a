#include "frame/resources/render_textures.h"

#include "engine/draw/texture.h"
#include "engine/platform/platform.h"
#include "frame/platform/eco_performance_manager.h"

namespace velden {

namespace {
struct RenderTextureState {
  std::vector<RenderTextures::RenderTextureInfo> textures;
  RenderTextures::TextureOptions defaultOptions{false, false, false};
  bool hearsSceneChanges = false;
};
constinit Global<RenderTextureState> renderTextureState;

bool Has(const RenderTextures::TextureOptions& options, TextureOption bit) {
  return options[static_cast<std::int32_t>(bit)];
}
auto FindTexture(const std::shared_ptr<RenderTarget>& texture) {
  return std::ranges::find(renderTextureState->textures, texture, &RenderTextures::RenderTextureInfo::texture);
}

void ReleaseWithScene() {
  for (auto& info : std::vector(renderTextureState->textures))
    if (!Has(info.options, TextureOption::EXTERNAL)) RenderTextures::DestroyRenderTexture(info.texture);
}
}  // namespace

RenderTextures::TextureOptions& RenderTextures::DefaultTextureOptions() { return renderTextureState->defaultOptions; }
const std::vector<RenderTextures::RenderTextureInfo>& RenderTextures::RenderTextureList() {
  return renderTextureState->textures;
}

std::shared_ptr<RenderTarget> RenderTextures::CreateRenderTexture(const String& name, std::int32_t width,
                                                                  std::int32_t height, std::int32_t depth,
                                                                  const TextureOptions& options) {
  constexpr std::int32_t WeakMegabytes = 1024, MostDepth = 24;
  constexpr Vector2 WeakSize{980, 980};
  if (Has(options, TextureOption::IGNORE_DEVICE_MEMORY)) {
    std::int32_t screen = EcoPerformanceManager::Instance()->ScreenResolutionHeight();
    if (screen < height) {
      width = static_cast<std::int32_t>(static_cast<float>(screen) / static_cast<float>(height) *
                                        static_cast<float>(width));
      height = screen;
    }
  } else {
    if (Platform::Current().device.memoryMegabytes <= WeakMegabytes) {
      Vector2 size = ShrinkInto({static_cast<float>(width), static_cast<float>(height)}, WeakSize);
      width = static_cast<std::int32_t>(size.x);
      height = static_cast<std::int32_t>(size.y);
    }
    depth = std::min(depth, MostDepth);
  }
  auto texture = std::make_shared<RenderTarget>(width, height);
  renderTextureState->textures.push_back({texture, options, name, depth});
  if (!std::exchange(renderTextureState->hearsSceneChanges, true))
    World::Current().onSceneLeft.Add([](const Scene&, const Scene&) { ReleaseWithScene(); });
  return texture;
}

Vector2 RenderTextures::ShrinkInto(Vector2 size, Vector2 limit) {
  float scale = std::min({1.0f, std::min(size.x, limit.x) / size.x, std::min(size.y, limit.y) / size.y});
  return {size.x * scale, size.y * scale};
}

void RenderTextures::ChangeRenderTextureOptions(const std::shared_ptr<RenderTarget>& texture,
                                                const TextureOptions& options) {
  auto found = FindTexture(texture);
  if (found != renderTextureState->textures.end()) found->options = options;
}

void RenderTextures::DestroyRenderTexture(const std::shared_ptr<RenderTarget>& given) {
  auto found = FindTexture(given);
  std::shared_ptr<RenderTarget> texture = given;  // `given` may be the list's own
  if (found != renderTextureState->textures.end()) renderTextureState->textures.erase(found);
  if (texture) texture->Release();
}

}  // namespace velden
