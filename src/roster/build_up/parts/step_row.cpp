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

struct StepStyle {
  const char* caption;
  Color color;
  const char* openedRange = nullptr;  // a format for the new cap; null if the step raises stats instead
};
constexpr StepStyle StepStyles[] = {  // by BuildupType
    {"Lv", theme::Navy},
    {"上限Lv", theme::DarkAmber, "Lv.{0}まで強化できる"},
    {"上限Lv", theme::Violet, "Lv.{0}まで限界突破できる"},
    {"潜在Lv", theme::Jade},
    {"信頼度", theme::Crimson},
    {"熟練度Lv", theme::DarkGold, "熟練度がLv.{0}まで上がる"}};

const StepStyle& StyleOf(const BuildupStep& step) { return StepStyles[static_cast<int>(step.Type)]; }

// The extra items of a limit break are shown as thumbnails, which open their details.
bool IsShownAsThumbnail(const BuildupStep& step, const BuildupCost& cost) {
  return step.Type != BuildupType::PROFICIENCY_LIMIT_BREAK &&
         (cost.BitWhenShort == ShortageBit::EXTRA_ITEM_1 || cost.BitWhenShort == ShortageBit::EXTRA_ITEM_2);
}

}  // namespace

void BuildupStepRow::Set(const BuildupStep& step) {
  SetLevel(step);
  SetGains(step);
  SetCosts(step);
  SetReward(step);
  SetLearnedSkill(step);
  SetPotentialEffect(step);
  _specialVoiceMark->SetActive(step.BringsSpecialVoice);
  SetStatus(step);
}

void BuildupStepRow::SetLevel(const BuildupStep& step) const {
  _kindText->text = StyleOf(step).caption;
  _levelText->text = LevelTextOf(step);
  _medalImage->color = step.Status == StepStatus::SELECTABLE ? StyleOf(step).color : theme::FaintInk;
}

void BuildupStepRow::SetGains(const BuildupStep& step) const {
  const char* openedRange = StyleOf(step).openedRange;
  _gainsBlock->SetActive(!openedRange);
  // A lock's reason that has two lines needs this text's room.
  _opensText->gameObject().SetActive(openedRange && !LockReasonOf(step).Contains("\n"));
  if (openedRange) _opensText->text = Format(openedRange, step.Level);
  int index = 0;
  for (std::uint32_t gain : FiveStatsOf(step.Gains)) _paramTexts[index++]->text = GainTextOf(step, gain);
}

void BuildupStepRow::SetCosts(const BuildupStep& step) const {
  int amountsShown = 0, thumbnailsShown = 0;
  for (const BuildupCost& cost : step.Costs) {
    Color color = step.IsShortOf(cost) ? Common::Define::WorseColor : theme::Ink;
    if (IsShownAsThumbnail(step, cost)) {
      AnyThumbnail* slot = _extraMaterials[thumbnailsShown++];
      slot->gameObject().SetActive(true);
      if (!slot->SetFitted(cost.Item.ItemType, cost.Item.ItemId, cost.Amount)) continue;
      if (auto* thumbnail = slot->GetThumbnail()->Get<ItemThumbnail>()) thumbnail->SetItemAmountColor(color);
    } else if (amountsShown < _materialAmounts.Count()) {
      ItemIconAmount* slot = _materialAmounts[amountsShown++];
      slot->gameObject().SetActive(true);
      slot->Set(cost.Item.ItemType, cost.Item.ItemId, cost.Amount);
      slot->SetAmountColor(color);
      slot->gameObject().Find("Outline")->SetActive(step.IsShortOf(cost));
    }
  }
  for (int i = amountsShown; i < _materialAmounts.Count(); ++i) _materialAmounts[i]->gameObject().SetActive(false);
  for (int i = thumbnailsShown; i < _extraMaterials.Count(); ++i) _extraMaterials[i]->gameObject().SetActive(false);
}

void BuildupStepRow::SetReward(const BuildupStep& step) const {
  _levelUpRewardBlock->SetActive(bool(step.Reward));
  if (!step.Reward) return;
  _levelUpRewardThumbnail->SetFitted(static_cast<EnumItemType>(step.Reward->ItemType), step.Reward->ItemId,
                                     step.Reward->Amount);
}

void BuildupStepRow::SetLearnedSkill(const BuildupStep& step) {
  std::optional<SkillPreview> skill = SkillPreviewOf(step);
  _effectBlock->SetActive(skill.has_value());
  if (!skill) return;
  _skillNameText->text = skill->name;
  _skillKindText->text = skill->isActiveSkill ? "技" : "特性";
  _skillBackground->color = skill->isActiveSkill ? theme::DarkAmber : theme::Sky;
  _skillIcon.Load(_skillIconImage, skill->iconPath);
  _combatPowerSkillMark->SetActive(skill->needsCombatPower);
  _skillAttributeIcon->gameObject().SetActive(skill->attribute != 0);
  if (skill->attribute != 0) _skillAttributeIcon->SetSpriteName(Format("icon_attribute_{0:D2}", skill->attribute));
}

void BuildupStepRow::SetPotentialEffect(const BuildupStep& step) const {
  _potentialEffectBlock->SetActive(false);
  if (!step.PotentialEffect || !IsId(step.PotentialEffect->Id)) return;
  auto show = [this](const char* name, std::uint32_t amount) {
    _potentialEffectBlock->SetActive(true);
    _potentialEffectNameText->text = name;
    _potentialEffectAmountText->text = Format("+{0}", amount);
  };
  auto type = static_cast<EnumRiderPotentialSkillType>(step.PotentialEffect->EffectType);
  if (type == EnumRiderPotentialSkillType::MAX_SP_ADD) show("最大SPアップ", step.PotentialEffect->Value);
  if (type == EnumRiderPotentialSkillType::INITIAL_SP_ADD) show("初期SPアップ", step.PotentialEffect->Value);
  if (type == EnumRiderPotentialSkillType::FREE_SKILL_SLOT) show("技スロット解放", 1);
}

void BuildupStepRow::SetStatus(const BuildupStep& step) const {
  bool isReached = step.Status == StepStatus::REACHED;
  bool isShort = step.Status == StepStatus::TOO_EXPENSIVE;
  _lockReasonText->text = LockReasonOf(step);
  _reachedMark->SetActive(isReached);
  _lockBlock->SetActive(!isReached && step.Status != StepStatus::SELECTABLE);
  _shortageMark->SetActive(isShort);
  _lockReasonBlock->SetActive(!isShort && _lockBlock->activeSelf());
}

}  // namespace velden
