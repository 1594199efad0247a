// How to declare a script's tag. Its arguments are the fields of a plain aggregate, in order
// (talk/script/talk_arguments.h). An initializer is the value of a missing argument. `Form` is what the editor inserts,
// and names the keyword.
//
//   struct FlashArgs {
//     static constexpr auto Form = "<flush, #FFFFFF, 0, 1.0, 1>";
//     Color FlashColor{0, 0, 0, 0};
//     WHITE_OUT_TYPE Type{};
//     float AnimSpeedRate = 1;
//     WaitFlag IsWaitAnimEnd{true};
//   };
//   class TalkTagFlash : public TalkTag<FlashArgs> {
//     void Start() override;  // reads _args
//     void UpdateHolding() override;
//   };
//   VELDEN_TALK_TAG(TalkTagFlash)
//
// A tag that finishes at once is a function. If it returns a tag, it chooses that tag's class when the script reaches
// it.
//
//   void TalkTagLight(const LightArgs& args, TalkScriptManager& player) { ... }
//   VELDEN_TALK_FUNCTION(TalkTagLight)
//
// `Form` may be followed by `Sound = "bgm"`, the entry that the tag needs in the header, and `KeepsInnerSpaces = true`.
#pragma once
#include "talk/player/talk_script_manager.h"
#include "talk/script/tag_kinds.h"
#include "talk/view/talk_script_view.h"

namespace velden {

// A tag first holds the script, then may go on beside later tags. A tag that throws is dropped.
class BaseTalkTag : public std::enable_shared_from_this<BaseTalkTag> {
 public:
  BaseTalkTag();
  virtual ~BaseTalkTag() = default;

  bool MayJumpToEnd = true;  // a touch, a skip or a forced quit may make it release the script

  virtual void Start() {}
  virtual void UpdateHolding() {}
  virtual void UpdateBeside() {}
  virtual void LateUpdateHolding() {}
  virtual void LateUpdateBeside() {}
  virtual void JumpToEnd();      // called by a touch, a skip or the tag's own last frame
  virtual void ReleaseScript();  // does nothing unless this tag holds the script
  virtual void EndBeside();      // does nothing unless this tag runs beside others
  virtual void StartAuto() {}
  virtual void StopAuto() {}
  virtual std::optional<TalkPosition> ExitPosition() const {
    return {};
  }  // only exits have one: an entry there cuts them short

  static GameObject* FindJoint(std::string_view joint, const GameObject& root);  // null: there is none

 protected:
  void RunBeside();  // adds it to the running tags

  TalkScriptManager* const _scriptPlayer;  // owns the tag, the view and the variables
  TalkScriptView* const _view;
  TalkScriptVariables* const _variables;
};

template <class Arguments, class Base = BaseTalkTag>
class TalkTag : public Base {
 public:
  using Args = Arguments;
  Args _args{};
};

template <class Tag>
TalkTagPtr MakeTalkTag(typename Tag::Args args = {}) {
  auto tag = std::make_shared<Tag>();
  tag->_args = std::move(args);
  return tag;
}

template <class Args>
constexpr TagKind DescribeTag(TalkTagPtr (*make)(TagArguments), const char* form = Args::Form) {
  TagKind kind{form, FieldsOfTag<Args>, WriteDefaultArguments<Args>, make};
  if constexpr (requires { Args::Sound; }) kind.sound = Args::Sound;
  if constexpr (requires { Args::KeepsInnerSpaces; }) kind.keepsInnerSpaces = Args::KeepsInnerSpaces;
  return kind;
}

template <class Tag>
constexpr TagKind KindOfTagClass(const char* form = Tag::Args::Form) {
  using Args = typename Tag::Args;
  return DescribeTag<Args>([](TagArguments from) { return MakeTalkTag<Tag>(ReadTagArguments<Args>(from)); }, form);
}

template <auto Function, class Result, class Args>
constexpr TagKind KindOfTagFunction(Result (*)(const Args&, TalkScriptManager&)) {
  return DescribeTag<Args>([](TagArguments from) -> TalkTagPtr {
    if constexpr (std::is_void_v<Result>) {
      Function(ReadTagArguments<Args>(from), *TalkScriptManager::Instance());
      return nullptr;
    } else {
      return Function(ReadTagArguments<Args>(from), *TalkScriptManager::Instance());
    }
  });
}

}  // namespace velden

#define VELDEN_TALK_KIND(Name, ...)                                       \
  static constinit const ::velden::TagKind TagKindOf##Name = __VA_ARGS__; \
  [[gnu::section("velden_talk_tags"), gnu::used,                          \
    gnu::retain]] static constinit const ::velden::TagKind* const ListedTag##Name = &TagKindOf##Name;
#define VELDEN_TALK_TAG(Tag) VELDEN_TALK_KIND(Tag, ::velden::KindOfTagClass<Tag>())
#define VELDEN_TALK_FUNCTION(Function) VELDEN_TALK_KIND(Function, ::velden::KindOfTagFunction<Function>(Function))
// A second keyword of a class: VELDEN_TALK_TAG_AS(MonsterEffectStop, TalkTagEffectStop, "<monsterEffectStop, 0>")
#define VELDEN_TALK_TAG_AS(Name, Tag, form) VELDEN_TALK_KIND(Name, ::velden::KindOfTagClass<Tag>(form))
