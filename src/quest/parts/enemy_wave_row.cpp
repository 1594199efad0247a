#include "quest/parts/enemy_wave_row.h"

#include "battle/enemy_detail/enemy_detail_modal.h"
#include "engine/ui/canvas.h"
#include "roster/cards/attribute_icon.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(EnemyWaveRow)

void EnemyWaveRow::AddEnemy(const Member& member, Ptr<EnemyDetailModal> detail) {
  _content.members.push_back(member);
  _content.detail = detail;

  _detailButtons[member.slot]->onClick.Clear();
  OnClick(_detailButtons[member.slot], [detail, page = member.page] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    detail->Open(page);
  });

  AnyThumbnail& thumbnail = *_enemies[member.slot];
  thumbnail.ShowTag(member.person, member.species);
  thumbnail.gameObject().GetOrAdd<CanvasGroup>()->blocksRaycasts = false;
  ShowWeakness(member.weaknesses, member.slot);
}

void EnemyWaveRow::ShowWeakness(const List<EnumAttribute>& weaknesses, int slot) const {
  bool hasWeakness = !weaknesses.IsNullOrEmpty();
  _noWeaknessTexts[slot]->SetActive(!hasWeakness);
  _weaknessIcons[slot]->gameObject().SetActive(hasWeakness);
  if (hasWeakness) ShowAttributeIcon(*_weaknessIcons[slot], weaknesses[0]);
}

void EnemyWaveRow::FillWith(const RowContent& content) {
  _content = {};
  for (auto& member : content.members) AddEnemy(member, content.detail);
}

}  // namespace velden
