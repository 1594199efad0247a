#include "quest/result/egg_discovery.h"

#include <charconv>

#include "basics/id.h"
#include "engine/objects/templates.h"
#include "master/enums/items.h"
#include "master/tavrins/tavrins.h"
#include "storage/assets/resource_common.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(DiscoveryEggTimelineController)

namespace {

constexpr auto NormalEggSounds = "Sound/se/splite_str/discovery/snd_splite_discovery_stqr";
constexpr auto ShakeEggSounds = "Sound_clb/clb001/se/splite_str/discovery02/snd_splite_discovery02_stqr";
constexpr auto TavrinVoices = "Sound/se/home/em_lvup_vo/em_lvup_vo_srqr";
enum DiscoverySound : std::int32_t { BEFORE = 10, AFTER, CLOSE };
constexpr std::uint32_t SmallTagDisplay = 3;

}  // namespace

Task DiscoveryEggTimelineController::ShowAll(List<String> tavrinIdList, bool isAutoLap) {
  _isAutoLap = isAutoLap;
  co_await _audioTavrinVoice->LoadAndWait(TavrinVoices);
  for (int i = 0; i < tavrinIdList.Count(); ++i) {
    auto tavrin = MasterTavrin::Instance().Find(tavrinIdList[i]);
    auto category = tavrin ? MasterTavrinCategory::Instance().Get(tavrin->MasterTavrinCategoryId) : nullptr;
    if (category) co_await ShowEgg(tavrin, category);
  }
}

Task DiscoveryEggTimelineController::ShowEgg(Ref<MasterTavrinRecord> tavrin, Ref<MasterTavrinCategoryRecord> category) {
  auto display = MasterTavrinUiDisplayType::Instance().Get(category->UiDisplayType);
  bool isShaking = display && display->IsCalledByWhistle();
  float iconScale = isShaking && display->TagDisplayType == SmallTagDisplay ? 0.75f : 1;
  _tavrinIcon->transform().scale = {iconScale, iconScale, 1};
  _titleText->text = isShaking ? "笛をもらった！" : "タマゴ発見！";
  _sentenceNameText->gameObject().SetActive(isShaking);
  _eggCaption->SetActive(!isShaking);
  ShowNames(*tavrin, *category);

  if (_activeTavrinVoiceReqNo != -1) _audioTavrinVoice->Stop(_activeTavrinVoiceReqNo);
  std::string_view resourceId = category->ResourceId.view();
  std::from_chars(resourceId.data(), resourceId.data() + resourceId.size(), _activeTavrinVoiceReqNo);

  co_await _audioDiscovery->LoadAndWait(isShaking ? ShakeEggSounds : NormalEggSounds);
  co_await LoadPictures(category);
  co_await Perform(isShaking);
}

void DiscoveryEggTimelineController::ShowNames(const MasterTavrinRecord& tavrin,
                                               const MasterTavrinCategoryRecord& category) const {
  auto rarity = MasterTavrinRarity::Instance().Get(tavrin.MasterTavrinRarityId);
  _rarityText->text = rarity ? rarity->DisplayName : "";
  ResourceLoading::FetchSprite(_iconFrameAtlas.get(),
                               Format("UI/Thumbnail/Atlas/bg_base_rarity{0:D2}", tavrin.MasterTavrinRarityId));
  ResourceLoading::FetchSprite(_rarityStarAtlas.get(),
                               Format("UI/Thumbnail/Atlas/bg_star_rarity{0:D2}", tavrin.MasterTavrinRarityId));
  String name = category.DisplayName;
  if (IsId(category.Epithet)) name = Format("{0}\n[{1}]", name, category.Epithet);
  _nameText->text = name;
  _sentenceNameText->text = Format("木かげから{0}が顔を出し、\nそっと笛を置いていった。\n「{1}」を手に入れた！", name,
                                   ResourceCommon::GetItemName(EnumItemType::TAVRIN_EGG, tavrin.Id));
}

Task DiscoveryEggTimelineController::LoadPictures(Ref<MasterTavrinCategoryRecord> category) {
  List<String> paths{ResourceCommon::GetTavrinEggIconPath(category), ResourceCommon::GetTavrinIconPath(category),
                     ResourceCommon::GetTavrinFull2DPath(category->ResourceId, category->MasterTavrinColorId)};
  auto sprites = co_await ResourceLoading::LoadSprites(this, paths);
  _eggPicture->SetSprite(sprites[0]);
  _eggIcon->SetSprite(sprites[0]);
  _tavrinIcon->SetSprite(sprites[1]);
  _tavrinPicture->SetSprite(sprites[2]);
}

// A tap before the tavrin stands jumps there, with the sounds that it has passed.
Task DiscoveryEggTimelineController::Perform(bool isShaking) {
  if (_isAutoLap)
    _btnSkip->BeginUnskippable();
  else
    _btnSkip->Begin();
  _audioDiscovery->Request(BEFORE);
  co_await _btnSkip->Play(_timeline, isShaking ? "Shake" : "Egg");
  _audioDiscovery->Request(AFTER);
  co_await _btnSkip->Play(_timeline, "Tavrin");
  if (_activeTavrinVoiceReqNo != -1) _audioTavrinVoice->Request(_activeTavrinVoiceReqNo);

  _tapHint->SetActive(!_isAutoLap);
  if (!_isAutoLap) co_await _btnSkip->WaitForTap();
  _tapHint->SetActive(false);
  _btnSkip->BeginUnskippable();
  co_await _btnSkip->Wait(0.5f);
  _audioDiscovery->Request(CLOSE);
  co_await _btnSkip->Play(_timeline, "Out");
}

Task DiscoverEggs(List<String> tavrinIdList, bool isAutoLap) {
  if (!tavrinIdList.Count()) co_return;
  Ptr<DiscoveryEggTimelineController> discovery =
      Templates::Create<DiscoveryEggTimelineController>(DiscoveryEggTimelineController::PREFAB);
  co_await discovery->StartTask(discovery->ShowAll(tavrinIdList, isAutoLap)).AnyEnd();
  discovery->gameObject().Destroy();
}

}  // namespace velden
