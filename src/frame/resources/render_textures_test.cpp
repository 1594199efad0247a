#include "frame/resources/render_textures.h"

#include <gtest/gtest.h>

#include "engine/draw/texture.h"
#include "engine/objects/world.h"
#include "engine/platform/platform.h"

namespace velden {
namespace {

TEST(RenderTextureTest, AreAsLargeAsTheDeviceBearsAndGoWithTheScene) {
  World world;
  auto sizeOf = [](int width, int height, bool ignoresDevice) {
    auto texture = RenderTextures::CreateRenderTexture("", width, height, 32, {false, ignoresDevice, false});
    EXPECT_EQ(RenderTextures::RenderTextureList().back().depth, ignoresDevice ? 32 : 24);
    return std::pair(texture->Width(), texture->Height());
  };
  Platform::Current().device.memoryMegabytes = 1024;
  EXPECT_EQ(sizeOf(1920, 1080, false), std::pair(980, 551));
  EXPECT_EQ(sizeOf(512, 288, false), std::pair(512, 288));
  EXPECT_EQ(sizeOf(1920, 1920, true), std::pair(1280, 1280));
  Platform::Current().device.memoryMegabytes = 1025;
  EXPECT_EQ(sizeOf(1920, 1080, false), std::pair(1920, 1080));

  auto screenshot = RenderTextures::CreateRenderTexture("shot", 10, 10, 0, {false, false, true});
  auto changeScene = [&] {
    world.LoadScene("next");
    world.Frame(0.1);
    return RenderTextures::RenderTextureList().size();
  };
  EXPECT_EQ(changeScene(), 1u);
  RenderTextures::ChangeRenderTextureOptions(screenshot, RenderTextures::DefaultTextureOptions());
  EXPECT_EQ(changeScene(), 0u);
  RenderTextures::DestroyRenderTexture(screenshot);
}

}  // namespace
}  // namespace velden
