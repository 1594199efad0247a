// What a device remembers about a player who has played on it.
#include "api/account/account.h"
#include "api/account/stored_account.h"
#include "boot/title/title_scene.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "frame/platform/eco_performance_manager.h"
#include "master/quests/quest_families.h"
#include "master/quests/story_quests.h"
#include "master/system/content_release.h"
#include "net/codec/codec.h"
#include "quest/lists/help_page.h"
#include "sandbox/player/tower_run.h"
#include "sandbox/players.h"
#include "sandbox/rules/home.h"
#include "sandbox/server_side.h"
#include "state/announcements.h"
#include "state/home/likes_of_today.h"
#include "state/quest/story_release_notices.h"
#include "storage/download/download_lists.h"
#include "storage/download/download_settings.h"
#include "storage/local_record.h"
#include "storage/local_save_manager.h"
#include "storage/records/help_first_view.h"
#include "storage/records/home_records.h"
#include "storage/records/mode_records.h"
#include "storage/records/shop_records.h"

namespace velden {
namespace {

void PutDownload(const std::filesystem::path& from, const DownloadSetting& setting, bool links) {
  namespace fs = std::filesystem;
  auto info = DownloadListInfo::CreateFromJSON(ReadFile((from / DownloadLists::InfoFileName).string()).value());
  DownloadLists lists;
  lists.root = setting.SaveRootPath();
  fs::path published = from / info->listver.str(), root = lists.root.str();
  fs::create_directories(root);
  for (auto& entry : fs::recursive_directory_iterator(published)) {
    fs::path to = root / fs::relative(entry.path(), published);
    if (entry.is_directory()) {
      fs::create_directory(to);
    } else {
      fs::remove(to);
      links ? LinkOrCopy(entry.path(), to) : void(fs::copy_file(entry.path(), to));
    }
  }
  lists.ReadDownloadList();
  lists.localFiles = lists.publishedFiles;
  if (!lists.SaveLocalList()) throw std::runtime_error("can't write in " + lists.root.str());
  setting.SaveHash(lists.WriteHashCheckFile(), Platform::Current().appVersion, info->listver);
}

}  // namespace

void PutAccountOnDevice(const SandboxPlayer& player) {
  std::filesystem::create_directories(LocalSaveManager::SavePath().str());
  SaveAccount(New<StoredAccount>(player.id, player.password));
}

void PutDownloadsOnDevice(const std::filesystem::path& published) {
  sandbox::ServerSide side;  // the hashes stay out of the client's state
  // The assets are hard links to the published files: a test that damages one must replace it, not write into it.
  PutDownload(published / "Asset" / DownloadSettingAsset::target, DownloadSettingAsset(), /*links=*/true);
  PutDownload(published / "Master", DownloadSettingMaster(), /*links=*/false);
}

void MarkDeviceAsMeasured() {
  using enum EcoSaveData::SaveDataType;
  constexpr auto Grade = static_cast<std::int32_t>(ScreenResolution::MIDDLE_HIGH);
  EcoSaveData settings;
  settings.Load();
  settings.SetValue(RESOLUTION, Grade);
  settings.SetValue(DEFAULT_RESOLUTION, Grade);
  settings.SetValue(FRAME_RATE, static_cast<std::int32_t>(EcoPerformanceManager::FrameRateQuality::MIDDLE));
  settings.SetValue(DEVICE_MEASURED, 1);
  settings.Save();
}

void MarkNewsAsSeen() {
  String cache = Platform::Current().paths.cache + "/" + LocalSaveManager::UserSaveFolderName;
  std::filesystem::create_directories(cache.str());
  LocalSaveManager::SaveCache(TitleScene::NoticeSkipFile, std::to_string(sandbox::Now()), cache);
}

void MarkNoticesAsSeen() {
  sandbox::ServerSide side;
  MarkNewsAsSeen();
  auto views = New<ContentFirstViewTutorialData>(Dictionary<EnumTutorialFirstViewScene, bool>::Empty());
  for (auto& view : MasterTutorialContentFirstView::Instance().Records())
    views->dict[static_cast<EnumTutorialFirstViewScene>(view.SceneType)] = true;
  LocalSaveManager::Save("contentFirstViewTutorial.dat", Encode(views));

  StoryReleaseNotices story;
  for (int chapter = 0; chapter < MasterQuestStoryChapter::Instance().Count(); ++chapter) {
    story.MarkChapterTold(chapter);
    story.MarkDifficultyTold(chapter, EnumQuestDifficulty::HARD);
  }
  story.Save();

  for (auto category : {EnumQuestCategory::EVENT_QUEST, EnumQuestCategory::DAILY_QUEST,
                        EnumQuestCategory::CHALLENGE_QUEST, EnumQuestCategory::COMMISSION_QUEST})
    for (auto& node : QuestFamily::Of(category).GetNodes())
      for (auto& page :
           {QuestHelpPage::OfNode(category, node->Id), QuestHelpPage::OfGroup(category, node->MasterQuestNodeGroupId)})
        if (page.Exists()) HelpFirstView::MarkAsShown(page.path);
  SaveLocal(PartySkillNewsLocalData{sandbox::Now()});
  LikesOfToday likes{.BegunAt = sandbox::Now(), .LikedUserIds = List<String>::Empty()};
  likes.LikersFetchedAt = sandbox::Now();
  likes.Save();
  SpecialPassLocalData passes;
  passes.Reset();
  passes.EndFirstVisit();
  LocalSaveManager::TrySave(Announcements::ReadIdsFile, sandbox::FestivalAnnouncementId().view(),
                            LocalSaveManager::SavePath());
}

void MarkTowerAsVisited(const Action<TowerLocalData&>& change) {
  sandbox::ServerSide side;
  auto tower = sandbox::CurrentTower();
  TowerLocalData marks;
  marks.Init();
  marks.EnteredTowerId = marks.OpeningSeenTowerId = marks.ClimberRankingSeenTowerId = tower->Id;
  marks.HasSeenLoopInfo = true;
  marks.SupportRewardCheckTime = sandbox::Now();
  if (change) change(marks);
  marks.Save();
  HelpFirstView::MarkAsShown(Format("tower/{0}", tower->RecordSerialNo));
}

}  // namespace velden
