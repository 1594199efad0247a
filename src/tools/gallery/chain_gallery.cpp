// Swinging hair that can be dragged around: ./run ChainGallery
#include <algorithm>
#include <cmath>
#include <numbers>
#include <numeric>

#include "engine/draw/rgba_of.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/theme.h"
#include "models/chain/sample_hair.h"
#include "tools/gallery/gallery.h"

namespace velden {
namespace {

constexpr float UnitsPerMeter = 1580;

void AddDisc(Shape& shape, Vector2 middle, float radius, Rgba color) {
  constexpr int Corners = 32;
  auto first = static_cast<std::uint32_t>(shape.vertices.size());
  shape.vertices.push_back({middle.x, middle.y, 0, 0, color});
  for (std::uint32_t i = 0; i < Corners; ++i) {
    float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / Corners;
    shape.vertices.push_back({middle.x + radius * std::cos(angle), middle.y + radius * std::sin(angle), 0, 0, color});
    shape.indices.insert(shape.indices.end(), {first, first + 1 + i, first + 1 + (i + 1) % Corners});
  }
}

void AddStroke(Shape& shape, Vector2 from, Vector2 to, float radius, Rgba color) {
  Vector2 way = to - from;
  if (way.Length() < 0.01f) return;
  Vector2 side = Vector2{-way.y, way.x} * (radius / way.Length());
  auto first = static_cast<std::uint32_t>(shape.vertices.size());
  for (Vector2 corner : {from - side, from + side, to + side, to - side})
    shape.vertices.push_back({corner.x, corner.y, 0, 0, color});
  shape.indices.insert(shape.indices.end(), {first, first + 1, first + 2, first + 2, first + 3, first});
}

}  // namespace

// Seen from behind. A finger drags the head.
class HairPicture : public Graphic, public DragHandler {
 public:
  Ptr<GameObject> head;  // what the finger moves
  const SampleHair* hair = nullptr;

  void OnDrag(PointerEvent& eventData) override {
    Vector2 way = Interface::FromScreen(transform(), eventData.position) -
                  Interface::FromScreen(transform(), eventData.position - eventData.delta);
    Vector3 place = head->transform.Position() + Vector3{way.x, way.y, 0} * (1 / UnitsPerMeter);
    head->transform.SetPosition({std::clamp(place.x, -0.2f, 0.2f), std::clamp(place.y, -0.2f, 0.2f), place.z});
  }

  void Draw(const Brush& brush) override {
    if (!hair) return;
    std::vector<int> strands(static_cast<std::size_t>(hair->strands));
    std::iota(strands.begin(), strands.end(), 0);
    std::sort(strands.begin(), strands.end(), [this](int a, int b) { return Depth(a) > Depth(b); });
    auto behind = std::find_if(strands.begin(), strands.end(), [this](int strand) { return Depth(strand) <= 0; });
    Shape shape;
    std::for_each(strands.begin(), behind, [&](int strand) { AddStrand(shape, strand); });
    AddDisc(shape, OnPicture(hair->HeadPosition()), SampleHair::HeadRadius * UnitsPerMeter, Shade(0));
    std::for_each(behind, strands.end(), [&](int strand) { AddStrand(shape, strand); });
    AddShape(brush, shape, nullptr, brush.color);
  }

 private:
  // The head at rest is above the middle, so that the hair has room.
  Vector2 OnPicture(Vector3 place) const {
    return Vector2{place.x, place.y - HeadHeight} * UnitsPerMeter + Vector2{0, 260};
  }
  // From 1, behind the head, to -1.
  float Depth(int strand) const {
    return (hair->PositionOf(strand, 0).z - hair->HeadPosition().z) / SampleHair::HeadRadius;
  }
  static Rgba Shade(float depth) {
    float light = 0.65f - 0.35f * depth;
    return RgbaOf(theme::DarkAmber * Color{light, light, light, 1});
  }
  void AddStrand(Shape& shape, int strand) const {
    Rgba color = Shade(Depth(strand) + (strand % 2 ? 0.2f : 0));
    Vector2 from = OnPicture(hair->HeadPosition() + Vector3{0, SampleHair::HeadRadius, 0});
    for (int node = 0; node < hair->nodes; ++node) {
      Vector2 to = OnPicture(hair->PositionOf(strand, node));
      float radius = 23 - 2.2f * static_cast<float>(node);
      AddStroke(shape, from, to, radius, color);
      AddDisc(shape, to, radius, color);
      from = to;
    }
  }
  static constexpr float HeadHeight = 1.6f;
};
VELDEN_COMPONENT(HairPicture)

class ChainGallery : public Component {
 public:
  void Created() override {
    _head = World::Current().New("Hair");
    _hair = std::make_unique<SampleHair>(*_head, 25, 8);
    _picture->head = _head;
    _picture->hair = _hair.get();
    AddButton("揺らす", [this] { _isSwaying = !_isSwaying; });
    AddButton("跳ばす", [this] {
      _head->transform.SetPosition({_head->transform.Position().x > 0 ? -0.2f : 0.2f, 0, 0});
      _hair->chain.Solver().FollowJump();
    });
    AddButton("落ち着かせる", [this] { _hair->chain.Solver().RunSubStepsAtOnce(50); });
    AddButton("止める・動かす", [this] { _hair->chain.SetEnabled(!_hair->chain.enabled()); });
  }
  void Update() override {
    if (!_isSwaying) return;
    auto time = static_cast<float>(World::Current().time);
    _head->transform.SetPosition({0.15f * std::sin(time * 4), 0.03f * std::sin(time * 8), 0});
  }

 private:
  void AddButton(const char* name, Action<> press) { OnClick(&AddGalleryButton(*_buttons, name), std::move(press)); }
  Part<HairPicture> _picture{this, "Picture"};
  Part<GameObject> _buttons{this, "Buttons"};
  Ptr<GameObject> _head;
  std::unique_ptr<SampleHair> _hair;
  bool _isSwaying = true;
};
VELDEN_COMPONENT(ChainGallery)

}  // namespace velden
