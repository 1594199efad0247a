#include "roster/stable/hatching.h"

#include "engine/objects/templates.h"
#include "frame/menu/global_menu.h"
#include "frame/screens/sub_screen.h"
#include "master/tavrins/tavrins.h"
#include "roster/build_up/result/tavrin_cries.h"
#include "roster/portraits.h"
#include "sound/audio.h"
#include "state/roster/roster_texts.h"
#include "state/roster/table_lookups.h"
#include "storage/assets/resource_common.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(TavrinBornController)
VELDEN_COMPONENT(VersatileBornController)

namespace {

constexpr float VoiceSeconds = 1.7f, HoldSeconds = 1;

template <class Born>
Task PerformWith(String tavrinCategoryId) {
  SubScreen<Born> born(Born::PREFAB);  // gives the back key back, however it ends
  born->Setup(tavrinCategoryId);
  while (!born->IsReady()) co_await NextFrame();
  born->Play();
  while (!born->IsEndPlay()) co_await NextFrame();
  born->Close();
}

}  // namespace

Task TavrinBornBase::Perform(String tavrinCategoryId) {
  auto category = RowOf<MasterTavrinCategory>(tavrinCategoryId);
  auto display = category ? RowOf<MasterTavrinUiDisplayType>(category->UiDisplayType) : nullptr;
  if (!display) co_return;
  auto type = static_cast<EnumTavrinEggHatchEffectType>(display->EggHatchEffectType);
  if (type == EnumTavrinEggHatchEffectType::NONE || type == EnumTavrinEggHatchEffectType::NORMAL)
    co_await PerformWith<TavrinBornController>(tavrinCategoryId);
  else if (type == EnumTavrinEggHatchEffectType::SHAKE)
    co_await PerformWith<VersatileBornController>(tavrinCategoryId);
  else
    Log::Error("孵化演出の定義が不正です。");
}

void TavrinBornBase::Setup(const String& tavrinCategoryId) {
  auto category = MasterTavrinCategory::Instance().Get(tavrinCategoryId);
  if (!_audioRequest) _audioRequest = gameObject().NewChild("SoundObj")->Add<AudioRequest>();
  if (!TryParse(category->ResourceId.view(), _voiceReqNo)) _voiceReqNo = 0;
  _nameText->text = RosterTexts::GetTavrinName(category->DisplayName, category->ByName, "");
  StopTimelines();
  Hide();
  _state = State::INITIALIZING;
  StartTask(Load(category));
}

Task TavrinBornBase::Load(Ref<MasterTavrinCategoryRecord> category) {
  co_await _audioRequest->LoadCoroutine(TavrinCries::BANK);
  List<String> paths{Portraits::OfTavrinCategory(category->Id), ResourceCommon::GetTavrinEggIconPath(category)};
  auto sprites = co_await ResourceLoading::LoadSprites(this, paths);
  _tavrinRenderAtlas->SetSprite(sprites[0]);
  _eggRenderAtlas->SetSprite(sprites[1]);
  _state = State::INITIALIZED;
}

void TavrinBornBase::Play() {
  if (!IsReady()) return;
  StopTasks();
  for (TimelinePlayer* timeline : {_playableDirector.get(), _playableDirectorSound.get()}) {
    timeline->gameObject().SetActive(true);
    timeline->Play();
  }
  Show();
  _staging->Begin();
  _state = State::PLAYING;
  StartTask(PlayToEnd());
}

Task TavrinBornBase::PlayToEnd() {
  bool isPlayVoice = false;
  double reached = 0;
  for (float seconds = 0; !_staging->IsSkipped(); seconds += World::Current().deltaTime) {
    if (seconds >= VoiceSeconds && !std::exchange(isPlayVoice, true)) _audioRequest->Request(_voiceReqNo);
    reached = std::max(reached, _playableDirector->time);
    if (reached >= _playableDirector->Duration() || reached > _playableDirector->time) break;
    co_await NextFrame();
  }

  _state = State::WAIT_END;
  co_await _staging->Wait(HoldSeconds);
  while (!_staging->IsSkipped() && _audioRequest->CheckRequest(_voiceReqNo)) co_await NextFrame();

  if (_staging->IsSkipped()) {
    if (auto* streams = _playableDirectorSound->Get<AudioStreamRequest>()) streams->AllAudioStop();
    if (_audioRequest->CheckRequest(_voiceReqNo)) _audioRequest->StopRequest(_voiceReqNo);
  }
  StopTimelines();
  Hide();
  _state = State::END;
}

void TavrinBornBase::StopTimelines() const {
  for (TimelinePlayer* timeline : {_playableDirector.get(), _playableDirectorSound.get()}) {
    timeline->Stop();
    timeline->gameObject().SetActive(false);
  }
}

void TavrinBornBase::Close() {
  if (_audioRequest) _audioRequest->Unload();
  gameObject().Destroy();
}

}  // namespace velden
