#include "talk/tags/panel_tags.h"

#include "models/character/bones.h"
#include "talk/view/talk_stage_utility.h"

namespace velden {

bool IsPlayingState(Animator& animator, std::string_view state) {
  return animator.IsIn(state) && animator.CurrentState().normalizedTime < 1;
}

const char* TalkPanelTag::PickState(std::span<const char* const> states, std::int32_t type, float speed) {
  return speed > 0 && static_cast<std::size_t>(type) < states.size() ? states[type] : states.front();
}

void TalkPanelTag::PlayPanel(const char* state, float speed) {
  _animName = state;
  _animSpeed = speed > 0 ? speed : 1;
  SetPanelSpeed();
  PanelAnimator().Play(state);
}

void TalkPanelTag::SetPanelSpeed() const {
  if (_stand) PanelAnimator().speed = _animSpeed * _variables->animationTimeScale;
}

std::vector<Ptr<GameObject>> TalkPanelTag::ModelsOnAnchor() const {
  std::vector<Ptr<GameObject>> models;
  for (auto& child : _stand->anchor->children()) models.push_back(child.get());
  return models;
}

bool TalkEntryTag::TakeStand(TalkPosition position) {
  _stand = _view->StandAt(position);
  if (_stand) _scriptPlayer->EndExitsAt(position);
  return _stand;
}

void TalkEntryTag::EmptyAnchor() const { TalkStageUtility::PutAside(ModelsOnAnchor(), _view->characterStandBy.get()); }

void TalkEntryTag::PutOnAnchor(GameObject& model, const String& resourceID) const {
  PutAtOriginOf(_stand->anchor, model);
  model.SetActive(true);
  _stand->camera->StopCamera();
  _stand->camera->AimAtModel(resourceID, model);
}

void TalkEntryTag::StartFilming() const {
  _stand->camera->StartCamera();
  _stand->camera->UpdateCamera();
}

void TalkEntryTag::Enter(TalkMovement::IN_TYPE type, float speed, bool waits) {
  static constexpr const char* States[] = {"Stay", "In_Fade", "In_SlideRight", "In_SlideLeft", "In_SlideBottom"};
  PlayPanel(PickState(States, static_cast<std::int32_t>(type), speed), speed);
  RunBeside();
  if (!waits || PanelAnimator().IsIn("Stay")) ReleaseScript();
}

void TalkEntryTag::UpdateHolding() {
  if (!IsPlayingState(PanelAnimator(), _animName)) JumpToEnd();
}

void TalkEntryTag::UpdateBeside() {
  if (PanelAnimator().IsIn("Stay") || !IsPlayingState(PanelAnimator(), _animName)) EndBeside();
}

void TalkEntryTag::JumpToEnd() {
  ReleaseScript();
  if (_stand) PanelAnimator().Play("Stay");
}

namespace {

struct ExitArgs {
  static constexpr auto Form = "<charaOut, 0, 0, 1.0, 1>";
  TalkPosition Position{};
  TalkMovement::OUT_TYPE OutType{};
  float AnimSpeed = 0;
  WaitFlag IsWaitAnimEnd{true};
};

// The camera films until the panel has gone, even if the script doesn't wait for that.
class TalkExitTag : public TalkTag<ExitArgs, TalkPanelTag> {
 public:
  void Start() override {
    static constexpr const char* States[] = {"Wait", "Out_Fade", "Out_SlideRight", "Out_SlideLeft", "Out_SlideBottom"};
    _stand = _view->StandAt(_args.Position);
    if (!_stand) return ReleaseScript();
    _models = ModelsOnAnchor();
    RunBeside();
    PlayPanel(PickState(States, static_cast<std::int32_t>(_args.OutType), _args.AnimSpeed), _args.AnimSpeed);
    if (PanelAnimator().IsIn("Wait")) return JumpToEnd();
    if (!_args.IsWaitAnimEnd) ReleaseScript();
  }

  void UpdateBeside() override {
    if (!IsPlayingState(PanelAnimator(), _animName)) JumpToEnd();
  }

  void JumpToEnd() override {
    ReleaseScript();
    EndBeside();
    if (!_stand || std::exchange(_hasLeft, true)) return;
    std::erase_if(_models, [this](auto& model) { return !model || model->parent() != _stand->anchor; });
    TalkStageUtility::PutAside(_models, _view->characterStandBy.get());
    _stand->camera->StopCamera();
    PanelAnimator().Play("Wait");
    AfterLeaving();
  }

  std::optional<TalkPosition> ExitPosition() const override { return _args.Position; }

 protected:
  virtual void AfterLeaving() {}
  std::vector<Ptr<GameObject>> _models;

 private:
  bool _hasLeft = false;
};

class TalkTagCharaOut : public TalkExitTag {
  void AfterLeaving() override { _stand->camera->ForgetModel(); }
};
VELDEN_TALK_TAG(TalkTagCharaOut)

class TalkTagMonsterOut : public TalkExitTag {};
VELDEN_TALK_TAG_AS(MonsterOut, TalkTagMonsterOut, "<monsterOut, 0, 0, 1.0, 1>")

class TalkTagSilhouetteOut : public TalkExitTag {
  void AfterLeaving() override {
    _stand->camera->ForgetModel();
    for (auto& model : _models) model->SetActive(false);
  }
};
VELDEN_TALK_TAG_AS(SilhouetteOut, TalkTagSilhouetteOut, "<silhouetteOut, 0, 0, 1.0, 1>")

TalkTagPtr ChooseExit(TagArguments from) {
  using enum TalkScriptUtility::FigureKind;
  auto args = ReadTagArguments<ExitArgs>(from);
  auto shown = TalkScriptManager::Instance()->View->FigureKindAt(args.Position);
  if (shown == RIDER) return MakeTalkTag<TalkTagCharaOut>(args);
  if (shown == MONSTER) return MakeTalkTag<TalkTagMonsterOut>(args);
  if (shown == SILHOUETTE) return MakeTalkTag<TalkTagSilhouetteOut>(args);
  return nullptr;
}
VELDEN_TALK_KIND(AnyoneOut, DescribeTag<ExitArgs>(ChooseExit, "<anyoneOut, 0, 0, 1.0, 1>"))

struct SilhouetteInArgs {
  static constexpr auto Form = "<silhouetteIn, , 0, 0, 1.0, 1>";
  ResourceId<TalkResource::SILHOUETTE> Silhouette;
  TalkPosition Position{};
  TalkMovement::IN_TYPE InType{};
  float AnimSpeed = 0;
  WaitFlag IsWaitAnimEnd{true};
};
class TalkTagSilhouetteIn : public TalkTag<SilhouetteInArgs, TalkEntryTag> {
  void Start() override {
    Ref<Sprite> sprite = _variables->silhouetteSprites.FindById(_args.Silhouette);
    if (!sprite) Log::Warning("シルエットのリソース読み込みができませんでした");
    if (!TakeStand(_args.Position) || !sprite) return ReleaseScript();
    _view->ShowSilhouette(_args.Position, sprite);
    Enter(_args.InType, _args.AnimSpeed, _args.IsWaitAnimEnd);
  }
};
VELDEN_TALK_TAG(TalkTagSilhouetteIn)

}  // namespace
}  // namespace velden
