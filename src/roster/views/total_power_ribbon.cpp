#include "roster/views/total_power_ribbon.h"

#include "engine/motion/animator.h"
#include "engine/objects/templates.h"
#include "engine/ui/text_element.h"
#include "sound/se.h"
#include "storage/assets/resource_loading.h"
#include "storage/local_record.h"
#include "storage/local_records.h"

namespace velden {

VELDEN_COMPONENT(TotalPowerRibbon, "TotalPowerModalController")

Ptr<TotalPowerRibbon> TotalPowerRibbon::Open(GameObject* parent, std::uint32_t before, std::uint32_t after,
                                             std::uint32_t highest) {
  constexpr auto Path = "UI/CommonMenu/Prefab/TotalPowerModal";
  auto file = ResourceLoading::LoadNow<TemplateFile>(Path);
  auto* modal = Templates::Create<TotalPowerRibbon>(file ? *file : TemplateFile{Path, {}}, parent);
  modal->SetPower(before, after, highest);
  modal->StartTask(modal->Show());
  return modal;
}

void TotalPowerRibbon::Created() {
  _modalAnimator->onEvent.Add(Guard(this, [this](const String& event) { PlaySound(event); }));
}

void TotalPowerRibbon::SetPower(std::uint32_t before, std::uint32_t after, std::uint32_t highest) {
  _beforePowerText->text = Format("{0}", before);
  _afterPowerText->text = Format("{0}", after);
  _maxPowerText->text = Format("{0}", highest);
  _afterPowerText->color = before == after ? KeepColor : before < after ? UpColor : DownColor;
  _upArrow->SetActive(before < after);
  _downArrow->SetActive(after < before);
  _recordMark->SetActive(before < after && after == highest);
  if (!_recordMark->activeSelf()) return;
  auto best = LoadLocal<TotalCombatPowerLocalData>();
  if (best->RaiseHighestPower(highest)) best->Save();
}

bool TotalPowerRibbon::IsPlaying() const { return _modalAnimator->IsActive() && !_modalAnimator->IsIn("Over"); }

Task TotalPowerRibbon::Show() {
  _modalAnimator->gameObject().SetActive(true);
  while (IsPlaying()) co_await NextFrame();
  gameObject().Destroy();
}

void TotalPowerRibbon::PlaySound(const String& event) const {
  if (event == "PlayStartSound") PlaySe(Se::SND_SYSTEM_INFOMENU_02);
  if (event == "PlayRecordSound" && _recordMark->activeSelf()) PlaySe(Se::SND_SYSTEM_HIGHEST_UPDATE);
  if (event == "PlayCloseSound") PlaySe(Se::SND_SYSTEM_INFOMENU_03);
}

}  // namespace velden
