// The views of skills and their materials that no road reaches.
#include <gtest/gtest.h>

#include "api/box/accessories.h"
#include "client/testing/list_stage.h"
#include "master/enums/items.h"
#include "master/testing/fill_table.h"
#include "roster/accessories/modals/confirm_modals.h"
#include "roster/accessories/modals/skill_modals.h"
#include "roster/accessories/skill_ranks.h"
#include "state/items_state.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

class AccessorySkillViews : public testing::Test {
 protected:
  ListStage stage;
  CommonBoxAccessory fang{
      .AccessoryId = "acc_1", .MasterAccessoryId = "wolf_fang", .Level = 1, .PassiveSkill = "attack_1"};
};

TEST_F(AccessorySkillViews, ALongTableScrollsToThePresentRank) {
  std::string table = "Id | PassiveSkill | Weight";
  for (const char* kind : {"attack", "defence", "smart"})
    for (int grade = 1; grade <= 4; ++grade) table += Format("\nattack | {0}_{1} | 1", kind, grade).str();
  FillTable<MasterAccessoryPassiveRandomTable>(table);
  Templates::Create<AccessorySkillListModal>(AccessorySkillListModal::PREFAB)->Open(fang);
  stage.Wait(1);
  EXPECT_LT(stage.Get<ScrollRect>("_skillTable").NormalizedPosition().y, 0.05f);
  EXPECT_GT(std::ranges::count(stage.Texts(), "0.01%"), 0);
}

TEST_F(AccessorySkillViews, TheConfirmationWarnsOfARareMaterialAndActsOnlyOnOk) {
  using Modal = AccessorySkillChangeConfirmModal;
  auto ring = New<CommonBoxAccessory>("acc_ring", "ember_ring", 1u, "attack_1");
  VeldenManager::state->roster->accessoryList.Add(ring);
  auto* modal = Templates::Create<Modal>(Modal::PREFAB);
  Ref<bool> isDecided = modal->result;
  modal->Init(fang, ring, nullptr);
  stage.Look("accessory_skill_material");
  EXPECT_TRUE(stage.IsShown("_attentionText"));
  EXPECT_EQ(stage.TextOf("_skillListText"), "攻撃+20\n与ダメ+2%\n攻撃+60\n与ダメ+6%");
  stage.Tap("キャンセル");
  stage.Wait(1);
  EXPECT_FALSE(*isDecided);

  modal = Templates::Create<Modal>(Modal::PREFAB);
  isDecided = modal->result;
  modal->Init(fang, nullptr, AccessorySkillRanks::SkillItemOf(fang));
  stage.Wait(1);
  EXPECT_FALSE(stage.IsShown("_attentionText"));
  stage.Tap("OK");
  stage.Wait(1);
  EXPECT_TRUE(*isDecided);
}

TEST_F(AccessorySkillViews, AnItemsBannerIsLockedWithoutTheItemAndChosenOnce) {
  auto& banner = *Templates::Create<AccessoryChangeItemBanner>("UI/Parts/Prefab/AccessoryChangeItemBanner", stage.body);
  int chosen = 0;
  banner.OnSelected = [&](const Ref<CommonAllItem>& item) { chosen += static_cast<int>(item->Amount); };
  VeldenManager::state->items->amountsByType.Clear();
  banner.Setup(fang);
  VeldenManager::state->items->amountsByType[EnumItemType::ACCESSORY_PASSIVE_CHANGE] = {{"elixir_3", 7u}};
  banner.Setup(fang);
  EXPECT_TRUE(stage.IsShown("_lockObj"));
  banner.ShowItem(fang);
  stage.Step(2);
  stage.Tap(banner);
  stage.Tap(banner);
  stage.Look("accessory_change_item_banner");
  EXPECT_EQ(chosen, 7);
}

}  // namespace
}  // namespace velden
