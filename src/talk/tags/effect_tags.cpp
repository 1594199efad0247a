// The tags that start and stop effects: on the figure at a position, in the item frame, and in front of the background.
#include "talk/effects/talk_effects.h"
#include "talk/player/talk_tag.h"

namespace velden {
namespace {

using IN_OUT_TYPE = TalkMovement::IN_OUT_TYPE;

// Holds the script for one frame, whatever is touched.
template <class Args>
class TalkEffectTag : public TalkTag<Args> {
 public:
  TalkEffectTag() { this->MayJumpToEnd = false; }
  void UpdateHolding() override { this->ReleaseScript(); }
};

GameObject* ModelStandingAt(const TalkScriptView& view, TalkPosition position) {  // null: there is none
  const TalkStand* stand = view.StandAt(position);
  return stand && stand->anchor->ChildCount() > 0 ? stand->anchor->Child(0) : nullptr;
}

struct ModelEffectArgs {
  static constexpr auto Form = "<characterEffectStart, 0, 0, 0>";
  TalkPosition Position{};
  String Preset = "";  // its index in the list of the model's family
  IN_OUT_TYPE Type{};
};

class TalkTagEffectStart : public TalkEffectTag<ModelEffectArgs> {
  void Start() override {
    EffectStart start = _args.Type == IN_OUT_TYPE::DIRECT ? EffectStart::SETTLED : EffectStart::FROM_BEGINNING;
    if (GameObject* model = ModelStandingAt(*_view, _args.Position)) PlayEffectPreset(*model, _args.Preset, start);
  }
};
VELDEN_TALK_TAG(TalkTagEffectStart)
VELDEN_TALK_TAG_AS(MonsterEffectStart, TalkTagEffectStart, "<monsterEffectStart, 0, 0, 0>")

class TalkTagEffectStop : public TalkEffectTag<ModelEffectArgs> {
  void Start() override {
    GameObject* model = ModelStandingAt(*_view, _args.Position);
    auto* effects = model ? model->Get<FigureEffects>() : nullptr;
    if (!effects) return;
    TalkEffectPreset preset = ResolveTalkEffectPreset(model->name, _args.Preset);
    for (const TalkEffectParameter& effect : preset.TalkEffectParameters)
      if (_args.Type == IN_OUT_TYPE::DIRECT)
        effects->DestroyEffect(preset.PresetName, effect.EffectName);
      else
        effects->StopEffect(preset.PresetName, effect.EffectName);
  }
};
VELDEN_TALK_TAG_AS(CharacterEffectStop, TalkTagEffectStop, "<characterEffectStop, 0, 0, 0>")
VELDEN_TALK_TAG_AS(MonsterEffectStop, TalkTagEffectStop, "<monsterEffectStop, 0, 0, 0>")

template <TalkResource Kind>
struct ScreenEffectArgs {
  ResourceId<Kind> Effect;
  IN_OUT_TYPE Type{};
};
using ItemEffectArgs = ScreenEffectArgs<TalkResource::ITEM_EFFECT>;
using BgEffectArgs = ScreenEffectArgs<TalkResource::BG_EFFECT>;

void StartScreenEffect(const Ref<TemplateFile>& file, GameObject* layer, const String& id, IN_OUT_TYPE type) {
  if (!file || !layer) return;
  auto* effect = ScreenEffect::Instantiate(*file, *layer, id);
  if (type == IN_OUT_TYPE::DIRECT) effect->SkipToSteadyState();
  effect->PlayEffect();
}

void StopScreenEffects(const GameObject* layer, const String& id, IN_OUT_TYPE type) {
  if (!layer) return;
  for (ScreenEffect* effect : layer->GetInChildren<ScreenEffect>()) {
    if (effect->ResourceID != id) continue;
    if (type == IN_OUT_TYPE::DIRECT) effect->DestroyEffect();
    if (type == IN_OUT_TYPE::FADE) effect->StopEffect();
  }
}

class TalkTagImageEffectStart : public TalkEffectTag<ItemEffectArgs> {
  void Start() override {
    StartScreenEffect(_variables->itemEffects.FindById(_args.Effect), _view->itemEffectBlock.get(), _args.Effect,
                      _args.Type);
  }
};
VELDEN_TALK_TAG_AS(ItemEffectStart, TalkTagImageEffectStart, "<itemEffectStart, , 0>")

class TalkTagImageEffectStop : public TalkEffectTag<ItemEffectArgs> {
  void Start() override { StopScreenEffects(_view->itemEffectBlock.get(), _args.Effect, _args.Type); }
};
VELDEN_TALK_TAG_AS(ItemEffectStop, TalkTagImageEffectStop, "<itemEffectStop, , 0>")

class TalkTagBgEffectStart : public TalkEffectTag<BgEffectArgs> {
  void Start() override {
    StartScreenEffect(_variables->backgroundEffects.FindById(_args.Effect), _view->effectCanvas.get(), _args.Effect,
                      _args.Type);
  }
};
VELDEN_TALK_TAG_AS(BgEffectStart, TalkTagBgEffectStart, "<bgEffectStart, , 0>")

class TalkTagBgEffectStop : public TalkEffectTag<BgEffectArgs> {
  void Start() override { StopScreenEffects(_view->effectCanvas.get(), _args.Effect, _args.Type); }
};
VELDEN_TALK_TAG_AS(BgEffectStop, TalkTagBgEffectStop, "<bgEffectStop, , 0>")

}  // namespace
}  // namespace velden
