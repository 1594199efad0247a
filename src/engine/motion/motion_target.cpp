#include "engine/motion/motion_target.h"

#include "engine/assets/shipped.h"
#include "engine/motion/screen_painter.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"

namespace velden {
namespace {

MotionValue Pack(float value) { return {{value}, 1, {}}; }
MotionValue Pack(Vector2 v) { return {{v.x, v.y}, 2, {}}; }
MotionValue Pack(Vector3 v) { return {{v.x, v.y, v.z}, 3, {}}; }
MotionValue Pack(Color c) { return {{c.r, c.g, c.b, c.a}, 4, {}}; }
MotionValue Pack(const String& text) { return {{}, 0, text}; }

// Parts of a vector that the curve doesn't mention stay as they are.
void Unpack(const MotionValue& from, float& to) { to = from.numbers[0]; }
void Unpack(const MotionValue& from, std::int32_t& to) { to = static_cast<std::int32_t>(std::lround(from.numbers[0])); }
void Unpack(const MotionValue& from, bool& to) { to = from.numbers[0] != 0; }
void Unpack(const MotionValue& from, String& to) { to = from.text; }
void Unpack(const MotionValue& from, Vector2& to) { to = {from.numbers[0], from.count > 1 ? from.numbers[1] : to.y}; }
void Unpack(const MotionValue& from, Vector3& to) {
  to = {from.numbers[0], from.count > 1 ? from.numbers[1] : to.y, from.count > 2 ? from.numbers[2] : to.z};
}
void Unpack(const MotionValue& from, Color& to) {
  to = {from.numbers[0], from.numbers[1], from.numbers[2], from.count > 3 ? from.numbers[3] : to.a};
}

template <class T>
constexpr MotionAccess SettingAccess{
    [](const void* value) { return Pack(*static_cast<const T*>(value)); },
    [](void* value, const MotionValue& next) { Unpack(next, *static_cast<T*>(value)); }};

Transform& TransformOf(const void* object) {
  return const_cast<Transform&>(static_cast<const GameObject*>(object)->transform);
}
Vector3 ForAllAxes(const MotionValue& value, Vector3 others) {
  if (value.count == 1) return {value.numbers[0], value.numbers[0], value.numbers[0]};
  Unpack(value, others);
  return others;
}

struct NamedAccess {
  std::string_view name;
  MotionAccess access;
};
constexpr NamedAccess ObjectProperties[] = {
    {"position",
     {[](const void* object) { return Pack(TransformOf(object).Position()); },
      [](void* object, const MotionValue& value) {
        Vector3 position = TransformOf(object).Position();
        Unpack(value, position);
        TransformOf(object).SetPosition(position);
      }}},
    {"rotation",
     {[](const void* object) {
        Vector3 angles = TransformOf(object).rotation.ToEuler();
        // Angles above 180 become negative, so that a blend takes the short way to 0.
        auto signedAngle = [](float angle) { return angle > 180 ? angle - 360 : angle; };
        return Pack(Vector3{signedAngle(angles.z), signedAngle(angles.x), signedAngle(angles.y)});
      },
      [](void* object, const MotionValue& value) {
        TransformOf(object).rotation = Quaternion::FromEuler({value.numbers[1], value.numbers[2], value.numbers[0]});
      }}},
    {"scale",
     {[](const void* object) { return Pack(TransformOf(object).scale); },
      [](void* object, const MotionValue& value) {
        TransformOf(object).scale = ForAllAxes(value, TransformOf(object).scale);
      }}},
    {"size",
     {[](const void* object) { return Pack(TransformOf(object).Size()); },
      [](void* object, const MotionValue& value) {
        Vector2 size = TransformOf(object).Size();
        Unpack(value, size);
        TransformOf(object).SetSize(size);
      }}},
    {"active",
     {[](const void* object) { return Pack(static_cast<const GameObject*>(object)->activeSelf()); },
      [](void* object, const MotionValue& value) {
        auto* shown = static_cast<GameObject*>(object);
        if (shown->activeSelf() != (value.numbers[0] != 0)) shown->SetActive(value.numbers[0] != 0);
      }}},
    {"sprite",
     {[](const void* object) {
        auto* image = static_cast<const GameObject*>(object)->Get<Image>();
        auto* renderer = static_cast<const GameObject*>(object)->Get<SpriteRenderer>();
        return Pack(image ? image->spritePath.value : renderer ? renderer->spritePath.value : String());
      },
      [](void* object, const MotionValue& value) {
        auto show = [&](auto* shown) {
          if (!shown || shown->spritePath.value == value.text) return;
          shown->spritePath = value.text;
          shown->sprite = Shipped::GetSprite(value.text);
        };
        show(static_cast<GameObject*>(object)->Get<Image>());
        show(static_cast<GameObject*>(object)->Get<SpriteRenderer>());
      }}},
};

template <class T>
bool FindAccess(FieldBase* field, void*& value, MotionAccess& access) {
  auto* setting = dynamic_cast<Setting<T>*>(field);
  if (!setting) return false;
  value = &setting->value;
  access = SettingAccess<T>;
  return true;
}

}  // namespace

MotionTarget::MotionTarget(GameObject& object, const String& property)
    : _object(&object), _property(property), _life(object.life()), _isMove(property == "move") {
  for (auto& [name, access] : ObjectProperties)
    if (name == (_isMove ? "position" : property.view())) Bind(&object, object.life(), access);
  if (IsFound()) return;
  FindSetting();
  if (IsFound() || property != "alpha") return;
  object.Add<CanvasGroup>();
  FindSetting();
}

void MotionTarget::Bind(void* subject, const Ref<Life>& life, const MotionAccess& access) {
  _subject = subject;
  _life = life;
  _access = access;
}

void MotionTarget::FindSetting() {
  for (auto& component : _object->components())
    for (FieldBase* field = component->fields; field; field = field->next) {
      void* value = nullptr;
      MotionAccess access;
      if (field->name == _property.view() &&
          (FindAccess<float>(field, value, access) || FindAccess<bool>(field, value, access) ||
           FindAccess<Color>(field, value, access) || FindAccess<String>(field, value, access) ||
           FindAccess<std::int32_t>(field, value, access) || FindAccess<Vector2>(field, value, access) ||
           FindAccess<Vector3>(field, value, access)))
        return Bind(value, component->life(), access);
    }
}

MotionValue MotionTarget::Read() const { return _isMove ? _moved : _access.read(_subject); }

void MotionTarget::Write(const MotionValue& value) {
  if (!_isMove) return _access.write(_subject, value);
  MotionValue position = _access.read(_subject);
  for (int i = 0; i < value.count; ++i)
    position.numbers[i] += value.numbers[i] - std::exchange(_moved.numbers[i], value.numbers[i]);
  _access.write(_subject, position);
}

}  // namespace velden
