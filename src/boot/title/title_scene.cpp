#include "boot/title/title_scene.h"

#include "basics/define.h"
#include "boot/title/title_menu_modal.h"
#include "engine/platform/platform.h"
#include "frame/menu/footer_menu.h"
#include "frame/menu/game_header.h"
#include "frame/platform/eco_performance_manager.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "frame/scenes/fade.h"
#include "frame/screens/open_list.h"
#include "frame/screens/sub_screen.h"
#include "master/loading.h"
#include "master/table.h"
#include "net/connection.h"
#include "sound/se.h"
#include "storage/assets/resource_loading.h"
#include "storage/assets/resource_manager.h"
#include "storage/local_save_manager.h"

namespace velden {

VELDEN_COMPONENT(TitleScene, "TitleSceneController")

void TitleScene::Setup() {
  Audio::MainMusicPlayer()->Request(0);
  if (FooterMenu::Exists()) FooterMenu::DestroyFooter();
  if (GameHeader::Exists()) GameHeader::DestroyHeader();
  LoadingIndicators::DestroyTipsLoading();
  MasterTables::ReleaseAll();
  *MasterLoading::hasErrors = false;  // set again if something is still missing
  EcoPerformanceManager::Instance()->LoadSettings();
  FadeInOut::Instance()->CoverAtOnce(0, 0, 0);
  FadeInOut::Instance()->FadeIn(0, 0, 0, FadeInOut::FADE_TIME::SUPER_SHORT);
  ShowAppVersion();
  _cacheFolderPath = Format("{0}/{1}", Platform::Current().paths.cache, LocalSaveManager::UserSaveFolderName);
  PlaySounds();
  ResourceManager::Instance()->UnloadAllAssetBundles();
  Audio::DestroyPlayersForTitle();
  ChooseAssetRoot();
  _touchArea->RunWhenClicked([this] { return OnTouched(); }, {});
  OnClick(_titleMenuButton, &TitleScene::OpenMenu);
  OpenList::EntryOf(gameObject()).back = [this] { StartTask(AskToQuit()); };
  StartTask(WaitForFadeIn());
}

void TitleScene::ShowAppVersion() { _appVerText->text = "Ver." + Platform::Current().appVersion; }

void TitleScene::PlaySounds() {
  constexpr std::int32_t Opening = 1002;
  if (_soundPlayer)
    _soundPlayer->Request(Opening);
  else
    Log::Debug("AudioRequestがありません");
  if (!_audioStreamRequest) return Log::Debug("AudioStreamRequestがありません");
  _music = World::Current().random.Range(1, std::max(_audioStreamRequest->RowCount(), 1) + 1);
  PlayMusic();
}

void TitleScene::PlayMusic() {
  if (_audioStreamRequest) _audioStreamRequest->PlayMusic(_music);
}

// Before the first download and early in the tutorial, assets come from the shipped set.
void TitleScene::ChooseAssetRoot() {
  const String& hash = Connection::state->assetBundleHash;
  if (hash.IsNullOrEmpty() || hash == Common::Define::TutorialDataHash)
    ResourceLoading::SwitchSource(ContentSource::SHIPPED);
}

Task TitleScene::WaitForFadeIn() {
  while (FadeInOut::Instance()->IsFadingOrCovered()) co_await NextFrame();
  _isTitleReady = true;
}

Task TitleScene::AskToQuit() {
  if (co_await AskYesNo("アプリの終了", "アプリを終了します。\nよろしいですか？",
                        {.openSe = Se::SND_SYSTEM_WINDOW_OPEN}))
    Platform::Current().Quit();
}

Task TitleScene::OpenMenu() {
  if (!_isTitleReady) co_return;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<TitleMenuModal> menu(TitleMenuModal::PREFAB);
  if (co_await menu.Result()) co_await RepairData();
}

}  // namespace velden
