// A memory stone's picture and story, with paging through the stones of its book that the player holds. Its template is
// UI/Party/Prefab/CharacterProfileMemoryStone.
#pragma once
#include "engine/ui/input/scroll_rect.h"
#include "engine/ui/text_element.h"
#include "frame/sprites/atlas_image.h"
#include "roster/profiles/profile_frame.h"
#include "roster/profiles/profile_pages.h"

namespace velden {

struct ItemInfo;
struct MasterItemMemoryStoneRecord;

class MemoryStoneProfileScreen : public ProfileFrame {
 public:
  void Init(const ProfilePages<ItemInfo>& pages);

 private:
  void ShowStone(const String& stoneId);
  Task LoadPicture(String path);
  void SetProfileText(const MasterItemMemoryStoneRecord& stone) const;
  void OnClickLeftButton() { TurnPage(-1); }
  void OnClickRightButton() { TurnPage(1); }
  void TurnPage(std::int32_t step);
  void OnReadStoryButtonClicked();
  void OnStoryCloseButtonClicked() const;
  void ShowStory(bool isShown) const;
  void OnBackButtonClicked() override;

  Part<AtlasImage> _illustImage{this, "_illustImage"};
  Part<GameObject> _storyBlock{this, "_blockStory"};
  Part<TextElement> _nameText{this, "_nameText"}, _storyText{this, "_storyText"};
  Part<Button> _readStoryButton{this, "_storyDispButton"}, _storyCloseButton{this, "_storyCloseButton"};
  Part<ScrollRect> _profileScroll{this, "_profileScroll"};
  List<Ref<ItemInfo>> _stones;
  StartedTask _loading;  // of the picture
};

}  // namespace velden
