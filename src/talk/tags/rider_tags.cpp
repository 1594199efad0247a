// The tags that bring a rider in, and change a rider's pose and face.
#include "master/riders/riders.h"
#include "models/assembly/rider_model.h"
#include "models/assembly/rider_traits.h"
#include "models/character/model_states.h"
#include "models/character/motion_managers.h"
#include "models/character/rider_face.h"
#include "storage/assets/model_names.h"
#include "talk/effects/talk_effects.h"
#include "talk/tags/panel_tags.h"
#include "talk/view/talk_stage_utility.h"

namespace velden {
namespace {

VELDEN_ENUM(EYE_DIRECTION_CODE, STRAIGHT, LEFT, RIGHT, UP, DOWN)
VELDEN_ENUM(POSE_APPEAR_TYPE, MOMENT, FADE_IN, FADE_OUT_IN)

using TalkMotion = RiderTalkMotionManager::MOTION_INDEX;
constexpr std::int32_t FirstSpecialPose = RiderTalkMotionManager::SpecialMotionStartIndex;
constexpr std::int32_t LastPersonality = 2 * ModelNames::PersonalitiesPerGender;

// Unknown numbers count as NONE.
template <class Part>
Part KnownFacePart(Part part) {
  return NameOf(part).IsNull() ? Part::NONE : part;
}

// `args` has the fields Face, Eye, EyeDirection and Mouth.
void ApplyFace(const GameObject& anchor, const auto& args) {
  using enum RiderGaze;
  constexpr RiderGaze Directions[] = {STRAIGHT, LEFT, RIGHT, UP, DOWN};
  auto code = static_cast<std::size_t>(args.EyeDirection);
  for (RiderFace* face : anchor.GetInChildren<RiderFace>()) {
    face->SetFace(KnownFacePart(args.Face));
    face->SetEyeDirection(code < std::size(Directions) ? Directions[code] : STRAIGHT);
    face->SetEyes(KnownFacePart(args.Eye));
    face->SetMouth(KnownFacePart(args.Mouth));
    face->BlinksByItself = face->ChangesAtOnce = true;
  }
}

// Personality 0 means the rider's own. Gives false if the rider was in that pose already.
bool ApplyPose(RiderTalkMotionManager& motion, std::int32_t pose, std::int32_t personality) {
  constexpr std::int32_t PoseLimit = 10'000;  // far above every pose; higher numbers mean no pose
  if (pose >= FirstSpecialPose && pose < PoseLimit) {
    motion.SetSpecialMotion(RiderTalkMotionManager::SPECIAL_MOTION_INDEX(pose - FirstSpecialPose));
    return true;
  }
  TalkMotion index = NameOf(TalkMotion(pose)).IsNull() ? TalkMotion::TALK_WAIT : TalkMotion(pose);
  auto* traits = motion.Get<RiderTraits>();
  auto manner = personality == 0 && traits ? traits->RiderPersonality : EnumRiderPersonality(personality);
  bool isSame = motion.IsInMotion(index, manner);
  motion.PlayMotion(index, manner);
  return !isSame;
}

// Men's personalities are numbered after women's.
std::int32_t ShiftedPersonality(std::int32_t type) {
  return type > 0 && type <= ModelNames::PersonalitiesPerGender ? type + ModelNames::PersonalitiesPerGender : 0;
}

struct CharaInArgs {
  static constexpr auto Form = "<charaIn, , 0, 0, 1.0, 1, 0, -1, -1, 0, -1, 0, 0, 0, 0>";
  ResourceId<TalkResource::RIDER> Rider;
  TalkPosition Position{};
  TalkMovement::IN_TYPE InType{};
  float AnimSpeed = 0;
  WaitFlag IsWaitAnimEnd{true};
  std::int32_t Pose = 0;
  RiderFace::FACE Face = RiderFace::FACE::WAIT;
  EyeShape Eye = EyeShape::NONE;
  EYE_DIRECTION_CODE EyeDirection{};
  MouthShape Mouth = MouthShape::NONE;
  std::int32_t PartsIndex = 0;
  std::int32_t CharacterType = 0;
  WaitFlag IsUseEffect{false};
  String EffectPreset = "";
};
class TalkTagCharaIn : public TalkTag<CharaInArgs, TalkEntryTag> {
  void Start() override {
    _charaModel = _variables->riderList.FindCharacterById(_args.Rider);
    if (!_charaModel) Log::Warning("キャラクターのリソース読み込みができませんでした");
    if (!TakeStand(_args.Position)) return ReleaseScript();
    _view->ShowFilmed(_args.Position, TalkScriptUtility::FigureKind::RIDER);
    EmptyAnchor();
    if (!_charaModel) return ReleaseScript();

    auto row = MasterRiderResource::Instance().Get(_args.Rider.id);
    PutOnAnchor(*_charaModel, "pl_" + row->ResourceId);
    if (auto* rider = _charaModel->Get<RiderModel>()) rider->SetVisible(true);
    if (auto* motion = _charaModel->Get<RiderTalkMotionManager>()) {
      bool isMale = EnumRiderGender(row->Gender) == EnumRiderGender::MALE;
      ApplyPose(*motion, _args.Pose,
                isMale ? ShiftedPersonality(_args.CharacterType) : std::clamp(_args.CharacterType, 0, LastPersonality));
    }
    ApplyFace(*_stand->anchor, _args);
    if (auto* parts = _charaModel->Get<RiderModelStates>()) parts->ChangeState(_args.PartsIndex);
    SkipBlend();
    TalkStageUtility::SettleChains(_charaModel);
    Enter(_args.InType, _args.AnimSpeed, _args.IsWaitAnimEnd);
  }

