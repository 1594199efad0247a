#include "roster/party/pickers/tag_formation_show.h"

#include "api/party/party.h"
#include "engine/values/rate.h"
#include "frame/sprites/atlas_image.h"
#include "master/battle/active_skills.h"
#include "master/battle/passive_skills.h"
#include "master/battle/resistances.h"
#include "master/enums/characters.h"
#include "master/tavrins/tavrins.h"
#include "models/timeline/timeline_phase.h"
#include "state/roster/roster_texts.h"
#include "state/roster/skill_lists.h"

namespace velden {

VELDEN_COMPONENT(TagFormationShow, "TagFormationController")
VELDEN_COMPONENT(TagBenefitsPanel, "TagTolerantController")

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

void TagFormationShow::Play(const Ref<CommonPartyTag>& tag, const Array<Ref<Sprite>>& pictures) const {
  _rider->sprite = pictures[0];
  _tavrin->sprite = pictures[1];
  _tavrinHead->sprite = pictures[2];
  auto* phase = _spriteTimeline->GetOrAdd<TimelinePhase>();
  phase->Init();
  phase->EndWithTimeline();
  phase->Restart();
  phase->SetUnscaledTime(/*isUnscaledTime=*/true);
  _tagBenefits->Set(tag);
}

void TagFormationShow::Close() { gameObject().Destroy(); }

void TagBenefitsPanel::Set(const Ref<CommonPartyTag>& tag) const {
  ShowResistances(tag->Tavrin->TavrinId);
  ListTagSkills(tag);
  ShowCoveredAttributes(*tag);
}

void TagBenefitsPanel::ShowResistances(const String& tavrinId) const {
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

void TagBenefitsPanel::ListTagSkills(const Ref<CommonPartyTag>& tag) const {
  List<String> skills = SkillLists::UsableTagPassives(tag);
  _noSkillsText->SetActive(skills.Count() == 0);
  _tagSkillList->SetActive(skills.Count() > 0);
  for (int i = 0; i < std::min(skills.Count(), MaxSkillsListed); ++i) {
    auto skill = MasterBattlePassiveSkillTag::Instance().Find(skills[i]);
    GameObject* line = Templates::Create("UI/Party/Prefab/TagPassiveLine", _tagSkillList.get());
    line->FindDeep("TxtName")->Get<TextElement>()->text = skill ? skill->DisplayName : "";
  }
}

void TagBenefitsPanel::ShowCoveredAttributes(const CommonPartyTag& tag) const {
  List<EnumAttribute> covered{AttributeOfSkill<MasterBattleActiveSkillTag>(tag.TagActiveSkill),
                              AttributeOfSkill<MasterBattleActiveSkillRider>(tag.Rider->SelectedActiveSkill),
                              AttributeOfSkill<MasterBattleActiveSkillTavrin>(tag.Tavrin->SelectedActiveSkill1),
                              AttributeOfSkill<MasterBattleActiveSkillTavrin>(tag.Tavrin->SelectedActiveSkill2)};
  for (int i = 0; i < _attributeCells.Count(); ++i) {
    bool isLit = covered.Contains(static_cast<EnumAttribute>(i + 1));
    _attributeCells[i]->Find("cellEnable")->SetActive(isLit);
    _attributeCells[i]->Find("cellDisable")->SetActive(!isLit);
  }
}

void TagBenefitsPanel::Close() { gameObject().GetInParents<TagFormationShow>()->Close(); }

}  // namespace velden
