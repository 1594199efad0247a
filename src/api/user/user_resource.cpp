#include "api/box/accessories.h"
#include "api/box/box_cache.h"
#include "api/box/eggs.h"
#include "api/box/items.h"
#include "api/box/riders.h"
#include "api/box/tavrins.h"
#include "api/mission/missions.h"
#include "api/party/party.h"
#include "api/quest/quest_list.h"
#include "api/shared/item.h"
#include "api/shared/known_ids.h"
#include "api/shared/refill.h"
#include "api/shared/stats.h"
#include "api/user/item_store.h"
#include "api/user/user_request.h"
#include "master/items/emblems.h"
#include "master/tavrins/tavrins.h"
#include "net/answer_check.h"
#include "net/api_registry.h"
#include "state/home/city_bless_info.h"
#include "state/missions_state.h"
#include "state/quests_state.h"
#include "state/roster/party_skill_mark.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_API(UserResource)

namespace {

void SetHeader(VeldenState& state, const CommonResourceHeader& header) {
  state.level = header.Level;
  state.exp = header.Experience;
  state.questStaminaAtLastRecovery = header.Stamina;
  state.questStaminaMax = header.StaminaMax;
  state.questStaminaLastRecoverTime = header.StaminaLastRecoverTime;
  state.wornEmblemId = header.WornEmblemId;
  state.zuvePointBonusRate = header.ZuvePointBonusRate;
  state.maxTotalCombatPower = static_cast<std::uint32_t>(header.MaxCombatPower);
}

void ReplaceProficiencies(VeldenState& state, const CommonSpeciesProficiencies& info) {
  Refill(state.roster->tavrinProficiencyList,
         TavrinProficiencyInfo::CreateAll(WithoutGone<MasterTavrinCategory>(
             info.ProficiencyArray, &CommonSpeciesProficiency::MasterTavrinCategoryId)));
  auto place = [](const Ref<TavrinProficiencyInfo>& proficiency) {
    auto category = MasterTavrinCategory::Instance().Get(proficiency->MasterTavrinCategoryId);
    return category ? category->SortNumber : 0;
  };
  state.roster->tavrinProficiencyList.Sort([&](auto& a, auto& b) { return place(a) < place(b); });
}

void ReplaceEggs(VeldenState& state, const Array<Ref<CommonBoxEggInfo>>& eggs) {
  state.roster->eggList.Clear();
  for (auto& egg : WithoutGone<MasterTavrinCategory>(eggs, &CommonBoxEggInfo::MasterTavrinCategoryId))
    state.roster->eggList.Add(New<EggInfo>(egg->MasterTavrinCategoryId,
                                           WithoutGone<MasterTavrin>(egg->EggsArray, &CommonBoxEgg::MasterTavrinId),
                                           egg->HighestRarity));
}

void ReplaceBlessings(VeldenState& state, const Array<Ref<CommonBoxCityBless>>& cities) {
  state.roster->cityBlessList.Clear();
  for (auto& city : cities)
    if (city) state.roster->cityBlessList.Add(CityBlessInfo::Create(city));
}

// Everything except the items. A city's blessing may be nil.
void CheckUserResource(const InputUserResource& asked, const OutputUserResource& answer) {
  CheckWhole(answer.HeaderArray);
  for (auto& riders : answer.BoxRiderArray) CheckRiders(riders);
  CheckStocks(answer.BoxRiderStockTavrinsArray);
  CheckWhole(answer.BoxEggArray);
  for (auto& cities : answer.BoxCityBlessArray) CheckThat(!cities.IsNull(), "the answer has nil in BoxCityBlessArray");
  CheckWhole(answer.BoxEmblemArray);
  for (auto& accessories : answer.BoxAccessoryArray) CheckAccessories(accessories);
  if (asked.GameMissionInfo) CheckWhole(answer.GameMissionInfo);
  if (asked.QuestOrder) CheckWhole(answer.QuestOrderInfo);
  if (asked.TavrinProficiency) CheckWhole(answer.TavrinProficiencyInfo);
}

void ApplyResources(const InputUserResource& asked, const OutputUserResource& answer) {
  CheckUserResource(asked, answer);
  ItemHoldings items = answer.BoxItemArray.Count() ? CheckedHoldings(*answer.BoxItemArray[0]) : nullptr;

  VeldenState& state = *VeldenManager::state;
  if (answer.HeaderArray.Count()) SetHeader(state, *answer.HeaderArray[0]);
  if (answer.BoxRiderArray.Count()) ReplaceRiders(answer.BoxRiderArray[0]);
  if (asked.TavrinProficiency) ReplaceProficiencies(state, *answer.TavrinProficiencyInfo);  // tavrins' stats need it
  if (answer.BoxRiderStockTavrinsArray.Count()) ReplaceStocks(answer.BoxRiderStockTavrinsArray);
  if (!items.IsNull()) ReplaceItems(items);
  if (answer.BoxEggArray.Count()) ReplaceEggs(state, answer.BoxEggArray[0]);
  if (answer.BoxCityBlessArray.Count()) ReplaceBlessings(state, answer.BoxCityBlessArray[0]);
  if (asked.GameMissionInfo) state.missions->summary = answer.GameMissionInfo;
  if (asked.NewPresent) state.missions->newPresentCount = answer.NewPresentCount;
  if (answer.BoxAccessoryArray.Count()) ReplaceAccessories(answer.BoxAccessoryArray[0]);
  if (answer.BoxEmblemArray.Count())
    Refill(state.emblemList, WithoutGone<MasterItemEmblem>(answer.BoxEmblemArray[0], &CommonBoxEmblem::MasterEmblemId));
  if (asked.QuestOrder) {
    state.quests->hasOpenOrders = answer.QuestOrderInfo->HasUnfinishedOrders;
    state.quests->receivableOrderCount = answer.QuestOrderInfo->ReceivableOrderCount;
  }

  bool hasItems = !items.IsNull();
  if (hasItems || answer.BoxRiderArray.Count())  // they may let the player learn a party skill
    PartySkillMark::Instance()->RefreshMark(/*mayClear=*/false);
  bool mayWait = asked.GameMissionInfo || asked.NewPresent || asked.QuestOrder;  // something may await the player
  if (hasItems || answer.HeaderArray.Count() || mayWait) state.onBelongings.Invoke();
}

}  // namespace

Ref<AnyCall> UserRequest::Resources(InputUserResource parts) {
  parts.BoxRider |= parts.TavrinProficiency;
  parts.Accessory = parts.BoxItem;
  return MakeAnyCall<OutputUserResource>(parts, [parts](auto answer) { ApplyResources(parts, *answer); });
}

}  // namespace velden
