#include "roster/profiles/memory_stone_profile_screen.h"

#include "basics/id.h"
#include "engine/objects/templates.h"
#include "frame/screens/open_list.h"
#include "master/items/memory_stones.h"
#include "sound/se.h"
#include "state/economy/item_info.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(MemoryStoneProfileScreen, "CharacterProfileMemoryStoneController")

void MemoryStoneProfileScreen::Init(const ProfilePages<ItemInfo>& pages) {
  _stones = pages.entries;
  _index = pages.index;
  OnProfileTurned = pages.onTurned;
  ShowStone(_stones[_index]->ItemId);
  _storyBlock->SetActive(false);
  OpenFrame();

  SetPagingInteractable(_stones.Count() > 1);
  OnClick(_leftButton, &MemoryStoneProfileScreen::OnClickLeftButton);
  OnClick(_rightButton, &MemoryStoneProfileScreen::OnClickRightButton);
  OnClick(_readStoryButton, &MemoryStoneProfileScreen::OnReadStoryButtonClicked);
  OnClick(_storyCloseButton, [this] { OnStoryCloseButtonClicked(); });
  OpenList::EntryOf(*_storyBlock).back = [this] { OnStoryCloseButtonClicked(); };
}

void MemoryStoneProfileScreen::ShowStone(const String& stoneId) {
  auto stone = MasterItemMemoryStone::Instance().Find(stoneId);
  if (!stone) return;
  _nameText->text = stone->DisplayName;
  _illustImage->gameObject().SetActive(false);
  if (IsId(stone->IllustPath)) _loading = StartTask(LoadPicture(stone->IllustPath));
  SetProfileText(*stone);
}

Task MemoryStoneProfileScreen::LoadPicture(String path) {
  auto picture = co_await ResourceLoading::LoadSprite(path);
  _illustImage->sprite = picture;
  _illustImage->gameObject().SetActive(picture != nullptr);
}

void MemoryStoneProfileScreen::SetProfileText(const MasterItemMemoryStoneRecord& stone) const {
  const String& storyId = stone.MasterMemoryStoneStoryId;
  auto story = IsId(storyId) ? MasterItemMemoryStoneStory::Instance().Get(storyId) : nullptr;
  _readStoryButton->gameObject().SetActive(story != nullptr);
  if (story) _storyText->text = story->StoryString;
}

void MemoryStoneProfileScreen::TurnPage(std::int32_t step) {
  if (!_loading.IsOver()) return;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  StepIndex(step, _stones.Count());
  ShowStone(_stones[_index]->ItemId);
  if (OnProfileTurned) OnProfileTurned(_index);
}

void MemoryStoneProfileScreen::OnReadStoryButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  PlaySe(Se::SND_SYSTEM_WINDOW_OPEN);
  ShowStory(true);
  _profileScroll->SetVerticalNormalizedPosition(1);
}

void MemoryStoneProfileScreen::OnStoryCloseButtonClicked() const {
  PlaySe(Se::SND_SYSTEM_CANCEL);
  ShowStory(false);
}

void MemoryStoneProfileScreen::ShowStory(bool isShown) const {
  ShowWaysBack(!isShown);
  _pageButtons->SetActive(!isShown);
  _readStoryButton->gameObject().SetActive(!isShown);
  _storyBlock->SetActive(isShown);
}

void MemoryStoneProfileScreen::OnBackButtonClicked() {
  if (_loading.IsOver()) CloseFrame();
}

}  // namespace velden
