#include "roster/build_up/parts/step_row.h"

#include "basics/define.h"
#include "basics/id.h"
#include "engine/ui/theme.h"
#include "master/riders/rider_trust.h"
#include "roster/build_up/ladder/ladder.h"
#include "roster/build_up/parts/step_texts.h"
#include "roster/cards/stat_texts.h"
#include "roster/thumbnails/item_thumbnail.h"

namespace velden {

VELDEN_COMPONENT(BuildupStepRow)

namespace {

struct StepLook {
  const char* caption;
  Color color;
  const char* opens = nullptr;  // null: it raises stats
};
constexpr StepLook StepLooks[] = {  // by BuildupType
    {"Lv", theme::Navy},
    {"上限Lv", theme::DarkAmber, "Lv.{0}まで強化できる"},
    {"上限Lv", theme::Violet, "Lv.{0}まで限界突破できる"},
    {"潜在Lv", theme::Jade},
    {"信頼度", theme::Crimson},
    {"熟練度Lv", theme::DarkGold, "熟練度がLv.{0}まで上がる"}};

const StepLook& LookOf(const BuildupStep& step) { return StepLooks[static_cast<int>(step.Type)]; }

// A limit break's extra items are thumbnails, which open their details.
bool IsOtherItem(const BuildupStep& step, const BuildupCost& cost) {
  return step.Type != BuildupType::PROFICIENCY_LIMIT_BREAK &&
         (cost.shortageBit == ShortageBit::LIMIT_BREAK_1 || cost.shortageBit == ShortageBit::LIMIT_BREAK_2);
}

}  // namespace

void BuildupStepRow::Set(const BuildupStep& step) {
  SetLevel(step);
  SetGains(step);
  SetCosts(step);
  SetReward(step);
  SetLevelEffect(step);
  SetPotentialEffect(step);
  _specialVoiceMark->SetActive(step.BringsSpecialVoice);
  SetStatus(step);
}

void BuildupStepRow::SetLevel(const BuildupStep& step) const {
  _kindText->text = LookOf(step).caption;
  _levelText->text = LevelTextOf(step);
  _medalImage->color = step.Status == StepStatus::SELECTABLE ? LookOf(step).color : theme::FaintInk;
}

void BuildupStepRow::SetGains(const BuildupStep& step) const {
  const char* opens = LookOf(step).opens;
  _blockGainsObj->SetActive(!opens);
  _opensText->gameObject().SetActive(opens && !LockReasonOf(step).Contains("\n"));  // a long reason needs its room
  if (opens) _opensText->text = Format(opens, step.Level);
  int index = 0;
  for (std::uint32_t gain : FiveStatsOf(step.Gains)) _paramTexts[index++]->text = GainTextOf(step, gain);
}

void BuildupStepRow::SetCosts(const BuildupStep& step) const {
  int bases = 0, others = 0;
  for (const BuildupCost& cost : step.Costs) {
    Color color = step.IsShortOf(cost) ? Common::Define::WorseColor : theme::Ink;
    if (IsOtherItem(step, cost)) {
      AnyThumbnailController* slot = _extraMaterials[others++];
      slot->gameObject().SetActive(true);
      if (!slot->SetFitted(cost.item.ItemType, cost.item.ItemId, cost.amount)) continue;
      if (auto* thumbnail = slot->GetThumbnail()->Get<ItemThumbnailController>()) thumbnail->SetItemAmountColor(color);
    } else if (bases < _materialAmounts.Count()) {
      ItemAmountController* slot = _materialAmounts[bases++];
      slot->gameObject().SetActive(true);
      slot->Set(cost.item.ItemType, cost.item.ItemId, cost.amount);
      slot->SetAmountColor(color);
      slot->gameObject().Find("Outline")->SetActive(step.IsShortOf(cost));
    }
  }
  while (bases < _materialAmounts.Count()) _materialAmounts[bases++]->gameObject().SetActive(false);
  while (others < _extraMaterials.Count()) _extraMaterials[others++]->gameObject().SetActive(false);
}

void BuildupStepRow::SetReward(const BuildupStep& step) const {
  _levelupRewardObj->SetActive(bool(step.Reward));
  if (!step.Reward) return;
  _levelupRewardThumbnail->SetFitted(static_cast<EnumItemType>(step.Reward->ItemType), step.Reward->ItemId,
                                     step.Reward->Amount);
}

void BuildupStepRow::SetLevelEffect(const BuildupStep& step) {
  std::optional<SkillPreview> skill = SkillPreviewOf(step);
  _blockEffectObj->SetActive(skill.has_value());
  if (!skill) return;
  _skillNameText->text = skill->name;
  _skillKindText->text = skill->isActive ? "技" : "特性";
  _skillBackground->color = skill->isActive ? theme::DarkAmber : theme::Sky;
  _skillIcon.Load(_skillIconImage, skill->iconPath);
  _combatPowerSkillMark->SetActive(skill->isCombatPower);
  _skillAttributeIcon->gameObject().SetActive(skill->attribute != 0);
  if (skill->attribute != 0) _skillAttributeIcon->SetSpriteName(Format("icon_attribute_{0:D2}", skill->attribute));
}

void BuildupStepRow::SetPotentialEffect(const BuildupStep& step) const {
  _blockPotentialEffectObj->SetActive(false);
  if (!step.PotentialEffect || !IsId(step.PotentialEffect->Id)) return;
  auto show = [this](const char* name, std::uint32_t amount) {
    _blockPotentialEffectObj->SetActive(true);
    _potentialEffectNameText->text = name;
    _potentialEffectAmountText->text = Format("+{0}", amount);
  };
  auto type = static_cast<EnumRiderPotentialSkillType>(step.PotentialEffect->EffectType);
  if (type == EnumRiderPotentialSkillType::MAX_SP_ADD) show("最大SPアップ", step.PotentialEffect->Value);
  if (type == EnumRiderPotentialSkillType::INITIAL_SP_ADD) show("初期SPアップ", step.PotentialEffect->Value);
  if (type == EnumRiderPotentialSkillType::FREE_SKILL_SLOT) show("技スロット解放", 1);
}

void BuildupStepRow::SetStatus(const BuildupStep& step) const {
  bool isMastered = step.Status == StepStatus::MASTERED;
  bool isShort = step.Status == StepStatus::LOCK_ITEM_SHORTAGE;
  _lockBreakText->text = LockReasonOf(step);
  _blockStatusObj->SetActive(isMastered);
  _blockLockObj->SetActive(!isMastered && step.Status != StepStatus::SELECTABLE);
  _lockMaterialObj->SetActive(isShort);
  _lockBreakObj->SetActive(!isShort && _blockLockObj->activeSelf());
}

}  // namespace velden
