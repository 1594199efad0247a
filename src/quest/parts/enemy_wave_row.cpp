#include "quest/parts/enemy_wave_row.h"

#include "battle/enemy_detail/enemy_detail_modal.h"
#include "engine/ui/canvas.h"
#include "roster/cards/attribute_icon.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(EnemyWaveRow)

void EnemyWaveRow::SetParam(const Member& member, Ptr<QuestEnemyDetailController> detailCtrl) {
  _copyParam.members.push_back(member);
  _copyParam._enemyDetailCon = detailCtrl;

  _detailButton[member.slot]->onClick.Clear();
  OnClick(_detailButton[member.slot], [detailCtrl, page = member.teamIndexNum] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    detailCtrl->Open(page);
  });

  AllThumbnailController& thumbnail = *_enemyPartyMember[member.slot];
  thumbnail.CreateThumbnailTagFromResourceId(member.riderCategory, member.tavrinCategory);
  thumbnail.gameObject().GetOrAdd<CanvasGroup>()->blocksRaycasts = false;
  SetWeakElementInfo(member.weakList, member.slot);
}

void EnemyWaveRow::SetWeakElementInfo(const List<EnumAttribute>& weakList, int slot) const {
  bool hasWeakness = !weakList.IsNullOrEmpty();
  _enemyWeakNoneText[slot]->SetActive(!hasWeakness);
  _enemyWeakElementIcon[slot]->gameObject().SetActive(hasWeakness);
  if (hasWeakness) ShowAttributeIcon(*_enemyWeakElementIcon[slot], weakList[0]);
}

void EnemyWaveRow::SetCopyParam(const CopyParamClass& copyParam) {
  _copyParam = {};
  for (auto& member : copyParam.members) SetParam(member, copyParam._enemyDetailCon);
}

}  // namespace velden
