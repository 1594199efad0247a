#include "storage/assets/resource_loading.h"

#include <gmock/gmock.h>

#include "engine/draw/sprite.h"
#include "engine/objects/templates.h"
#include "engine/testing/stage.h"
#include "engine/testing/task_result.h"
#include "engine/ui/image.h"

namespace velden {
namespace {

using testing::ElementsAre;

std::string NameOfSprite(const Ref<Sprite>& sprite) { return sprite ? sprite->name.str() : "-"; }

TEST(ResourceLoadingTest, SplitsPaths) {
  for (auto [path, bundle, asset] : {std::tuple{"UI/Rider/IconA", "UI/Rider", "IconA"}, {"IconA", "", "IconA"}}) {
    EXPECT_EQ(ResourceLoading::GetBundleName(path), String(bundle));
    EXPECT_EQ(ResourceLoading::GetAssetName(path), String(asset));
  }
}

class SpriteLoadingTest : public testing::Test {
 protected:
  Stage stage;
  Ptr<Image> image = stage.canvas->NewChild("Icon")->Add<Image>();
};

TEST_F(SpriteLoadingTest, SpritesComeFromTheirAtlas) {
  EXPECT_FALSE(ResourceLoading::GetLoadedSprite("UI/Common/Atlas/star"));
  std::vector<std::string> got;
  auto note = [&](const Ref<Sprite>& sprite) { got.push_back(NameOfSprite(sprite)); };
  ResourceLoading::FetchSprite(image, "UI/Common/Atlas/star");
  ResourceLoading::FetchSprite("UI/Common/Atlas/check", note);
  ResourceLoading::FetchSprite("UI/Common/Atlas/nothing", note);
  ResourceLoading::FetchSprite("star", note);   // without a folder: answered at once
  ResourceLoading::FetchSprite(nullptr, note);  // so is this
  TaskResult<Ref<Sprite>> lost(image, ResourceLoading::LoadSprite("UI/Nowhere/Atlas/star"));
  TaskResult<Ref<Sprite>> ring(image, ResourceLoading::LoadSprite("UI/Common/Atlas/ring"));
  EXPECT_THAT(got, ElementsAre("-", "-"));
  stage.Step(5);
  EXPECT_THAT(got, ElementsAre("-", "-", "check(Clone)", "-"));
  EXPECT_FALSE(*lost);
  EXPECT_EQ(NameOfSprite(*ring), "ring(Clone)");
  EXPECT_EQ(NameOfSprite(image->sprite), "star(Clone)");
  EXPECT_EQ(NameOfSprite(ResourceLoading::GetLoadedSprite("UI/Common/Atlas/star")), "star(Clone)");
  stage.ExpectLog(LogKind::DEBUG, "pathがヌルです");
  stage.ExpectLog(LogKind::DEBUG, "BandleNameがありません。path = star");
  stage.ExpectLog(LogKind::WARNING, "GetSpriteCoroutine is failed : UI/Nowhere/Atlas/star");
}

TEST_F(SpriteLoadingTest, ABatchKeepsItsOrder) {
  TaskResult<Array<Ref<Sprite>>> sprites(
      image,
      ResourceLoading::LoadSprites(image, {"UI/Common/Atlas/star", "UI/Nowhere/Atlas/x", "UI/Common/Atlas/ring"}));
  TaskResult<Array<Ref<TemplateFile>>> files(
      image, ResourceLoading::LoadAll<TemplateFile>(image, {"UI/Nowhere/Prefab/X", "UI/Kit/Text"}));
  TaskResult<Array<Ref<TemplateFile>>> none(image,
                                            ResourceLoading::LoadAll<TemplateFile>(image, List<String>::Empty()));
  EXPECT_EQ(none->Length(), 0) << "there is nothing to wait for";
  stage.Step(5);
  ASSERT_EQ(sprites->Length(), 3);
  EXPECT_THAT((std::vector{NameOfSprite((*sprites)[0]), NameOfSprite((*sprites)[1]), NameOfSprite((*sprites)[2])}),
              ElementsAre("star(Clone)", "-", "ring(Clone)"));
  ASSERT_EQ(files->Length(), 2);
  EXPECT_FALSE((*files)[0]);
  EXPECT_TRUE((*files)[1]);
}

TEST_F(SpriteLoadingTest, AClonePointsToItsOwnParts) {
  TemplateFile file = Templates::Parse("cell", R"({
      "rect": {"size": [80, 60]}, "components": {"Button": {}},
      "children": {"Icon": {"active": false, "components": {"Image": {"color": "#ff0000"}}}}})");
  GameObject* cell = Templates::Create(file, stage.canvas);
  cell->transform.anchoredPosition = {30, 40};
  cell->Find("Icon")->Get<Image>()->sprite = New<Sprite>(Sprite{.name = "late"});
  GameObject* copy = ResourceLoading::Clone(*cell);
  EXPECT_EQ(copy->parent(), stage.canvas);
  EXPECT_EQ(copy->transform.anchoredPosition, (Vector2{30, 40}));
  EXPECT_EQ(copy->transform.sizeDelta, (Vector2{80, 60}));
  Image* icon = copy->Find("Icon")->Get<Image>();
  EXPECT_EQ(NameOfSprite(icon->sprite), "late");
  EXPECT_EQ(icon->color->g, 0);
  EXPECT_FALSE(icon->IsActive());
}

}  // namespace
}  // namespace velden
