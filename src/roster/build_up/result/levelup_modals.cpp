#include "roster/build_up/result/levelup_modals.h"

#include "api/shared/shared.h"
#include "master/cities/cities.h"
#include "roster/party/party_common.h"
#include "sound/se.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(BuildupBreedSkillGetModalController)
VELDEN_COMPONENT(BuildupBreedBlessLevelupModalController)

void BuildupBreedSkillGetModalController::Init(const NewSkills& skillList) {
  constexpr const char* Headlines[] = {"ライダー技修得", "ライダー特性修得", "タヴリン技修得", "タッグ技修得",
                                       "タヴリン特性修得"};
  _headlineText->text = Headlines[static_cast<int>(skillList.kind)];
  for (const NewSkills::Skill& skill : skillList.skills) AddRow(skillList.kind, skill);
  SetUsualCloseAction();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

void BuildupBreedSkillGetModalController::AddRow(NewSkills::Kind, const NewSkills::Skill&) const {
  // TODO: an active or a passive skill panel under `_contentObj`.
}

void BuildupBreedBlessLevelupModalController::Init(const String& cityId, std::uint32_t beforeRank,
                                                   std::uint32_t afterRank) {
  _beforeRankText->text = Format("加護Lv.{0}", beforeRank);
  _afterRankText->text = Format("加護Lv.{0}", afterRank);
  PartyCommon::DispDiffText(_afterRankText, beforeRank, afterRank, _beforeRankText->color);

  _cityIconImage->gameObject().SetActive(false);
  if (auto city = MasterCity::Instance().Get(cityId)) {
    _cityIcon.Load(_cityIconImage, ResourceCommon::GetCityIconPath(city->ResourceId));
    _cityText->text = city->DisplayName;
  }

  using Stats = CommonAllParameter;
  constexpr std::uint32_t Stats::* Columns[StatCount] = {&Stats::Vitality, &Stats::Attack, &Stats::Defense,
                                                         &Stats::Intelligence, &Stats::Speed};
  // Rank 0 is no blessing here; to the calculator it means the rank that the player has.
  Stats before = beforeRank ? *PartyCommon::GetCityBlessParam(cityId, beforeRank) : Stats{};
  Stats after = *PartyCommon::GetCityBlessParam(cityId, afterRank);
  for (int i = 0; i < StatCount; ++i) {
    _beforeTexts[i]->text = PartyCommon::GetBlessParamString(before.*Columns[i]);
    _afterTexts[i]->text = PartyCommon::GetBlessParamString(after.*Columns[i]);
    PartyCommon::DispDiffText(_afterTexts[i], before.*Columns[i], after.*Columns[i], _beforeTexts[i]->color);
  }

  SetUsualCloseAction();
  PlaySe(Se::SND_SYSTEM_LB_RANKUP);
  ModalOpen();
}

}  // namespace velden
