#include "players/friends/like_history_modal.h"

#include "api/shared/other_player.h"
#include "api/shared/relation.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(LikeHistoryModal, "LikeHistoryModalController")

void LikeHistoryModal::Open(const Array<Ref<CommonOtherSummary>>& otherUsers, bool isLatestLikes) {
  _latestHeading->SetActive(isLatestLikes);
  _historyHeading->SetActive(!isLatestLikes);
  _likeCount->text = ToText(otherUsers.Count());

  auto ids = List<String>::Empty();
  for (auto& user : otherUsers)
    if (static_cast<EnumRelation>(user->Relation) != EnumRelation::OWN) ids.Add(user->UserId);
  _likeAllButton->Set(ids.ToArray(), EnumLocationId::HOME);
  _list->Set(List<Ref<CommonOtherSummary>>(otherUsers), {.HasProfileButton = !isLatestLikes, .Opener = &gameObject()});
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

}  // namespace velden
