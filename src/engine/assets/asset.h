// What is loaded by name: sprites, atlases, texts, templates, settings of every kind.
#pragma once
#include <string>
#include <utility>

#include "engine/values/callback.h"
#include "engine/values/json.h"
#include "engine/values/string.h"

namespace velden {

struct Sprite;
class SpriteAtlas;
struct TemplateFile;

struct TextAsset {
  String name;
  String text;  // bytes of any sort
};

// What an asset is made from.
struct AssetSource {
  std::string name;    // "SpriteAtlas"
  std::string kind;    // "sprite", "atlas", "template"; of a file that the engine itself doesn't read, its ending
  std::string origin;  // where it came from, for the log
  std::string bytes;
  Func<AssetSource, std::string_view> readNeighbor{};  // another asset of its bundle; without a kind: not there
};

// One for each type that can be loaded; the game's own types have theirs beside their declaration. Called on any
// thread. Leaves `to` null if the source is of another kind, and throws if it is broken.
void ReadAsset(const AssetSource& from, Ref<TextAsset>& to);
void ReadAsset(const AssetSource& from, Ref<TemplateFile>& to);
void ReadAsset(const AssetSource& from, Ref<const Json>& to);
void ReadAsset(const AssetSource& from, Ref<Sprite>& to);
void ReadAsset(const AssetSource& from, Ref<SpriteAtlas>& to);

// An asset of any type, as caches hold it. Asked for as another type, it gives null.
class Asset {
 public:
  Asset() = default;
  template <class T>
  Asset(const Ref<T>& value)
      : _value(const_cast<std::remove_const_t<T>*>(value.get()), value.block()), _type(&Mark<T>) {}
  template <class T>
  Ref<T> As() const {
    return _type == &Mark<T> ? Ref<T>(static_cast<T*>(_value.get()), _value.block()) : nullptr;
  }
  explicit operator bool() const { return bool(_value); }
  bool IsShared() const { return _value.block() && _value.block()->count > 1; }  // somebody else holds it too

  // An asset's type as a value, for code that is not a C++ template.
  struct Type {
    const void* mark;
    Asset (*read)(AssetSource&& from);
  };
  template <class T>
  static constexpr Type TypeOf() {
    return {&Mark<T>, [](AssetSource&& from) {
              Ref<T> value;
              ReadAsset(std::move(from), value);
              return Asset(value);
            }};
  }
  bool Is(Type type) const { return _value && _type == type.mark; }

 private:
  template <class T>
  static constexpr char Mark = 0;
  Ref<void> _value;
  const void* _type = nullptr;
};

}  // namespace velden
