#include "roster/build_up/result/levelup_modals.h"

#include "api/shared/stats.h"
#include "master/cities/cities.h"
#include "master/enums/skills.h"
#include "roster/cards/stat_texts.h"
#include "sound/se.h"
#include "state/roster/roster_texts.h"
#include "state/roster/unit_stats.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(NewSkillsModal, "BuildupBreedSkillGetModalController")
VELDEN_COMPONENT(BlessingRiseModal, "BuildupBreedBlessLevelupModalController")

namespace {

void ShowRiderPassive(PassiveSkillPanel& panel, const NewSkills::Skill& skill) {
  using enum EnumBattlePassiveSkillTypeRider;
  auto type = static_cast<EnumBattlePassiveSkillTypeRider>(skill.passiveSkillType);
  if (type == COMBAT_POWER) panel.SetPassiveSkillRiderCombatPower(skill.id, /*showsWholeText=*/false);
  if (type == TAG) panel.SetPassiveSkillTag(TagPassiveKind::RIDER, skill.id, /*showsWholeText=*/false);
  if (type == NORMAL) panel.SetPassiveSkillRider(skill.id, /*showsWholeText=*/false);
}

void ShowTavrinPassive(PassiveSkillPanel& panel, const NewSkills::Skill& skill) {
  using enum EnumBattlePassiveSkillTypeTavrin;
  auto type = static_cast<EnumBattlePassiveSkillTypeTavrin>(skill.passiveSkillType);
  if (type == COMBAT_POWER) panel.SetPassiveSkillTavrinCombatPower(skill.id, /*showsWholeText=*/false);
  if (type == TAG) panel.SetPassiveSkillTag(TagPassiveKind::TAVRIN, skill.id, /*showsWholeText=*/false);
  if (type == NORMAL) panel.SetPassiveSkillTavrin(skill.id, /*showsWholeText=*/false);
}

}  // namespace

void NewSkillsModal::Open(const NewSkills& skillList) {
  constexpr const char* Headlines[] = {"ライダー技修得", "ライダー特性修得", "タヴリン技修得", "タッグ技修得",
                                       "タヴリン特性修得"};
  _headlineText->text = Headlines[static_cast<int>(skillList.kind)];
  for (const NewSkills::Skill& skill : skillList.skills) AddRow(skillList.kind, skill);
  SetUsualCloseAction();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

void NewSkillsModal::LateUpdate() {
  constexpr float MaxHeight = 1200;
  _scroll->preferredHeight = std::min(_content->transform.Size().y, MaxHeight);
}

void NewSkillsModal::AddRow(NewSkills::Kind kind, const NewSkills::Skill& skill) const {
  auto addActive = [this] { return _activeSkillTemplate.Create(_content.get()); };
  switch (kind) {
    case NewSkills::Kind::RIDER_ACTIVE:
      return addActive()->SetRiderSkill(skill.id, /*showsWholeText=*/false);
    case NewSkills::Kind::TAVRIN_ACTIVE:
      return addActive()->SetTavrinSkill(skill.id, /*showsWholeText=*/false);
    case NewSkills::Kind::TAG:
      return addActive()->SetTagSkill(skill.id, /*showsWholeText=*/false);
    case NewSkills::Kind::RIDER_PASSIVE:
      return ShowRiderPassive(*_passiveSkillTemplate.Create(_content.get()), skill);
    case NewSkills::Kind::TAVRIN_PASSIVE:
      return ShowTavrinPassive(*_passiveSkillTemplate.Create(_content.get()), skill);
  }
}

void BlessingRiseModal::Open(const String& cityId, std::uint32_t beforeRank, std::uint32_t afterRank) {
  _beforeRankText->text = Format("加護Lv.{0}", beforeRank);
  _afterRankText->text = Format("加護Lv.{0}", afterRank);
  RosterTexts::ColorByChange(_afterRankText, beforeRank, afterRank, _beforeRankText->color);

  _cityIconImage->gameObject().SetActive(false);
  if (auto city = MasterCity::Instance().Get(cityId)) {
    _cityIcon.Load(_cityIconImage, ResourceCommon::GetCityIconPath(city->ResourceId));
    _cityText->text = city->DisplayName;
  }

  // Rank 0 means that there was no blessing. BlessingStats would take it for the rank that the player has now.
  auto before = FiveStatsOf(beforeRank ? *UnitStats::BlessingStats(cityId, beforeRank) : CommonAllParameter{});
  auto after = FiveStatsOf(*UnitStats::BlessingStats(cityId, afterRank));
  for (int i = 0; i < StatCount; ++i) {
    _beforeTexts[i]->text = RosterTexts::BonusText(before[i]);
    _afterTexts[i]->text = RosterTexts::BonusText(after[i]);
    RosterTexts::ColorByChange(_afterTexts[i], before[i], after[i], _beforeTexts[i]->color);
  }

  SetUsualCloseAction();
  PlaySe(Se::SND_SYSTEM_LB_RANKUP);
  ModalOpen();
}

}  // namespace velden
