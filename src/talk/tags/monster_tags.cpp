// The tags that bring a monster in, and open and shut its eyes.
#include "master/tavrins/tavrins.h"
#include "models/character/model_states.h"
#include "models/character/motion_managers.h"
#include "talk/effects/talk_effects.h"
#include "talk/tags/panel_tags.h"
#include "talk/view/talk_stage_utility.h"

namespace velden {
namespace {

struct MonsterInArgs {
  static constexpr auto Form = "<monsterIn, , 0, 0, 1.0, 1, 0, 0, 0, 0>";
  ResourceId<TalkResource::MONSTER> Monster;
  TalkPosition Position{};
  TalkMovement::IN_TYPE InType{};
  float AnimSpeed = 0;
  WaitFlag IsWaitAnimEnd{true};
  std::int32_t PartsIndex = 0;
  WaitFlag IsUseEffect{false};
  String EffectPreset = "";
  TalkScriptUtility::BLINK_TYPE BlinkType{};
};

// The panel waits until the monster has settled into its idle motion.
class TalkTagMonsterIn : public TalkTag<MonsterInArgs, TalkEntryTag> {
  void Start() override {
    if (!TakeStand(_args.Position)) return ReleaseScript();
    _view->ShowFilmed(_args.Position, TalkScriptUtility::FigureKind::MONSTER);
    _charaModel = _variables->monsterList.FindCharacterById(_args.Monster);
    if (!_charaModel) return ReleaseScript();

    TalkMonsterName name(_args.Monster);
    auto row = MasterTavrinCategory::Instance().Get(name.speciesId);
    EmptyAnchor();
    PutOnAnchor(*_charaModel, Format("mo_{0}{1}", row->ResourceId, name.isEnemy ? "_E" : "_D"));
    if (auto* parts = _charaModel->Get<MonsterModelStates>()) parts->ChangeState(_args.PartsIndex);
    TalkStageUtility::ChangeMonsterBlinkType(*_view, _args.Position, _args.BlinkType);
    _motion = _charaModel->Get<MonsterTalkMotionManager>();
    if (_motion)
      _motion->PlayMotion(MonsterTalkMotionManager::MOTION_INDEX::TALK_WAIT);
    else if (auto* animator = _charaModel->Get<Animator>())
      animator->speed = 0;
    Enter(_args.InType, _args.AnimSpeed, _args.IsWaitAnimEnd);
    PanelAnimator().speed = 0;
  }

  void UpdateBeside() override {
    constexpr std::int32_t ChainSteps = 100;
    if (_isPostureStable) return TalkEntryTag::UpdateBeside();
    if (!_charaModel || _charaModel->parent() != _stand->anchor) {
      ReleasePanel();
      return EndBeside();
    }
    if (_motion && !_motion->IsInState("TalkWait")) return;
    if (_args.IsUseEffect) PlayEffectPreset(*_charaModel, _args.EffectPreset, EffectStart::SETTLED);
    TalkStageUtility::SettleChains(_charaModel, ChainSteps);
    StartFilming();
    _isPostureStable = true;
    ReleasePanel();
  }

  // A later tag may have given the panel a speed of its own.
  void ReleasePanel() const {
    if (PanelAnimator().speed == 0) SetPanelSpeed();
  }

  Ptr<GameObject> _charaModel;
  Ptr<MonsterTalkMotionManager> _motion;
  bool _isPostureStable = false;
};
VELDEN_TALK_TAG(TalkTagMonsterIn)

struct MonsterFaceArgs {
  static constexpr auto Form = "<monsterFace, 0, 0>";
  TalkPosition Position{};
  TalkScriptUtility::BLINK_TYPE BlinkType{};
};
void TalkTagMonsterFace(const MonsterFaceArgs& args, TalkScriptManager& player) {
  TalkStageUtility::ChangeMonsterBlinkType(*player.View, args.Position, args.BlinkType);
}
VELDEN_TALK_FUNCTION(TalkTagMonsterFace)

}  // namespace
}  // namespace velden
