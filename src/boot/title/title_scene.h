// The title: a touch leads through the login to the scene "Loading".
//
//   title_scene.cpp              what is shown before the touch
//   title_login.cpp              the login sequence
//   title_notices.cpp            what the player is told on the way
//   title_open_battle.cpp        a battle or a result that was left open
//   title_repair.cpp             the repair of the game's data
#pragma once
#include "boot/download/data_download.h"
#include "engine/ui/input/button.h"
#include "frame/input/task_button.h"
#include "frame/screens/screen_controller.h"
#include "sound/audio.h"

namespace velden {

enum class PopupAnswer : std::uint8_t;
enum class RetireReason : std::int32_t;
struct AnyCall;

class TitleScene : public ScreenController {
 public:
  static constexpr auto NoticeSkipFile = "noticeDisp.dat";

  void Setup() override;
  // True: the player has ticked "not today", and it still is that day. Days begin at five in the morning.
  static bool IsNoticeSkipped(const std::string& cacheData);

 private:
  void ShowAppVersion();
  void PlaySounds();
  void PlayMusic();  // called again if the player stays here, since a download plays its own
  void ChooseAssetRoot();
  Task WaitForFadeIn();
  Task AskToQuit();
  Task OpenMenu();

  // The touch.
  Task OnTouched();
  Task TellOfUnreadableAccount();
  Task AskNewPlayer();  // whether he agrees to the terms
  Task BeginLogin();
  Task LogIn();
  void GoToLoading();
  TaskOf<bool> AskForNewTerms();
  TaskOf<bool> DownloadAll();             // false: the player declined, there was no room, or it failed
  TaskOf<bool> DownloadBehindTutorial();  // false: there was no room for it, or it failed
  static void UseShippedData();
  Task MeasureDevice();
  Task LoadSharedAssets();

  Task RepairData();
  static void TellOfFailedRepair();

  // What the player is told.
  Task TellWarnings();
  Task ShowNotice();
  void SkipNoticeToday();
  void ForgetNoticeSkip();

  // A battle that was left open.
  enum class Afterwards { RETURN_TO_THE_QUEST, DROP_THE_QUEST };
  struct OpenBattles;
  static Ref<OpenBattles> NewOpenBattles();
  Task FetchOpenBattles(Ref<OpenBattles> openBattles);
  TaskOf<bool> GoOnWithAnswer(Ref<OpenBattles> openBattles);  // false: there is none, and the login has been given up
  Task TakeUpOpenBattle(Ref<OpenBattles> openBattles, bool isNewAccount);
  TaskOf<bool> FetchRaid();  // false: an error leads away from here
  TaskOf<PopupAnswer> Offer(String title, String offer);
  Task OfferResume(bool isRaid);
  Task OfferResult(bool isRaid);
  Task RetireFromBattle(RetireReason reason, bool isRaid);
  Task FetchResult(bool isRaid);
  Task ReportResultSeen(bool isRaid);
  Task RestartTutorialQuest();
  Task SendAndLoad(Ref<AnyCall> call, Afterwards afterwards);
  static void DestroyQuestManagers();

  Part<TaskButton> _touchArea{this, "_exButton"};
  Part<Button> _titleMenuButton{this, "_titleMenuButton"};
  Part<TextElement> _appVerText{this, "_appVerText"};
  Part<DataDownload> _dataDownload{this, "_dlController"};
  OptionalPart<SoundPlayer> _soundPlayer{this, "AudioRequest"};
  OptionalPart<StreamPlayer> _audioStreamRequest{this, "AudioStreamRequest"};

  bool _isTitleReady = false;  // the title has faded in
  StartedTask _login;
  bool _hasAnsweredDownload = false;  // the data comes while the tutorial is played, or the player doesn't want it yet
  std::int32_t _music = 0;
  String _cacheFolderPath;
};

}  // namespace velden
