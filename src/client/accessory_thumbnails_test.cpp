#include <gmock/gmock.h>

#include "api/box/accessories.h"
#include "api/party/party.h"
#include "client/testing/list_stage.h"
#include "combat/skills/accessory_skill.h"
#include "master/accessories/accessory_passives.h"
#include "roster/accessories/accessory_common.h"
#include "roster/thumbnails/accessory_thumbnail.h"
#include "roster/thumbnails/accessory_thumbnail_list.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using testing::ElementsAre;

class AccessoryThumbnailsTest : public testing::Test {
 protected:
  using enum AccessoryMenu;
  using Kinds = std::vector<std::string>;

  static std::string NameOf(const Ref<CommonBoxAccessory>& accessory) {
    return accessory ? Format("{0} {1}", accessory->MasterAccessoryId, accessory->Level).str() : "none";
  }
  static Ref<CommonBoxAccessory> OwnedAccessory(const std::string& name) {
    return *VeldenManager::state->roster->accessoryList.Find(
        [&](auto& accessory) { return NameOf(accessory) == name; });
  }
  static void Equip(const std::string& name, std::uint32_t setNo, std::uint32_t order) {
    OwnedAccessory(name)->EquippedPartyArray = {
        New<CommonPartyEquippedPartyAccessory>(setNo, static_cast<std::uint32_t>(EnumPartyType::QUEST), order)};
  }

  AccessoryThumbnailList& CreateList() {
    list = &stage.Create<AccessoryThumbnailList>("AccessoryThumbnailList");
    list->OnChosen = [this](auto chosen) { reports.push_back(NameOf(chosen)); };
    list->OnSeveralChosen = [this](auto& chosen) {
      std::string& report = reports.emplace_back();
      for (auto& accessory : chosen) report += NameOf(accessory) + ";";
    };
    return *list;
  }
  void Init() {
    list->Init(AccessoryCommon::ListAccessories());
    stage.Wait(0.5);
  }
  Kinds Shown(int most) const {
    Kinds shown;
    for (auto& entry : list->Shown())
      if (std::ssize(shown) < most) shown.push_back(NameOf(entry->accessoryInfo));
    return shown;
  }
  AccessoryThumbnail& ThumbnailOf(const std::string& name) const {
    Kinds shown = Shown(100);
    auto index = static_cast<int>(std::ranges::find(shown, name) - shown.begin());
    return static_cast<AccessoryThumbnail&>(*list->Grid().ThumbnailAt(index));
  }
  static bool Shows(const Component& thumbnail, const char* part) {
    return thumbnail.gameObject().FindDeep(part)->activeInHierarchy();
  }
  void Tap(const std::string& name) {
    stage.Tap(ThumbnailOf(name));
    stage.Wait(0.3);
  }
  void ChooseInModal(std::initializer_list<const char*> options) {
    stage.Tap("_sortButton");
    stage.Wait(1);
    for (const char* option : options) stage.Tap(option);
    stage.Tap("_buttonClose");
    stage.Wait(1);
  }

  ListStage stage;
  AccessoryThumbnailList* list = nullptr;
  Kinds reports;
};

TEST_F(AccessoryThumbnailsTest, AThumbnailShowsTheLastAccessoryOrAnEmptySlot) {
  auto& thumbnail = stage.Create<AccessoryThumbnail>("AccessoryThumbnail");
  int taps = 0;
  thumbnail.OnThumbnailClicked = [&] { ++taps; };
  thumbnail.Set("wolf_fang", false, NONE);
  stage.Step();
  thumbnail.Set("ember_ring", true, NONE);
  stage.WaitUntil([&] { return thumbnail.IsDone; });
  EXPECT_EQ(stage.Get<AtlasImage>("_iconImg").spriteName(), "ember_ring");
  EXPECT_EQ(stage.TextOf("_mainInfoText"), "Lv.10");

  thumbnail.Set(nullptr, EQUIPMENT);
  thumbnail.SetSlotLock(true, 15);
  EXPECT_TRUE(thumbnail.IsDone);
  EXPECT_FALSE(stage.IsShown("_iconImg") || stage.IsShown("_blockRarity") || stage.IsShown("_mainInfoText"));
  EXPECT_EQ(stage.TextOf("_unlockText"), "Lv.15で解放");
  stage.Create<AccessoryThumbnail>("AccessoryThumbnail").Set(nullptr, EQUIPMENT);
  stage.Look("thumbnails_accessory_slots");
  stage.Tap(thumbnail);
  stage.Hold(thumbnail, 1.2);
  EXPECT_EQ(taps, 1);
  EXPECT_FALSE(stage.world.Find("ThumbnailDetailModal"));

  thumbnail.Set("ember_ring", false, NONE);
  EXPECT_TRUE(thumbnail.IsDone && stage.IsShown("_iconImg")) << "it still holds the picture";
  EXPECT_FALSE(thumbnail.IsSlotLocked);
}

