#include "battle/terms/arena_mission_list.h"

#include "engine/objects/templates.h"
#include "engine/ui/theme.h"
#include "sound/se.h"
#include "state/quest/quest_data.h"

namespace velden {

VELDEN_COMPONENT(ArenaMissionRow)
VELDEN_COMPONENT(ArenaMissionList)

void ArenaMissionRow::Set(const String& displayName, std::uint32_t rate, bool isReadOnly) const {
  gameObject().parent()->SetActive(!displayName.IsNullOrEmpty());
  _arenaMissionText->text = displayName;
  _txtRate->text = Format("+{0}%", rate);
  _txtRate->color = isReadOnly ? Color{1, 1, 1, 1} : theme::LightGold;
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

void ArenaMissionList::Set(const List<Ref<ArenaMissionLine>>& list, bool isReadOnly) {
  _list = List<Ref<ArenaMissionLine>>::Empty();
  if (!list.IsNull()) _list.AddRange(list);
  for (int i = 0; i < _missionArray.Count(); ++i) {
    auto mission = i < _list.Count() ? _list[i] : New<ArenaMissionLine>();
    _missionArray[i]->Set(mission->DisplayName, mission->Rate, isReadOnly);
  }
  _txtBlockObject->SetActive(isReadOnly && _list.Count());
  _bonusBlockObject->SetActive(!isReadOnly && _list.Count());
  ShowTotal();
}

void ArenaMissionList::ShowTotal() const {
  std::uint32_t total = 0;
  for (auto& mission : _list)
    if (mission->IsClear()) total += mission->Rate;
  _txtBlockScore->text = ToText(total);
}

void ArenaMissionList::SetVerdict(int idx, MissionJudge::VERDICT type, bool isAnimated) const {
  if (idx < 0 || idx >= _list.Count()) return;
  _list[idx]->Verdict = type;
  if (idx < _missionArray.Count()) _missionArray[idx]->ShowVerdict(type, isAnimated);
  ShowTotal();
}

void ArenaMissionList::KeepPaceOfIcons() const {
  for (const auto& mission : _missionArray) mission->GetClearIconAnimator()->isUnscaledTime = true;
}

}  // namespace velden
