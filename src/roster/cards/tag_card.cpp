#include "roster/cards/tag_card.h"

#include "api/party/party.h"
#include "api/shared/stats.h"
#include "basics/id.h"
#include "basics/utility.h"
#include "engine/objects/templates.h"
#include "master/enums/skills.h"
#include "roster/cards/button_actions.h"
#include "roster/skills/active_skill_summary.h"
#include "state/modes/tower_stats.h"
#include "state/roster/roster.h"
#include "state/roster/roster_texts.h"
#include "state/roster/unit_stats.h"

namespace velden {

VELDEN_COMPONENT(TagCardSkill)
VELDEN_COMPONENT(TagCard)

void TagCardSkill::Clear() const {
  _skillName->text = "";
  _spText->text = "";
  for (GameObject* block : {_emptyCell.get(), _filledCell.get(), _selectedFrame.get()}) block->SetActive(false);
}

void TagCardSkill::SetSkill(EnumBattleActiveSkillType skillType, const String& skillId) const {
  Clear();
  auto skill = ActiveSkillSummary::Of(skillType, skillId);
  (skill ? _filledCell : _emptyCell)->SetActive(true);
  if (!skill) return;
  _skillName->text = skill->displayName;
  _spText->text = ToText(skill->spCost);
  _atlasSkillIcon->SetSpriteName(skill->iconName);
  skill->ShowAttribute(*_atlasAttributeIcon);
}

// ---- fills

void TagCard::Created() { OnClick(_tavrinRenameButton, &TagCard::OpenRename); }

void TagCard::Set(const Ref<CommonPartyTag>& info, const Ref<CommonPartyTag>& comparedTag) {
  _tagInfo = info;
  _comparedTag = comparedTag;
  bool isCompared = comparedTag && !IsEmpty(info);
  _waitsForImage = !comparedTag && !IsEmpty(info);
  SetTagImage(/*darkensRider=*/isCompared);
  _tavrinRenameButton->gameObject().SetActive(isCompared && MayRenameTavrin && IsId(info->Tavrin->TavrinId));
  ShowCurrentPage();
  SetTypes(info->Rider->CategoryId, info->Tavrin->CategoryId);
}

void TagCard::SetTavrinOnly(const Ref<TavrinInfo>& tavrinInfo, std::uint32_t proficiencyLevel) {
  String speciesId = tavrinInfo ? tavrinInfo->MasterTavrinCategoryId : NoId;
  _tagProfile->Set(nullptr, tavrinInfo);
  _tagImage->SetTavrinOnly(speciesId, /*showsEgg=*/true, proficiencyLevel);
  SetTavrinPage(tavrinInfo, /*isBracketed=*/false);
  SetTypes("", speciesId);
}

void TagCard::SetWithoutRiderStats(const Ref<RiderInfo>& riderInfo, const Ref<TavrinInfo>& tavrinInfo) {
  String speciesId = tavrinInfo ? tavrinInfo->MasterTavrinCategoryId : NoId;
  _tagProfile->Set(riderInfo, tavrinInfo);
  _tagProfile->SetRiderNameOnly(true);
  _tagImage->Set(riderInfo->Rider, speciesId, /*darkensRider=*/true);
  _tagImage->SetRarityBg(riderInfo->Rarity);
  SetTavrinPage(tavrinInfo, /*isBracketed=*/true);
  SetTypes(riderInfo->MasterRiderCategoryId, speciesId);
}

void TagCard::Clear() {
  ClearTag();
  _comparedTag = nullptr;
  _tavrinRenameButton->gameObject().SetActive(false);
}

void TagCard::UpdateProfile() const {
  if (_tagInfo) _tagProfile->Set(_tagInfo);
}

// ---- pages

std::uint32_t TagCard::PageCount() const {
  bool hasAccessories = Utility::IsAppVersion(VersionComparison::AT_LEAST, "1.01.00");
  return hasAccessories && _pages.Count() > 2 ? 3 : 2;
}

void TagCard::ShowNextPage() {
  if (!_tagInfo) return;
  if (++PageIndex >= PageCount()) PageIndex = 0;
  ShowCurrentPage();
}

void TagCard::ShowCurrentPage() const {
  _emptyGroup->SetActive(IsEmpty(_tagInfo));
  if (IsEmpty(_tagInfo)) return SetEmptyPage();
  UpdateProfile();
  PAGE page = _comparedTag || PageIndex >= PageCount() ? PAGE::TAG_PARAM : static_cast<PAGE>(PageIndex);
  ShowPage(page);
  switch (page) {
    case PAGE::SKILL:
      return SetSkillPage();
    case PAGE::TAG_PARAM:
      return SetTagParamPage();
    case PAGE::ACCESSORY:
      return SetAccessoryPage(AccessoryCountText());
  }
}

void TagCard::SetEmptyPage() const {
  _tagProfile->Hide();
  ShowPage(PAGE::SKILL);
  for (auto& slot : _skillCells) slot->Clear();
  _cityBlessButton->HideIcon();
  _skillPageButtons->SetActive(false);
}

void TagCard::SetSkillPage() const {
  const CommonPartyTag& tag = *_tagInfo;
  _skillCells[0]->SetSkill(EnumBattleActiveSkillType::TAG, tag.TagActiveSkill);
  _skillCells[1]->SetSkill(EnumBattleActiveSkillType::RIDER, tag.Rider->SelectedActiveSkill);
  _skillCells[2]->SetSkill(EnumBattleActiveSkillType::TAVRIN, tag.Tavrin->SelectedActiveSkill1);
  _skillCells[3]->SetSkill(EnumBattleActiveSkillType::TAVRIN, tag.Tavrin->SelectedActiveSkill2);
  _skillPageButtons->SetActive(true);
  _cityBlessButton->Set(tag.CityBless);
  if (_accessoryButtonOfSkillPage) _accessoryButtonOfSkillPage->label->text = AccessoryCountText();
}

Ref<CommonAllParameter> TagCard::TavrinParamOf(const CommonPartyTag& tag) const {
  const CommonPartyTavrin& tavrin = *tag.Tavrin;
  if (!IsId(tavrin.TavrinId)) return New<CommonAllParameter>();
  return IsId(TowerId) ? TowerStats::TavrinStats(TowerId, tavrin.TavrinId, tavrin.Level)
                       : UnitStats::TavrinStats(tavrin.TavrinId, tavrin.Level, /*excludesProficiency=*/false);
}

void TagCard::SetTagParamPage() const {
  auto param = IsId(TowerId) ? TowerStats::TagStats(TowerId, _tagInfo, ExcludesCityBless, ExcludesAccessories,
                                                    ExcludesRegularTagBonus)
                             : UnitStats::TagStats(_tagInfo, ExcludesCityBless, ExcludesAccessories);
  _stats.Set(UnitStats::GetCombatPower(*param), *param);
  SetResistances(_tagInfo->Tavrin->TavrinId);

  ShowPercentages(_comparedTag && IsId(_tagInfo->Tavrin->TavrinId));
  if (!_comparedTag) return;
  auto before = FiveStatsOf(*TavrinParamOf(*_comparedTag)), now = FiveStatsOf(*TavrinParamOf(*_tagInfo));
  for (int stat = 0; stat < _percentTexts.Count(); ++stat) {
    _percentTexts[stat]->text = RosterTexts::PercentText(now[stat], /*inBrackets=*/true, /*showsZero=*/false);
    RosterTexts::ColorByChange(_percentTexts[stat], before[stat], now[stat], _stats.statTexts[0]->color);
  }
}

// If they are hidden, the stats take their room.
void TagCard::ShowPercentages(bool areShown) const {
  for (auto& text : _percentTexts) text->gameObject().SetActive(areShown);
}

// Shows the page of stats for a tavrin without a tag: its percentages are in brackets, or in place of the stats.
void TagCard::SetTavrinPage(const Ref<TavrinInfo>& tavrinInfo, bool isBracketed) {
  _tagInfo = nullptr;
  _waitsForImage = false;
  _emptyGroup->SetActive(false);
  _tavrinRenameButton->gameObject().SetActive(false);
  String tavrinId = tavrinInfo ? tavrinInfo->Tavrin : NoId;
  _tagImage->ShowEventMarks(NoId, tavrinId);
  ShowPage(PAGE::TAG_PARAM);
  SetResistances(tavrinId);

  ShowPercentages(isBracketed && tavrinInfo);
  _stats.SetBlank();
  auto percentages = FiveStatsOf(tavrinInfo && tavrinInfo->Param ? *tavrinInfo->Param : CommonAllParameter{});
  for (int stat = 0; stat < _percentTexts.Count(); ++stat) {
    String percentage = RosterTexts::PercentText(percentages[stat], isBracketed, /*showsZero=*/false);
    _percentTexts[stat]->text = percentage;
    _percentTexts[stat]->color = _stats.statTexts[0]->color;
    if (!isBracketed) _stats.statTexts[stat]->text = percentage;
  }
}

// ---- buttons

void TagCard::SetSkillClickedAction(const Action<>& action) const {
  for (int slot = 0; slot < _skillCells.Count(); ++slot) SetSkillClickedAction(action, slot);
}

void TagCard::SetSkillClickedAction(Action<> action, int slot) const {
  ReplaceAction(_skillCells[slot]->_activeSkillButton->onClick, std::move(action));
}

void TagCard::SetActiveSkillButtonsEnabled(bool enabled) const {
  for (auto& slot : _skillCells) slot->_activeSkillButton->SetEnabled(enabled);
}

void TagCard::SetPowerStoneButtonClickedAction(Action<> action) const {
  if (_powerStoneButton) ReplaceAction(_powerStoneButton->onClick, std::move(action));
}

void TagCard::ShowSkillCursor(CardSkill skillType, bool isSelected) const {
  for (int slot = 0; slot < _skillCells.Count(); ++slot)
    _skillCells[slot]->_selectedFrame->SetActive(isSelected && slot == static_cast<int>(skillType));
}

void TagCard::SetSkillSelectMode(bool isSelectMode) const {
  _cityBlessButton->gameObject().SetActive(!isSelectMode);
  _passiveSkillButton->gameObject().SetActive(!isSelectMode);
}

}  // namespace velden
