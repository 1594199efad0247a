#include "ui_parts/build_up/proficiency_panels.h"

#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"
#include "master/tavrins/tavrin_proficiency.h"
#include "master/tavrins/tavrins.h"
#include "roster/party/party_common.h"
#include "roster/proficiency/level_bonuses.h"
#include "roster/roster.h"
#include "sound/se.h"
#include "ui_parts/party/stat_texts.h"

namespace velden {

VELDEN_COMPONENT(UiParts098Controller)
VELDEN_COMPONENT(UiParts096Controller)
VELDEN_COMPONENT(Package119Controller)
VELDEN_COMPONENT(Package115Controller)
VELDEN_COMPONENT(Package116Controller)
VELDEN_COMPONENT(Package114Controller)

namespace {

constexpr float UnchangedStatAlpha = 0.35f;

String ProficiencyLockText(const TavrinProficiencyLevelBonusParam& param) {
  if (param.LockLimitLevelLimitBreakCondition != 0)
    return Format("熟練度の上限Lvを{0}まで解放して\n上位熟練度解放で心石を使用して解放",
                  param.LockLimitLevelLimitBreakCondition);
  ProficiencyCapCondition condition = ConditionAboveCap(param.LockLimitLevel1);
  return Format("タヴリン{0}種の熟練度Lvを{1}にする(あと{2}種)", condition.need, condition.level, condition.rest);
}

}  // namespace

void UiParts098Controller::Set(const TavrinProficiencyInfo& info, bool dispLevel) const {
  auto category = MasterTavrinCategory::Instance().Get(info.MasterTavrinCategoryId);
  _tavrinProficiencyIconObj->SetActive(dispLevel);
  _levelText->gameObject().SetActive(dispLevel);
  _levelText->text = Format("Lv.{0}", info.Level);
  _tavrinNameText->text = PartyCommon::GetTavrinName(category->DisplayName, category->ByName, "");
}

void UiParts096Controller::Set(const TavrinProficiencyInfo& info) const {
  const String& id = info.MasterTavrinCategoryId;
  bool isAtCap = info.Level >= PartyCommon::GetTavrinProficiencyLimitLevel(id);
  _levelGaugeSlider->gameObject().SetActive(!isAtCap);
  _nextLevelObj->SetActive(!isAtCap);
  _levelMaxObj->SetActive(isAtCap);
  if (isAtCap) return;
  std::uint32_t from = PartyCommon::CalcTavrinProficiencyRequriedExp(id, info.Level);
  std::uint32_t to = PartyCommon::CalcTavrinProficiencyRequriedExp(id, info.Level + 1);
  _levelGaugeSlider->minValue = static_cast<float>(from);
  _levelGaugeSlider->maxValue = static_cast<float>(to);
  _levelGaugeSlider->SetValue(static_cast<float>(info.Exp));
  _nextLevelText->text = ToText(to - std::min(to, info.Exp));
}

void Package119Controller::Set(const TavrinProficiencyInfo& info, bool dispLevel) const {
  _headlineController->Set(info, dispLevel);
  _levelGaugeController->Set(info);
}

void Package119Controller::SetShown(bool isShown) const {
  _headlineController->gameObject().SetActive(isShown);
  _levelGaugeController->gameObject().SetActive(isShown);
}

bool ProficiencyPanel::SetKind(const Ref<TavrinProficiencyInfo>& info, bool dispLevel) const {
  bool isSet = info && info->MasterTavrinCategoryId != "なし";
  _characterTavrinController->SetTavrinOnly(isSet ? info->MasterTavrinCategoryId : "なし", /*dispEgg=*/false,
                                            isSet ? info->Level : 0);
  _profileController->SetShown(isSet);
  _paramObj->SetActive(isSet);
  if (!isSet) return false;
  _profileController->Set(*info, dispLevel);
  auto bonuses = FiveStatsOf(*info->Param);
  for (int i = 0; i < std::ssize(bonuses); ++i)
    _paramTexts[i]->text =
        PartyCommon::GetIncrementalString(static_cast<std::int32_t>(bonuses[i]), /*bracket=*/false, /*dispZero=*/true);
  return true;
}

void Package115Controller::Created() {
  if (!_btn023) return;
  OnClick(_btn023.get(), [this] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    if (Btn023OnClickedAction) Btn023OnClickedAction();
  });
}

void Package115Controller::Set(const Ref<TavrinProficiencyInfo>& info) const {
  SetBtn023Enable(false);
  SetKind(info, /*dispLevel=*/true);
}

void Package115Controller::SetBtn023Enable(bool isEnable) const {
  if (_btn023) _btn023->gameObject().SetActive(isEnable);
}

void Package116Controller::Set(const Ref<TavrinProficiencyInfo>& info) const {
  bool isSet = SetKind(info, /*dispLevel=*/false);
  _unselectedObj->SetActive(!isSet);
  _statusObj->SetActive(isSet);
  if (!isSet) return;
  _rollInfoController->Set("", info->MasterTavrinCategoryId);
  _tavrinProficiencyResistController->Set(info);
  _cpText->text = "-";
  _tavrinProficiencyLevelController->SetTavrinProficiencyLevel(info->Level);
}

void Package114Controller::Set(const TavrinProficiencyLevelBonusParam& param) const {
  const MasterTavrinCategoryRecord& category = *param.MasterTavrinCategoryRecord;
  std::uint32_t level = param.MasterTavrinProficiencyRecord->Level;
  _levelText->text = ToText(level);
  auto now = FiveStatsOf(*PartyCommon::GetTavrinProficiencyParam(category.Id, level));
  auto below = FiveStatsOf(*PartyCommon::GetTavrinProficiencyParam(category.Id, level - 1));
  for (int i = 0; i < std::ssize(now); ++i) {
    bool rises = now[i] > below[i];
    _paramTexts[i]->text = rises ? Format("+{0}%", now[i] - below[i]) : String("-");
    _paramTexts[i]->gameObject().parent()->GetOrAdd<CanvasGroup>()->alpha = rises ? 1 : UnchangedStatAlpha;
  }
  _blockEffectObj->SetActive(category.TransplantFreeLevel == level);

  bool isLocked = param.Status == TavrinProficiencyStatus::LOCK_LIMIT;
  _blockStatusObj->SetActive(param.Status == TavrinProficiencyStatus::MASTERED);
  _blockLockObj->SetActive(isLocked);
  if (isLocked) _lockText->text = ProficiencyLockText(param);
}

}  // namespace velden
