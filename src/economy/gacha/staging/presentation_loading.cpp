// What the presentation loads before it begins. Files are read on workers, and figures are assembled one after the
// other, so that no frame takes long. What fails to load is left out.
#include "api/gacha/gacha.h"
#include "economy/gacha/gacha_common.h"
#include "economy/gacha/staging/opening_pattern.h"
#include "economy/gacha/staging/presentation.h"
#include "engine/assets/shipped_preload.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "frame/popups/loading_holds.h"
#include "master/cities/cities.h"
#include "master/gacha/gacha_effects.h"
#include "master/riders/riders.h"
#include "models/assembly/stage_model_factory.h"
#include "models/timeline/rider_motion_player.h"
#include "models/timeline/staged_action.h"
#include "sound/players/stream_player.h"
#include "storage/assets/life_span.h"
#include "storage/assets/resource_common.h"
#include "storage/assets/resource_loading.h"

namespace velden {

Task GachaPresentation::LoadResource() {
  std::vector<StartedTask> parallelLoads{StartTask(LoadSounds())};
  for (const char* atlas : {"Effect/Gacha/Atlas/SpriteAtlas", "Effect/Common/Atlas/SpriteAtlas"})
    parallelLoads.push_back(StartTask(PreloadShipped(atlas, Asset::TypeOf<SpriteAtlas>())));
  co_await LoadStage();

  float effectScore = 0;
  for (Ref<CommonGachaDrawnItem> result : GachaCommon::FindOrCreate()->GachaResultList) {
    if (_entries.size() == PerformanceRiderMax) break;
    auto rider = MasterRider::Instance().Get(result->ItemId);
    if (!rider) continue;
    auto entry = _entries.emplace_back(New<PresentedRider>());
    entry->Rider = rider;
    co_await LoadEntry(entry, result->IsNew);
    effectScore += static_cast<float>(result->EffectScore) / 100;
  }
  for (StartedTask& load : parallelLoads) co_await load;
  for (Ref<PresentedRider> entry : _entries) {
    while (!entry->Showcase.IsCompleted()) co_await NextFrame();
    entry->SkillTimeline = entry->Showcase.CreateTimeline(/*isMute=*/false);
    if (entry->SkillTimeline) co_await NextFrame();
  }

  if (_entries.empty()) {
    _loading.reset();
    End();
    co_return;
  }
  ChooseOpening(effectScore);
  PlaceSecondSet();
  ChangeState(STATE_FIRST_SET);
}

Task GachaPresentation::LoadStage() {
  auto stage = StageModelFactory::CreateModel({StageModelKind::GACHA, "st_007_001_D"});
  while (!stage->IsCompleted()) co_await NextFrame();
  if (stage->Model()) stage->Model()->SetParent(gameObject().Find("Gacha_all/Gacha_Second/Gacha_04_Riderwaza"));
}

Task GachaPresentation::LoadSounds() {
  _voices = World::Current().Create<StreamPlayer>("GachaVoiceObject");
  _sounds = World::Current().Create<StreamPlayer>("GachaSeObject");
  co_await _voices->LoadAndWait("Sound/voice/pl_str/gacha/snd_plvo_gacha_str_stqr", LifeSpan::UNTIL_SCENE_CHANGES);
  co_await _sounds->LoadAndWait("Sound/se/splite_str/gacha/snd_splite_gacha_stqr", LifeSpan::UNTIL_SCENE_CHANGES);
}

Task GachaPresentation::LoadEntry(Ref<PresentedRider> entry, bool isNew) {
  using enum PresentationLevel;
  entry->Rarity = entry->Rider->MasterRiderRarityId;
  entry->Level = entry->Rarity == 5 ? TYPE_HIGH : entry->Rarity == 4 ? TYPE_MIDDLE : TYPE_LOW;
  entry->CardModel.Create(entry->Rider);
  while (!entry->CardModel.IsCompleted()) co_await NextFrame();
  co_await LoadMotions(entry);
  if (entry->Level != TYPE_HIGH) co_return;

  if (isNew) {
    entry->Showcase.Load(entry->Rider);
    while (!entry->Showcase.model.IsCompleted()) co_await NextFrame();  // its skill goes on loading meanwhile
  }
  co_await LoadCardPictures(entry);
}

Task GachaPresentation::LoadMotions(Ref<PresentedRider> entry) {
  Ptr<GameObject> model = entry->CardModel.Model();
  entry->Motions = model ? model->Get<RiderMotionPlayer>() : nullptr;
  if (!entry->Motions) {
    Log::Error("RiderMotionManager == null！！！");
    co_return;
  }
  co_await entry->Motions->LoadMotions(/*isOnPlayersSide=*/true);
  Log::Debug("ライダーモーションタイムライン読み込み完了！！！");
}

Task GachaPresentation::LoadCardPictures(Ref<PresentedRider> entry) {
  auto person = MasterRiderCategory::Instance().Get(entry->Rider->MasterRiderCategoryId);
  if (!person) co_return;
  co_await PreloadPortrait(entry->Rider);
  auto cutin = co_await ResourceLoading::Load<TemplateFile>(
      ResourceCommon::GetRiderGachaPrefabPath(person, "result_pl_" + entry->Rider->ResourceId),
      LifeSpan::UNTIL_SCENE_CHANGES);
  if (cutin) {
    entry->RiderImage = Templates::Create(*cutin, _resultRiderCutIn.get());
    entry->RiderImage->SetActive(false);
  } else {
    Log::Error("カットインイメージ読み込み失敗！！！");
  }

  if (auto city = MasterCity::Instance().Get(person->MasterCityId))
    entry->CityImage =
        co_await ResourceLoading::LoadSprite(Format("Stage/st_1{0}_001/Res/st_1{0}_001_D_bg_low", city->ResourceId),
                                             LifeSpan::UNTIL_SCENE_CHANGES, /*warnsIfMissing=*/false);
  if (!entry->CityImage) Log::Error("都市イメージ読み込み失敗！！！");
}

void GachaPresentation::ChooseOpening(float effectScore) {
  auto pattern = ChooseOpeningPattern(effectScore, World::Current().random.Fraction());
  if (!pattern) return;
  _omenLevel = static_cast<PresentationLevel>(pattern->Omen);
  _starsLevel = static_cast<PresentationLevel>(pattern->Food);
  _isPremium = pattern->Premiere != 0;
  GachaCommon::FindOrCreate()->WatchedPresentation.EffectPatternId = pattern->GachaEffectPatternId;
}

void GachaPresentation::PresentedRider::Destroy() {
  if (SkillTimeline) SkillTimeline->DestroyTimeline(/*destroysModels=*/false);
  if (Motions) Motions->DestroyTimelineObject();
  if (RiderImage) RiderImage->Destroy();
  Showcase.model.Destroy();
  CardModel.Destroy();
}

}  // namespace velden
