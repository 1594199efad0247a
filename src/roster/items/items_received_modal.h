// The window that lists what the player has just received.
#pragma once
#include "frame/screens/modal.h"
#include "roster/thumbnails/any_thumbnail.h"
#include "state/economy/rewards.h"

namespace velden {

// One item with its name and description.
class ItemDetailRow : public Component {
 public:
  void Set(const CommonAllItem& item) { Set(static_cast<EnumItemType>(item.ItemType), item.ItemId, item.Amount); }
  void Set(EnumItemType itemType, const String& itemId, std::uint32_t itemAmount);
  void SetName(const String& text) const;
  void SetDescription(const String& text) const;
  void Show() const;
  void Hide() const;
  void Created() override { Hide(); }

 private:
  OptionalPart<TextElement> _nameText{this, "_nameText"}, _descriptionText{this, "_descriptionText"};
  Part<AnyThumbnail> _anyThumbnail{this, "_allThumbnailCtrl"};
};

class ItemsReceivedModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Buildup/Prefab/ItemGetModal";
  enum class MODAL_TYPE { BUILDUP, GAME_MISSION };  // each opens with its own sound

  // Its button says whether more follows.
  void Open(const List<Ref<CommonAllItem>>& itemList, bool moreFollows, MODAL_TYPE type);
  void SetMessage(const String& message) const { _messageText->text = message; }
  void ShowOverflowNote(bool isShown) const { _overflowNote->SetActive(isShown); }

 private:
  Part<TextElement> _messageText{this, "_messageText"};
  Template<ItemDetailRow> _itemTemplate{this, "_itemPrefab"};
  Part<GameObject> _list{this, "_list"}, _content{this, "_contentObj"}, _overflowNote{this, "_overflowNote"};
};

struct ReceivedOptions {
  bool moreFollows = false;
  ItemsReceivedModal::MODAL_TYPE type = ItemsReceivedModal::MODAL_TYPE::GAME_MISSION;
  String message = {};     // without one, it says only that items came
  bool overflows = false;  // some had no room, and went to the present box
};

// Ends when the player has closed the window, or at once if there is nothing to show.
Task ShowReceived(Rewards rewards, ReceivedOptions options = {});

}  // namespace velden
