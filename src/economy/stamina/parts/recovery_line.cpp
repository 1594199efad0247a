#include "economy/stamina/parts/recovery_line.h"

#include "basics/define.h"
#include "basics/utility.h"
#include "economy/stamina/parts/stamina_pool.h"
#include "master/enums/items.h"
#include "master/items/materials.h"
#include "master/items/tickets.h"
#include "master/system/constants.h"
#include "state/economy/zuve_points.h"
#include "state/holdings.h"
#include "state/quest/quest_nodes.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(RecoveryLine)

String TextOfItemTerm(std::uint64_t end) {
  DateTime time = Utility::ToDateTime(end);
  return time < Common::Define::NoEnd() ? time.ToString(Utility::DateTimeFormat) + "まで" : "";
}

void RecoveryLine::Created() {
  OnClick(_orbUseButton, &RecoveryLine::OnOrbButton);
  OnClick(_itemUseButton, &RecoveryLine::OnItemButton);
}

void RecoveryLine::Set(const StaminaPool& pool, EnumItemType itemType, const String& itemId) {
  _pool = &pool;
  Fill(Kind::STAMINA, itemType, itemId);
}

void RecoveryLine::Set(EnumItemType itemType, const String& itemId, const Ref<QuestNodeInfo>& questNodeInfo) {
  _questNodeInfo = questNodeInfo;
  Fill(Kind::PLAYS, itemType, itemId);
}

void RecoveryLine::Fill(Kind kind, EnumItemType itemType, const String& itemId) {
  _kind = kind;
  _itemType = itemType;
  _itemId = itemId;
  _likesPicture->SetActive(false);
  _itemThumbnail->gameObject().SetActive(true);
  _itemThumbnail->Set(itemType, itemId, 0);

  bool isOrbs = itemType == EnumItemType::ORB;
  Rate rate = ZuvePointCommon::PointRate();
  bool hasCampaign = isOrbs && rate > Rate::WithBonus(0);
  _remainingNumBlockCampaignText->text = hasCampaign ? Format("Zuveポイント{0}倍！", rate.Text()) : "";
  _remainingNumBlockCampaignText->gameObject().parent()->SetActive(hasCampaign);
  _orbUseButton->gameObject().SetActive(isOrbs);
  _itemUseButton->gameObject().SetActive(!isOrbs);
  _amountBlock->SetActive(!isOrbs);
  isOrbs ? FillOrbs() : FillItem();
  ShowHeld();
  _onBelongings = {VeldenManager::state->onBelongings, [this] { ShowHeld(); }};
}

// A tower's stamina, likes and a quest's plays are useless after it has ended.
TimeWindow RecoveryLine::Term() const {
  if (_questNodeInfo) return {_questNodeInfo->NodeInfo->StartDate, _questNodeInfo->NodeInfo->EndDate};
  return _pool ? _pool->TermOf(_itemId) : TimeWindow();
}

void RecoveryLine::Update() {
  std::uint32_t room = _questNodeInfo ? _questNodeInfo->NodeInfo->AddablePlays() : _pool ? _pool->Room() : 0;
  bool isOfUse = Term().IsOpen() && room > 0;
  _orbUseButton->interactable = isOfUse;
  _itemUseButton->interactable = isOfUse && (_held > 0 || _kind == Kind::LIKES);
}

void RecoveryLine::FillOrbs() {
  _nameText->text = "オーブ";
  _termBlock->SetActive(false);
  if (_kind == Kind::PLAYS) {
    bool isArena = _questNodeInfo->QuestCategory == EnumQuestCategory::BATTLE_ARENA_QUEST;
    _orbPrice = _questNodeInfo->NodeInfo->AddPrice;
    _descriptionText->text =
        Format("オーブを消費して{0}を\n追加します。\n1回の追加につき<color=stressed>{1}</color>オーブ消費します。",
               isArena ? "闘技大会挑戦回数" : "受注可能回数", _orbPrice);
    return;
  }
  _orbPrice = ConstantOf(_pool->Price);
  _descriptionText->text = Format("<color=stressed>{0}</color>オーブ消費して{1}を\n{2}({1}上限分)回復します。",
                                  _orbPrice, _pool->Name, _pool->Max());
  Log::Debug(Format("{0}回復価格:{1}", _pool->Name, _orbPrice));
}

void RecoveryLine::FillItem() {
  String term = "";
  if (_kind == Kind::PLAYS) {
    auto ticket = MasterItemBuildupAdd::Instance().Get(_itemId);
    _nameText->text = ticket ? ticket->DisplayName : "";
    _descriptionText->text = ticket ? ticket->Description : "";
  } else {
    auto remedy = _pool->RemedyOf(_itemId);
    _nameText->text = remedy ? remedy->DisplayName : "";
    _descriptionText->text = remedy ? remedy->Description : "";
    if (remedy) term = TextOfItemTerm(remedy->End);
  }
  _termText->text = term;
  _termBlock->SetActive(!term.IsNullOrEmpty());
}

void RecoveryLine::SetLikes() {
  _kind = Kind::LIKES;
  _pool = &StaminaPool::Exploration;
  _nameText->text = "いいねで回復";
  _descriptionText->text = "他ユーザーからもらったいいねで\n守護竜戦スタミナ・探索スタミナを\n回復します。";
  _itemUseButton->label->text = "回復する";
  _remainingNumBlockCampaignText->text = "";
  for (GameObject* hidden : {&_itemThumbnail->gameObject(), _amountBlock.get(), _termBlock.get(),
                             &_orbUseButton->gameObject(), _remainingNumBlockCampaignText->gameObject().parent()})
    hidden->SetActive(false);
  _likesPicture->SetActive(true);
  _itemUseButton->gameObject().SetActive(true);
}

void RecoveryLine::ShowHeld() {
  bool isOrbs = _itemType == EnumItemType::ORB;
  _held = isOrbs ? Holdings::AllOrbs() : Holdings::GetItemAmount(_itemType, _itemId);
  _amountText->text = ToText(_held);
  if (isOrbs) ShowOrbButton();
}

void RecoveryLine::ShowOrbButton() {
  constexpr auto PurchaseSprite = "UI/Common/Atlas/btn_purchase";
  bool isEnough = _held >= _orbPrice;
  _orbUseButton->label->text = isEnough ? "使用する" : "オーブを買う";
  Ptr<Image> background = _orbUseButton->Get<Image>();
  if (isEnough) {
    if (_defaultUseSprite) background->sprite = _defaultUseSprite;
    return;
  }
  if (!_defaultUseSprite) _defaultUseSprite = background->sprite;
  ResourceLoading::FetchSprite(background, PurchaseSprite);
}

}  // namespace velden
