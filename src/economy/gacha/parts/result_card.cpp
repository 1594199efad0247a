#include "economy/gacha/parts/result_card.h"

#include "api/gacha/gacha.h"
#include "basics/children.h"
#include "economy/gacha/gacha_common.h"
#include "economy/gacha/rider_pictures.h"
#include "master/enums/items.h"
#include "master/riders/riders.h"
#include "roster/thumbnails/rider_thumbnail.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(GachaResultCard)

bool ShowRarityGlow(GameObject& block, std::uint32_t rarity) {
  bool glows = rarity == 4 || rarity == 5;
  DestroyChildren(block);
  block.SetActive(glows);
  if (glows)
    Templates::Create(rarity == 5 ? "UI/Parts/Prefab/GachaEffect200" : "UI/Parts/Prefab/GachaEffect201", &block);
  return glows;
}

void GachaResultCard::Set(const Ref<CommonGachaDrawnItem>& result, bool showsHoldings, bool isSkipped) {
  StopTasks();
  _result = result;
  _showsHoldings = showsHoldings;
  _hasEnded = false;
  _newItemMark->SetActive(false);
  _scalesBlock->SetActive(false);
  if (isSkipped)
    StartTask(Skip());
  else
    ShowDrawn();
}

void GachaResultCard::Reveal() {
  if (!IsLoading()) StartTask(Enter());
}

void GachaResultCard::EnableLongPress(bool isOn) const {
  if (_thumbnail) _thumbnail->EnableLongPress(isOn);
}

// A state that the animation doesn't have counts as over.
Task GachaResultCard::PlayUntil(String state, float part) {
  if (!_animator->IsIn(state.view())) _animator->Play(state);
  while (_animator->IsIn(state.view()) && _animator->CurrentState().normalizedTime < part) co_await NextFrame();
}

Task GachaResultCard::Enter() {
  bool isConverted = IsConvertedResult(*_result);
  if (!isConverted) ShowGlow(/*withSound=*/false);
  PlaySe(Se::SND_SYSTEM_GC_RESULT);
  co_await PlayUntil("In", 0.75f);
  if (isConverted) co_await Convert();
  End();
}

Task GachaResultCard::Convert() {
  String kind = ShownRarity() == 5 ? "01" : "02";
  ShowConverted();
  PlaySe(Se::SND_SYSTEM_GC_ORB);
  co_await PlayUntil("Change" + kind, 0.596f);
  PlaySe(Se::SND_SYSTEM_GC_FLOWER);
  ShowScales();
  co_await PlayUntil("Change" + kind, 0.75f);
  ShowGlow(/*withSound=*/true);
  _animator->Play("Changed" + kind);
  co_await NextFrame();
  co_await PlayUntil("Stay", 0.5f);
}

Task GachaResultCard::Skip() {
  if (IsConvertedResult(*_result)) {
    ShowConverted();
    ShowScales();
  } else {
    ShowDrawn();
  }
  _animator->Play("Stay");
  ShowGlow(/*withSound=*/false);
  while (IsLoading()) co_await NextFrame();
  End();
}

void GachaResultCard::End() {
  _newItemMark->SetActive(_result->IsNew);
  _hasEnded = true;
}

void GachaResultCard::ShowDrawn() {
  if (static_cast<EnumItemType>(_result->ItemType) != EnumItemType::RIDER)
    return ShowItem(_result->ItemType, _result->ItemId, _result->Amount);
  auto person =
      MasterRiderCategory::Instance().Get(MasterRider::Instance().Find(_result->ItemId)->MasterRiderCategoryId);
  auto* rider = Templates::Create<RiderThumbnail>("UI/Thumbnail/Prefab/RiderThumbnail", _thumbnailBlock.get());
  rider->Set(_result->ItemId, person, {.isUnowned = true});
  rider->HideInfoBlock();
  ReplaceThumbnail(*rider);
  _newItemMark->SetActive(_result->IsNew);
}

void GachaResultCard::ShowConverted() {
  ShowItem(_result->ConvertedItemType, _result->ConvertedItemId, _result->ConvertedAmount);
}

void GachaResultCard::ShowItem(std::uint32_t type, const String& id, std::uint32_t amount) {
  auto* item = Templates::Create<ItemThumbnail>("UI/Thumbnail/Prefab/ItemThumbnail", _thumbnailBlock.get());
  item->Set(static_cast<EnumItemType>(type), id, amount, {.showsHoldings = _showsHoldings});
  ReplaceThumbnail(*item);
}

void GachaResultCard::ReplaceThumbnail(ThumbnailBase& thumbnail) {
  if (_thumbnail) _thumbnail->gameObject().Destroy();
  _thumbnail = &thumbnail;
  EnableLongPress(false);
}

void GachaResultCard::ShowScales() const {
  if (static_cast<EnumItemType>(_result->ItemType) != EnumItemType::RIDER || !_result->AddedScaleAmount) return;
  _scalesBlock->SetActive(true);
  _scaleThumbnail->Set(EnumItemType::RIDER_SCALE, _result->ItemId, 0,
                       {.showsHoldings = _showsHoldings, .showsRarity = false});
  _scalesAmount->text = Format("x{0}", _result->AddedScaleAmount);
}

std::uint32_t GachaResultCard::ShownRarity() const {
  if (IsConvertedResult(*_result))
    return RarityOfPrize(static_cast<EnumItemType>(_result->ConvertedItemType), _result->ConvertedItemId);
  return RarityOfPrize(static_cast<EnumItemType>(_result->ItemType), _result->ItemId);
}

void GachaResultCard::ShowGlow(bool withSound) const {
  if (ShowRarityGlow(*_effectBlock, ShownRarity()) && withSound) PlaySe(Se::SND_SYSTEM_GC_ORB_RARE);
}

}  // namespace velden
