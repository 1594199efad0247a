#include "quest/parts/enemy_wave_row.h"

#include "battle/enemy_detail/enemy_detail_modal.h"
#include "engine/ui/canvas.h"
#include "roster/cards/attribute_icon.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(EnemyWaveRow)

void EnemyWaveRow::AddEnemy(const Member& member, Ptr<QuestEnemyDetailController> detailCtrl) {
  _content.members.push_back(member);
  _content._enemyDetailCon = detailCtrl;

  _detailButton[member.slot]->onClick.Clear();
  OnClick(_detailButton[member.slot], [detailCtrl, page = member.page] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    detailCtrl->Open(page);
  });

  AllThumbnailController& thumbnail = *_enemyPartyMember[member.slot];
  thumbnail.ShowTag(member.riderCategory, member.tavrinCategory);
  thumbnail.gameObject().GetOrAdd<CanvasGroup>()->blocksRaycasts = false;
  SetWeakElementInfo(member.weakList, member.slot);
}

void EnemyWaveRow::SetWeakElementInfo(const List<EnumAttribute>& weakList, int slot) const {
  bool hasWeakness = !weakList.IsNullOrEmpty();
  _enemyWeakNoneText[slot]->SetActive(!hasWeakness);
  _enemyWeakElementIcon[slot]->gameObject().SetActive(hasWeakness);
  if (hasWeakness) ShowAttributeIcon(*_enemyWeakElementIcon[slot], weakList[0]);
}

void EnemyWaveRow::FillWith(const RowContent& copyParam) {
  _content = {};
  for (auto& member : copyParam.members) AddEnemy(member, copyParam._enemyDetailCon);
}

}  // namespace velden
