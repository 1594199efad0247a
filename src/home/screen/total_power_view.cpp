#include "home/screen/total_power_view.h"

#include <cmath>

#include "api/ranking/combat_power.h"
#include "engine/motion/animator.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/ui/text_element.h"
#include "frame/scenes/fade.h"
#include "frame/scenes/scene_opening.h"
#include "sound/se.h"
#include "state/velden_manager.h"
#include "storage/local_record.h"
#include "storage/local_records.h"

namespace velden {

VELDEN_COMPONENT(HomeTotalPowerRecordView)
VELDEN_COMPONENT(HomeTotalPowerView)

void HomeTotalPowerRecordView::Created() {
  _addPowerAnimator->onEvent.Add(Guard(this, [this](const String&) { StartTask(CountUp()); }));
}

Task HomeTotalPowerRecordView::CelebrateRecord(std::uint32_t shownPower, std::uint32_t power) {
  _shownPower = shownPower;
  _power = power;
  _addPowerText->text = Format("+{0}", power - shownPower);
  auto best = LoadLocal<TotalCombatPowerLocalData>();
  if (!best->RaiseHighestPower(power)) co_return;
  best->Save();
  PlaySe(Se::SND_SYSTEM_HIGHEST_UPDATE_LIGHT);
  _addPowerAnimator->gameObject().SetActive(true);
  while (!_addPowerAnimator->IsIn("Over")) co_await NextFrame();
  _addPowerAnimator->gameObject().SetActive(false);
}

Task HomeTotalPowerRecordView::CountUp() {
  if (!OnCounted) co_return;
  for (float time = 0; time < CountSeconds; time += World::Current().deltaTime) {
    OnCounted(static_cast<std::uint32_t>(
        std::lerp(static_cast<double>(_shownPower), static_cast<double>(_power), time / CountSeconds)));
    PlaySe(Se::SND_SYSTEM_COUNT_02);
    co_await NextFrame();
  }
  OnCounted(_power);
}

void HomeTotalPowerView::Created() {
  _recordView->OnCounted = Guard(this, [this](std::uint32_t counted) { ShowPower(counted); });
  OnClick(_groupRankingButton, [this] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    GoToGroupRanking();
  });
}

void HomeTotalPowerView::SetTotalPower(std::uint32_t lastShown) {
  _shownPower = lastShown;
  ShowPower(lastShown);
  MarkGroupRanking();
}

void HomeTotalPowerView::ShowPower(std::uint32_t power) { _totalPowerText->text = Format("{0}", power); }

Task HomeTotalPowerView::CelebrateGains() {
  for (;;) {
    co_await NextFrame();
    std::uint32_t power = VeldenManager::state->maxTotalCombatPower;
    if (_shownPower < power && !isCovered && !FadeInOut::Instance()->IsFadingOrCovered())
      co_await _recordView->CelebrateRecord(std::exchange(_shownPower, power), power);
  }
}

// The button glows if the player's rank may have changed.
void HomeTotalPowerView::MarkGroupRanking() const {
  const VeldenState& state = *VeldenManager::state;
  bool hasChanged =
      state.maxTotalCombatPower < _shownPower || state.totalPowerBeforeGrowth < state.totalPowerAfterGrowth;
  _groupRankingEffect->SetActive(state.groupRanking->HasJoined && hasChanged);
}

void HomeTotalPowerView::GoToGroupRanking() {
  LoadScene(this, SceneName::Menu, {.page = ScenePage::MENU_GROUP_RANKING, .isInHistory = true});
}

}  // namespace velden
