#include <gmock/gmock.h>

#include "api/home/home.h"
#include "api/quest/battle_logs.h"
#include "api/quest/battle_rewards.h"
#include "api/shared/item.h"
#include "master/record_codecs.h"
#include "state/home/likes_of_today.h"
#include "state/quest/tally.h"
#include "state/roster_state.h"
#include "state/sort_filter_manager.h"
#include "state/testing/game.h"
#include "state/user_local_data.h"
#include "storage/local_record.h"
#include "storage/local_records.h"
#include "storage/records/battle_interruption.h"
#include "storage/records/blessing_choices.h"
#include "storage/records/home_records.h"
#include "storage/records/mode_records.h"
#include "storage/records/quest_marks.h"
#include "storage/records/quest_records.h"
#include "storage/records/serial_campaigns.h"
#include "storage/records/shop_records.h"

namespace velden {
namespace {

using namespace std::string_literals;

class LocalRecordsTest : public testing::Test, protected Game {};

// The files of players who are there already.
TEST_F(LocalRecordsTest, KeysStandWhereFilesHaveThem) {
  BlessingChoicesFile blessings;
  EXPECT_EQ(Encode(blessings.LocalData), "\x95\xC0\xC0\xC0\xC0\x90");
  SeenNewQuestsFile quests;
  quests.MarkAsSeen("q", 1);
  EXPECT_EQ(Encode(quests.LocalData), "\x93\xC0\xC0\x91\x92\xA1q\x01");

  SortFilterLocalData filters;
  filters._sortFilterSetting[KeptSorting::SELECT_ACCESSORY] = New<SortFilterSettingData>();
  EXPECT_EQ(Encode(New<SortFilterLocalData>(filters)), "\x91\x81\x08\x93\0\x90\x93\xC0\xC0\0"s);

  std::string restart = Encode(New<LapTally>());
  EXPECT_EQ(restart.substr(0, 3), "\xDC\0\x1E"s);
  Codec codec = CodecOf<Ref<LapTally>>::value;
  EXPECT_EQ(codec.Fields()[20].codec->kind, WireKind::RESERVED);

  struct {
    std::string encoded;
    std::string_view start;
  } records[] = {
      {Encode(New<BattleInterruptionData>()), {"\xDC\0\x17", 3}},
      {Encode(New<BattleInterruptionUnitData>()), {"\xDC\0\x1A", 3}},
      {Encode(New<BattleInterruptionMission>()), {"\xDC\0\x18", 3}},
      {Encode(New<BattleInterruptionSkillEffectAmount>()), "\x93"},
      {Encode(New<SpecialPassLocalData>()), "\x99"},
      {Encode(New<ShopStateData>()), "\x92"},
      {Encode(New<ShopReleaseData>()), "\x91"},
      {Encode(New<TowerLocalData>()), "\x98"},
      {Encode(New<RaidLocalData>()), "\x93"},
      {Encode(New<OptionLocalData>()), "\x98"},
      {Encode(New<NotificationLocalData>()), "\x95"},
      {Encode(New<ContentFirstViewTutorialData>()), "\x91"},
      {Encode(New<LikesOfToday>()), "\x94"},
      {Encode(New<DisasterNotifyLocalData>()), "\x95"},
      {Encode(New<DebugConnect>()), "\x96"},
  };
  for (auto& record : records) EXPECT_EQ(record.encoded.substr(0, record.start.size()), record.start);
}

TEST_F(LocalRecordsTest, ABattleComesBackWhole) {
  auto battle = New<BattleInterruptionData>();
  battle->SelectedSkillIndex = -1;
  battle->CheckNumber = 0xFFFFFFFF;
  battle->UnitArray = {New<BattleInterruptionUnitData>()};
  battle->UnitArray[0]->SkillParams = New<BattleInterruptionSkillParams>();
  battle->BattleLog = New<BattleInterruptionLog>();
  battle->BattleLog->ActionLogList = {New<CommonQuestEndActionLog>(CommonQuestEndActionLog{.UnitName = "たまご"})};
  std::string bytes = Encode(battle);
  auto loaded = Decode<BattleInterruptionData>(bytes);
  EXPECT_EQ(Encode(loaded), bytes);
  EXPECT_EQ(loaded->SelectedSkillIndex, -1);
  EXPECT_EQ(loaded->BattleLog->ActionLogList[0]->UnitName, "たまご");
  EXPECT_TRUE(loaded->UnitsStillToAct.IsNull());
  for (std::size_t size = 0; size < bytes.size(); ++size)
    EXPECT_THROW(Decode<BattleInterruptionData>(bytes.substr(0, size)), BrokenData);
}

TEST_F(LocalRecordsTest, MomentsAreTimestamps) {
  for (std::int64_t seconds : {0ll, 1'766'731'440ll, 5'000'000'000ll, 70'000'000'000ll, -62'135'596'800ll}) {
    auto arena = New<BattleArenaLocalData>();
    arena->openingShownAt = DateTime{seconds};
    EXPECT_EQ(Decode<BattleArenaLocalData>(Encode(arena))->openingShownAt.unixSeconds, seconds);
  }
  EXPECT_EQ(Encode(New<BattleArenaLocalData>()).substr(1, 6), "\xD6\xFF\0\0\0\0"s);
}

TEST_F(LocalRecordsTest, ARecordIsKeptUntilTheNextRun) {
  TotalCombatPowerLocalData power;
  EXPECT_TRUE(power.RaiseHighestPower(100));
  EXPECT_FALSE(power.RaiseHighestPower(100));
  power.Save();
  TotalCombatPowerLocalData loaded;
  loaded.lastSeenGrade = 5;
  loaded.Load();
  EXPECT_EQ(loaded.highestShownPower, 100);
  EXPECT_EQ(loaded.lastSeenGrade, 0);
  LocalSaveManager::Save(power.SAVE_DATA_NAME, "\xC1", LocalSaveManager::SavePath());  // what can't be decoded ...
  loaded.Load();
  EXPECT_EQ(loaded.highestShownPower, 100);  // ... changes nothing

  state.roster->selectedPartyNo = 3;
  auto settings = UserLocalData::Load();
  EXPECT_EQ(settings->PartySetNo, 1);
  settings->AutoType = 2;
  UserLocalData::Save(settings);
  EXPECT_EQ(UserLocalData::Load()->PartySetNo, 3);
  EXPECT_EQ(UserLocalData::Load()->AutoType, 2);
  LocalSaveManager::Save("userLocal.dat", "\x91\xA1x");
  EXPECT_EQ(UserLocalData::Load()->SpeedType, 1) << "one that can't be read is made anew";
}

TEST_F(LocalRecordsTest, QuestMarksLiveAsLongAsTheServerNamesThem) {
  SeenNewQuestsFile marks;
  for (int i = 0; i < 2; ++i)
    for (std::uint32_t category : {1, 2, 3, 4}) marks.MarkAsSeen("q", category);
  EXPECT_EQ(SeenNewQuestsFile().LocalData->QuestDataList.Count(), 4);
  EXPECT_TRUE(marks.DeleteEntry("q", 4));
  EXPECT_FALSE(marks.DeleteEntry("q", 4));
  EXPECT_TRUE(SeenNewQuestsFile().WasSeen("q", 4));  // not saved yet
  using Now = SeenNewQuestsFile::NewQuest;
  marks.ForgetOldQuests({New<Now>(Now{"q", 1, true, false}), New<Now>(Now{"q", 2, true, true})});
  SeenNewQuestsFile left;
  EXPECT_TRUE(left.WasSeen("q", 1));
  EXPECT_EQ(left.LocalData->QuestDataList.Count(), 1);

  AwaitedQuestsFile waiting;
  EXPECT_FALSE(waiting.AddEntry(waiting.MakeEntry("q", 0, "n")));
  EXPECT_FALSE(waiting.AddEntry(nullptr));
  EXPECT_TRUE(waiting.AddEntry(waiting.MakeEntry("q", 1, "n")));
  EXPECT_FALSE(waiting.AddEntry(waiting.MakeEntry("q", 1, "n")));
  EXPECT_TRUE(AwaitedQuestsFile().DeleteEntry(waiting.MakeEntry("q", 1, "n")));
  EXPECT_FALSE(AwaitedQuestsFile().DeleteEntry(waiting.MakeEntry("q", 1, "n")));

  ViewedNodesFile viewed;
  viewed.LocalData->Nodes.Add(viewed.MakeEntry(1, "g", "n1"));
  viewed.SaveLocalViewedNodeData(viewed.LocalData);
  ViewedNodesFile again;
  EXPECT_TRUE(again.WasSeen(1, "g", "n2"));  // one stands for its group
  EXPECT_FALSE(again.WasSeen(1, "なし", "n2"));
  EXPECT_TRUE(again.WasSeen(1, "", "n1"));
  EXPECT_TRUE(again.DeleteEntry(1, "n1"));
  EXPECT_FALSE(ViewedNodesFile().WasSeen(1, "g", "n1"));
}

TEST_F(LocalRecordsTest, ADamagedListBeginsAnew) {
  for (const char* bytes : {"\xC1", "\x93\xC0\xC0\xC0", "\x93\xC0\xC0\x91\xC0"}) {
    LocalSaveManager::Save("newQuest.dat", bytes, LocalSaveManager::SavePath());
    SeenNewQuestsFile().MarkAsSeen("q", 1);
    EXPECT_EQ(SeenNewQuestsFile().LocalData->QuestDataList.Count(), 1);
  }
}

TEST_F(LocalRecordsTest, BlessingsAndSerialCodesAreRemembered) {
  BlessingChoicesFile blessings;
  auto wanted = blessings.MakeEntry("t", "b", 2, 3);
  EXPECT_FALSE(blessings.SetAmounts(wanted));
  EXPECT_TRUE(blessings.AddEntry(wanted));
  wanted->UseAmountForRaid = 9;
  EXPECT_TRUE(blessings.SetAmounts(wanted));
  EXPECT_EQ(BlessingChoicesFile().FindStored(wanted)->UseAmountForRaid, 9);

  ViewedSerialCampaignsFile codes;
  codes.MarkAsSeen("c");
  codes.MarkAsSeen("c");
  codes.DeleteEntry("c");
  EXPECT_FALSE(ViewedSerialCampaignsFile().WasSeen("c"));
}

TEST_F(LocalRecordsTest, AResetLeavesTheAccount) {
  String cache = Platform::Current().paths.cache + "/UserLocalSave", saves = LocalSaveManager::SavePath();
  std::filesystem::create_directory(cache.str());
  EXPECT_EQ(LocalSaveManager::CachePathOf(saves), cache);
  EXPECT_EQ(LocalSaveManager::CachePathOf("/elsewhere"), "/elsewhere");
  auto save = [&] {
    for (const char* name : {"account.dat", "userLocal.dat", "assetBundleLocal.dat"}) LocalSaveManager::Save(name, "x");
    LocalSaveManager::Save("other_option.dat", "x", saves);
    LocalSaveManager::SaveCache("noticeDisp.dat", "x", saves);
  };
  save();
  EXPECT_EQ(LocalSaveManager::LoadCache("noticeDisp.dat", saves), "x");
  state.contentRelease["a"] = 1;
  LocalSaveManager::DeleteAll(false);
  EXPECT_EQ(LocalSaveManager::Load("account.dat"), "x");
  EXPECT_EQ(LocalSaveManager::Load("assetBundleLocal.dat"), "x");
  EXPECT_EQ(LocalSaveManager::Load("userLocal.dat"), "");
  EXPECT_EQ(LocalSaveManager::Load("other_option.dat", saves), "");
  EXPECT_EQ(LocalSaveManager::LoadCache("noticeDisp.dat", saves), "");
  EXPECT_EQ(state.contentRelease.Count(), 0);
  LocalSaveManager::ForgetDownloads();
  LocalSaveManager::DeleteAll(true);
  EXPECT_EQ(LocalSaveManager::Load("account.dat"), "");
  EXPECT_EQ(LocalSaveManager::Load("assetBundleLocal.dat"), "");
}

TEST(RecordNamesTest, EveryRecordIsReadBackAsItWasWritten) {
  for (auto& [name, codec] : RecordCodecs::All()) {
    Ref<void> record = codec->make(), back;
    std::string bytes = EncodeValue(*codec, &record);
    EXPECT_EQ(DecodeValue(*codec, bytes, &back), bytes.size()) << name;
    EXPECT_EQ(EncodeValue(*codec, &back), bytes) << name;
  }
  EXPECT_TRUE(RecordCodecs::Find("MasterConfigRecord"));
  EXPECT_TRUE(RecordCodecs::Find("InputKpiClientFreeLog"));
  EXPECT_FALSE(RecordCodecs::Find("MasterConfig"));
}

}  // namespace
}  // namespace velden
