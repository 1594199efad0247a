#include "api/user/user_request.h"

#include "api/mission/missions.h"
#include "api/shared/item.h"
#include "api/shared/known_ids.h"
#include "api/shared/word_check.h"
#include "api/user/profile.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "net/answer_check.h"
#include "net/api_registry.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_API(UserStaminaBuy)
VELDEN_API(UserStaminaItemUse)
VELDEN_API(UserFavoriteTag)
VELDEN_API(UserSetFavoriteTag)
VELDEN_API(UserProfile)
VELDEN_API(UserOtherProfile)
VELDEN_API(UserSetName)
VELDEN_API(UserSetCommentMessage)

namespace {

// The player's current stamina is calculated from this.
template <class Output>
void SetStamina(const Ref<Output>& answer) {
  VeldenState& state = *VeldenManager::state;
  const CommonUserLevelAndStamina& now = *answer->UserParam;
  state.level = now.Level;
  state.exp = now.LevelExp;
  state.questStaminaLastRecoverTime = now.LastRecoverTime;
  state.questStaminaMax = now.MaxAmount;
  state.questStaminaAtLastRecovery = now.Amount;
  state.onBelongings.Invoke();
}

}  // namespace

Ref<AnyCall> UserRequest::BuyStaminaWithOrbs(std::uint32_t amount) {
  return MakeAnyCall<OutputUserStaminaBuy>(InputUserStaminaBuy{amount}, SetStamina<OutputUserStaminaBuy>);
}
Ref<AnyCall> UserRequest::UseStaminaItem(const String& itemId, std::uint32_t amount) {
  return MakeAnyCall<OutputUserStaminaItemUse>(InputUserStaminaItemUse{itemId, amount},
                                               SetStamina<OutputUserStaminaItemUse>);
}

Ref<AnyCall> UserRequest::FavoriteTag() {
  return MakeAnyCall<OutputUserFavoriteTag>(InputUserFavoriteTag{}, [](auto answer) {
    ForgetGone<MasterRiderCategory>(answer->RiderCategoryId);
    ForgetGone<MasterTavrin>(answer->TavrinId);
    *VeldenManager::state->favoriteTag = {answer->RiderCategoryId, answer->TavrinId};
  });
}
Ref<AnyCall> UserRequest::SetFavoriteTag(const String& personId, const String& tavrinId) {
  return MakeAnyCall<OutputUserSetFavoriteTag>(InputUserSetFavoriteTag{personId, tavrinId}, [](auto) {});
}

Call<OutputUserProfile> UserRequest::Profile() {
  return MakeCall<OutputUserProfile>(InputUserProfile{}, [](const auto& answer) {
    CheckWhole(answer);
    CheckThat(!answer->PlayerName.IsNull() && !answer->GameId.IsNull(), "the answer has nil in PlayerName or GameId");
    VeldenManager::state->_playerName = answer->PlayerName;
    VeldenManager::state->gameId = answer->GameId;
  });
}
Call<OutputUserOtherProfile> UserRequest::ProfileOf(const String& userId) {
  return MakeCall<OutputUserOtherProfile>(InputUserOtherProfile{userId});
}

Call<OutputUserSetName> UserRequest::Rename(const String& name) {
  return MakeCall<OutputUserSetName>(InputUserSetName{name}, [](const auto& answer) {
    CheckWords(answer->CheckResult, "FinishedUserSetNameRequest：{0}");
    CheckThat(!answer->CheckResult->Checked.IsNull(), "the answer has nil in Checked");
    VeldenManager::state->_playerName = answer->CheckResult->Checked;
  });
}
Call<OutputUserSetCommentMessage> UserRequest::ChangeComment(const String& comment) {
  return MakeCall<OutputUserSetCommentMessage>(InputUserSetCommentMessage{comment}, [](const auto& answer) {
    CheckWords(answer->CheckResult, "FinishedUserSetCommentMessageRequest：{0}");
    CheckThat(!answer->CheckResult->Checked.IsNull(), "the answer has nil in Checked");
  });
}

}  // namespace velden
