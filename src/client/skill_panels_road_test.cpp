// The panels of a tag's skill slots and of single skills, with their modals.
#include <gmock/gmock.h>

#include "api/quest/events.h"
#include "api/tower/raid.h"
#include "client/testing/parts_road.h"
#include "engine/ui/layout.h"
#include "master/battle/active_skills.h"
#include "master/battle/passive_skills.h"
#include "master/enums/items.h"
#include "master/enums/skills.h"
#include "master/quests/event_effects.h"
#include "roster/skills/active_skill_panel.h"
#include "roster/skills/active_skill_summary.h"
#include "roster/skills/locked_skill_modal.h"
#include "roster/skills/passive_skill_panel.h"
#include "roster/skills/tag_skill_panel.h"
#include "state/quest/event_effects.h"

namespace velden {
namespace {

using Slot = ActiveSkillSlot;

class SkillPanelsRoad : public PartsRoad {
 protected:
  ActiveSkillPanel& Active() { return AddPart<ActiveSkillPanel>("ActiveSkillPanel"); }
  PassiveSkillPanel& Passive() { return AddPart<PassiveSkillPanel>("PassiveSkillPanel"); }
  float HeightOf(const Component& panel) const {
    LayoutController::Rebuild(body->transform);
    return panel.transform().Size().y;
  }
};

TEST_F(SkillPanelsRoad, SlotsOpenAsTheTagListsThem) {
  auto tag = CopyOf(TagAt(0));
  tag->Tavrin->SelectedActiveSkill2 = "なし";
  auto free = [](std::uint32_t slotNo, const char* skillId) {
    return New<CommonPartyFreeSkill>(CommonPartyFreeSkill{slotNo, 1, skillId});
  };
  // The servers' slots 0, 5 and -1 don't exist.
  tag->FreeSkillListArray = {free(2, "aoi_fighting_spirit"), free(1, "なし"), free(0, "aoi_spark_dance"),
                             free(5, "aoi_spark_dance"), free(~0u, "aoi_spark_dance")};
  auto& panel = AddPart<TagSkillPanel>("TagSkillPanel");
  std::vector<Slot> pressed;
  panel.Set(tag);
  panel.SetFocus(Slot::RIDER);
  panel.SetSlotClickedAction([&](Slot slot) { pressed.push_back(slot); });
  Look("tag_skill_panel");
  EXPECT_EQ(TextOf("_skillControllerList3/_txtSlot"), "タヴリン技２");
  EXPECT_TRUE(IsShown("_skillControllerList3/_skillTypeIconObj"));
  EXPECT_FALSE(IsShown("_skillControllerList4/_skillTypeIconObj"));
  EXPECT_EQ(TextOf("_skillControllerList5/_txtSkillName"), "闘志の声");
  EXPECT_TRUE(IsShown("_skillControllerList5/_atlasSkillIcon"));
  EXPECT_EQ(app->stage.Get<AtlasImage>("_skillControllerList0/_atlasAttributeIcon").spriteName(), "icon_attribute_02");
  EXPECT_EQ(TextOf("_skillControllerList6/_txtLock"), "自由技枠３");

  panel.ResetFocus();
  EXPECT_FALSE(IsShown("_skillControllerList0/_objFocus"));
  Touch("_skillControllerList7");
  panel.SetSlotButtonsEnabled(false);
  app->stage.PressAt(app->stage.MiddleOf("_skillControllerList1"));
  app->stage.Release();
  EXPECT_THAT(pressed, testing::ElementsAre(Slot::FREE_4));

  // A friend's tag is read only from its record.
  auto friends = New<CommonRaidPartyTag>();
  friends->Rider = New<CommonRaidPartyRider>(CommonRaidPartyRider{"rider_ren", 40, 7, "ren_water_arrow", 2});
  friends->Tavrin = New<CommonRaidPartyTavrin>(CommonRaidPartyTavrin{"★3_shizuku", 35, 5, "なし", "なし"});
  friends->TagActiveSkill = "shizuku_tag";
  panel.Set(friends);
  EXPECT_EQ(TextOf("_riderController/_levelText"), "Lv.40");
  EXPECT_EQ(TextOf("_trustLevelText"), "7");
  EXPECT_EQ(TextOf("_skillControllerList1/_txtSkillName"), "水の矢");
  EXPECT_TRUE(IsShown("_skillControllerList5/_objLock"));
}

TEST_F(SkillPanelsRoad, ALockedSlotLeadsToBuildUpOnlyWhereItCan) {
  for (bool canGoToPotential : {false, true}) {
    Ptr modal = Templates::Create<LockedSkillModal>(LockedSkillModal::PREFAB);
    Ref<bool> wantsToGo = modal->result;
    modal->Open(canGoToPotential);
    WaitFor("_buttonClose");
    if (!canGoToPotential) Look("locked_skill_slot");
    EXPECT_EQ(IsTouchable("_moveBuildupButton"), canGoToPotential);
    EXPECT_EQ(IsShown("_warningText"), !canGoToPotential);
    if (canGoToPotential)
      Touch("_moveBuildupButton");
    else
      app->stage.PressBack();
    WaitUntil([&] { return !modal; }, 5);
    EXPECT_EQ(*wantsToGo, canGoToPotential);
  }
}

TEST_F(SkillPanelsRoad, EverySkillFitsTheHeightThatListsGiveIt) {
  auto& active = Active();
  auto checkActive = [&]<class Skills>(EnumBattleActiveSkillType type, Skills& skills) {
    for (auto& row : skills.Records()) {
      active.SetSkill(type, row.Id, /*showsWholeText=*/false);
      EXPECT_LE(HeightOf(active), 330) << row.Id.str();
    }
  };
  checkActive(EnumBattleActiveSkillType::TAG, MasterBattleActiveSkillTag::Instance());
  checkActive(EnumBattleActiveSkillType::RIDER, MasterBattleActiveSkillRider::Instance());
  checkActive(EnumBattleActiveSkillType::TAVRIN, MasterBattleActiveSkillTavrin::Instance());
  active.SetRiderSkill("なし", /*showsWholeText=*/false);
  EXPECT_FALSE(IsShown(active));

  auto& passive = Passive();
  for (auto& row : MasterBattlePassiveSkillPartySet::Instance().Records()) {
    passive.SetPassiveSkillParty(row.Id, 1, 1, {.effectPageIndex = row.Number - 1});
    EXPECT_TRUE(IsShown(passive));
    EXPECT_LE(HeightOf(passive), 251) << row.Id.str();
  }
}

TEST_F(SkillPanelsRoad, ActiveSkillsShowTheirFactsAndMarks) {
  auto row = MasterBattleActiveSkillTag::Instance().Get("homura_tag");
  row->UseLimit = 3;
  row->CooldownTurns = 2;
  auto& chosen = Active();
  chosen.gameObject().name = "Chosen";
  chosen.SetTagSkill("homura_tag", /*showsWholeText=*/false);
  chosen.ShowFrame(true);
  chosen.ShowInUseLabel(true);
  auto& locked = Active();
  locked.gameObject().name = "Locked";
  locked.SetRiderSkill("aoi_fighting_spirit", /*showsWholeText=*/false);
  locked.ShowLock(true, 30);
  auto& taken = Active();
  taken.SetTavrinSkill(TagAt(0)->Tavrin->SelectedActiveSkill1, /*showsWholeText=*/false);
  taken.ShowAsTaken(true, "ほかの枠に設定中");
  auto& allOut = Active();
  allOut.gameObject().name = "AllOut";
  allOut.SetRiderSkill("kuro_all_out", /*showsWholeText=*/false);
  Active().ShowAsRemoval(true);
  Look("active_skill_panels");
  EXPECT_EQ(TextOf("Chosen/_attributeText"), "火属性");
  EXPECT_EQ(TextOf("Chosen/_consumeSpText"), ToText(row->ConsumeSp));
  EXPECT_EQ(TextOf("_skillCountText"), "1バトルの使用回数：3回まで");
  EXPECT_EQ(TextOf("Chosen/_skillCoolTimeText"), "使用間隔：2ターン");
  EXPECT_EQ(TextOf("Locked/_acquiredProvisoText"), "Lv.30で修得");
  EXPECT_FALSE(IsShown("Locked/_powerObj"));
  EXPECT_EQ(TextOf("AllOut/_powerText") + TextOf("AllOut/_consumeSpText"), "ーー");
}

TEST_F(SkillPanelsRoad, ALongTextIsShortenedAndOpensWholeOnce) {
  auto& panel = Active();
  TextElement& field = *panel.gameObject().FindDeep("_effectText")->Get<TextElement>();
  const String Full = "あいうえおかきくけこさしすせそたちつてとなにぬね";
  struct Case {
    String text, shown;
  };
  for (const auto& [text, shown] :
       std::initializer_list<Case>{{"一\n二", "一\n二"},
                                   {"一\n二\n三", "一\n二"},
                                   {"一\n" + Full + "\n三", "一\nあいうえおかきくけこさしすせそたちつてとなにぬ..."}}) {
    field.text = text;
    EXPECT_EQ(SkillPanel::Shorten(field, 2), text != shown);
    EXPECT_EQ(field.text.value, shown);
  }

  // After many skills, the panel's button still opens only one modal, for the last of them.
  field.Get<LayoutElement>()->minWidth = field.Get<LayoutElement>()->preferredWidth = 200;  // makes texts long
  LayoutController::Rebuild(body->transform);
  String longSkill;
  for (auto& row : MasterBattleActiveSkillTavrin::Instance().Records()) {
    panel.SetTavrinSkill(row.Id, /*showsWholeText=*/false);
    if (IsShown("_detailButton")) longSkill = row.Id;
  }
  ASSERT_FALSE(longSkill.IsNull());
  panel.SetTavrinSkill(longSkill, /*showsWholeText=*/false);
  panel.ShowLock(true, 45);
  Look("active_skill_shortened");
  Touch("_detailButton");
  WaitFor("_buttonClose");
  Look("active_skill_detail");
  auto modals = app->stage.world.FindAll<ActiveSkillModal>();
  ASSERT_EQ(std::ssize(modals), 1);
  Ptr<ActiveSkillModal> modal = modals[0];
  EXPECT_FALSE(IsShown("_skillBannerCtrl/_detailButton"));
  EXPECT_EQ(TextOf("_skillBannerCtrl/_effectText").Replace("\n", ""),
            ActiveSkillSummary::WithTexts(EnumBattleActiveSkillType::TAVRIN, longSkill)->effectText.Replace("\n", ""));
  EXPECT_EQ(TextOf("_skillBannerCtrl/_acquiredProvisoText"), "Lv.45で修得");
  app->stage.PressBack();
  WaitUntil([&] { return !modal; }, 5);
}

TEST_F(SkillPanelsRoad, PassiveSkillsShowTheirKindsAndPartySkillsTheirPages) {
  auto& party = Passive();
  party.gameObject().name = "Party";
  party.SetPassiveSkillParty("morning_wind_3", 3, 5, EnumItemType::RIDER, "rider_aoi", {.hasPageButton = true});
  party.SetSelected(true, true);
  party.GetPartySkillDetailButton()->gameObject().SetActive(true);

  auto effect = New<EventEffect>();
  effect->SelectType = EnumEventTargetTypeRiderOrTavrin::TAVRIN_EGG;
  effect->EffectContent = New<CommonEventEffect>(CommonEventEffect{
      .Id = "なし", .DisplayName = "祭りの熱気", .TargetId = "なし", .StartAt = 1'790'000'000, .EndAt = 1'791'000'000});
  auto& limited = Passive();
  limited.gameObject().name = "Limited";
  limited.SetEventEffect(effect, /*showsWholeText=*/false);
  Passive().SetPassiveSkillTag(TagPassiveKind::RIDER, "bond_homura", /*showsWholeText=*/false);
  Passive().SetPassiveSkillRiderCombatPower("composure", /*showsWholeText=*/false);
  auto& locked = Passive();
  locked.SetPassiveSkillTavrin(MasterBattlePassiveSkillTavrin::Instance().Records()[0]->Id, /*showsWholeText=*/false);
  locked.ShowOverrideMark(true);
  locked.ShowLock(true, 50);
  Passive().ShowAsRemoval(/*ignoresTouches=*/false);
  Look("passive_skill_panels");
  EXPECT_EQ(TextOf("Party/_partyPassiveSkillLvText"), "Lv.3/5");
  EXPECT_EQ(TextOf("Limited/_provisoLabelText"), "期間");

  String firstEffect = TextOf("Party/_effectText");
  Touch("Party/_partySkillEffectChangeButton");
  EXPECT_NE(TextOf("Party/_effectText"), firstEffect);
  EXPECT_TRUE(IsShown("設定中"));
  EXPECT_TRUE(IsShown("Party/_detailPartySkillButton"));
  Touch("Party/_partySkillEffectChangeButton");
  EXPECT_EQ(party.ShownEffectPage(), 0u);
  party.SetPassiveSkillParty("morning_wind_1", 1, 5, {.hasPageButton = true});
  EXPECT_FALSE(IsShown("Party/_partySkillEffectChangeButton"));
  party.SetPassiveSkillParty("morning_wind_1", 1, 5, {.effectPageIndex = 1});
  EXPECT_FALSE(IsShown(party));

  limited.SetPassiveSkillRider(MasterBattlePassiveSkillRider::Instance().Records()[0]->Id, /*showsWholeText=*/false);
  EXPECT_EQ(limited.gameObject().FindDeep("_provisoLabelText")->Get<TextElement>()->text.value, "条件");
  EXPECT_FALSE(IsShown("Limited/_limitedTimeIconObj"));

  party.SetPassiveSkillParty("morning_wind_3", 3, 5, {.effectPageIndex = 1});
  Templates::Create<PassiveSkillModal>(PassiveSkillModal::PREFAB)->Open(party);
  WaitFor("_buttonClose");
  Look("passive_skill_detail");
  EXPECT_NE(TextOf("_passiveSkillBannerCtrl/_effectText"), firstEffect);
  EXPECT_FALSE(IsShown("_passiveSkillBannerCtrl/_partySkillEffectChangeButton"));
}

}  // namespace
}  // namespace velden
