#include "frame/resources/render_textures.h"

#include "engine/draw/texture.h"
#include "engine/platform/platform.h"
#include "frame/platform/eco_performance_manager.h"

namespace velden {

namespace {
struct RenderTextureState {
  std::vector<RenderTextures::RenderTextureInfo> _renderTextureList;
  RenderTextures::TextureOption defaultOption{false, false, false};
  bool hearsSceneChanges = false;
};
constinit Global<RenderTextureState> renderTextureState;

bool Has(const RenderTextures::TextureOption& option, Utility_TEXTURE_OPTION bit) {
  return option[static_cast<std::int32_t>(bit)];
}
auto FindTexture(const std::shared_ptr<RenderTarget>& texture) {
  return std::ranges::find(renderTextureState->_renderTextureList, texture,
                           &RenderTextures::RenderTextureInfo::texture);
}

void ReleaseWithScene() {
  for (auto& info : std::vector(renderTextureState->_renderTextureList))
    if (!Has(info.option, Utility_TEXTURE_OPTION::EXTERNAL)) RenderTextures::DestroyRenderTexture(info.texture);
}
}  // namespace

RenderTextures::TextureOption& RenderTextures::DefaultTextureOption() { return renderTextureState->defaultOption; }
const std::vector<RenderTextures::RenderTextureInfo>& RenderTextures::RenderTextureList() {
  return renderTextureState->_renderTextureList;
}

std::shared_ptr<RenderTarget> RenderTextures::CreateRenderTexture(const String& name, std::int32_t width,
                                                                  std::int32_t height, std::int32_t depth,
                                                                  const TextureOption& option) {
  constexpr std::int32_t WeakMegabytes = 1024, MostDepth = 24;
  constexpr Vector2 WeakSize{980, 980};
  if (Has(option, TEXTURE_OPTION::IGNORE_DEVICE_MEMORY)) {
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
  renderTextureState->_renderTextureList.push_back({texture, option, name, depth});
  if (!std::exchange(renderTextureState->hearsSceneChanges, true))
    World::Current().onSceneLeft.Add([](const Scene&, const Scene&) { ReleaseWithScene(); });
  return texture;
}

Vector2 RenderTextures::ShrinkInto(Vector2 size, Vector2 limit) {
  float scale = std::min({1.0f, std::min(size.x, limit.x) / size.x, std::min(size.y, limit.y) / size.y});
  return {size.x * scale, size.y * scale};
}

void RenderTextures::ChangeRenderTextureOption(const std::shared_ptr<RenderTarget>& texture,
                                               const TextureOption& option) {
  auto found = FindTexture(texture);
  if (found != renderTextureState->_renderTextureList.end()) found->option = option;
}

void RenderTextures::DestroyRenderTexture(const std::shared_ptr<RenderTarget>& tex) {
  auto found = FindTexture(tex);
  std::shared_ptr<RenderTarget> texture = tex;  // `tex` may be the list's own
  if (found != renderTextureState->_renderTextureList.end()) renderTextureState->_renderTextureList.erase(found);
  if (texture) texture->Release();
}

}  // namespace velden
