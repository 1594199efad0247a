#include "roster/stable/hatching.h"

#include "engine/objects/templates.h"
#include "frame/screens/sub_screen.h"
#include "master/rows_or_none.h"
#include "master/tavrins/tavrins.h"
#include "roster/build_up/result/tavrin_cries.h"
#include "roster/portraits.h"
#include "sound/audio.h"
#include "state/roster/roster_texts.h"
#include "storage/assets/resource_common.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(EggHatchingShow, "TavrinBornController")
VELDEN_COMPONENT(WhistleHatchingShow, "VersatileBornController")

namespace {

constexpr float VoiceSeconds = 1.7f, HoldSeconds = 1;

}  // namespace

Task HatchingShow::Perform(String speciesId) {
  auto category = RowOf<MasterTavrinCategory>(speciesId);
  auto display = category ? RowOf<MasterTavrinUiDisplayType>(category->UiDisplayType) : nullptr;
  if (!display) co_return;
  auto type = static_cast<EnumTavrinEggHatchEffectType>(display->EggHatchEffectType);
  bool isShaking = type == EnumTavrinEggHatchEffectType::SHAKE;
  if (!isShaking && type != EnumTavrinEggHatchEffectType::NONE && type != EnumTavrinEggHatchEffectType::NORMAL)
    co_return Log::Error("孵化演出の定義が不正です。");
  SubScreen<HatchingShow> show(isShaking ? WhistleHatchingShow::PREFAB : EggHatchingShow::PREFAB);
  co_await show->StartTask(show->Play(category)).AnyEnd();
}

Task HatchingShow::Play(Ref<MasterTavrinCategoryRecord> category) {
  _canvasGroup->alpha = 0;
  StopTimelines();
  co_await Load(category);

  for (TimelinePlayer* timeline : {_pictureTimeline.get(), _soundTimeline.get()}) {
    timeline->gameObject().SetActive(true);
    timeline->Play();
  }
  _canvasGroup->alpha = 1;
  _staging->Begin();
  co_await PlayToEnd();
  _cryPlayer->Unload();
}

Task HatchingShow::Load(Ref<MasterTavrinCategoryRecord> category) {
  if (!TryParse(category->ResourceId.view(), _cry)) _cry = 0;
  _nameText->text = RosterTexts::GetTavrinName(category->DisplayName, category->Epithet, "");
  _cryPlayer = gameObject().NewChild("SoundObj")->Add<SoundPlayer>();
  co_await _cryPlayer->LoadAndWait(TavrinCries::Bank);
  List<String> paths{Portraits::OfTavrinCategory(category->Id), ResourceCommon::GetTavrinEggIconPath(category)};
  auto sprites = co_await ResourceLoading::LoadSprites(this, paths);
  _tavrinRenderAtlas->SetSprite(sprites[0]);
  _eggRenderAtlas->SetSprite(sprites[1]);
}

Task HatchingShow::PlayToEnd() {
  bool hasCried = false;
  double reached = 0;
  for (float seconds = 0; !_staging->IsSkipped(); seconds += World::Current().deltaTime) {
    if (seconds >= VoiceSeconds && !std::exchange(hasCried, true)) _cryPlayer->Request(_cry);
    reached = std::max(reached, _pictureTimeline->time);
    if (reached >= _pictureTimeline->Duration() || reached > _pictureTimeline->time) break;
    co_await NextFrame();
  }

  co_await _staging->Wait(HoldSeconds);
  while (!_staging->IsSkipped() && _cryPlayer->IsSounding(_cry)) co_await NextFrame();

  if (_staging->IsSkipped()) {
    if (auto* streams = _soundTimeline->Get<StreamPlayer>()) streams->StopAll();
    if (_cryPlayer->IsSounding(_cry)) _cryPlayer->Stop(_cry);
  }
}

void HatchingShow::StopTimelines() const {
  for (TimelinePlayer* timeline : {_pictureTimeline.get(), _soundTimeline.get()}) {
    timeline->Stop();
    timeline->gameObject().SetActive(false);
  }
}

}  // namespace velden
