#include "economy/gacha/staging/showcase.h"

#include "basics/id.h"
#include "combat/skills/active_skill.h"
#include "engine/assets/shipped_preload.h"
#include "engine/objects/log.h"
#include "master/riders/rider_skill_trees.h"
#include "master/riders/riders.h"
#include "models/assembly/rider_model_factory.h"
#include "models/timeline/action_loading.h"
#include "models/timeline/rider_skills.h"
#include "models/timeline/staged_action.h"
#include "models/timeline/timeline_phase.h"
#include "storage/assets/life_span.h"
#include "storage/assets/resource_common.h"

namespace velden {
namespace {

String AppealSkillIdOf(const MasterRiderRecord& rider) {
  if (IsId(rider.GachaAppealSkill)) return rider.GachaAppealSkill;
  auto tree = MasterRiderActiveSkillTree::Instance().GetList(rider.MasterRiderActiveSkillTreeId);
  if (tree.Count() == 0) return nullptr;
  return tree[std::max(tree.Count() - 2, 0)]->MasterRiderActiveSkillActionId;
}

}  // namespace

ShowcaseSkill ShowcaseSkill::Of(const MasterRiderRecord& rider) {
  String skillId = AppealSkillIdOf(rider);
  auto row = skillId.IsNull() ? nullptr : MasterBattleActiveSkillRider::Instance().Get(skillId);
  if (!row) return {};
  BattleActiveSkillRider skill(*row);
  bool isFemale = static_cast<EnumRiderGender>(rider.Gender) == EnumRiderGender::FEMALE;
  return {RiderSkillPath(skill.Motion, rider.ResourceId, isFemale), RiderSkillAttribute(skill)};
}

void HiddenRider::Create(const Ref<MasterRiderRecord>& rider) {
  _handle = RiderModelFactory::CreateModel({rider, RiderModelKind::BATTLE, LifeSpan::UNTIL_SCENE_CHANGES});
  _handle->WhenCompleted([](Ptr<GameObject> model) {
    if (model) model->SetActive(false);
  });
}

void HiddenRider::SetActive(bool isShown) const {
  if (Ptr<GameObject> model = Model()) model->SetActive(isShown);
}

void HiddenRider::Destroy() {
  if (!_handle) return;
  std::exchange(_handle, nullptr)->WhenCompleted([](Ptr<GameObject> model) {
    if (model) model->Destroy();
  });
}

void RiderShowcase::Load(const Ref<MasterRiderRecord>& rider) {
  ShowcaseSkill shown = ShowcaseSkill::Of(*rider);
  if (shown.path.IsNull()) return;
  model.Create(rider);
  *_skill = {.attribute = shown.attribute, .isLoading = true};
  LoadAction(shown.path, LifeSpan::UNTIL_SCENE_CHANGES, [skill = _skill, shown](Ref<StagedActionAsset> timeline) {
    if (!timeline) Log::Error(shown.path + " load failed !!!");
    skill->timeline = timeline;
    skill->isLoading = false;
  });
}

Ptr<StagedAction> RiderShowcase::CreateTimeline(bool isMute) const {
  if (!_skill->timeline || !model.Model()) return nullptr;
  return StagedActions::CreateAction(_skill->timeline,
                                     {.rider = model.Model(), .attribute = _skill->attribute, .isMute = isMute});
}

Task PreloadPortrait(Ref<MasterRiderRecord> rider) {
  auto person = MasterRiderCategory::Instance().Get(rider->MasterRiderCategoryId);
  String folder = ResourceCommon::GetRiderFull2DPath(rider->ResourceId, person->MasterRiderColorId, /*isFolder=*/true);
  return PreloadShipped(folder + "/SpriteAtlas", Asset::TypeOf<SpriteAtlas>());
}

bool IsSkillNearItsEnd(const StagedAction& skill, double seconds) {
  return skill.TimelineOf(TimelineDefine::TIMELINE_TYPE::MOTION).phase->EndsWithin(seconds);
}

}  // namespace velden
