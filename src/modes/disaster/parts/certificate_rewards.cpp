#include "modes/disaster/parts/certificate_rewards.h"

#include "api/shared/item.h"
#include "engine/objects/templates.h"
#include "state/modes/disaster_info.h"

namespace velden {

VELDEN_COMPONENT(CertificateReward)
VELDEN_COMPONENT(CertificateRewardRow)

void CertificateReward::PlayStamp(const String& name) {
  MarkReceived(true);
  _backgroundAnimator->SetTrigger(name);
}

void CertificateRewardRow::Set(const DisasterRewardRow& row) const {
  bool isLoop = row.Type == DisasterRewardType::REPEATED;
  _titleText->text = isLoop ? Format("認定証{0}枚以降入手報酬（{1}枚ごと）", row.PointValueMax, row.PointValue)
                            : Format("認定証{0}枚 達成報酬", row.PointValue);
  for (int i = 0; i < _certificateRewards.Count(); ++i) {
    CertificateReward& reward = *_certificateRewards[i];
    reward.ResetLoading();
    bool isUsed = i < row.ItemList.Count();
    reward.gameObject().SetActive(isUsed);
    if (!isUsed) continue;
    const CommonAllItem& item = *row.ItemList[i];
    reward.Set(static_cast<EnumItemType>(item.ItemType), item.ItemId, item.Amount,
               {.isReceived = row.IsReceived, .isFullyGrown = true});
  }
  _stamp->SetActive(row.HasStamp && row.IsReceived);
}

void CertificateRewardRow::StampRewards() const {
  for (auto& reward : _certificateRewards)
    if (reward->IsActive()) reward->PlayStamp("Get");
}

void CertificateRewardRow::HideStamps() const {
  for (auto& reward : _certificateRewards) reward->HideStamp();
}

}  // namespace velden
