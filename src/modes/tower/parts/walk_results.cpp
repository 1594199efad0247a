#include "modes/tower/parts/walk_results.h"

#include "api/quest/battle_rewards.h"
#include "api/tower/raid.h"
#include "basics/children.h"
#include "basics/id.h"
#include "engine/ui/text_element.h"
#include "master/items/tower_items.h"
#include "state/economy/rewards.h"
#include "state/modes/tower_end_info.h"

namespace velden {

VELDEN_COMPONENT(WalkFinds)
VELDEN_COMPONENT(WalkParties)
VELDEN_COMPONENT(WalkBlessings)
VELDEN_COMPONENT(FloorRewards)
VELDEN_COMPONENT(BlessingLine)
VELDEN_COMPONENT(WalkResults)
VELDEN_COMPONENT(FloorReward)

namespace {

EnumItemType TypeOf(const CommonQuestRewardListContent& reward) { return static_cast<EnumItemType>(reward.ItemType); }

}  // namespace

// ---- the blocks

void WalkResultBlock::RemoveEntries() const { DestroyChildren(*_thumbnailParent); }

void WalkFinds::Set(const TowerRewards& rewards) {
  RemoveEntries();
  for (auto& reward : rewards)
    _rewardCell.Create(_thumbnailParent.get())->Set(TypeOf(*reward), reward->ItemId, reward->Amount);
}

void WalkParties::Set(const List<Ref<CommonRaidSupportParty>>& parties) {
  RemoveEntries();
  for (auto& party : parties) _raidPartyPlate.Create(_thumbnailParent.get())->Set(party, /*showsSpecialEffects=*/false);
}

void WalkBlessings::Set(const TowerRewards& rewards) {
  RemoveEntries();
  Rewards blessings;
  for (auto& reward : rewards)
    if (TypeOf(*reward) == EnumItemType::TOWER_BLESS) blessings.Add(TypeOf(*reward), reward->ItemId, reward->Amount);
  for (auto& blessing : blessings.Items())
    _blessingLine.Create(_thumbnailParent.get())->Set(blessing->ItemId, blessing->Amount);
}

void BlessingLine::Set(const String& itemId, std::uint32_t amount) {
  _icon.Cancel();
  _iconImage->gameObject().SetActive(false);
  auto blessing = MasterItemTowerBless::Instance().Find(itemId);
  gameObject().SetActive(static_cast<bool>(blessing));
  if (!blessing) return;
  _descriptionText->text = blessing->Description;
  auto context = static_cast<EnumTowerBlessTargetContext>(blessing->TargetContext);
  _targetText->text = context == EnumTowerBlessTargetContext::TOWER  ? "塔の探索"
                      : context == EnumTowerBlessTargetContext::RAID ? "守護竜戦"
                                                                     : "なし";
  _amountText->text = ToText(amount);
  if (IsId(blessing->ThumbnailId)) _icon.Load(_iconImage.get(), blessing->ThumbnailId);
}

// ---- the list

bool WalkResults::IsEmpty(const Ref<TowerEndInfo>& walk) { return !walk || !walk->HasEvents(); }

void WalkResults::BeginFill(bool isEmpty) {
  DestroyChildren(*_content);
  _alertBlock->SetActive(isEmpty);
  _canvasGroup->alpha = 1;
}

void WalkResults::Set(const Ref<TowerEndInfo>& walk) {
  BeginFill(IsEmpty(walk));
  if (IsEmpty(walk)) return;
  auto addBlock = [this](auto& block, const char* title, const auto& entries) {
    if (!entries.Count()) return;
    auto* created = block.Create(_content.get());
    created->SetTitle(title);
    created->Set(entries);
  };
  addBlock(_findsTemplate, "ドロップ報酬", walk->ProgressRewardList);
  addBlock(_partiesTemplate, "遭遇したパーティ情報", walk->EncounterPartyList);
  addBlock(_blessingsTemplate, "獲得した守護竜特効", walk->TowerBlessList);
}

void WalkResults::Set(const TowerRewards& rewards) {
  BeginFill(IsEmpty(rewards));
  if (IsEmpty(rewards)) return;
  auto* icons = _findsTemplate.Create(_content.get());
  icons->SetTitleActive(false);
  icons->Set(rewards);
}

// ---- a cleared floor's rewards

void FloorReward::Set(const Ref<CommonQuestRewardListContent>& reward) {
  _anyThumbnail->Set(TypeOf(*reward), reward->ItemId, reward->Amount, {.isUnowned = true});
}

void FloorRewards::Set(const TowerRewards& rewards) {
  for (int i = 0; i < _floorRewards.Count(); ++i) {
    FloorReward* slot = _floorRewards[i];
    if (!slot) continue;
    slot->gameObject().SetActive(i < rewards.Count());
    if (i < rewards.Count()) slot->Set(rewards[i]);
  }
}

}  // namespace velden
