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

std::uint32_t ExpToReachLevel(std::uint32_t level) {
  std::uint32_t total = 0;
  for (auto& row : MasterUserLevelExp::Instance().Records())
    if (row.Id < level) total += row.Exp;
  return total;
}

void ResultExpGauge::Set(const QuestGains& gains) {
  _expBefore = gains.PlayerBefore->BeforeExp;
  _gainedExp = gains.GainedExp;
  _levelAfter = gains.PlayerAfter->Level;
  _expAfter = gains.PlayerAfter->LevelExp;
  ShowLevel(gains.PlayerBefore->BeforeLevel);
  ShowExp(_expBefore, 0);
  _levelUpIconAnimator->gameObject().SetActive(false);
}

void ResultExpGauge::ShowLevel(std::uint32_t level) {
  _shownLevel = level;
  _nextLevelTotal = ExpToReachLevel(level + 1);
  _levelText->text = ToText(level);
  std::uint32_t start = ExpToReachLevel(level);
  _expSlider->minValue = static_cast<float>(start < _nextLevelTotal ? start : 0);  // the last level's gauge is full
  _expSlider->maxValue = static_cast<float>(_nextLevelTotal);
}

void ResultExpGauge::ShowExp(std::uint32_t total, std::uint32_t gained) const {
  _gainedExpText->text = Format("+{0}", gained);
  _expSlider->SetValue(static_cast<float>(total));
  _nextLevelUpExpText->text = ToText(_nextLevelTotal - std::min(total, _nextLevelTotal));
}

void ResultExpGauge::PopLevelUp() const {
  _levelUpIconAnimator->gameObject().SetActive(true);
  _levelUpIconAnimator->SetTrigger("In");
}

Task ResultExpGauge::CountUp(Ptr<Staging> staging) {
  for (GainCount count(_gainedExp, /*perSecond=*/60, /*mostSeconds=*/2); !count.IsOver() && !staging->IsSkipped();) {
    std::uint32_t gained = count.Advance();
    PlaySe(Se::SND_SYSTEM_COUNT);
    while (_expBefore + gained >= _nextLevelTotal && _shownLevel < _levelAfter) {  // the last level has no next one
      ShowLevel(_shownLevel + 1);
      PopLevelUp();
    }
    ShowExp(_expBefore + gained, gained);
    co_await NextFrame();
  }
  if (_shownLevel < _levelAfter) PopLevelUp();
  ShowLevel(_levelAfter);
  ShowExp(_expAfter, _gainedExp);
}

void ResultLevelUpPopup::Set(const QuestGains& gains) const {
  const CommonQuestPlayerBefore& before = *gains.PlayerBefore;
  const CommonUserLevelAndStamina& after = *gains.PlayerAfter;
  _newLevelText->text = ToText(after.Level);
  _beforeLevelText->text = ToText(before.BeforeLevel);
  _afterLevelText->text = ToText(after.Level);
  _beforeStaminaText->text = ToText(before.BeforeStaminaAmount);
  _afterStaminaText->text = ToText(after.Amount);
  _maxStaminaBlock->SetActive(before.BeforeMaxStaminaAmount != after.MaxAmount);
  _beforeMaxStaminaText->text = ToText(before.BeforeMaxStaminaAmount);
  _afterMaxStaminaText->text = ToText(after.MaxAmount);
}

// The tap that has skipped the counting must not skip this, too.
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
