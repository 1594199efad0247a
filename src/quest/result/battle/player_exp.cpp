#include "quest/result/battle/player_exp.h"

#include "api/quest/battle_rewards.h"
#include "api/shared/item.h"
#include "api/user/profile.h"
#include "engine/objects/templates.h"
#include "frame/screens/gain_count.h"
#include "master/system/user.h"
#include "sound/se.h"
#include "state/quest/quest_result.h"

namespace velden {

VELDEN_COMPONENT(ResultExpGauge)
VELDEN_COMPONENT(ResultLevelUpPopup)

std::uint32_t TotalExpOfLevel(std::uint32_t lv) {
  std::uint32_t total = 0;
  for (auto& row : MasterUserLevelExp::Instance().Records())
    if (row.Id < lv) total += row.Exp;
  return total;
}

void ResultExpGauge::Set(const QuestGains& gains) {
  _beforeGetExpTotal = gains.CmnQuestAddUserParam->BeforeExp;
  _getExp = gains.GetExp;
  _afterLv = gains.CmnUserParam->Level;
  _afterExpTotal = gains.CmnUserParam->LevelExp;
  ShowLevel(gains.CmnQuestAddUserParam->BeforeLevel);
  ShowExp(_beforeGetExpTotal, 0);
  _lvupIconAnimator->gameObject().SetActive(false);
}

void ResultExpGauge::ShowLevel(std::uint32_t level) {
  _drawLv = level;
  _nextLevelTotal = TotalExpOfLevel(level + 1);
  _lvText->text = ToText(level);
  std::uint32_t start = TotalExpOfLevel(level);
  _expSlider->minValue = static_cast<float>(start < _nextLevelTotal ? start : 0);  // the last level's is full
  _expSlider->maxValue = static_cast<float>(_nextLevelTotal);
}

void ResultExpGauge::ShowExp(std::uint32_t total, std::uint32_t gained) const {
  _getExpText->text = Format("+{0}", gained);
  _expSlider->SetValue(static_cast<float>(total));
  _nextLvupExpText->text = ToText(_nextLevelTotal - std::min(total, _nextLevelTotal));
}

void ResultExpGauge::PopLevelUp() const {
  _lvupIconAnimator->gameObject().SetActive(true);
  _lvupIconAnimator->SetTrigger("In");
}

Task ResultExpGauge::CountUp(Ptr<Staging> staging) {
  for (GainCount count(_getExp, /*perSecond=*/60, /*mostSeconds=*/2); !count.IsOver() && !staging->IsSkipped();) {
    std::uint32_t gained = count.Advance();
    PlaySe(Se::SND_SYSTEM_COUNT);
    while (_beforeGetExpTotal + gained >= _nextLevelTotal && _drawLv < _afterLv) {  // the last level has no next one
      ShowLevel(_drawLv + 1);
      PopLevelUp();
    }
    ShowExp(_beforeGetExpTotal + gained, gained);
    co_await NextFrame();
  }
  if (_drawLv < _afterLv) PopLevelUp();
  ShowLevel(_afterLv);
  ShowExp(_afterExpTotal, _getExp);
}

void ResultLevelUpPopup::SetLvupPopup(const QuestGains& gains) const {
  const CommonQuestAddUserParam& before = *gains.CmnQuestAddUserParam;
  const CommonUserParam& after = *gains.CmnUserParam;
  _newLvText->text = ToText(after.Level);
  _beforeLvText->text = ToText(before.BeforeLevel);
  _afterLvText->text = ToText(after.Level);
  _beforeStaminaText->text = ToText(before.BeforeStaminaAmount);
  _afterStaminaText->text = ToText(after.Amount);
  _maxStaminaObj->SetActive(before.BeforeMaxStaminaAmount != after.MaxAmount);
  _beforeMaxStaminaText->text = ToText(before.BeforeMaxStaminaAmount);
  _afterMaxStaminaText->text = ToText(after.MaxAmount);
}

// The tap that has skipped the count doesn't skip this.
Task ResultLevelUpPopup::Show(Ptr<Staging> staging) {
  constexpr std::int32_t LevelUpJingle = 25;
  staging->BeginUnskippable();
  co_await _jingle->LoadAndWait("Sound/se/jingle_str/snd_jingle_str_stqr");
  gameObject().SetActive(true);
  _jingle->Request(LevelUpJingle);
  co_await staging->Play(Get<Animator>(), "In01");
  co_await staging->WaitForTap();
  co_await staging->Play(Get<Animator>(), "Out");
  gameObject().SetActive(false);
}

}  // namespace velden
