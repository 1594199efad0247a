#include "battle/terms/arena_mission_list.h"

#include "engine/objects/templates.h"
#include "engine/ui/theme.h"
#include "sound/se.h"
#include "state/quest/quest_data.h"

namespace velden {

VELDEN_COMPONENT(ArenaMissionRow)
VELDEN_COMPONENT(ArenaMissionList)

void ArenaMissionRow::Set(const String& displayName, std::uint32_t rate, bool isBeforeBattle) const {
  gameObject().parent()->SetActive(!displayName.IsNullOrEmpty());
  _arenaMissionText->text = displayName;
  _rateText->text = Format("+{0}%", rate);
  _rateText->color = isBeforeBattle ? Color{1, 1, 1, 1} : theme::LightGold;
  ShowVerdict(MissionJudge::VERDICT::OPEN, /*isAnimated=*/false);
}

void ArenaMissionRow::ShowVerdict(MissionJudge::VERDICT type, bool isAnimated) const {
  using enum MissionJudge::VERDICT;
  if (type == OPEN) {
    _arenaMissionAnimator->Play("Normal");
  } else if (type == SUCCESS) {
    _arenaMissionAnimator->Play(isAnimated ? "Success" : "FixSuccess");
    if (isAnimated) PlaySe(Se::SND_SYSTEM_ARENA_MISSION_CLEAR);
  } else if (type == FAILURE) {
    _arenaMissionAnimator->Play(isAnimated ? "Failure" : "FixFailure");
    if (isAnimated) PlaySe(Se::SND_SYSTEM_ARENA_MISSION_FAILED);
  }
}

void ArenaMissionList::Set(const List<Ref<ArenaMissionLine>>& missions, bool isBeforeBattle) {
  _missions = List<Ref<ArenaMissionLine>>::Empty();
  if (!missions.IsNull()) _missions.AddRange(missions);
  for (int i = 0; i < _rows.Count(); ++i) {
    auto mission = i < _missions.Count() ? _missions[i] : New<ArenaMissionLine>();
    _rows[i]->Set(mission->DisplayName, mission->Rate, isBeforeBattle);
  }
  _shareNote->SetActive(isBeforeBattle && _missions.Count());
  _bonusBlock->SetActive(!isBeforeBattle && _missions.Count());
  ShowTotal();
}

void ArenaMissionList::ShowTotal() const {
  std::uint32_t total = 0;
  for (auto& mission : _missions)
    if (mission->IsClear()) total += mission->Rate;
  _bonusText->text = ToText(total);
}

void ArenaMissionList::SetVerdict(int index, MissionJudge::VERDICT type, bool isAnimated) const {
  if (index < 0 || index >= _missions.Count()) return;
  _missions[index]->Verdict = type;
  if (index < _rows.Count()) _rows[index]->ShowVerdict(type, isAnimated);
  ShowTotal();
}

void ArenaMissionList::KeepPaceOfIcons() const {
  for (const auto& mission : _rows) mission->GetClearIconAnimator()->isUnscaledTime = true;
}

}  // namespace velden