  // A rider appears in the new pose, not moving into it from the one in which it left.
  void SkipBlend() const {
    auto* animator = _charaModel->Get<Animator>();
    if (!animator) return;
    animator->Advance(0);
    animator->Play(animator->CurrentState().name);
  }

  void UpdateBeside() override {
    if (std::exchange(_isPostureStable, true)) return TalkEntryTag::UpdateBeside();
    if (!_charaModel || _charaModel->parent() != _stand->anchor) return EndBeside();
    if (_args.IsUseEffect) PlayEffectPreset(*_charaModel, _args.EffectPreset, EffectStart::SETTLED);
    StartFilming();
  }

  Ptr<GameObject> _charaModel;
  bool _isPostureStable = false;
};
VELDEN_TALK_TAG(TalkTagCharaIn)

struct CharaFaceArgs {
  static constexpr auto Form = "<charaFace, 0, -1, -1, 0, -1>";
  TalkPosition Position{};
  RiderFace::FACE Face = RiderFace::FACE::NONE;
  EyeShape Eye = EyeShape::NONE;
  EYE_DIRECTION_CODE EyeDirection{};
  MouthShape Mouth = MouthShape::NONE;
};
void TalkTagCharaFace(const CharaFaceArgs& args, TalkScriptManager& player) {
  if (auto* stand = player.View->StandAt(args.Position)) ApplyFace(*stand->anchor, args);
}
VELDEN_TALK_FUNCTION(TalkTagCharaFace)

struct CharaPoseArgs {
  static constexpr auto Form = "<charaPose, 0, 0, -1, -1, 0, -1, 0, 0>";
  TalkPosition Position{};
  std::int32_t Pose = 0;
  RiderFace::FACE Face = RiderFace::FACE::NONE;
  EyeShape Eye = EyeShape::NONE;
  EYE_DIRECTION_CODE EyeDirection{};
  MouthShape Mouth = MouthShape::NONE;
  POSE_APPEAR_TYPE AppearType{};
  std::int32_t CharacterType = 0;
};
class TalkTagCharaPose : public TalkTag<CharaPoseArgs> {
  enum class POSE_CHANGE_STATE { FADE_OUT, CHANGE, FADE_IN };
  static constexpr float FadeAnimSpeed = 2.5f;

  void Start() override {
    _stand = _view->StandAt(_args.Position);
    if (!_stand) return ReleaseScript();
    _scriptPlayer->EndExitsAt(_args.Position);
    if (_args.AppearType != POSE_APPEAR_TYPE::FADE_OUT_IN) return;
    Fade("Out_Fade", 0);
    _state = POSE_CHANGE_STATE::FADE_OUT;
  }

  void UpdateHolding() override {
    if (_state == POSE_CHANGE_STATE::FADE_OUT) {
      if (!IsPlayingState(*_stand->panelAnim, "Out_Fade")) _state = POSE_CHANGE_STATE::CHANGE;
    } else if (_state == POSE_CHANGE_STATE::CHANGE) {
      ChangePose();
      bool fades = _args.AppearType == POSE_APPEAR_TYPE::FADE_IN || _args.AppearType == POSE_APPEAR_TYPE::FADE_OUT_IN;
      Fade("In_Fade", fades ? 0 : 1);
    } else if (!IsPlayingState(*_stand->panelAnim, "In_Fade")) {
      ReleaseScript();
    }
  }

  void JumpToEnd() override {
    ReleaseScript();
    if (_state != POSE_CHANGE_STATE::FADE_IN) ChangePose();
    _stand->panelAnim->Play("Stay");
  }

  void Fade(const char* state, float from) const {
    _stand->panelAnim->speed = FadeAnimSpeed;
    _stand->panelAnim->Play(state, 0, from);
  }

  // Scripts rely on this shift, even though it ignores the rider's gender.
  void ChangePose() {
    _state = POSE_CHANGE_STATE::FADE_IN;
    std::int32_t type = _args.CharacterType <= 5 ? ShiftedPersonality(_args.CharacterType) : _args.CharacterType;
    auto* motion = FirstBelow<RiderTalkMotionManager>(*_stand->anchor);
    bool isChanged = motion && ApplyPose(*motion, _args.Pose, std::min(type, LastPersonality));
    ApplyFace(*_stand->anchor, _args);
    if (isChanged) TalkStageUtility::SettleChains(&motion->gameObject());
  }

  const TalkStand* _stand = nullptr;
  POSE_CHANGE_STATE _state = POSE_CHANGE_STATE::CHANGE;
};
VELDEN_TALK_TAG(TalkTagCharaPose)

}  // namespace
}  // namespace velden
