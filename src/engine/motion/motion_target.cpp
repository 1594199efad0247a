#include "engine/motion/motion_target.h"

#include "engine/assets/shipped.h"
#include "engine/motion/scenery.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"

namespace velden {
namespace {

MotionValue Pack(float value) { return {{value}, 1, {}}; }
MotionValue Pack(Vector2 v) { return {{v.x, v.y}, 2, {}}; }
MotionValue Pack(Vector3 v) { return {{v.x, v.y, v.z}, 3, {}}; }
MotionValue Pack(Color c) { return {{c.r, c.g, c.b, c.a}, 4, {}}; }
MotionValue Pack(const String& text) { return {{}, 0, text}; }

// What the curve does not say of a vector stays as it is.
void Unpack(const MotionValue& from, float& to) { to = from.at[0]; }
void Unpack(const MotionValue& from, std::int32_t& to) { to = static_cast<std::int32_t>(std::lround(from.at[0])); }
void Unpack(const MotionValue& from, bool& to) { to = from.at[0] != 0; }
void Unpack(const MotionValue& from, String& to) { to = from.text; }
void Unpack(const MotionValue& from, Vector2& to) { to = {from.at[0], from.count > 1 ? from.at[1] : to.y}; }
void Unpack(const MotionValue& from, Vector3& to) {
  to = {from.at[0], from.count > 1 ? from.at[1] : to.y, from.count > 2 ? from.at[2] : to.z};
}
void Unpack(const MotionValue& from, Color& to) {
  to = {from.at[0], from.at[1], from.at[2], from.count > 3 ? from.at[3] : to.a};
}

template <class T>
constexpr MotionAccess SettingAccess{
    [](const void* value) { return Pack(*static_cast<const T*>(value)); },
    [](void* value, const MotionValue& next) { Unpack(next, *static_cast<T*>(value)); }};

Transform& PlaceOf(const void* object) {
  return const_cast<Transform&>(static_cast<const GameObject*>(object)->transform);
}
Vector3 ForAllAxes(const MotionValue& value, Vector3 others) {
  if (value.count == 1) return {value.at[0], value.at[0], value.at[0]};
  Unpack(value, others);
  return others;
}

struct NamedAccess {
  std::string_view name;
  MotionAccess access;
};
constexpr NamedAccess objectProperties[] = {
    {"position",
     {[](const void* object) { return Pack(PlaceOf(object).Position()); },
      [](void* object, const MotionValue& value) {
        Vector3 place = PlaceOf(object).Position();
        Unpack(value, place);
        PlaceOf(object).SetPosition(place);
      }}},
    {"rotation",
     {[](const void* object) {
        Vector3 angles = PlaceOf(object).rotation.ToEuler();
        auto near = [](float angle) { return angle > 180 ? angle - 360 : angle; };  // so that a blend turns back
        return Pack(Vector3{near(angles.z), near(angles.x), near(angles.y)});
      },
      [](void* object, const MotionValue& value) {
        PlaceOf(object).rotation = Quaternion::FromEuler({value.at[1], value.at[2], value.at[0]});
      }}},
    {"scale",
     {[](const void* object) { return Pack(PlaceOf(object).scale); },
      [](void* object, const MotionValue& value) {
        PlaceOf(object).scale = ForAllAxes(value, PlaceOf(object).scale);
      }}},
    {"size",
     {[](const void* object) { return Pack(PlaceOf(object).Size()); },
      [](void* object, const MotionValue& value) {
        Vector2 size = PlaceOf(object).Size();
        Unpack(value, size);
        PlaceOf(object).SetSize(size);
      }}},
    {"active",
     {[](const void* object) { return Pack(static_cast<const GameObject*>(object)->activeSelf()); },
      [](void* object, const MotionValue& value) {
        auto* shown = static_cast<GameObject*>(object);
        if (shown->activeSelf() != (value.at[0] != 0)) shown->SetActive(value.at[0] != 0);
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
bool IsSetting(FieldBase* field, void*& value, MotionAccess& access) {
  auto* setting = dynamic_cast<Setting<T>*>(field);
  if (!setting) return false;
  value = &setting->value;
  access = SettingAccess<T>;
  return true;
}

}  // namespace

MotionTarget::MotionTarget(GameObject& object, const String& property)
    : _object(&object), _property(property), _life(object.life()), _isMove(property == "move") {
  for (auto& [name, access] : objectProperties)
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
          (IsSetting<float>(field, value, access) || IsSetting<bool>(field, value, access) ||
           IsSetting<Color>(field, value, access) || IsSetting<String>(field, value, access) ||
           IsSetting<std::int32_t>(field, value, access) || IsSetting<Vector2>(field, value, access) ||
           IsSetting<Vector3>(field, value, access)))
        return Bind(value, component->life(), access);
    }
}

MotionValue MotionTarget::Read() const { return _isMove ? _moved : _access.read(_subject); }

void MotionTarget::Write(const MotionValue& value) {
  if (!_isMove) return _access.write(_subject, value);
  MotionValue place = _access.read(_subject);
  for (int i = 0; i < value.count; ++i) place.at[i] += value.at[i] - std::exchange(_moved.at[i], value.at[i]);
  _access.write(_subject, place);
}

}  // namespace velden
