#include "roster/cards/type_panel.h"

#include "basics/id.h"
#include "engine/objects/templates.h"
#include "master/riders/riders.h"
#include "master/rows_or_none.h"
#include "master/tavrins/tavrins.h"
#include "master/tower/towers.h"

namespace velden {

VELDEN_COMPONENT(TypeIcon)
VELDEN_COMPONENT(TowerBonusPanel, "TowerAbilityRate")
VELDEN_COMPONENT(TypePanel)
VELDEN_COMPONENT(TypeIndicator)

namespace {

constexpr const char* AttributeWords[] = {"", "無", "火", "水", "雷", "氷", "龍"};
constexpr const char* RoleWords[] = {"", "攻撃", "防御", "回復", "支援"};

String TypeWord(std::span<const char* const> words, std::uint32_t number) {
  return number < words.size() ? words[number] : "";
}

}  // namespace

void TypeIcon::Set(const String& spriteName, const String& word, std::uint32_t bonusRate) const {
  bool isKnown = !word.IsNullOrEmpty(), hasBonus = bonusRate > UnchangedRate;
  if (isKnown) _icon->SetSpriteName(spriteName);
  _icon->gameObject().SetActive(isKnown);
  if (_wordText) {
    _wordText->text = word;
    _wordText->gameObject().SetActive(!hasBonus);  // the rate takes its place
  }
  if (_bonusText) {
    _bonusText->gameObject().SetActive(hasBonus);
    if (hasBonus) _bonusText->text = TowerBonusPanel::GainText(bonusRate);
  }
  if (_shine) _shine->SetActive(hasBonus);
}

void TypeIcon::SetAttribute(std::uint32_t attribute, std::uint32_t bonusRate) const {
  Set(Format("icon_type_attribute_0{0}", attribute), TypeWord(AttributeWords, attribute), bonusRate);
}

void TypeIcon::SetRole(std::uint32_t role, std::uint32_t bonusRate) const {
  Set(Format("icon_type_0{0}", role), TypeWord(RoleWords, role), bonusRate);
}

void TagTypes::SetBonuses(std::uint32_t attribute, std::uint32_t attributeRate, std::uint32_t role,
                          std::uint32_t roleRate) {
  _favoredAttribute = attribute;
  _attributeRate = attributeRate;
  _favoredRole = role;
  _roleRate = roleRate;
}

void TagTypes::SetTowerBonus(const String& towerId) {
  auto tower = RowOf<MasterTower>(towerId);
  if (auto rates = tower ? RowOf<MasterTowerAbilityRate>(tower->MasterTowerAbilityRateId) : nullptr)
    SetBonuses(rates->AttributeId, rates->AttributeRate, rates->RoleType, rates->RoleRate);
}

// False if the id is unknown.
template <class Table>
bool TagTypes::SetSide(const String& personOrSpeciesId, const TypeIcon& attributeIcon, const TypeIcon& roleIcon) const {
  auto row = RowOf<Table>(personOrSpeciesId);
  attributeIcon.gameObject().SetActive(row != nullptr);
  roleIcon.gameObject().SetActive(row != nullptr);
  if (!row) return !IsId(personOrSpeciesId);
  std::uint32_t attribute = row->Attribute, role = row->RoleType;
  attributeIcon.SetAttribute(attribute, attribute == _favoredAttribute ? _attributeRate : 0);
  roleIcon.SetRole(role, role == _favoredRole ? _roleRate : 0);
  return true;
}

void TagTypes::SetTypes(const String& personId, const String& speciesId) const {
  _riderBlock->SetActive(IsId(personId));
  bool isRiderKnown = SetSide<MasterRiderCategory>(personId, *_riderAttributeIcon, *_riderRoleIcon);
  bool isTavrinKnown = SetSide<MasterTavrinCategory>(speciesId, *_tavrinAttributeIcon, *_tavrinRoleIcon);
  bool isBlank = personId.IsNullOrEmpty() && speciesId.IsNullOrEmpty();
  _canvasGroup->alpha = isRiderKnown && isTavrinKnown && !isBlank ? 1 : 0;
}

void TowerBonusPanel::Set(const String& towerAbilityRateId) {
  auto rates = RowOf<MasterTowerAbilityRate>(towerAbilityRateId);
  _canvasGroup->alpha = rates ? 1 : 0;
  if (!rates) return;
  _paramBonusText->text = GainText(rates->AttributeRate);
  _attributeIcon->SetAttribute(rates->AttributeId);
  _roleIcon->SetRole(rates->RoleType);
}

// Rounds up to a whole percent.
String TowerBonusPanel::GainText(std::uint32_t rate) {
  int gain = static_cast<int>(rate) - static_cast<int>(TypeIcon::UnchangedRate);
  int percent = gain > 0 ? (gain + 99) / 100 : gain / 100;
  return Format(percent > 0 ? "+{0}%" : "{0}%", percent);
}

void TypePanel::Set(const String& personId, const String& speciesId) const {
  SetTypes(personId, speciesId);
  _tavrinBlock->SetActive(true);
  _tavrinBlank->SetActive(!IsId(speciesId));
}

void TypePanel::HideTavrin() const {
  _tavrinBlock->SetActive(false);
  _tavrinBlank->SetActive(false);
}

void TypeIndicator::Set(std::uint32_t riderLevel, std::uint32_t tavrinLevel, const String& personId,
                        const String& speciesId) const {
  SetTypes(personId, speciesId);
  _tavrinBlock->SetActive(IsId(speciesId));
  _riderLevelText->text = ToText(riderLevel);
  _tavrinLevelText->text = ToText(tavrinLevel);
}

}  // namespace velden
