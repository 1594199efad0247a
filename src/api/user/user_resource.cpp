#include "api/box/accessories.h"
#include "api/box/eggs.h"
#include "api/box/items.h"
#include "api/box/riders.h"
#include "api/box/tavrins.h"
#include "api/mission/missions.h"
#include "api/party/party.h"
#include "api/quest/quest_list.h"
#include "api/shared/shared.h"
#include "api/user/item_store.h"
#include "api/user/user_request.h"
#include "frame/state/velden_manager.h"
#include "home/city_bless_info.h"
#include "master/tavrins/tavrins.h"
#include "net/api_registry.h"
#include "roster/roster.h"

namespace velden {

VELDEN_API(UserResource)

namespace {

template <class Target, class Source>
void Replace(const List<Target>& list, const Array<Source>& by) {
  list.Clear();
  list.AddRange(by);
}

void SetHeader(VeldenState& state, const CommonResourceHeader& header) {
  state.level = header.Level;
  state.exp = header.Experience;
  state.questStaminaNow = state.questStaminaLastNow = header.Stamina;
  state.questStaminaMax = header.StaminaMax;
  state.questStaminaLastRecoverTime = header.StaminaLastRecoverTime;
  state.emblemResourceId = header.EmblemResource;
  state.zuvePointValue = static_cast<float>(header.ZuvePointValue);
  state.maxTotalCombatPower = static_cast<std::uint32_t>(header.MaxCombatPower);
}

void SetRider(VeldenState& state, const Array<Ref<CommonBoxRider>>& riders) {
  state.riderList.Clear();
  for (auto& rider : riders) {
    state.riderList.Add(RiderInfo::Create(rider));
    auto& tavrins = state.tavrinDict[rider->MasterRiderCategoryId];
    if (tavrins.IsNull()) tavrins = List<Ref<TavrinInfo>>::Empty();
  }
}

void SetTavrinProficiency(VeldenState& state, const CommonProficiencyTavrinInfo& info) {
  state.tavrinProficiencyList.Clear();
  for (auto& proficiency : info.ProficiencyArray)
    state.tavrinProficiencyList.Add(TavrinProficiencyInfo::Create(proficiency));
  auto place = [](const Ref<TavrinProficiencyInfo>& proficiency) {
    auto category = MasterTavrinCategory::Instance().Get(proficiency->MasterTavrinCategoryId);
    return category ? category->SortNumber : 0;
  };
  state.tavrinProficiencyList.Sort([&](auto& a, auto& b) { return place(a) < place(b); });
}

void SetTavrinStock(VeldenState& state, const Array<Ref<CommonBoxRiderTavrin>>& stock) {
  state.tavrinDict.Clear();
  for (auto& ofRider : stock) {
    auto tavrins = List<Ref<TavrinInfo>>::Empty();
    for (auto& tavrin : ofRider->TavrinsArray) tavrins.Add(TavrinInfo::Create(tavrin));
    state.tavrinDict[ofRider->MasterRiderCategoryId] = tavrins;
  }
}

void SetEgg(VeldenState& state, const Array<Ref<CommonBoxEggInfo>>& eggs) {
  state.eggList.Clear();
  for (auto& egg : eggs) state.eggList.Add(New<EggInfo>(egg->MasterTavrinCategoryId, egg->EggsArray, egg->NestRarity));
}

void SetCityBless(VeldenState& state, const Array<Ref<CommonBoxCityBless>>& cities) {
  state.cityBlessList.Clear();
  for (auto& city : cities)
    if (city) state.cityBlessList.Add(CityBlessInfo::Create(city));
}

void FinishedUserResourceRequest(const InputUserResource& asked, const OutputUserResource& answer) {
  VeldenState& state = *VeldenManager::state;
  if (answer.HeaderArray.Count()) SetHeader(state, *answer.HeaderArray[0]);
  if (answer.BoxRiderArray.Count()) SetRider(state, answer.BoxRiderArray[0]);
  if (asked.TavrinProficiency) SetTavrinProficiency(state, *answer.TavrinProficiencyInfo);  // tavrins' stats need it
  if (answer.BoxRiderStockTavrinsArray.Count()) SetTavrinStock(state, answer.BoxRiderStockTavrinsArray);
  if (answer.BoxItemArray.Count()) {
    ReplaceItems(*answer.BoxItemArray[0]);
    if (std::exchange(state.IsOrbCheck, false)) VeldenManager::OrbConsumeCheck();
  }
  if (answer.BoxEggArray.Count()) SetEgg(state, answer.BoxEggArray[0]);
  if (answer.BoxCityBlessArray.Count()) SetCityBless(state, answer.BoxCityBlessArray[0]);
  if (asked.GameMissionInfo) state.GameMissionInfo = answer.GameMissionInfo;
  if (asked.NewPresent) state.NewPresentNum = answer.NewPresentNum;
  if (answer.BoxAccessoryArray.Count()) Replace(state.accessoryList, answer.BoxAccessoryArray[0]);
  if (answer.BoxEmblemArray.Count()) Replace(state.EmblemList, answer.BoxEmblemArray[0]);
  if (asked.QuestOrder) {
    state.ExistNotClearOrder = answer.QuestOrderInfo->ExistNotClearOrder;
    state.ReceivableOrderNum = answer.QuestOrderInfo->ReceivableOrderNum;
  }
}

}  // namespace

Ref<RequestTask> UserRequest::UserResourceRequest(InputUserResource parts) const {
  parts.BoxRider |= parts.TavrinProficiency;
  parts.Accessory = parts.BoxItem;
  if (parts.BoxItem) {
    VeldenManager::RememberOrbNum();
    VeldenManager::state->IsOrbCheck = true;
  }
  return MakeRequest<OutputUserResource>(parts, [parts](auto answer) { FinishedUserResourceRequest(parts, *answer); });
}

}  // namespace velden
