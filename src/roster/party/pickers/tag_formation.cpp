#include "roster/party/pickers/tag_formation.h"

#include "api/party/party.h"
#include "engine/values/rate.h"
#include "frame/sprites/atlas_image.h"
#include "master/battle/active_skills.h"
#include "master/battle/passive_skills.h"
#include "master/battle/resistances.h"
#include "master/enums/characters.h"
#include "master/tavrins/tavrins.h"
#include "models/timeline/phase_controller.h"
#include "state/roster/roster_texts.h"
#include "state/roster/skill_lists.h"

namespace velden {

VELDEN_COMPONENT(TagFormationController)
VELDEN_COMPONENT(TagTolerantController)

namespace {

template <class SkillTable>
EnumAttribute AttributeOfSkill(const String& skillId) {
  auto skill = SkillTable::Instance().Find(skillId);
  return skill ? static_cast<EnumAttribute>(skill->Attribute) : EnumAttribute::NONE;
}

void ShowResistance(GameObject& cell, std::uint32_t rate) {
  auto* text = cell.FindDeep("cellText")->Get<TextElement>();
  text->text = RosterTexts::ResistanceText(rate);
  text->color = RosterTexts::ResistanceColor(rate);
  GameObject* arrow = cell.FindDeep("cellAllow");
  arrow->SetActive(rate != Rate::Whole);
  arrow->Get<AtlasImage>()->SetSpriteName(rate < Rate::Whole ? "ico_tolerant_positive" : "ico_tolerant_negative");
}

}  // namespace

void TagFormationController::Play(const Ref<CommonPartyTag>& tag, const Array<Ref<Sprite>>& pictures) const {
  _rider->sprite = pictures[0];
  _tavrin->sprite = pictures[1];
  _tavrinHead->sprite = pictures[2];
  auto* phase = _spriteTimeline->GetOrAdd<PhaseController>();
  phase->Init();
  phase->ResetEndTime();
  phase->Restart();
  phase->SetUnscaledTime(/*isUnscaledTime=*/true);
  _tagTolerant->Set(tag);
}

void TagFormationController::Close() { gameObject().Destroy(); }

void TagTolerantController::Set(const Ref<CommonPartyTag>& tag) const {
  ShowResistances(tag->Tavrin->TavrinId);
  ListTagSkills(tag);
  ShowCoveredAttributes(*tag);
}

void TagTolerantController::ShowResistances(const String& tavrinId) const {
  auto tavrin = MasterTavrin::Instance().Get(tavrinId);
  if (!tavrin) return;
  int cell = 0;
  for (const String& gradeId :
       {tavrin->ResistFire, tavrin->ResistWater, tavrin->ResistThunder, tavrin->ResistIce, tavrin->ResistDragon}) {
    if (auto grade = MasterBattleAttributeResistance::Instance().Get(gradeId))
      ShowResistance(*_resistanceCells[cell], grade->Rate);
    ++cell;
  }
}

void TagTolerantController::ListTagSkills(const Ref<CommonPartyTag>& tag) const {
  List<String> skills = SkillLists::UsableTagPassives(tag);
  _txtTagNone->SetActive(skills.Count() == 0);
  _characteristic->SetActive(skills.Count() > 0);
  for (int i = 0; i < std::min(skills.Count(), MAX_SKILLS_LISTED); ++i) {
    auto skill = MasterBattlePassiveSkillTag::Instance().Find(skills[i]);
    GameObject* line = Templates::Create("UI/Party/Prefab/TagPassiveLine", _characteristic.get());
    line->FindDeep("TxtName")->Get<TextElement>()->text = skill ? skill->DisplayName : "";
  }
}

void TagTolerantController::ShowCoveredAttributes(const CommonPartyTag& tag) const {
  List<EnumAttribute> covered{AttributeOfSkill<MasterBattleActiveSkillTag>(tag.TagActiveSkill),
                              AttributeOfSkill<MasterBattleActiveSkillRider>(tag.Rider->SelectedActiveSkill),
                              AttributeOfSkill<MasterBattleActiveSkillTavrin>(tag.Tavrin->SelectedActiveSkill1),
                              AttributeOfSkill<MasterBattleActiveSkillTavrin>(tag.Tavrin->SelectedActiveSkill2)};
  for (int i = 0; i < _visibleSwitchCells.Count(); ++i) {
    bool isLit = covered.Contains(static_cast<EnumAttribute>(i + 1));
    _visibleSwitchCells[i]->Find("cellEnable")->SetActive(isLit);
    _visibleSwitchCells[i]->Find("cellDisable")->SetActive(!isLit);
  }
}

void TagTolerantController::Close() { gameObject().GetInParents<TagFormationController>()->Close(); }

}  // namespace velden
