#include "modes/arena/pass/reward_list.h"

#include "engine/objects/world.h"
#include "modes/arena/season_pass.h"
#include "state/modes/season_pass_standing.h"

namespace velden {

VELDEN_COMPONENT(SeasonPassRow)
VELDEN_COMPONENT(SeasonPassRewardList, "BattleArenaSeasonPassRewardListVerticalViewController")

// ---- a row

void SeasonPassRow::Set(const SeasonPassLevel& level, bool marksReached) {
  std::uint32_t passLevel = SeasonPass::RewardedLevel(SeasonPass::Current());
  auto& rewards = level.Rewards;
  for (int i = 0; i < _slots.Count(); ++i) {
    bool isUsed = i < rewards.Count();
    _slots[i]->gameObject().SetActive(isUsed);
    if (isUsed) {
      const SeasonPassReward& reward = *rewards[i];
      _slots[i]->Set(*reward.Item, reward.IsPremium, /*isLocked=*/reward.IsPremium && !level.IsPremiumOpen,
                     level.IsObtained(reward, passLevel));
    }
  }
  bool isAchieved = marksReached && level.IsAchieved(passLevel);
  _achievedMark->SetActive(isAchieved);
  _recommendedMark->SetActive(!isAchieved && level.IsRecommended());
  _levelText->text = ToText(level.Level);
}

void SeasonPassRow::ResetLoading() const {
  for (const auto& slot : _slots)
    if (slot->gameObject().activeSelf()) slot->ResetLoading();
}

bool SeasonPassRow::HasAllPictures() const {
  for (const auto& slot : _slots)
    if (slot->gameObject().activeSelf() && !slot->IsLoaded) return false;
  return true;
}

void SeasonPassRow::Update() {
  constexpr float Delay = 0.1f;
  if (_fadeGroup->alpha > 0 || !HasAllPictures()) return;
  _secondsComplete += World::Current().deltaTime;
  if (_secondsComplete >= Delay) _fadeGroup->alpha = 1;
}

// ---- the list

void SeasonPassRewardCell::ShowItem(const Ref<SeasonPassLevel>& level) {
  auto* row = Get<SeasonPassRow>();
  row->ResetLoading();
  row->Set(*level, /*marksReached=*/true);
}

void SeasonPassRewardList::Set(const List<Ref<SeasonPassLevel>>& levels, std::uint32_t currentLevel) {
  _itemDataList = levels;
  int row = 0;
  while (row + 1 < levels.Count() && levels[row]->Level > currentLevel) ++row;
  LayoutController::Rebuild(
      gameObject().GetInParents<Canvas>()->transform());  // its height decides how far it can scroll
  ShowFromIndex(row);
}

float SeasonPassRewardList::CellHeightAtIndex(std::int32_t index) {
  bool hasTwoLines =
      index >= 0 && index < _itemDataList.Count() && _itemDataList[index]->Rewards.Count() > ItemsInALine;
  return hasTwoLines ? TwoLinesHeight : OneLineHeight;
}

std::uint32_t SeasonPassRewardList::LevelAboveView() const {
  bool isShown = _cellList.Count() && _cellList[0]->gameObject().activeSelf();
  return isShown ? _itemDataList[std::max(FirstShownIndex() - 1, 0)]->Level : 0;
}

}  // namespace velden