TEST_F(AccessoryThumbnailsTest, SeveralEffectsTakeTurns) {
  auto names = BattleAccessorySkill::ShortLines(*MasterAccessoryPassiveSkill::Instance().Get("ember_4"));
  ASSERT_GE(names.Count(), 2);
  auto& thumbnail = stage.Create<AccessoryThumbnail>("AccessoryThumbnail");
  thumbnail.Set(OwnedAccessory("ember_ring 10"), NONE);
  stage.Wait(0.5);
  stage.Look("thumbnail_accessory_effect");
  auto name = [&] { return stage.TextOf("_passiveSkillNameText"); };
  for (int turn = 0; turn <= names.Count() + 1; ++turn)
    stage.WaitUntil([&] { return name() == names[turn % names.Count()]; });
  thumbnail.gameObject().SetActive(false);
  thumbnail.gameObject().SetActive(true);
  stage.Step(2);
  EXPECT_EQ(name(), names[0]);
  EXPECT_TRUE(stage.IsShown("_passiveSkillNameText"));
}

TEST_F(AccessoryThumbnailsTest, ATagChoosesOneAmongThoseThatItDoesNotWear) {
  Equip("ember_ring 10", 1, 1);
  Equip("lullaby_bell 7", 1, 2);
  Equip("golem_shard 5", 2, 1);
  CreateList().MenuType = EQUIPMENT;
  list->PartyType = EnumPartyType::QUEST;
  list->PartySetNo = list->TagOrder = 1;
  list->OffersRemoval = true;
  Init();
  EXPECT_THAT(Shown(5), ElementsAre("なし 0", "ember_ring 1", "ember_ring 1", "ember_ring 10", "moon_mantle 1"));
  EXPECT_TRUE(Shows(ThumbnailOf("ember_ring 10"), "_equipmentObj") &&
              Shows(ThumbnailOf("lullaby_bell 7"), "_equipmentAnotherObj"));
  EXPECT_FALSE(Shows(ThumbnailOf("golem_shard 5"), "_equipmentAnotherObj"));
  for (const char* name : {"ember_ring 10", "なし 0", "lullaby_bell 7", "lullaby_bell 7"}) Tap(name);
  EXPECT_THAT(reports, ElementsAre("なし 0", "lullaby_bell 7"));
  stage.Look("thumbnails_accessories");

  ChooseInModal({"戦力"});
  EXPECT_THAT(Shown(2), ElementsAre("なし 0", "ember_ring 10"));
  EXPECT_TRUE(ThumbnailOf("lullaby_bell 7").IsFocused && Shows(ThumbnailOf("lullaby_bell 7"), "_blockNumSortPower"));
  EXPECT_EQ(stage.TextOf(*ThumbnailOf("ember_ring 10").gameObject().FindDeep("_mainInfoText")),
            Format("戦{0}", OwnedAccessory("ember_ring 10")->CombatPower));
  stage.Look("thumbnails_accessories_by_power");
  ChooseInModal({"★4", "★2"});
  EXPECT_EQ(list->Shown().Count(), 20);
  EXPECT_THAT(reports, ElementsAre("なし 0", "lullaby_bell 7", "none"));

  list->Clear();
  list->gameObject().Destroy();
  CreateList();
  Init();
  EXPECT_EQ(list->Shown().Count(), 19) << "the next screen has the same filters";
}

TEST_F(AccessoryThumbnailsTest, SeveralStayChosenUntilTheyAreGoneOrProtected) {
  CreateList().SetMultiSelect(true);
  list->ExcludesProtected = true;
  list->OnProtectionChanged = [&](bool) { reports.push_back("protection"); };
  Init();
  for (const char* name : {"ember_ring 10", "gale_boots 3", "golem_shard 5", "ember_ring 1"}) Tap(name);
  EXPECT_EQ(reports.back(), "gale_boots 3;golem_shard 5;ember_ring 1;");
  list->SetFull(true);
  stage.Look("thumbnails_accessories_chosen");
  reports.clear();
  Tap("lullaby_bell 1");
  Tap("ember_ring 1");
  ChooseInModal({"レベル"});
  ThumbnailOf("golem_shard 5").OnProtectionChanged(true);
  VeldenManager::state->roster->accessoryList.Remove(OwnedAccessory("gale_boots 3"));
  list->UpdateAccessoryList(AccessoryCommon::ListAccessories(), true, false);
  EXPECT_THAT(reports, ElementsAre("gale_boots 3;golem_shard 5;", "gale_boots 3;", "protection", ""));
}

TEST_F(AccessoryThumbnailsTest, OneThatReachesItsHighestLevelLeavesTheChoice) {
  CreateList().ExcludesFullyRaised = true;
  Init();
  Tap("ember_ring 10");
  Tap("lullaby_bell 7");
  for (std::uint32_t level : {9, 10}) {
    list->Chosen()[0]->Level = level;
    list->UpdateAccessoryList(AccessoryCommon::ListAccessories(), true, false);
    EXPECT_EQ(list->Chosen().Count(), level < 10 ? 1 : 0);
  }
  EXPECT_THAT(reports, ElementsAre("lullaby_bell 7", "none"));
}

}  // namespace
}  // namespace velden
