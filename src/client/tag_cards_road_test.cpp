// The cards and panels of tags and riders, filled with the seasoned player's roster.
#include <gmock/gmock.h>

#include "api/shared/stats.h"
#include "api/tower/raid.h"
#include "client/testing/parts_road.h"
#include "frame/screens/sub_screen.h"
#include "master/riders/riders.h"
#include "master/testing/fill_table.h"
#include "master/testing/links.h"
#include "master/tower/towers.h"
#include "modes/raid/parts/raid_party_plate.h"
#include "modes/tower/raid_team_screen.h"
#include "quest/parts/amounts.h"
#include "quest/parts/quest_party_card.h"
#include "roster/cards/combat_power_number.h"
#include "roster/cards/party_set_panel.h"
#include "roster/cards/rider_detail_panel.h"
#include "roster/cards/tag_card.h"
#include "roster/cards/type_panel.h"
#include "roster/thumbnails/rider_thumbnail.h"
#include "sandbox/player/roster.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_stats.h"
#include "state/roster/owned.h"
#include "state/roster/roster.h"
#include "state/roster/unit_stats.h"
#include "state/roster_state.h"

namespace velden {
namespace {

using testing::ElementsAre;

class TagCardsRoad : public PartsRoad {
 protected:
  static Ref<RiderInfo> RiderAt(int index) { return Owned::Rider(TagAt(index)->Rider->RiderId); }
  static Ref<TavrinInfo> TavrinAt(int index) {
    return Owned::Tavrin(TagAt(index)->Rider->CategoryId, TagAt(index)->Tavrin->TavrinId);
  }
  static Ref<CommonPartyTag> EmptyTag(std::uint32_t order) {
    auto tag = CopyOf(TagAt(0));
    tag->Order = order;
    tag->Rider->CategoryId = tag->Rider->RiderId = tag->Tavrin->CategoryId = tag->Tavrin->TavrinId = "なし";
    tag->AccessoryArray = decltype(tag->AccessoryArray)::Empty();
    return tag;
  }
  void RenameTo(const std::string& name) {
    Touch("_tavrinRenameButton");
    Write("_inputField", name);
    Touch("_changeButton");
  }
};

TEST_F(TagCardsRoad, APartysCardsTurnTheirPagesAndKeepThem) {
  auto party = VeldenManager::state->roster->partyList[0];
  AddPart<CombatPowerNumber>("CombatPowerNumber").Set(UnitStats::GetCombatPower(party->TagListArray));
  auto& panel = AddPart<PartySetPanel>("PartySetPanel");
  panel.Set(party);
  WaitUntil([&] { return panel.IsDone(); });
  Look("party_cards_skills");
  EXPECT_EQ(TextOf("_controllers0/_skillControllerList0/_txtSkillName"), "炎の二重奏");

  panel.ShowNextPage();
  Look("party_cards_stats");
  EXPECT_EQ(TextOf("_controllers1/_cpText/value"), ToText(UnitStats::GetTagCombatPower(TagAt(1))));
  EXPECT_EQ(TextOf("_controllers0/_riderAttrIcon/_wordText"), "火");

  panel.ShowNextPage();
  auto bare = CopyOf(TagAt(1));
  bare->AccessoryArray = decltype(bare->AccessoryArray)::Empty();
  auto other = New<CommonPartyInfo>(*party);
  other->TagListArray = {TagAt(0), bare, EmptyTag(3)};
  panel.Set(other);
  Look("party_cards_accessories");
  EXPECT_FALSE(app->stage.Get<Button>("_controllers1/_accessoryTotalEffectButton").interactable);
  EXPECT_EQ(TextOf("_controllers1/_accessoryEquipmentButtonPage3"),
            Format("0/{0}", UnitStats::CountOpenAccessorySlots(bare)));
  EXPECT_EQ(TextOf("_controllers2/_emptyTagText"), "タッグ3：未設定");
  EXPECT_EQ(TextOf("_accessoryEquipmentButtonEmpty"), Format("0/{0}", UnitStats::GetAccessorySlotMax()));
  panel.ShowNextPage();
  EXPECT_TRUE(IsShown("_controllers0/_skillEditButton"));
}

// The tower "hoshimi" favors water by a fifth; the second tag is of water.
TEST_F(TagCardsRoad, InATowerStatsAreRatedAndSpBeginsHigher) {
  FillAllFromContent();
  auto party = VeldenManager::state->roster->partyList[0];
  RiderAt(1)->PotentialLevel = 10;  // 10 more SP at the start, and 20 more at most
  auto& panel = AddPart<PartySetPanel>("PartySetPanel");
  auto spOf = [&](const String& card) {
    return TextOf(card + "/_initSpText/value") + " " + TextOf(card + "/_maxSpText/value");
  };
  panel.Set(party);
  panel.ShowNextPage();
  EXPECT_EQ(spOf("_controllers0"), "50 100");
  EXPECT_EQ(spOf("_controllers1"), "60 120");

  auto rated = TowerStats::TagStats("hoshimi", TagAt(1));
  ASSERT_GT(rated->Attack, UnitStats::TagStats(TagAt(1))->Attack);
  panel.TowerId = "hoshimi";
  panel.Set(party);
  Look("party_cards_in_tower");
  EXPECT_EQ(spOf("_controllers1"), "90 120");
  EXPECT_EQ(TextOf("_controllers1/_atkText/value"), ToText(rated->Attack));
  EXPECT_EQ(TextOf("_controllers1/_cpText/value"), ToText(UnitStats::GetCombatPower(*rated)));
  EXPECT_EQ(TextOf("_controllers1/_riderAttrIcon/_bonusText"), "+20%");
  panel.gameObject().SetActive(false);

  auto& card = AddPart<TagCard>("TagCard");
  auto& rider = AddPart<RiderDetailPanel>("RiderDetailPanel");
  card.TowerId = rider.TowerId = "hoshimi";
  card.ExcludesAccessories = false;
  card.Set(TagAt(1), TagAt(1));
  rider.Set(RiderAt(1), nullptr);
  Look("tag_card_in_tower");
  auto percentages = TowerStats::TavrinStats("hoshimi", TavrinAt(1)->Tavrin, TavrinAt(1)->Level);
  EXPECT_EQ(TextOf("TagCard/_atkText/value"), ToText(rated->Attack));
  EXPECT_EQ(TextOf("TagCard/_parText0"), Format("（+{0}%）", percentages->Vitality));
  auto alone = TowerStats::RiderStats("hoshimi", RiderAt(1)->Rider, RiderAt(1)->Level, RiderAt(1)->Trust, 10);
  EXPECT_EQ(TextOf("RiderDetailPanel/_cpText/value"), ToText(UnitStats::GetCombatPower(*alone)));
}

TEST_F(TagCardsRoad, APartysButtonsTellTheirSetAndOrder) {
  auto party = New<CommonPartyInfo>(*VeldenManager::state->roster->partyList[1]);
  party->TagListArray = {TagAt(2), TagAt(0), EmptyTag(2)};
  auto& panel = AddPart<PartySetPanel>("PartySetPanel");
  VeldenManager::state->contentRelease.Remove("加護");
  std::vector<std::string> heard;
  auto hear = [&](const char* what) {
    return [&, what](std::uint32_t setNo, std::uint32_t order) {
      heard.push_back(Format("{0} {1}-{2}", what, setNo, order).str());
    };
  };
  panel.SetRiderButtonClickedAction(hear("replaced"));
  panel.SetRiderButtonClickedAction(hear("rider"));
  panel.SetTavrinButtonClickedAction(hear("tavrin"));
  panel.SetTavrinButtonLongPressAction(hear("held"));
  panel.SetCityBlessButtonClickedAction(hear("blessing"));
  panel.SetSkillClickedAction([&](auto setNo, auto order, auto) { hear("skill")(setNo, order); });
  panel.Set(party);
  Look("party_cards_blessing_locked");

  Touch("_controllers0/_riderLongPressButton");
  Touch("_controllers1/_tavrinLongPressButton");
  Touch("_controllers2/_emptyButton");
  Touch("_controllers0/_skillEditButton");
  app->stage.Hold("_controllers0/_tavrinLongPressButton", 0.6);  // let go before the animation's end
  app->stage.Wait(0.5);
  app->stage.Hold("_controllers1/_tavrinLongPressButton", 2);
  Touch("_controllers0/_cityBlessLockButton");
  WaitUntil([&] { return IsShown("解放条件"); }, 10);
  EXPECT_THAT(heard, ElementsAre("rider 2-3", "tavrin 2-1", "rider 2-2", "skill 2-3", "held 2-1"));
}

TEST_F(TagCardsRoad, TheWideCardShowsEachOfItsFills) {
  std::array cards{&AddPart<TagCard>("TagCard"), &AddPart<TagCard>("TagCard"), &AddPart<TagCard>("TagCard")};
  for (std::uint32_t page = 0; page < 3; ++page) {
    cards[page]->gameObject().name = Format("Card{0}", page);
    cards[page]->PageIndex = page;
    cards[page]->Set(TagAt(static_cast<int>(page)), nullptr);
  }
  Look("tag_card_pages");
  EXPECT_EQ(TextOf("Card0/_skillInfo0/_txtName"), "炎の二重奏");
  EXPECT_FALSE(IsShown("Card1/_parText0"));
  cards[2]->ShowNextPage();
  EXPECT_TRUE(IsShown("Card2/_skillInfo0"));

  auto weaker = CopyOf(TagAt(0));
  weaker->Tavrin->Level = 1;
  cards[0]->MayRenameTavrin = true;
  cards[0]->Set(TagAt(0), weaker);
  cards[1]->SetTavrinOnly(TavrinAt(1), 12);
  cards[2]->SetWithoutRiderStats(RiderAt(2), TavrinAt(2));
  Look("tag_card_modes");
  EXPECT_EQ(ColorOf("Card0/_parText1"), Common::Define::BetterColor);
  EXPECT_EQ(TextOf("Card1/_cpText/value"), "-");
  EXPECT_EQ(TextOf("Card1/_hpText/value"), Format("+{0}%", TavrinAt(1)->Param->Vitality));
  EXPECT_FALSE(IsShown("Card2/_riderController/_levelText"));

  cards[0]->Set(EmptyTag(1), nullptr);
  cards[1]->Set(TagAt(1), TagAt(1));  // a card that showed a tavrin alone shows tags again
  cards[2]->SetWithoutRiderStats(RiderAt(2), nullptr);
  Look("tag_card_empty");
  EXPECT_TRUE(IsShown("Card1/_riderImage"));
  EXPECT_EQ(ColorOf("Card1/_parText1"), ColorOf("Card1/_hpText/value"));
  EXPECT_EQ(TextOf("Card2/_numText0"), "---");
  cards[2]->SetWithoutRiderStats(Owned::Rider("rider_mio"), nullptr);
  EXPECT_EQ(app->stage.Get<AtlasImage>("Card2/_riderRarityImage").spriteName(), "bg_rare05");
}

TEST_F(TagCardsRoad, TheWideCardLetsASkillBePicked) {
  using Skill = CardSkill;
  auto& card = AddPart<TagCard>("TagCard");
  card.Set(TagAt(0), nullptr);
  int picked = -1;
  for (int slot : {0, 1, 2, 3}) card.SetSkillClickedAction([&picked, slot] { picked = slot; }, slot);
  card.SetSkillSelectMode(true);
  card.ShowSkillCursor(Skill{2}, true);
  Look("tag_card_skill_choice");
  EXPECT_FALSE(IsShown("_cityBlessButton") || IsShown("_passiveSkillButton"));
  EXPECT_TRUE(IsShown("_skillInfo2/_objBlockSelected") && !IsShown("_skillInfo1/_objBlockSelected"));
  Touch("_skillInfo1");
  EXPECT_EQ(picked, 1);

  card.SetActiveSkillButtonsEnabled(false);
  app->stage.PressAt(app->stage.MiddleOf("_skillInfo3"));
  app->stage.Release();
  EXPECT_EQ(picked, 1);
  card.ShowSkillCursor(Skill{2}, false);
  card.SetSkillSelectMode(false);
  EXPECT_TRUE(IsShown("_cityBlessButton") && !IsShown("_skillInfo2/_objBlockSelected"));
}

TEST_F(TagCardsRoad, ARenamedTavrinHasItsNameInEveryParty) {
  VeldenManager::state->roster->partyList[1]->TagListArray[2] = CopyOf(TagAt(0));
  Ref<CommonPartyTag> inRaids = CopyOf(TagAt(0));
  VeldenManager::state->roster->raidPartyList = {New<CommonPartyInfo>(*VeldenManager::state->roster->partyList[0])};
  VeldenManager::state->roster->raidPartyList[0]->TagListArray = {inRaids};
  auto& card = AddPart<TagCard>("TagCard");
  int changes = 0;
  card.MayRenameTavrin = true;
  card.OnTavrinRenamed = [&] { ++changes; };
  card.Set(CopyOf(TagAt(0)), TagAt(0));
  String before = TavrinAt(0)->NickName;

  BreakCall("box/rider/tavrin/set_name");
  RenameTo("ポチ");
  Touch("OK");
  WaitFor("_tavrinRenameButton");
  EXPECT_EQ(TavrinAt(0)->NickName, before);
  EXPECT_EQ(changes, 0);

  MendCall("box/rider/tavrin/set_name");
  RenameTo("あかいほのおのきつね");
  WaitUntil([&] { return changes == 1; }, 10);
  Look("tag_card_renamed");
  EXPECT_EQ(TextOf("_tavrinController/_nameText"), "あかいほのおのきつね");
  for (const String& name :
       {TavrinAt(0)->NickName, TagAt(0)->Tavrin->NickName, TagAt(2, 1)->Tavrin->NickName, inRaids->Tavrin->NickName,
        sandbox::FindTavrin(app->server.game.player, TagAt(0)->Rider->CategoryId, TavrinAt(0)->Tavrin)->nickName})
    EXPECT_EQ(name, "あかいほのおのきつね");
  EXPECT_NE(TagAt(1)->Tavrin->NickName, "あかいほのおのきつね");

  RenameTo("a<b");
  WaitUntil([&] { return IsShown("禁則文字の使用"); }, 10);
  EXPECT_EQ(TextOf("_tavrinController/_nameText"), "a*b");
  Touch("OK");

  LoseAnswerAndCancel("box/rider/tavrin/set_name", [this] { RenameTo("タマ"); });
  EXPECT_EQ(TextOf("_tavrinController/_nameText"), "タマ");
  EXPECT_EQ(changes, 3);
}

TEST_F(TagCardsRoad, TheRidersPanelComparesAndShowsTrust) {
  auto weaker = RiderInfo::Create(RiderAt(0));
  weaker->Level = 1;
  auto& panel = AddPart<RiderDetailPanel>("RiderDetailPanel");
  panel.Set(weaker, RiderAt(0));
  EXPECT_EQ(ColorOf("_atkText/value"), Common::Define::WorseColor);
  auto& trust = AddPart<RiderDetailPanel>("RiderDetailPanel");
  trust.gameObject().name = "TrustPanel";
  trust.SetTrust(RiderAt(1));
  auto& nobody = AddPart<RiderDetailPanel>("RiderDetailPanel");
  nobody.gameObject().name = "Nobody";
  nobody.Set(nullptr, RiderAt(0));
  WaitUntil([&] { return panel.IsDone() && trust.IsDone() && nobody.IsDone(); }, 10);
  Look("rider_panels");
  EXPECT_TRUE(IsShown("選択中のライダーを外します"));
  EXPECT_EQ(TextOf("TrustPanel/_cpText/value"), "-");
  auto bonus = UnitStats::TrustStats(RiderAt(1)->MasterRiderCategoryId, RiderAt(1)->Trust);
  EXPECT_EQ(TextOf("TrustPanel/_hpText/value"), Format("+{0}", bonus->Vitality));

  panel.Set(RiderAt(0), nullptr);
  EXPECT_EQ(ColorOf("RiderDetailPanel/_atkText/value"), ColorOf("TrustPanel/_atkText/value"));
  nobody.Set(nullptr, nullptr);
  EXPECT_TRUE(IsShown("選択されていません"));
}

TEST_F(TagCardsRoad, ALaterEditionHasItsOwnDressAndName) {
  auto rider = RiderInfo::Create(RiderAt(0));
  rider->Rider = "rider_aoi_5";
  auto& panel = AddPart<RiderDetailPanel>("RiderDetailPanel");
  panel.Set(rider, nullptr, /*hidesStats=*/false, /*isUnowned=*/true);
  auto& thumbnail = *Templates::Create<RiderThumbnail>("UI/Thumbnail/Prefab/RiderThumbnail", body.get());
  thumbnail.Set(rider->Rider, MasterRiderCategory::Instance().Get(rider->MasterRiderCategoryId));
  WaitUntil([&] { return panel.IsDone() && IsShown("_iconImg"); }, 10);
  EXPECT_EQ(TextOf("_riderController/_nameText"), "暁のアオイ");
  for (const char* picture : {"_riderImage", "_iconImg"})
    EXPECT_THAT(app->stage.Get<AtlasImage>(picture).spriteName().str(), testing::HasSubstr("pl_001_002"));
}

TEST_F(TagCardsRoad, ProfilesImagesAndTypesFollowTheirFills) {
  auto& profile = AddPart<TagProfile>("TagProfile");
  auto tavrin = TavrinInfo::Create(TavrinAt(0));
  tavrin->NickName = "<size=99>";
  profile.Set(RiderAt(0), tavrin);
  EXPECT_NE(TextOf("_tavrinController/_nameText"), "<size=99>");
  profile.ShowRiderCapRise(60, 60, 70);
  EXPECT_EQ(TextOf("_riderController/_levelText"), "Lv.60/<size=28>60</size>→<color=raised>70</color>");
  profile.ShowTavrinLevelRise(1, 10, 0);
  EXPECT_EQ(TextOf("_tavrinController/_levelText"), "Lv.<size=28>1</size>→<color=raised>10</color>");
  AddPart<TagProfile>("TagProfile").SetRiderTrust(RiderAt(1));
  AddPart<TagProfile>("TagProfile").SetRiderPotential(RiderAt(2));
  body->Add<Image>()->color = Color{1, 1, 1, 1};

  // What was set last counts, whichever picture arrives last.
  auto& image = AddPart<TagImage>("TagImage");
  image.Set("gaku", "iwao");
  image.Set("rider_aoi", "なし");
  image.ShowRiderEventMark(true);

  auto& types = AddPart<TypePanel>("TypePanel");
  types.SetBonuses(2, 10000, 0, 0);
  types.Set("aoi", "shizuku");
  EXPECT_FALSE(IsShown("_riderAttrIcon/_bonusText"));
  types.SetBonuses(2, 10001, 0, 0);
  types.Set("aoi", "shizuku");
  Look("tag_profiles");
  EXPECT_EQ(TextOf("_riderAttrIcon/_bonusText"), "+1%");
  EXPECT_FALSE(IsShown("_tavrinAttrIcon/_bonusText"));
  EXPECT_FALSE(IsShown("_tavrinImage"));
  EXPECT_THAT(app->stage.Get<AtlasImage>("_riderImage").spriteName().str(), testing::HasSubstr("pl_001"));
  types.Set("", "");
  EXPECT_FALSE(IsShown(types));

  auto& resistances = AddPart<ResistancePanel>("ResistancePanel");
  auto proficiency = New<TavrinProficiencyInfo>();
  proficiency->ResistParam = New<TavrinProficiencyInfo::ResistInfo>(8000u, 12500u, 10000u, 10000u, 10000u, true);
  resistances.Set(proficiency);
  EXPECT_EQ(TextOf("_numText0") + TextOf("_numText1") + TextOf("_numText2"), "20%-25%0%");
  EXPECT_EQ(ColorOf("_numText1"), Common::Define::WorseColor);
  proficiency->ResistParam->IsKnown = false;
  resistances.Set(proficiency);
  EXPECT_EQ(TextOf("_numText0"), "---");
}

TEST_F(TagCardsRoad, ARaidsPlatesShowBothParties) {
  FillAllFromContent();
  TowerCommon::state->TowerIds.Add("hoshimi");
  auto support = New<CommonRaidSupportParty>();
  auto tag = New<CommonRaidPartyTag>();
  tag->Rider = New<CommonRaidPartyRider>(CommonRaidPartyRider{"rider_ren", 40, 3, "ren_water_arrow", 2});
  tag->Tavrin = New<CommonRaidPartyTavrin>(CommonRaidPartyTavrin{"★3_shizuku", 35, 5, "なし", "なし"});
  tag->CityBless = New<CommonRaidPartyCityBless>(CommonRaidPartyCityBless{"なし", 0});
  tag->AccessoryArray = decltype(tag->AccessoryArray)::Empty();
  support->TagListArray = {tag};
  support->PartyName = "<b>ソラ";

  auto& own = AddPart<RaidPartyPlate>("RaidPartyPlate");
  own.gameObject().name = "Own";
  own.Set(VeldenManager::state->roster->partyList[0]);
  auto& plate = AddPart<RaidPartyPlate>("RaidPartyPlate");
  plate.gameObject().name = "Support";
  int clicks = 0, infos = 0;
  plate.SetClickedAction([&] { ++clicks; });
  plate.SetDetailsAction([&] { ++infos; });
  plate.Set(support, /*showsSpecialEffects=*/true);
  plate.SetSelected(true, true);
  AddPart<RaidPartyPlate>("RaidPartyPlate").Set(nullptr, /*showsSpecialEffects=*/true);
  Look("raid_party_plates");
  EXPECT_TRUE(IsShown("Support/_typeController0/_riderAttrIcon/_shine"));  // the tower favors water
  EXPECT_FALSE(IsShown("Own/_typeController0/_tavrinRollIcon/_shine"));
  EXPECT_FALSE(IsShown("Support/_typeController1"));
  EXPECT_TRUE(IsShown("_blockNoEncounterObj"));
  EXPECT_NE(TextOf("Support/_partyNameText"), "<b>ソラ");
  Touch("Support/_informationButton");
  Touch("Support");
  EXPECT_EQ(std::pair(clicks, infos), std::pair(1, 1));

  tag->Rider->Level = 41;
  plate.Set(support, /*showsSpecialEffects=*/false);
  EXPECT_EQ(TextOf("Support/_riderLevelText"), "41");
  EXPECT_FALSE(IsShown("設定中"));
}

TEST_F(TagCardsRoad, ASummaryMeasuresThePartyAgainstItsQuest) {
  auto party = VeldenManager::state->roster->partyList[0];
  std::uint32_t power = UnitStats::GetCombatPower(party->TagListArray);
  auto& row = AddPart<PartySummaryRow>("PartySummaryRow");
  row.Set(party);
  auto measure = [&](std::uint32_t wanted) {
    row.MeasureAgainst(EnumQuestCategory::EVENT_QUEST, "kazami_hunt", "kazami_hunt_maniac", wanted);
    return ColorOf("Title/_combatPowerText");
  };
  EXPECT_EQ(measure(power + 1), ColorOfAmount(false));
  EXPECT_EQ(measure(power), ColorOfAmount(true));
  EXPECT_TRUE(IsShown("_combatPower2/_combatPowerSkillOn"));
  auto smaller = New<CommonPartyInfo>(*party);
  smaller->TagListArray = {TagAt(0), TagAt(1), EmptyTag(3)};
  row.Set(smaller);
  measure(0);
  EXPECT_FALSE(IsShown("_combatPower2/_combatPowerSkillOn")) << "nobody is there any more";
  row.Set(party);
  measure(power);

  FillTable<MasterTowerAbilityRate>(
      "Id | AttributeId | AttributeRate | RoleType\nhoshimi | 3 | 12000 | 4\nweak | 2 | 7999 | 1");
  auto& rate = AddPart<TowerBonusPanel>("TowerAbilityRate");
  rate.Set("hoshimi");
  WaitUntil([&] { return row.HasPictures(); });
  Look("party_summary");
  EXPECT_EQ(TextOf("_paramBonusText"), "+20%");
  EXPECT_EQ(TextOf("_attrIcon/_wordText"), "水");
  rate.Set("なし");
  EXPECT_EQ(rate.Get<CanvasGroup>()->alpha, 0);
  for (auto [value, text] : {std::pair{10'000u, "0%"}, {10'050u, "+1%"}, {9'500u, "-5%"}, {7'999u, "-20%"}})
    EXPECT_EQ(TowerBonusPanel::GainText(value), text);

  Touch("_partyEditButton");
  WaitForScene("Party");
}

// The servers know no teams yet: every row shows the player himself.
TEST_F(TagCardsRoad, ATeamsScreenAsksAndSendsNothing) {
  SubScreen<RaidTeamScreen> screen(RaidTeamScreen::PREFAB, {.opener = &app->stage.Find("Bench"), .hidesHeader = true});
  screen->Open();
  Touch("外す");
  WaitFor("_okButton");
  Look("team_question");
  Touch("_okButton");
  WaitUntil([&] { return IsShown("選択したユーザーを\nチームから外しました。\n次のマッチングから適用されます。"); });
  Touch("閉じる");
  WaitFor("外す");
  Look("team_top");
  EXPECT_TRUE(IsShown("リーダー"));
  EXPECT_FALSE(IsTouchable("チーム作成"));

  Touch("相互フォロー");
  Touch("誘う");
  Touch("_okButton");
  WaitFor("勧誘あり");
  Look("team_friends");
  Touch("_profileButton");
  WaitFor("_userNameEditButton");
  app->stage.PressBack();
  WaitFor("勧誘あり");
}

}  // namespace
}  // namespace velden
