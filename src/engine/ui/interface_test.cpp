#include <gtest/gtest.h>

#include "engine/draw/draw_list.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/layout.h"
#include "engine/ui/mask.h"
#include "engine/ui/text_element.h"

namespace velden {
namespace {

class InterfaceTest : public testing::Test {
 protected:
  static Image* AddImage(GameObject& parent, const char* name, Vector2 size, Vector2 position = {}) {
    GameObject* object = parent.NewChild(name);
    object->transform.sizeDelta = size;
    object->transform.anchoredPosition = position;
    return object->Add<Image>();
  }
  static Canvas* AddCanvas(GameObject& parent, int order) {
    auto* canvas = parent.NewChild("Canvas")->Add<Canvas>();
    canvas->sortingOrder = order;
    return canvas;
  }
  // The red values of everything drawn, back to front, one for each rectangle.
  std::vector<int> Reds() {
    Interface::Draw(list, static_cast<int>(Interface::ScreenSize().x), static_cast<int>(Interface::ScreenSize().y));
    std::vector<int> reds;
    for (std::size_t i = 0; i < list.Vertices().size(); i += 4) reds.push_back(list.Vertices()[i].color & 255);
    return reds;
  }
  static void Paint(Image* image, int red) { image->color = Color{static_cast<float>(red) / 255, 0, 0, 1}; }
  GameObject* HitAt(Vector2 point) {
    Graphic* hit = Interface::HitTest(point);
    return hit ? &hit->gameObject() : nullptr;
  }

