// How the tag card renames its tavrin.
#include "api/box/tavrin_calls.h"
#include "api/box/tavrin_request.h"
#include "api/party/party.h"
#include "api/shared/word_check.h"
#include "frame/screens/send_change.h"
#include "frame/screens/sub_screen.h"
#include "master/tavrins/tavrins.h"
#include "roster/cards/tag_card.h"
#include "roster/views/name_change_modal.h"
#include "sound/se.h"
#include "state/roster/owned.h"
#include "state/roster/roster.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

void StoreNickName(const CommonPartyTag& renamed, const String& name) {
  const String &owner = renamed.Rider->CategoryId, &tavrinId = renamed.Tavrin->TavrinId;
  if (auto tavrin = Owned::Tavrin(owner, tavrinId)) tavrin->NickName = name;
  for (EnumPartyType type : {EnumPartyType::QUEST, EnumPartyType::TOWER})
    for (auto& party : VeldenManager::GetPartyList(type))
      for (auto& tag : party->TagListArray)
        if (tag->Rider->CategoryId == owner && tag->Tavrin->TavrinId == tavrinId) tag->Tavrin->NickName = name;
  renamed.Tavrin->NickName = name;
}

// The name that the player sees, without the species' epithet.
String OwnNameOf(const CommonPartyTavrin& tavrin) {
  auto species = MasterTavrinCategory::Instance().Get(tavrin.CategoryId);
  return tavrin.NickName.IsNullOrEmpty() && species ? species->DisplayName : tavrin.NickName;
}

}  // namespace

Task TagCard::OpenRename() {
  Ref<CommonPartyTag> tag = _tagInfo;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<NameChangeModal> modal(NameChangeModal::PREFAB);
  modal->Open(NameChangeModal::MODE::TAVRIN, OwnNameOf(*tag->Tavrin));
  String name = co_await modal.Result();
  if (!name.IsNull()) co_await Rename(tag, name);
}

Task TagCard::Rename(Ref<CommonPartyTag> tag, String name) {
  auto call = TavrinRequest::Rename(tag->Rider->CategoryId, tag->Tavrin->TavrinId, name);
  auto outcome = co_await SendChange(call, Refresh().IfFailed(Refresh().Resources({.BoxRider = true})));
  if (outcome.leadsToTitle) co_return;
  if (!outcome) {  // if only the answer was lost, the tavrin has its new name
    auto tavrin = Owned::Tavrin(tag->Rider->CategoryId, tag->Tavrin->TavrinId);
    if (!tavrin || tavrin->NickName == tag->Tavrin->NickName) co_return;
    name = tavrin->NickName;
  }
  StoreNickName(*tag, outcome ? outcome->CheckResult->Checked : name);
  UpdateProfile();
  if (OnTavrinRenamed) OnTavrinRenamed();
  if (outcome && outcome->CheckResult->ErrorsArray.Count() > 0) NameChangeModal::TellOfForbiddenLetters();
}

}  // namespace velden
