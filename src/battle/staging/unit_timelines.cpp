// Where the timelines of a unit's skills, cut-ins and defeat lie, and how they are built.
#include "battle/staging/unit_figure.h"
#include "combat/skills/active_skill.h"
#include "combat/units/battle_unit.h"
#include "engine/objects/log.h"
#include "master/riders/riders.h"
#include "models/assembly/rider_traits.h"
#include "models/motion_paths.h"
#include "models/timeline/action_loading.h"
#include "models/timeline/rider_skills.h"
#include "models/timeline/staged_action.h"
#include "models/timeline/staged_action_asset.h"
#include "models/timeline/timeline_phase.h"
#include "storage/assets/life_span.h"
#include "storage/assets/model_names.h"

namespace velden {
namespace {

using Common::MotionPaths;
constexpr auto NoMotion = "なし";

String LastLetters(const String& text, std::size_t count) {
  return String(text.view().substr(text.view().size() - std::min(count, text.view().size())));
}

// Monsters share skills, but each plays its own version of the motion. `usualId` is for skills that name none.
String GetMonsterSkillPath(const String& monsterId, const String& motion, const char* usualId) {
  if (motion.IsNullOrEmpty()) return nullptr;
  String id = motion == NoMotion ? String(usualId) : LastLetters(motion, 6);
  return Format("Monster/mo_{0}/data/timeline/waza/{1}/tl_mo_{0}_waza_{1}", monsterId, id);
}

}  // namespace

void UnitFigure::LoadTimelines() {
  using enum PLAY_TIMELINE_TYPE;
  const String& monsterId = Owner->TavrinResourceId;
  _skillTimelines.resize(Owner->ActiveSkills.size());
  auto load = [this](const BattleActiveSkillBase* skill, const String& path, EnumSkillAttributeChange attribute) {
    if (!path.IsNull())  // otherwise the tables lack its motion
      LoadTimeline(path, _skillTimelines.at(skill->Index), attribute, skill->AttributeLevel);
  };
  for (const BattleActiveSkillBase* skill : Owner->TagSkills)
    load(skill, GetMonsterSkillPath(monsterId, skill->Motion, "t_4101"), skill->AttributeChange);
  auto* rider = Rider ? Rider->Get<RiderTraits>() : nullptr;
  bool isFemale = rider && rider->RiderGender == EnumRiderGender::FEMALE;
  for (const BattleActiveSkillBase* skill : Owner->RiderSkills)
    load(skill, RiderSkillPath(skill->Motion, Owner->RiderResourceId, isFemale), RiderSkillAttribute(*skill));
  for (const BattleActiveSkillBase* skill : Owner->TavrinSkills)
    load(skill, GetMonsterSkillPath(monsterId, skill->Motion, "m_1011"), skill->AttributeChange);

  if (Owner->IsMonsterOnly()) LoadDefeatTimelines();
  if (Owner->TagSkills.empty()) return;  // only these have cut-ins
  for (auto [type, motion] : {std::pair{RIDER_RIDE_CUTIN, MotionPaths::MonsterRideStartCutinMotionId},
                              std::pair{MONSTER_TAG_CUTIN, MotionPaths::MonsterTagCutinMotionId}})
    LoadTimeline(MotionPaths::MonsterMotionPath(monsterId, motion), _sceneTimelines[SlotOf(type)],
                 EnumSkillAttributeChange::NORMAL);
}

void UnitFigure::LoadDefeatTimelines() {
  using enum PLAY_TIMELINE_TYPE;
  if (!Owner->HasDefeatScene()) return;
  bool escapes = Owner->DefeatScene == BaseBattleUnit::DEFEAT_SCENE::DRAGON_ESCAPES;
  auto load = [this](PLAY_TIMELINE_TYPE type, const char* motion) {
    LoadTimeline(MotionPaths::DragonMotionPath(Owner->TavrinResourceId, motion), _sceneTimelines[SlotOf(type)],
                 EnumSkillAttributeChange::NORMAL);
  };
  load(DRAGON_DEFEAT, escapes ? MotionPaths::DragonEscapeMotionId : MotionPaths::DragonDeadMotionId);
  load(DRAGON_DEFEAT_IN_CHANGED_FORM,
       escapes ? MotionPaths::DragonEscapeStateChangeMotionId : MotionPaths::DragonDeadStateChangeMotionId);
}

void UnitFigure::LoadTimeline(const String& timelinePath, Ptr<StagedAction>& target, EnumSkillAttributeChange attribute,
                              int level) {
  String id = TimelineDefine::MotionIdOf(timelinePath);  // 4… is a monster with its rider; 6… has a rider, too
  bool isRidden = timelinePath.Contains("mo_") && id.view().starts_with('4');
  bool hasRider = isRidden || id.view().starts_with('6') || timelinePath.Contains("pl_");
  TimelineCast cast{.rider = hasRider ? RiderInScene : nullptr,
                    .monster = timelinePath.Contains("_mo_") ? MonsterInScene : nullptr,
                    .side = Owner->IsEnemy() ? PartySide::ENEMY : PartySide::PLAYER,
                    .attribute = attribute,
                    .level = level};
  auto build = [this, timelinePath, cast, &target](Ref<StagedActionAsset> asset) {
    --_timelineLoads;
    if (!asset) Log::Warning("Timelineが見つかりませんでした" + timelinePath);
    if (!asset || (!cast.rider && !cast.monster)) {
      Log::Warning("タイムラインの読み込みに失敗 : " + timelinePath);
      return;
    }
    target = StagedActions::CreateAction(asset, cast);
    target->SetEffectsActive(false);
    for (const Ptr<GameObject>& model : target->objectModels) model->SetActive(false);
    target->Stop();
    target->gameObject().SetParent(&gameObject());
    if (target == GetSceneTimeline(PLAY_TIMELINE_TYPE::MONSTER_TAG_CUTIN))
      target->TimelineOf(TimelineDefine::TIMELINE_TYPE::MOTION).phase->EndFramesEarlier(TagCutinFramesCut);
  };
  ++_timelineLoads;
  LoadAction(timelinePath, LifeSpan::IN_BATTLES, Guard(this, build));
}

Ptr<StagedAction> UnitFigure::GetSkillTimeline(const BattleActiveSkillBase* skill) const {
  if (!skill) return nullptr;
  bool isListed = skill->Index >= 0 && skill->Index < std::ssize(_skillTimelines);
  if (isListed && _skillTimelines[skill->Index]) return _skillTimelines[skill->Index];
  Log::Warning(skill->DisplayName + " : 指定のタイムラインが見つかりません。");
  return nullptr;
}

}  // namespace velden