  World world;
  Canvas* canvas = world.Create<Canvas>("Canvas");
  GameObject& root = canvas->gameObject();
  DrawList list;
};

TEST_F(InterfaceTest, CanvasCoversScreensOfEveryShape) {
  struct Case {
    ScreenMatchMode mode;
    float matchHeight;
    int width, height;
    Vector2 size;  // the canvas in its own units
  };
  canvas->referenceSize = {750, 1334};
  auto* corner = AddImage(root, "Corner", {50, 50}, {-25, -25});
  corner->transform().anchorMin = corner->transform().anchorMax = {1, 1};
  auto* band = AddImage(root, "Band", {-100, 40});
  band->transform().anchorMin = {0, 0};
  band->transform().anchorMax = {1, 0};
  for (const Case& c : {
           Case{ScreenMatchMode::EXPAND, 0, 750, 1334, {750, 1334}},
           {ScreenMatchMode::EXPAND, 0, 1500, 4002, {750, 2001}},
           {ScreenMatchMode::EXPAND, 0, 2001, 1334, {2001, 1334}},
           {ScreenMatchMode::SHRINK, 0, 1500, 1334, {750, 667}},
           {ScreenMatchMode::MATCH_WIDTH_OR_HEIGHT, 0, 1500, 1334, {750, 667}},
           {ScreenMatchMode::MATCH_WIDTH_OR_HEIGHT, 1, 1500, 1334, {1500, 1334}},
       }) {
    SCOPED_TRACE(testing::Message() << static_cast<int>(c.mode) << ": " << c.width << " x " << c.height);
    canvas->screenMatchMode = c.mode;
    canvas->matchHeight = c.matchHeight;
    Interface::SetScreenSize(c.width, c.height);
    Interface::Draw(list, c.width, c.height);
    EXPECT_NEAR(root.transform.Size().x, c.size.x, 0.01f);
    EXPECT_NEAR(root.transform.Size().y, c.size.y, 0.01f);
    EXPECT_NEAR(band->transform().Size().x, c.size.x - 100, 0.01f);

    Vector2 upperRight = Interface::ToScreen(corner->transform(), {25, 25});
    EXPECT_NEAR(upperRight.x, c.width, 0.01f);
    EXPECT_NEAR(upperRight.y, c.height, 0.01f);
    EXPECT_EQ(HitAt({c.width - 1.0f, c.height - 1.0f}), &corner->gameObject());
    float end = c.width * (1 - 51 / c.size.x);
    EXPECT_EQ(HitAt({end, c.height - 1.0f}), nullptr);
  }
}

TEST_F(InterfaceTest, PointsGoToTheScreenAndBackThroughTurnedAndScaledElements) {
  auto* outer = AddImage(root, "Outer", {200, 100}, {50, -30});
  outer->transform().rotation = Quaternion::FromEuler({0, 0, 90});
  outer->transform().scale = {2, 1, 1};
  auto* inner = AddImage(outer->gameObject(), "Inner", {20, 10}, {10, 0});
  Vector2 point = Interface::ToScreen(inner->transform(), {5, 0});
  EXPECT_NEAR(point.x, 540 + 50, 0.01f);
  EXPECT_NEAR(point.y, 960 - 30 + 30, 0.01f);
  Vector2 back = Interface::FromScreen(inner->transform(), point);
  EXPECT_NEAR(back.x, 5, 0.01f);
  EXPECT_NEAR(back.y, 0, 0.01f);
  EXPECT_EQ(HitAt(point), &inner->gameObject());
  outer->transform().scale = {0, 1, 1};  // it has no width, so nobody can touch it
  EXPECT_EQ(HitAt({425, 637}), nullptr);
}

TEST_F(InterfaceTest, CanvasesAreSortedByOrderThenAge) {
  Paint(AddImage(root, "First", {10, 10}), 1);
  auto* inPlace = AddCanvas(root, 0);
  Paint(AddImage(inPlace->gameObject(), "InPlace", {10, 10}), 2);
  auto* apart = AddCanvas(root, 5);
  Paint(AddImage(apart->gameObject(), "Apart", {10, 10}), 6);
  Paint(AddImage(root, "Last", {10, 10}), 3);
  auto* younger = world.Create<Canvas>("Younger");
  Paint(AddImage(younger->gameObject(), "Younger", {10, 10}), 4);
  auto* below = world.Create<Canvas>("Below");
  below->sortingOrder = -1;
  Paint(AddImage(below->gameObject(), "Below", {10, 10}), 9);
  EXPECT_EQ(Reds(), (std::vector{9, 1, 2, 3, 4, 6}));
  EXPECT_EQ(HitAt({540, 960}), apart->gameObject().Child(0));

  apart->SetEnabled(false);
  younger->gameObject().SetActive(false);
  inPlace->gameObject().SetAsLastSibling();
  EXPECT_EQ(Reds(), (std::vector{9, 1, 3, 2}));
  EXPECT_EQ(HitAt({540, 960}), inPlace->gameObject().Child(0));
  inPlace->gameObject().Destroy();
  world.Frame(0);
  EXPECT_EQ(Reds(), (std::vector{9, 1, 3}));
}

TEST_F(InterfaceTest, OneCanvasCanBeDrawnOnASmallerSurface) {
  AddImage(root, "Image", {100, 40}, {200, 0});
  auto* other = world.Create<Canvas>("Other");
  AddImage(other->gameObject(), "Image", {10, 10});
  Interface::Draw(list, 540, 960, [this](const Canvas& asked) { return &asked == canvas; });
  ASSERT_EQ(list.Commands().size(), 1u);
  EXPECT_EQ(list.Commands()[0].bounds, (DrawList::Bounds{345, 470, 395, 490}));
  EXPECT_EQ(canvas->transform().Size(), (Vector2{1080, 1920})) << "its layout stays that of the screen";
}

TEST_F(InterfaceTest, GroupsFadeAndSilence) {
  auto* outer = AddImage(root, "Outer", {100, 100});
  auto* inner = AddImage(outer->gameObject(), "Inner", {50, 50});
  auto* outerGroup = outer->gameObject().Add<CanvasGroup>();
  auto* innerGroup = inner->gameObject().Add<CanvasGroup>();
  auto alphas = [this] {
    Interface::Draw(list, 1080, 1920);
    std::vector<int> found;
    for (std::size_t i = 0; i < list.Vertices().size(); i += 4) found.push_back(list.Vertices()[i].color >> 24);
    return found;
  };
  outerGroup->alpha = 0.5f;
  innerGroup->alpha = 0.5f;
  EXPECT_EQ(alphas(), (std::vector{128, 64}));
  innerGroup->ignoreParentGroups = true;
  EXPECT_EQ(alphas(), (std::vector{128, 128}));
  outerGroup->alpha = 0;
  EXPECT_EQ(alphas(), (std::vector{128}));
  EXPECT_EQ(HitAt({500, 960}), &outer->gameObject()) << "what can't be seen still takes touches";

  outerGroup->blocksRaycasts = false;
  outerGroup->interactable = false;
  EXPECT_EQ(HitAt({500, 960}), nullptr);
  EXPECT_EQ(HitAt({540, 960}), &inner->gameObject());
  EXPECT_TRUE(Interface::IsInteractable(inner->gameObject()));
  innerGroup->ignoreParentGroups = false;
  EXPECT_EQ(HitAt({540, 960}), nullptr);
  EXPECT_FALSE(Interface::IsInteractable(inner->gameObject()));
  outerGroup->SetEnabled(false);
  EXPECT_EQ(HitAt({540, 960}), &inner->gameObject());
}

TEST_F(InterfaceTest, MasksHideWhatReachesOver) {
  auto* plain = root.NewChild("Window")->Add<RectMask>();
  plain->transform().sizeDelta = {100, 100};
  auto* wide = AddImage(plain->gameObject(), "Wide", {300, 20});
  EXPECT_EQ(HitAt({540 + 49, 960}), &wide->gameObject());
  EXPECT_EQ(HitAt({540 + 51, 960}), nullptr);
  Interface::Draw(list, 1080, 1920);
  ASSERT_EQ(list.Commands().size(), 1u);
  EXPECT_EQ(list.Commands()[0].bounds, (DrawList::Bounds{490, 950, 590, 970}));

  auto* apart = AddCanvas(wide->gameObject(), 1);
  auto* free = AddImage(apart->gameObject(), "Free", {300, 20}, {0, 200});
  EXPECT_EQ(HitAt({540 + 140, 1160}), &free->gameObject()) << "a canvas of its own order leaves the mask";
  apart->gameObject().SetActive(false);

  plain->SetEnabled(false);
  auto* shape = plain->gameObject().Add<Image>();
  auto* mask = plain->gameObject().Add<Mask>();
  EXPECT_EQ(HitAt({540 + 51, 960}), nullptr);
  for (bool isShown : {true, false}) {
    mask->showMaskGraphic = isShown;
    shape->color = Color{1, 1, 1, isShown ? 1.0f : 0.0f};  // its shape counts, not its color
    Interface::Draw(list, 1080, 1920);
    int raised = 0, lowered = 0, shown = 0;
    for (auto& command : list.Commands()) {
      raised += command.state.stencil == DrawList::Stencil::RAISE;
      lowered += command.state.stencil == DrawList::Stencil::LOWER;
      shown += command.state.stencil == DrawList::Stencil::SHOW ? static_cast<int>(command.indexCount) / 6 : 0;
      if (command.state.stencil == DrawList::Stencil::SHOW) EXPECT_EQ(command.state.maskLevel, 1);
    }
    EXPECT_EQ(raised, 1);
    EXPECT_EQ(lowered, 1);
    EXPECT_EQ(shown, isShown ? 2 : 1);
  }
}

class Broken : public Graphic {
 public:
  void Draw(const Brush&) override { throw std::runtime_error("no picture"); }
};
TEST_F(InterfaceTest, BrokenElementStopsNoOther) {
  int errors = 0;
  Log::OnMessage().Add([&errors](LogKind kind, const String& text) {
    errors += kind == LogKind::EXCEPTION && text.Contains("no picture");
  });
  auto* mask = root.NewChild("Mask")->Add<Broken>();
  mask->gameObject().Add<Mask>();
  AddImage(root, "Sound", {10, 10});
  EXPECT_EQ(Reds().size(), 1u);
  EXPECT_EQ(errors, 2) << "as the mask's shape and as its picture";
}

// Paints all triangles in one color, and keeps the shape as it was before.
class Stripes : public MeshEffect {
 public:
  void ModifyMesh(Shape& shape) override {
    seen = shape;
    for (auto& vertex : shape.vertices) vertex.color = {7, 0, 0, 255};
  }
  Shape seen;
};
TEST_F(InterfaceTest, MeshEffectsReplaceColors) {
  auto* image = AddImage(root, "Image", {40, 20});
  Paint(image, 50);
  image->gameObject().Add<CanvasGroup>()->alpha = 0.5f;
  auto* stripes = image->gameObject().Add<Stripes>();
  EXPECT_EQ(Reds(), std::vector{4}) << "half of 7: the group still fades it";
  std::vector<Vector2> stream;
  for (auto index : stripes->seen.indices) {
    auto& vertex = stripes->seen.vertices[index];
    EXPECT_EQ(vertex.color, (Rgba{50, 0, 0, 255}));
    stream.push_back({vertex.x, vertex.y});
  }
  EXPECT_EQ(stream, (std::vector<Vector2>{{-20, -10}, {-20, 10}, {20, 10}, {20, 10}, {20, -10}, {-20, -10}}));
  stripes->SetEnabled(false);
  EXPECT_EQ(Reds(), std::vector{25});
}

TEST_F(InterfaceTest, ImagesShowTheirSprites) {
  auto sprite = New<Sprite>(Sprite{.uv = {0.5f, 0, 0.5f, 0.5f}, .width = 30, .height = 60, .border = {10, 10, 10, 10}});
  auto* image = AddImage(root, "Image", {90, 90});
  image->sprite = sprite;
  auto bounds = [this] {
    Interface::Draw(list, 1080, 1920);
    auto seen = list.Commands().at(0).bounds;
    return Rect{seen.left - 540, seen.bottom - 960, seen.right - seen.left, seen.top - seen.bottom};
  };
  EXPECT_EQ(bounds(), (Rect{-45, -45, 90, 90}));
  image->preserveAspect = true;
  EXPECT_EQ(bounds(), (Rect{-22.5f, -45, 45, 90}));
  image->transform().pivot = {0, 0.5f};  // the picture goes where the pivot is
  EXPECT_EQ(bounds(), (Rect{0, -45, 45, 90}));
  image->preserveAspect = false;
  image->type = ImageType::FILLED;
  image->fillAmount = 0.25f;
  EXPECT_EQ(bounds(), (Rect{0, -45, 22.5f, 90}));
  image->fillAmount = 1;
  EXPECT_EQ(bounds(), (Rect{0, -45, 90, 90})) << "the amount alone has changed";

  image->type = ImageType::SLICED;
  EXPECT_EQ(bounds(), (Rect{0, -45, 90, 90}));
  ASSERT_EQ(list.Vertices().size(), 36u);
  float border = 0;  // where the first corner ends in the texture
  for (int i = 0; i < 4; ++i) border = std::max(border, list.Vertices()[i].u);
  EXPECT_NEAR(border, 0.5f + 0.5f * 10 / 30, 1e-5f);
  image->SetNativeSize();
  EXPECT_EQ(image->transform().Size(), (Vector2{30, 60}));
}

TEST_F(InterfaceTest, TextsMeasureAndFollowTheirFields) {
  auto* text = root.NewChild("Text")->Add<TextElement>();
  text->text = "強化素材";
  text->fontSize = 20;
  text->transform().sizeDelta = {60, 200};
  EXPECT_NEAR(text->PreferredWidth(), 80, 1);
  float twoLines = text->PreferredHeight();
  text->transform().sizeDelta.x = 100;
  EXPECT_NEAR(text->PreferredHeight(), twoLines / 2, 1);
  text->text = "<color=raised>強化</color><size=40>素材</size>";
  EXPECT_NEAR(text->PreferredWidth(), 120, 1.5f);

  text->text = "赤";
  text->color = Color{1, 0, 0, 1};
  auto color = [this] {
    Interface::Draw(list, 1080, 1920);
    return list.Vertices().empty() ? 0 : list.Vertices()[0].color;
  };
  EXPECT_EQ(color(), 0xff0000ffu);
  text->color = Color{0, 0, 1, 0.5f};
  EXPECT_EQ(color(), 0x80800000u);
  text->text = "";
  EXPECT_EQ(color(), 0u);
}

TEST_F(InterfaceTest, TemplatesReachEverySetting) {
  std::string heard;
  Log::OnMessage().Add([&heard](LogKind, const String& line) { heard += line.str() + "\n"; });
  GameObject* made = Templates::Create(Templates::Parse("Test", R"({
    "components": {"CanvasGroup": {"alpha": 0.5, "interactable": false}, "RectMask": {},
                   "GridLayoutGroup": {"padding": [1, 2, 3, 4], "cellSize": [50, 20], "constraint": "FIXED_ROW_COUNT"}},
    "children": {
      "Gauge": {"components": {"Image": {"type": "FILLED", "fillAmount": 0.25, "isGray": true,
                                         "fill": {"method": "RADIAL_360", "origin": "TOP", "isClockwise": false}}}},
      "Text": {"components": {"TextElement": {"text": "騎手", "fontSize": 18, "color": "#ff0000", "style": {
        "isBold": true, "isItalic": true, "hasTags": false, "horizontal": "RIGHT", "vertical": "MIDDLE",
        "overflow": "TRUNCATE", "lineSpacing": 1.5, "bestFitMin": 8, "bestFitMax": 18, "outlineColor": "#00ff00",
        "outlineWidth": 2, "shadowColor": "#0000ff80", "shadowX": 1, "shadowY": -1}}}}}
  })"),
                                       &root);
  EXPECT_EQ(heard, "");
  EXPECT_EQ(made->Get<LayoutGroup>()->padding->top, 3);
  Fill fill = made->Child(0)->Get<Image>()->fill;
  EXPECT_EQ(fill, (Fill{FillMethod::RADIAL_360, FillOrigin::TOP, 1, false}));
  Templates::Create(Templates::Parse("Lost", R"({"components": {"Image": {"sprite": "UI/Nowhere"}}})"), &root);
  EXPECT_TRUE(root.Child(1)->Get<Image>()->sprite->texture) << "a picture that nobody overlooks";
  EXPECT_NE(heard, "");
  EXPECT_EQ(made->Child(1)->Get<TextElement>()->style->outlineColor, (Rgba{0, 255, 0, 255}));

  for (const char* wrong : {R"({"TextElement": {"style": {"horizontal": "UP"}}})", R"({"Image": {"fill": {"way": 1}}})",
                            R"({"VerticalLayoutGroup": {"padding": [1, 2, 3]}})"}) {
    heard.clear();
    Templates::Create(Templates::Parse("Wrong", "{\"components\": " + std::string(wrong) + "}"), &root);
    EXPECT_NE(heard, "") << wrong;
  }
}

}  // namespace
}  // namespace velden
