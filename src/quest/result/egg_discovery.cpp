#include "quest/result/egg_discovery.h"

#include "basics/id.h"
#include "engine/objects/templates.h"
#include "master/enums/items.h"
#include "master/tavrins/tavrins.h"
#include "roster/build_up/result/tavrin_cries.h"
#include "storage/assets/resource_common.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(EggDiscoveryTimeline, "DiscoveryEggTimelineController")

namespace {

constexpr auto NormalEggSounds = "Sound/se/splite_str/discovery/snd_splite_discovery_stqr";
constexpr auto ShakeEggSounds = "Sound_clb/clb001/se/splite_str/discovery02/snd_splite_discovery02_stqr";
enum DiscoverySound : std::int32_t { SOUND_BEFORE_TAVRIN = 10, SOUND_OF_TAVRIN, SOUND_OF_CLOSING };
constexpr std::uint32_t SmallTagDisplay = 3;

}  // namespace

Task EggDiscoveryTimeline::ShowAll(List<String> tavrinIdList, bool isAutoLap) {
  _isAutoLap = isAutoLap;
  co_await _audioTavrinVoice->LoadAndWait(TavrinCries::Bank);
  for (int i = 0; i < tavrinIdList.Count(); ++i) {
    auto tavrin = MasterTavrin::Instance().Find(tavrinIdList[i]);
    auto species = tavrin ? MasterTavrinCategory::Instance().Get(tavrin->MasterTavrinCategoryId) : nullptr;
    if (species) co_await ShowEgg(tavrin, species);
  }
}

Task EggDiscoveryTimeline::ShowEgg(Ref<MasterTavrinRecord> tavrin, Ref<MasterTavrinCategoryRecord> species) {
  auto display = MasterTavrinUiDisplayType::Instance().Get(species->UiDisplayType);
  bool comesByWhistle = display && display->IsCalledByWhistle();
  float iconScale = comesByWhistle && display->TagDisplayType == SmallTagDisplay ? 0.75f : 1;
  _tavrinIcon->transform().scale = {iconScale, iconScale, 1};
  _titleText->text = comesByWhistle ? "笛をもらった！" : "タマゴ発見！";
  _sentenceNameText->gameObject().SetActive(comesByWhistle);
  _eggCaption->SetActive(!comesByWhistle);
  ShowNames(*tavrin, *species);

  if (_tavrinVoiceNumber != -1) _audioTavrinVoice->Stop(_tavrinVoiceNumber);
  TryParse(species->ResourceId.view(), _tavrinVoiceNumber);

  co_await _audioDiscovery->LoadAndWait(comesByWhistle ? ShakeEggSounds : NormalEggSounds);
  co_await LoadPictures(species);
  co_await Perform(comesByWhistle);
}

void EggDiscoveryTimeline::ShowNames(const MasterTavrinRecord& tavrin,
                                     const MasterTavrinCategoryRecord& species) const {
  auto rarity = MasterTavrinRarity::Instance().Get(tavrin.MasterTavrinRarityId);
  _rarityText->text = rarity ? rarity->DisplayName : "";
  ResourceLoading::FetchSprite(_iconFrameAtlas.get(),
                               Format("UI/Thumbnail/Atlas/bg_base_rarity{0:D2}", tavrin.MasterTavrinRarityId));
  ResourceLoading::FetchSprite(_rarityStarAtlas.get(),
                               Format("UI/Thumbnail/Atlas/bg_star_rarity{0:D2}", tavrin.MasterTavrinRarityId));
  String name = species.DisplayName;
  if (IsId(species.Epithet)) name = Format("{0}\n[{1}]", name, species.Epithet);
  _nameText->text = name;
  _sentenceNameText->text = Format("木かげから{0}が顔を出し、\nそっと笛を置いていった。\n「{1}」を手に入れた！", name,
                                   ResourceCommon::GetItemName(EnumItemType::TAVRIN_EGG, tavrin.Id));
}

Task EggDiscoveryTimeline::LoadPictures(Ref<MasterTavrinCategoryRecord> species) {
  List<String> paths{ResourceCommon::GetTavrinEggIconPath(species), ResourceCommon::GetTavrinIconPath(species),
                     ResourceCommon::GetTavrinFull2DPath(species->ResourceId, species->MasterTavrinColorId)};
  auto sprites = co_await ResourceLoading::LoadSprites(this, paths);
  _eggPicture->SetSprite(sprites[0]);
  _eggIcon->SetSprite(sprites[0]);
  _tavrinIcon->SetSprite(sprites[1]);
  _tavrinPicture->SetSprite(sprites[2]);
}

// A tap before the tavrin has appeared skips to that moment. The earlier sounds are still played.
Task EggDiscoveryTimeline::Perform(bool comesByWhistle) {
  if (_isAutoLap)
    _staging->BeginUnskippable();
  else
    _staging->Begin();
  _audioDiscovery->Request(SOUND_BEFORE_TAVRIN);
  co_await _staging->Play(_timeline, comesByWhistle ? "Shake" : "Egg");
  _audioDiscovery->Request(SOUND_OF_TAVRIN);
  co_await _staging->Play(_timeline, "Tavrin");
  if (_tavrinVoiceNumber != -1) _audioTavrinVoice->Request(_tavrinVoiceNumber);

  _tapHint->SetActive(!_isAutoLap);
  if (!_isAutoLap) co_await _staging->WaitForTap();
  _tapHint->SetActive(false);
  _staging->BeginUnskippable();
  co_await _staging->Wait(0.5f);
  _audioDiscovery->Request(SOUND_OF_CLOSING);
  co_await _staging->Play(_timeline, "Out");
}

Task DiscoverEggs(List<String> tavrinIdList, bool isAutoLap) {
  if (!tavrinIdList.Count()) co_return;
  Ptr<EggDiscoveryTimeline> discovery = Templates::Create<EggDiscoveryTimeline>(EggDiscoveryTimeline::PREFAB);
  co_await discovery->StartTask(discovery->ShowAll(tavrinIdList, isAutoLap)).AnyEnd();
  discovery->gameObject().Destroy();
}

}  // namespace velden
