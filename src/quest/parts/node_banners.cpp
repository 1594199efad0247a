#include "quest/parts/node_banners.h"

#include "basics/define.h"
#include "basics/id.h"
#include "basics/time_window.h"
#include "basics/utility.h"
#include "engine/objects/templates.h"
#include "master/battle/blocks.h"
#include "master/quests/quest_families.h"
#include "master/quests/quest_rows.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "sound/se.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_nodes.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(FigureNodeBanner)
VELDEN_COMPONENT(PlainNodeBanner)
VELDEN_COMPONENT(CategoryBanner)
VELDEN_COMPONENT(LargeCategoryBanner)
VELDEN_COMPONENT(TowerBanner)

template <class Info>
void TimedBanner::ShowMarksOf(const Ref<Info>& info) const {
  if (info && info->AreAllQuestsCleared())
    ShowMark(QuestManager::AreAllQuestsComplete(info) ? Mark::COMPLETE : Mark::CLEAR);
  else
    ShowMark(info && info->HasNewQuest() ? Mark::NEW : Mark::NONE);
  _orderMarks->ShowOrder(info && info->HasOrderedQuest());
  _orderMarks->ShowProficiencyCampaign(info && info->HasProficiencyCampaign());
  // The mark "new" already says that there is something to play, so the badge isn't needed beside it.
  _badge->Set(info && info->HasPlaysLeft() && !info->HasNewQuest() && !_lockBlock->activeSelf(), 0);
  ShowCampaignLabel(*_campaignIcon, *_campaignText, info ? info->CampaignInForce() : QuestCampaign::NONE);
}

void TimedBanner::ShowTime(const String& text) const {
  _timeBlock->SetActive(!text.IsNullOrEmpty());
  _timeText->text = text;
  constexpr float Bottom = 20, AboveTheLock = 98;
  _timeRow->transform.anchoredPosition.y = _lockBlock->activeSelf() ? AboveTheLock : Bottom;
}

// ---- nodes

void NodeBanner::Set(const Ref<QuestNodeInfo>& questNodeInfo, bool isTitle) {
  _node = isTitle ? nullptr : questNodeInfo;
  button().SetEnabled(!isTitle);
  auto row = QuestFamily::Of(questNodeInfo->QuestCategory).GetNode(questNodeInfo->NodeInfo->Id);
  if (!row) row = New<QuestNodeRow>();
  _questNameText->text = row->DisplayName;
  _orderDetailText->text = "オーダーあり！";
  bool isLocked = !isTitle && questNodeInfo->NodeInfo->IsLocked;
  ShowLock(isLocked, isLocked ? ReleaseConditionLines(row->MasterQuestCommonReleaseConditionId) : "");
  UpdateMarks();
  UpdateTime();
  SetLook(*questNodeInfo, *row);
}

void NodeBanner::UpdateMarks() const {
  ShowMarksOf(_node);
  if (_lockBlock->activeSelf() && !ShowsProficiencyWhileLocked()) _orderMarks->ShowProficiencyCampaign(false);
}

void NodeBanner::UpdateTime() const { ShowTime(_node ? _node->RemainingTimeText() : ""); }

void FigureNodeBanner::SetLook(const QuestNodeInfo& node, const QuestNodeRow& row) {
  if (auto kind = static_cast<std::size_t>(node.NodeGroupCategory); kind < std::size(QuestNameBgHexColor))
    _questNameBackground->color = Utility::ColorFromRgb(QuestNameBgHexColor[kind]);

  bool isRider = row.NodeCharacterType == static_cast<std::uint32_t>(EnumQuestNodeCharacterType::RIDER_RESOURCE);
  _riderBlock->SetActive(isRider);
  _monsterBlock->SetActive(!isRider);
  if (!IsId(row.NodeCharacterId)) return;
  if (isRider) {
    if (auto rider = MasterRiderCategory::Instance().Get(row.NodeCharacterId))
      _character.Load(_characterImage, ResourceCommon::GetRiderFaceIconPath(rider));
    return;
  }
  auto tavrin = MasterTavrin::Instance().Get(row.NodeCharacterId);
  if (auto species = tavrin ? MasterTavrinCategory::Instance().Get(tavrin->MasterTavrinCategoryId) : nullptr)
    _monster.Load(_monsterImage, ResourceCommon::GetTavrinIconPath(species));
  if (auto background = MasterBattleBackground::Instance().Get(row.NodeBackground))
    _monsterBackground.Load(_monsterBackgroundImage, ResourceCommon::GetBackgroundBannerPath(background->Resource));
}

