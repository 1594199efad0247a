#include "frame/sprites/atlas_image.h"

#include <gmock/gmock.h>

#include "engine/motion/screen_painter.h"
#include "engine/motion/timeline_player.h"
#include "engine/objects/templates.h"
#include "engine/testing/stage.h"
#include "frame/sprites/atlas_animation.h"
#include "frame/sprites/blur.h"
#include "frame/sprites/render_atlas.h"
#include "frame/unused/badge.h"
#include "frame/unused/sprite_groups.h"
#include "sound/audio.h"

namespace velden {
namespace {

using testing::ElementsAre;

class AtlasImageTest : public testing::Test {
 protected:
  template <class T>
  T* Make(std::string_view text) {
    return Templates::Create<T>(Templates::Parse("part", text), stage.canvas);
  }
  static std::string Shown(const Image& image) { return image.sprite ? image.sprite->name.str() : "-"; }
  Stage stage;
};

TEST_F(AtlasImageTest, ShowsSpritesByNameOrAsTheyAre) {
  auto* image =
      Make<AtlasImage>(R"({"components": {"AtlasImage": {"atlas": "UI/Common/Atlas", "spriteName": "star"}}})");
  EXPECT_EQ(Shown(*image), "star(Clone)");
  Ref<Sprite> star = image->sprite;
  image->SetSpriteName("star");
  EXPECT_EQ(image->sprite, star);  // not looked up again
  image->SetSpriteName("ring");
  EXPECT_EQ(Shown(*image), "ring(Clone)");
  image->SetSpriteName("nothing");
  EXPECT_EQ(Shown(*image), "-");
  image->SetSprite(star);
  EXPECT_TRUE(image->spriteName() == "star" && image->atlas);
  image->SetSprite(New<Sprite>(Sprite{.name = "banner(Clone)"}));
  EXPECT_TRUE(image->spriteName() == "banner" && !image->atlas);
}

TEST_F(AtlasImageTest, AFlipBookTurnsItsPages) {
  auto* book = Make<AtlasAnimation>(R"({"components": {"Image": {}, "AtlasAnimation": {"atlas": "UI/Common/Atlas",
      "intervalFrame": 30, "animationSpriteNameList": ["star", "ring", "circle"]}}})");
  int ends = 0;
  book->onEnd = [&] { ++ends; };
  auto pages = [&] {
    std::string seen;
    for (int i = 0; i < 8; ++i) {
      stage.Step(1, 0.25);
      seen += std::to_string(book->spriteIndex);
    }
    return seen;
  };
  EXPECT_EQ(pages(), "01122222");
  EXPECT_EQ(Shown(*book->Get<Image>()), "circle(Clone)");
  EXPECT_TRUE(book->PlayMode() == AtlasAnimation::PLAY_MODE::STOP && ends == 0);
  book->SetPlayMode(AtlasAnimation::PLAY_MODE::END);
  stage.Step(2);
  EXPECT_TRUE(book->PlayMode() == AtlasAnimation::PLAY_MODE::STOP && ends == 1);
  book->playType = AtlasAnimation::PLAY_TYPE::LOOP;
  book->SetPlayMode(AtlasAnimation::PLAY_MODE::PLAY);
  EXPECT_EQ(pages(), "01122001");
}

TEST_F(AtlasImageTest, GroupsOfSpritesFadeTogether) {
  GameObject* top = stage.world.New("A");
  auto* outer = top->Add<SpriteRendererGroup>();
  GameObject* middle = top->NewChild("B");
  auto* group = middle->Add<SpriteRendererGroup>();
  auto* middleSprite = middle->Add<SpriteRenderer>();
  auto* inner = middle->NewChild("C")->Add<SpriteRendererGroup>();
  auto* innerSprite = inner->gameObject().Add<SpriteRenderer>();
  auto alphas = [&] {
    stage.Step();
    return std::vector{middleSprite->color->a, innerSprite->color->a};
  };
  outer->SerializeAlpha = 0.5f;
  EXPECT_THAT(alphas(), ElementsAre(0.5f, 0.5f));
  group->SerializeAlpha = inner->SerializeAlpha = 0.5f;
  EXPECT_THAT(alphas(), ElementsAre(0.25f, 0.125f));
  group->SetIgnoreParentGroups(true);
  EXPECT_THAT(alphas(), ElementsAre(0.5f, 0.25f));
}

TEST_F(AtlasImageTest, ABadgeShowsOneMark) {
  auto* badge = Make<OldBadge>(R"({})");
  auto shown = [&](const char* part) { return badge->gameObject().Find(part)->activeSelf(); };
  for (auto [number, hasPlus] : {std::pair{5, false}, {99, false}, {100, true}}) {
    badge->ShowNumber(number);
    EXPECT_EQ(stage.TextOf("_numText"), ToText(number));
    EXPECT_TRUE(shown("_plusMarkObj") == hasPlus && !shown("_exclamationObj"));
  }
  badge->ShowExclamation();
  EXPECT_TRUE(shown("_exclamationObj") && !shown("_numText") && !shown("_plusMarkObj"));
  badge->HideBadge();
  EXPECT_FALSE(badge->gameObject().activeSelf());
}

// However far the picture runs out, it stays as dense as it was and where it was.
TEST_F(AtlasImageTest, ABlurIsTheMeanOfMovedPictures) {
  auto* blur = Make<BlurEffect>(R"({"components": {"Image": {}, "UIBlur": {"distance": 4}}})");
  Shape shape;
  shape.AddQuad({0, 0, 10, 10});
  blur->ModifyMesh(shape);
  float uncovered = 1, x = 0, weights = 0;
  for (std::size_t i = shape.vertices.size(); i; i -= 4) {  // from the front: what each copy adds
    const ShapeVertex& corner = shape.vertices[i - 4];
    float weight = uncovered * static_cast<float>(corner.color.a) / 255;
    uncovered -= weight;
    weights += weight;
    x += weight * corner.x;
  }
  EXPECT_NEAR(weights, 1, 0.001);
  EXPECT_NEAR(x, 0, 0.05);
}

}  // namespace
}  // namespace velden
