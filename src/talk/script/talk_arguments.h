// The types of a tag's arguments. Each says how its text is read, and tells the publisher and the editor what it is.
//
//   std::int32_t, std::uint32_t, float   the first number in the text, else 0
//   an enumeration (VELDEN_ENUM)         any number, even if no member has it
//   String                               the text; initialized with null, it stays null if it is missing
//   Color                                a name or a code, else black
//   WaitFlag, StrictFlag                 on unless "0"; on only for "1"
//   ResourceId<TalkResource::BG>         the id of something that the script's header must name
//   std::optional<T>                     empty if the argument is missing
//   Rest<T>                              all that remain, in groups of T's fields
//
// An empty argument is not a missing one: it reads as 0 or black.
#pragma once
#include <optional>

#include "net/codec/fields.h"
#include "talk/script/talk_script_utility.h"

namespace velden {

// Never called, but needed for counting fields of type std::optional.
template <class T>
constexpr fields::Any::operator T() const {
  __builtin_unreachable();
}

VELDEN_ENUM(TalkResource, NONE, LABEL, RIDER, MONSTER, BG, ITEM, IMAGE_2D, CRYSTAL, SILHOUETTE, ITEM_EFFECT, BG_EFFECT,
            CHARACTER_VOICE, MONSTER_SOUND, TRUST_VOICE)

struct WaitFlag {
  bool isOn = true;
  operator bool() const { return isOn; }
};
struct StrictFlag {
  bool isOn = false;
  operator bool() const { return isOn; }
};
template <TalkResource Kind>
struct ResourceId {
  String id = "";
  operator const String&() const { return id; }
};
using LabelName = ResourceId<TalkResource::LABEL>;
template <class T>
struct Rest {
  std::vector<T> groups;
};

enum class ArgumentType : std::uint8_t { INTEGER, REAL, MEMBER, TEXT, COLOR, WAIT_FLAG, STRICT_FLAG, RESOURCE, REST };

struct TagField;
using TagFields = std::span<const TagField>;
using TagArguments = std::span<const String>;

struct ArgumentKind {
  ArgumentType type;
  void (*read)(TagArguments from, void* to);  // `from` begins with this argument
  String (*write)(const void* from);
  TalkResource resource = TalkResource::NONE;
  std::span<const Member> (*members)() = nullptr;
  TagFields (*group)() = nullptr;  // only of a Rest
};

struct TagField {
  std::string_view name;
  const void* inSample;  // the field in the sample of its aggregate
  const ArgumentKind* kind;
};

template <class T>
struct ArgumentOf;

struct TagFieldTable {
  template <auto&... Field>
  struct Table {
    static constexpr TagField rows[sizeof...(Field) + 1] = {
        TagField{fields::NameOf<Field>(), &Field, &ArgumentOf<std::remove_reference_t<decltype(Field)>>::kind}...};
  };
  template <auto&... Field>
  static constexpr TagFields Of() {
    return {Table<Field...>::rows, sizeof...(Field)};
  }
};

template <class Args>
TagFields FieldsOfTag() {
  return fields::Visit<Args, TagFieldTable>();
}

void ReadTagFields(TagArguments from, TagFields fields, const void* sample, void* to);

// Missing arguments keep their initializers; surplus ones are ignored.
template <class Args>
Args ReadTagArguments(TagArguments from) {
  Args args{};
  ReadTagFields(from, FieldsOfTag<Args>(), &fields::sample<Args>, &args);
  return args;
}

// What a script would have to write in place of each missing argument.
template <class Args>
std::vector<String> WriteDefaultArguments() {
  static const Args args{};
  std::vector<String> written;
  for (const TagField& field : FieldsOfTag<Args>()) {
    std::ptrdiff_t offset =
        static_cast<const char*>(field.inSample) - reinterpret_cast<const char*>(&fields::sample<Args>);
    written.push_back(field.kind->write(reinterpret_cast<const char*>(&args) + offset));
  }
  return written;
}

template <class T, auto Convert>
void ReadConverted(TagArguments from, void* to) {
  *static_cast<T*>(to) = T(Convert(from.front().view()));
}
template <class T>
String WriteArgument(const void* from) {
  const T& value = *static_cast<const T*>(from);
  if constexpr (std::is_same_v<T, String>)
    return value.IsNull() ? String("") : value;
  else if constexpr (std::is_same_v<T, Color>)
    return TalkScriptUtility::ColorCode(value);
  else if constexpr (requires { value.isOn; })
    return value.isOn ? "1" : "0";
  else if constexpr (requires { value.id; })
    return value.id;
  else
    return ToText(value);
}
template <class T, ArgumentType Type, auto Convert>
struct PlainArgument {
  static constexpr ArgumentKind kind{Type, ReadConverted<T, Convert>, WriteArgument<T>};
};
inline String ArgumentText(std::string_view text) { return text.empty() ? String("") : String(text); }
inline bool IsNotZeroText(std::string_view text) { return text != "0"; }
inline bool IsOneText(std::string_view text) { return text == "1"; }

template <>
struct ArgumentOf<std::int32_t> : PlainArgument<std::int32_t, ArgumentType::INTEGER, TalkScriptUtility::FirstInt> {};
template <>
struct ArgumentOf<std::uint32_t> : PlainArgument<std::uint32_t, ArgumentType::INTEGER, TalkScriptUtility::FirstUint> {};
template <>
struct ArgumentOf<float> : PlainArgument<float, ArgumentType::REAL, TalkScriptUtility::FirstFloat> {};
template <>
struct ArgumentOf<String> : PlainArgument<String, ArgumentType::TEXT, ArgumentText> {};
template <>
struct ArgumentOf<Color> : PlainArgument<Color, ArgumentType::COLOR, TalkScriptUtility::ReadColor> {};
template <>
struct ArgumentOf<WaitFlag> : PlainArgument<WaitFlag, ArgumentType::WAIT_FLAG, IsNotZeroText> {};
template <>
struct ArgumentOf<StrictFlag> : PlainArgument<StrictFlag, ArgumentType::STRICT_FLAG, IsOneText> {};

template <class E>
  requires std::is_enum_v<E>
struct ArgumentOf<E> {
  static std::span<const Member> Members() { return MembersOf(E{}); }
  static constexpr ArgumentKind kind{.type = ArgumentType::MEMBER,
                                     .read = ReadConverted<E, TalkScriptUtility::FirstInt>,
                                     .write = WriteArgument<E>,
                                     .members = Members};
};

template <TalkResource Kind>
struct ArgumentOf<ResourceId<Kind>> {
  static constexpr ArgumentKind kind{ArgumentType::RESOURCE, ReadConverted<ResourceId<Kind>, ArgumentText>,
                                     WriteArgument<ResourceId<Kind>>, Kind};
};

template <class T>
struct ArgumentOf<std::optional<T>> {
  static constexpr const ArgumentKind& inner = ArgumentOf<T>::kind;
  static void Read(TagArguments from, void* to) { inner.read(from, &static_cast<std::optional<T>*>(to)->emplace()); }
  static String Write(const void* from) {
    auto& value = *static_cast<const std::optional<T>*>(from);
    return value ? inner.write(&*value) : String("");
  }
  static constexpr ArgumentKind kind{inner.type, Read, Write, inner.resource, inner.members};
};

template <class T>
struct ArgumentOf<Rest<T>> {
  static void Read(TagArguments from, void* to) {
    for (constexpr std::size_t Size = fields::Count<T>(); from.size() >= Size; from = from.subspan(Size))
      static_cast<Rest<T>*>(to)->groups.push_back(ReadTagArguments<T>(from));
  }
  static String Write(const void*) { return ""; }
  static constexpr ArgumentKind kind{.type = ArgumentType::REST, .read = Read, .write = Write, .group = FieldsOfTag<T>};
};

}  // namespace velden
