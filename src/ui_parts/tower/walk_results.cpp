/*
 * Builds the result views of a walk in a tower from templates. UiParts114Controller clears its
 * list, then creates a block for each kind of result that has entries, and the block in turn
 * creates one child per entry. Every fill goes through a BeginFill, which removes the children of
 * the fill before; without it they would pile up. Package167Controller works differently: it
 * creates nothing and fills a fixed row of slots.
 */
#include "ui_parts/tower/walk_results.h"

#include "api/quest/battle_rewards.h"
#include "api/tower/raid.h"
#include "economy/rewards.h"
#include "engine/ui/text_element.h"
#include "frame/helpers/children.h"
#include "master/items/tower_items.h"
#include "modes/tower/tower_end_info.h"
#include "roster/party/table_lookups.h"

namespace velden {

VELDEN_COMPONENT(Package144Controller)
VELDEN_COMPONENT(Package145Controller)
VELDEN_COMPONENT(Package146Controller)
VELDEN_COMPONENT(Package167Controller)
VELDEN_COMPONENT(UiParts113Controller)
VELDEN_COMPONENT(UiParts114Controller)
VELDEN_COMPONENT(UiParts141Controller)

namespace {

EnumItemType TypeOf(const CommonQuestRewardListContent& reward) { return static_cast<EnumItemType>(reward.ItemType); }

}  // namespace

// ---- the blocks

void WalkResultBlock::RemoveEntries() const { DestroyChildren(*_thumbAddTransform); }

// IsDone is set before the entries exist. That holds because each Set adds them in the same call,
// with no wait in between.
void WalkResultBlock::BeginFill() {
  RemoveEntries();
  IsDone = true;
}

void Package144Controller::Set(const TowerRewards& rewards) {
  BeginFill();
  for (auto& reward : rewards)
    _uiParts038PrefabObj.Create(_thumbAddTransform.get())->Set(TypeOf(*reward), reward->ItemId, reward->Amount);
}

void Package145Controller::Set(const List<Ref<CommonRaidRentalPartyInfo>>& parties) {
  BeginFill();
  for (auto& party : parties)
    _package130PrefabObj.Create(_thumbAddTransform.get())->Set(party, /*showsSpecialEffects=*/false);
}

void Package146Controller::Set(const TowerRewards& rewards) {
  BeginFill();
  // The blessings are gathered first and the lines made from the result, since each kind is to
  // appear once.
  Rewards blessings;
  for (auto& reward : rewards)
    if (TypeOf(*reward) == EnumItemType::TOWER_BLESS) blessings.Add(TypeOf(*reward), reward->ItemId, reward->Amount);
  for (auto& blessing : blessings.Items())
    _uiParts113PrefabObj.Create(_thumbAddTransform.get())->Set(blessing->ItemId, blessing->Amount, /*isReadOnly=*/true);
}

void UiParts113Controller::Set(const String& itemId, std::uint32_t amount, bool isReadOnly) {
  // The former icon goes first, so that a blessing without a thumbnail does not keep the picture
  // of the one before.
  _icon.Cancel();
  _iconImage->gameObject().SetActive(false);
  auto blessing = OptionalRowOf<MasterItemTowerBless>(itemId);
  // An id without a row hides the whole line, and a later call with a known id shows it again.
  gameObject().SetActive(static_cast<bool>(blessing));
  if (!blessing) return;
  _descriptionText->text = blessing->Description;
  _targetText->text = blessing->TargetContext == 1 || blessing->TargetContext == 2 ? "vude内バトル" : "なし";
  _amountText->text = ToText(amount);
  if (Utility::CheckExistIDValue(blessing->ThumbnailId)) _icon.Load(_iconImage.get(), blessing->ThumbnailId);
  _timeBlockObject->SetActive(!isReadOnly);
  _tabBtnBlockObject->SetActive(!isReadOnly);
}

// ---- the list

bool UiParts114Controller::IsNoData(const Ref<TowerEndInfo>& endInfo) { return !endInfo || !endInfo->IsExistEvent(); }

void UiParts114Controller::BeginFill(bool isEmpty) {
  DestroyChildren(*_contentTransform);
  _blockAlert->SetActive(isEmpty);
  _canvasGroup->alpha = 1;
}

void UiParts114Controller::Set(const Ref<TowerEndInfo>& endInfo) {
  // Comes before the early return, so that an empty result also clears the old blocks and shows
  // the alert.
  BeginFill(IsNoData(endInfo));
  if (IsNoData(endInfo)) return;
  // A kind without entries gets no block, so no title stands over nothing. The lambda is generic
  // because each template and its list have types of their own; the calls below fix the order in
  // which the blocks are created.
  auto addBlock = [this](auto& block, const char* title, const auto& entries) {
    if (!entries.Count()) return;
    auto* created = block.Create(_contentTransform.get());
    created->SetTitle(title);
    created->Set(entries);
  };
  addBlock(_dropItemPrefab, "ドロップ報酬", endInfo->ProgressRewardList);
  addBlock(_encountUserPrefab, "遭遇したパーティ情報", endInfo->EncountPartyList);
  addBlock(_towerBlessPrefab, "獲得した守護竜特効", endInfo->TowerBlessList);
}

void UiParts114Controller::Set(const TowerRewards& rewards) {
  BeginFill(IsNoData(rewards));
  if (IsNoData(rewards)) return;
  // A plain list needs no heading, so the block for finds is used with its title hidden.
  auto* icons = _dropItemPrefab.Create(_contentTransform.get());
  icons->SetTitleActive(false);
  icons->Set(rewards);
}

// ---- a cleared floor's rewards

void UiParts141Controller::Set(const Ref<CommonQuestRewardListContent>& reward, Action<> detailOpens,
                               Action<> detailCloses) {
  _allThumbnailController->Set(
      TypeOf(*reward), reward->ItemId, reward->Amount,
      {.isNoBox = true, .OnDetailOpenAction = std::move(detailOpens), .OnDetailCloseAction = std::move(detailCloses)});
}

void Package167Controller::Set(const TowerRewards& rewards, Action<> detailOpens, Action<> detailCloses) {
  // Runs over the slots, not the rewards, so that unused slots are hidden again: 3 rewards fill
  // slots 0 to 2 and hide 3 and 4, while of 7 rewards the last two are dropped.
  for (int i = 0; i < _uiParts141List.Count(); ++i) {
    UiParts141Controller* slot = _uiParts141List[i];
    if (!slot) continue;
    slot->gameObject().SetActive(i < rewards.Count());
    // The actions are copied, not moved, because the next slot needs them too.
    if (i < rewards.Count()) slot->Set(rewards[i], detailOpens, detailCloses);
  }
}

}  // namespace velden
