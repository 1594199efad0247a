#include "talk/testing/talk_stage.h"

#include "engine/draw/picture.h"
#include "engine/platform/worker.h"
#include "engine/testing/album.h"
#include "frame/popups/popup.h"
#include "master/items/emblems.h"
#include "master/riders/riders.h"
#include "master/system/resource_images.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/fill_table.h"
#include "state/velden_manager.h"
#include "storage/assets/asset_bundle_manager.h"
#include "talk/text/flow_tags.h"

namespace velden {

TalkStage::TalkStage() {
  Picture::keepsPixels = Album::IsWanted();
  AssetBundleManager::readsContent = true;
  FillFromContent<MasterRider, MasterRiderResource, MasterTavrinCategory, MasterItemEmblem,
                  MasterResourceImageBackground, MasterResourceImageItem, MasterResourceImage2d>();
  VeldenManager::state->gameId = "123456789";
  VeldenManager::state->_playerName = "カザミ";
  player = TalkScriptManager::Instance();
}

TalkStage::~TalkStage() { Picture::keepsPixels = true; }

String TalkStage::Header(const String& resources, const String& settings) {
  return Format("<header><resources><sound,spse,spse>{0}</resources><fullscreen-transparence>{1}</header>", resources,
                settings);
}

static Task KeepEnd(TaskOf<TalkEnd> script, Action<TalkEnd> end) { end(co_await script); }

void TalkStage::StartWithoutWaiting(TalkRequest request) {
  run.Stop();
  ends.clear();
  run = player->StartTask(KeepEnd(player->Play(std::move(request)), [this](TalkEnd end) { ends.push_back(end); }));
}

void TalkStage::Play(TalkRequest request) {
  StartWithoutWaiting(std::move(request));
  WaitUntil([this] { return player->State() == TalkScriptState::RUNNING || !ends.empty(); });
}

void TalkStage::WaitUntil(const Func<bool>& condition, double atMost) {
  stage.WaitUntil(
      [&] {
        Worker::WaitForAll();
        return condition();
      },
      atMost);
}

bool TalkStage::WaitsForTouch() const { return dynamic_cast<TalkTagTouchWait*>(Variables().currentTag.get()); }

void TalkStage::WaitForTouch() {
  WaitUntil([this] { return WaitsForTouch(); });
}

void TalkStage::WaitForEnd(double atMost) {
  WaitUntil([this] { return !ends.empty(); }, atMost);
}

void TalkStage::Touch() {
  stage.PressAt({540, 1400});
  stage.Release();
}

void TalkStage::Skip() {
  stage.PressBack();
  stage.Wait(0.5);
  stage.Tap(*Popup::Top()->FindDeep("_button1"));
}

}  // namespace velden
