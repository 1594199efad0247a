#include "economy/recovery/plays_modal.h"

#include "engine/objects/templates.h"
#include "sound/se.h"
#include "state/quest/quest_nodes.h"

namespace velden {

VELDEN_COMPONENT(NoMorePlaysModal, "RecoveryCantModalController")
VELDEN_COMPONENT(PlaysAddedModal, "RecoveryResultModalController")

bool PlaysModal::IsArena(const QuestNodeInfo& node) {
  return node.QuestCategory == EnumQuestCategory::BATTLE_ARENA_QUEST;
}

void PlaysModal::OpenWithTitle(bool isArena) {
  _isArena = isArena;
  _titleText->text = Format("{0}　追加", CountName());
  ModalOpen();
}

void NoMorePlaysModal::Open(bool isArena) {
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  OpenWithTitle(isArena);
  _messageText->text = Format("本日の{0}の\n追加上限に達したため、\n追加することができません。", CountName());
}

void PlaysAddedModal::CloseByButton() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  ModalClose();
}

void PlaysAddedModal::Open(std::uint32_t addCount, std::uint32_t additionsLeft, bool isArena) {
  OpenWithTitle(isArena);
  _messageText->text =
      Format("{0}を{1}回追加しました。\n本日の残り追加回数は{2}回です。", CountName(), addCount, additionsLeft);
}

}  // namespace velden
