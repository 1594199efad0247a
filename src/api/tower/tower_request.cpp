#include "api/tower/tower_request.h"

#include "api/shared/item.h"
#include "api/shared/known_ids.h"
#include "api/shared/other_player.h"
#include "api/shared/refill.h"
#include "api/tower/raid.h"
#include "api/tower/raid_groups.h"
#include "api/tower/tower.h"
#include "api/tower/tower_calls.h"
#include "api/tower/tower_checks.h"
#include "master/riders/riders.h"
#include "master/system/constants.h"
#include "master/tavrins/tavrins.h"
#include "master/tower/tower_lotteries.h"
#include "master/tower/towers.h"
#include "state/modes/tower_common.h"

namespace velden {
namespace {

void KeepKnownTags(const Array<Array<Ref<CommonTowerRegularTag>>>& part) {
  if (!part.Count()) return;
  part[0] = WithoutGone<MasterRider>(part[0], &CommonTowerRegularTag::RiderId);
  part[0] = WithoutGone<MasterTavrin>(part[0], &CommonTowerRegularTag::TavrinId);
}

auto RecoveringTowerStamina(const char* logLine) {
  return [logLine](const Ref<OutputTowerStaminaBuy>& answer) {
    Log::Debug(logLine);
    TowerCommon::RecoverTowerStamina(answer->RecoveredStamina, answer->StaminaLastRecoverTime);
  };
}

std::uint32_t CheckedConfig(EnumConfig name) {
  auto row = MasterConfig::Instance().Get(static_cast<std::uint32_t>(name));
  CheckThat(bool(row), "the configuration lacks a value");
  return row->Value;
}

}  // namespace

Ref<AnyCall> TowerRequest::Towers() {
  return MakeAnyCall<OutputTowerList>(InputTowerList{}, [](const auto& answer) {
    CheckWhole(answer);
    auto known = List<String>::Empty();
    for (const String& id : answer->MasterTowerIdListArray) {
      CheckThat(!id.IsNull(), "a tower has no id");
      if (!IsGone<MasterTower>(id)) known.Add(id);
    }
    answer->MasterTowerIdListArray = known.ToArray();
    TowerCommon::SetTowerList(*answer);
  });
}

Ref<AnyCall> TowerRequest::TowerResources(const InputTowerResource& parts) {
  return MakeAnyCall<OutputTowerResource>(parts, [](const auto& answer) {
    CheckWhole(answer, {"TagListArray"});
    KeepKnownTags(answer->RegularTagArray);
    KeepKnownTags(answer->SpecialRegularTagArray);
    if (answer->SupportPartiesArray.Count()) KeepKnown(answer->SupportPartiesArray[0]);
    TowerCommon::SetTowerResource(*answer);
  });
}

Ref<AnyCall> TowerRequest::FetchUserLogs(const String& masterTowerId) {
  return MakeAnyCall<OutputTowerUserLogList>(InputTowerUserLogList{masterTowerId}, [](const auto& answer) {
    Log::Debug("ログ取得リクエスト、完了！！！！！！！！！！！！！！！！");
    CheckWhole(answer);
    Refill(TowerCommon::state->UserLogList, answer->UserLogsArray);
  });
}

Call<OutputTowerTopClimber> TowerRequest::TopClimbers(const String& masterTowerId) {
  return MakeCall<OutputTowerTopClimber>(InputTowerTopClimber{masterTowerId});
}

Ref<AnyCall> TowerRequest::StartClimb(const String& towerId) {
  InputTowerStart input{towerId, Array<Ref<CommonAllItem>>::Empty()};
  return MakeAnyCall<OutputTowerStart>(input, [](const auto& answer) {
    CheckWhole(answer, {"Item"});
    for (auto& event : answer->EventListArray)
      CheckedIndexBelow(event->EventType, 0, static_cast<int>(EnumTowerFloorEventType::MAX));
    TowerCommon::SetTowerFloorEvent(*answer);
  });
}

Call<OutputTowerEnd> TowerRequest::EndClimb(const String& masterTowerId, std::uint32_t steps) {
  return MakeCall<OutputTowerEnd>(InputTowerEnd{masterTowerId, steps}, [](auto& answer) {
    CheckWhole(answer, {"EncounterCounts", "TagListArray", "DamageLogsArray"});
    KeepKnown(answer->MetPartyListArray);
    KeepKnown(answer->RaidBossListArray);
    KeepKnown(answer->SoloRaidBossListArray);
  });
}

Ref<AnyCall> TowerRequest::DeleteSupportParty(const String& masterTowerId, const String& targetUserId) {
  InputTowerRentalPartyDelete input{masterTowerId, targetUserId};
  return MakeAnyCall<OutputTowerRentalPartyDelete>(input, [](const auto& answer) {
    CheckWhole(answer, {"TagListArray"});
    KeepKnown(answer->RemainingPartiesArray);
    TowerCommon::SetSupportParties(answer->RemainingPartiesArray);
  });
}

Call<OutputTowerRentalPartyReward> TowerRequest::LoanRewards(const String& masterTowerId) {
  return MakeCall<OutputTowerRentalPartyReward>(InputTowerRentalPartyReward{masterTowerId});
}

Ref<AnyCall> TowerRequest::BuyStaminaWithOrbs(std::uint32_t amount, const String& masterTowerId) {
  return MakeAnyCall<OutputTowerStaminaBuy>(
      InputTowerStaminaBuy{masterTowerId, amount},
      RecoveringTowerStamina("探索スタミナオーブで購入リクエスト完了！！！！！！！！！！！！！！"));
}

Ref<AnyCall> TowerRequest::UseStaminaItem(std::uint32_t amount, const String& masterTowerId,
                                          const String& masterStaminaId) {
  return MakeAnyCall<OutputTowerStaminaUse>(
      InputTowerStaminaUse{masterTowerId, masterStaminaId, amount},
      RecoveringTowerStamina("探索スタミナアイテムで購入リクエスト完了！！！！！！！！！！！！！！"));
}

Call<OutputTowerSupportList> TowerRequest::Likes(const String& masterTowerId) {
  return MakeCall<OutputTowerSupportList>(InputTowerSupportList{masterTowerId});
}

Call<OutputTowerSupportExecute> TowerRequest::SpendLikes(const String& masterTowerId) {
  return MakeCall<OutputTowerSupportExecute>(InputTowerSupportExecute{masterTowerId}, [](auto& answer) {
    CheckWhole(answer);
    std::uint32_t towerGain = CheckedConfig(EnumConfig::TOWER_STAMINA_RECOVER_FOR_LIKED);
    std::uint32_t raidGain = CheckedConfig(EnumConfig::RAID_STAMINA_RECOVER_FOR_LIKED);
    TowerCommon::RecoverTowerStamina(towerGain * answer->SpentLikes, answer->TowerStaminaLastRecoverTime);
    TowerCommon::RecoverRaidStamina(raidGain * answer->SpentLikes, answer->RaidStaminaLastRecoverTime);
  });
}

}  // namespace velden
