#include "ui_parts/arena/arena_mission_list.h"

#include "engine/objects/templates.h"
#include "quest/quest_data.h"

namespace velden {

void Package106Controller::Set(const List<Ref<ArenaMissionDisplayData>>& list, bool readOnly) const {
  for (int i = 0; i < _missionArray.Count(); ++i) {
    _missionArray[i]->gameObject().parent()->SetActive(i < list.Count());
    if (i >= list.Count()) continue;
    _missionArray[i]->SetMissionComplete(list[i]->DisplayName);
    _missionArray[i]->SetClearIcon(!readOnly && list[i]->IsClear(), /*isAnime=*/false);
  }
}

void Package106Controller::SetClearIcon(int idx, MissionJudge::JUDGE_TYPE type, bool isAnim) const {
  if (idx < _missionArray.Count()) _missionArray[idx]->SetClearIcon(type == MissionJudge::JUDGE_TYPE::SUCCES, isAnim);
}

void Package106Controller::SetUnscaledTimeClearIconAnimator() const {
  for (const auto& mission : _missionArray) mission->GetClearIconAnimator()->isUnscaledTime = true;
}

VELDEN_COMPONENT(Package106Controller)

}  // namespace velden
