#include "roster/profiles/memory_stone_profile.h"

#include "basics/id.h"
#include "engine/objects/templates.h"
#include "frame/screens/open_list.h"
#include "master/items/memory_stones.h"
#include "sound/se.h"
#include "state/economy/item_info.h"
#include "state/items_state.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(CharacterProfileMemoryStoneController)

void CharacterProfileMemoryStoneController::Init(const Ref<ItemInfo>& info, const Action<std::int32_t>& sideCallBack) {
  const auto& held = VeldenManager::state->items->memoryStoneListBook;
  _index = held.FindIndex([&](auto& stone) { return stone->Type == info->Type && stone->MstId == info->MstId; });
  OnSideButtonCallback = sideCallBack;
  ShowStone(info->MstId);
  _blockStory->SetActive(false);
  OpenFrame();

  SetPagingInteractable(held.Count() > 1);
  OnClick(_leftButton, &CharacterProfileMemoryStoneController::OnClickLeftButton);
  OnClick(_rightButton, &CharacterProfileMemoryStoneController::OnClickRightButton);
  OnClick(_storyDispButton, &CharacterProfileMemoryStoneController::OnStoryDispButtonClicked);
  OnClick(_storyCloseButton, [this] { OnStoryCloseButtonClicked(); });
  OpenList::Of(*_blockStory).way = [this] { OnStoryCloseButtonClicked(); };
}

void CharacterProfileMemoryStoneController::ShowStone(const String& stoneId) {
  auto stone = MasterItemMemoryStone::Instance().Find(stoneId);
  if (!stone) return;
  _nameText->text = stone->DisplayName;
  _illustImage->gameObject().SetActive(false);
  if (IsId(stone->IllustPath)) _loading = StartTask(SetIllust(stone->IllustPath));
  SetProfileText(*stone);
}

Task CharacterProfileMemoryStoneController::SetIllust(String path) {
  auto picture = co_await ResourceLoading::LoadSprite(path);
  _illustImage->sprite = picture;
  _illustImage->gameObject().SetActive(picture != nullptr);
}

void CharacterProfileMemoryStoneController::SetProfileText(const MasterItemMemoryStoneRecord& stone) const {
  const String& storyId = stone.MasterMemoryStoneStoryId;
  auto story = IsId(storyId) ? MasterItemMemoryStoneStory::Instance().Get(storyId) : nullptr;
  _storyDispButton->gameObject().SetActive(story != nullptr);
  if (story) _storyText->text = story->StoryString;
}

void CharacterProfileMemoryStoneController::TurnPage(std::int32_t step) {
  if (!_loading.IsOver()) return;
  const auto& held = VeldenManager::state->items->memoryStoneListBook;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  StepIndex(step, held.Count());
  ShowStone(held[_index]->MstId);
  if (OnSideButtonCallback) OnSideButtonCallback(_index);
}

void CharacterProfileMemoryStoneController::OnStoryDispButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  PlaySe(Se::SND_SYSTEM_WINDOW_OPEN);
  ShowStory(true);
  _profileScroll->SetVerticalNormalizedPosition(1);
}

void CharacterProfileMemoryStoneController::OnStoryCloseButtonClicked() const {
  PlaySe(Se::SND_SYSTEM_CANCEL);
  ShowStory(false);
}

void CharacterProfileMemoryStoneController::ShowStory(bool isShown) const {
  ShowWaysBack(!isShown);
  _charaChangeBtnBlock->SetActive(!isShown);
  _storyDispButton->gameObject().SetActive(!isShown);
  _blockStory->SetActive(isShown);
}

void CharacterProfileMemoryStoneController::OnBackButtonClicked() {
  if (_loading.IsOver()) CloseFrame();
}

}  // namespace velden