// Shows the node's own battle background or, if it has none, the picture of its group.
void PlainNodeBanner::SetLook(const QuestNodeInfo& node, const QuestNodeRow& row) {
  bool isCommission = node.QuestCategory == EnumQuestCategory::COMMISSION_QUEST;
  _normalBanner->gameObject().SetActive(!isCommission);
  _commissionBanner->SetActive(isCommission);
  auto background = IsId(row.NodeBackground) ? MasterBattleBackground::Instance().Get(row.NodeBackground) : nullptr;
  _landFlag->SetActive(!isCommission && background);
  if (isCommission) return;
  if (background) return _picture.Load(_normalBanner, ResourceCommon::GetBackgroundBannerPath(background->Resource));
  if (auto group = QuestFamily::Of(node.QuestCategory).GetNodeGroup(node.NodeInfo->NodeGroupId))
    _picture.Load(_normalBanner, Format("UI/QuestEventBanner/{0}_node", group->ResourcePath));
}

// ---- categories

void CategoryBanner::Set(const Ref<QuestListEntry>& categoryInfo) {
  _category = categoryInfo;
  _node = nullptr;
  Refresh(categoryInfo->GetBannerPath(/*isLarge=*/false));
}

void CategoryBanner::Set(const Ref<QuestNodeInfo>& nodeInfo) {
  _category = nullptr;
  _node = nodeInfo;
  Refresh(nodeInfo->GetBannerPath(/*isLarge=*/false));
}

void CategoryBanner::ShowNotHeld(std::uint64_t endAt, const String& bannerPath) {
  bool hasEnded = TimeWindow{.end = endAt}.HasEnded(Utility::GetServerTimeNow());
  _category = nullptr;
  _node = nullptr;
  _isNotHeld = true;
  Refresh(hasEnded ? bannerPath : "");
  ShowLock(true, hasEnded ? "このクエスト・イベントは終了しました" : "まだこのクエストは受注することができません");
}

void CategoryBanner::Refresh(const String& bannerPath) {
  UpdateLock();
  UpdateMarks();
  UpdateTime();
  _bannerImage->gameObject().SetActive(false);
  if (!bannerPath.IsNullOrEmpty()) _picture.Load(_bannerImage, bannerPath);
}

void CategoryBanner::UpdateMarks() const {
  if (_category)
    ShowMarksOf(_category);
  else
    ShowMarksOf(_node);
  if (!_lockBlock->activeSelf()) return;
  ShowMark(Mark::NONE);
  _orderMarks->ShowOrder(false);
}

void CategoryBanner::UpdateLock() {
  ShowLock(false);
  _countsToStart = false;
  if (_node && _node->NodeInfo->IsLocked) {
    auto row = QuestFamily::Of(_node->QuestCategory).GetNode(_node->NodeInfo->Id);
    return ShowLock(true, row ? ReleaseConditionLines(row->MasterQuestCommonReleaseConditionId) : "");
  }
  if (!_category) return;
  const QuestListEntry& category = *_category;
  if (auto& group = *category.Group; group.IsLocked) {
    auto row = QuestFamily::Of(group.QuestCategory).GetNodeGroup(group.Id);
    return ShowLock(true, row ? ReleaseConditionLines(row->MasterQuestCommonReleaseConditionId) : "");
  }
  _countsToStart =
      !category.HasOpenNode() && category.IsAlwaysListed() && !category.HasEnded() && !category.HasAnnouncedNode();
  ShowLock(_countsToStart);
}

template <class Entry>
static String TimeTextOf(const Entry& entry, bool isAnnounced) {
  return isAnnounced ? "開催まで" + entry.TimeToStartText() : entry.RemainingTimeText();
}

void CategoryBanner::UpdateTime() const {
  if (_countsToStart) {
    ShowTime("");
    ShowLock(true, _category->HasBegun() ? "開催まであと0分" : "開催まで" + _category->TimeToStartText());
  } else if (_category) {
    ShowTime(TimeTextOf(*_category, _category->HasAnnouncedNode() && !_category->HasOpenNode()));
  } else {
    ShowTime(_node ? TimeTextOf(*_node, _node->IsAnnounced()) : "");
  }
}

void CategoryBanner::UpdateEntrance() {
  constexpr float SoundDelay = 0.25f;
  AnimatorState state = _animator->CurrentState();
  if (!state.IsNamed("In")) return;
  if (state.normalizedTime >= 1) _animator->SetTrigger("Stay");
  _seTimer += gameObject().world().deltaTime;
  if (_hasSounded || _seTimer < SoundDelay) return;
  _hasSounded = true;
  PlaySe(Se::SND_SYSTEM_INFOMENU);
}

void CategoryBanner::Update() {
  if (_isNotHeld) return;
  UpdateTime();
  UpdateEntrance();
}

void TowerBanner::Set(std::uint64_t endAt, const String& bannerPath) {
  _endAt = endAt;
  Refresh(bannerPath);
}

void TowerBanner::UpdateTime() const {
  String timeLeft = Utility::GetServerTimeNow() <= _endAt ? Utility::RemainingTimeText(_endAt) : "";
  ShowTime(timeLeft.IsNullOrEmpty() ? "" : "あと" + timeLeft);
}

void LargeCategoryBanner::Set(const Ref<QuestListEntry>& categoryInfo) {
  Hide();
  _picture.Load(_bannerImage, categoryInfo->GetBannerPath(/*isLarge=*/true), Guard(this, [this] { Show(); }));
}

}  // namespace velden
