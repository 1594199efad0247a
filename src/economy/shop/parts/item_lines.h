// Items side by side under a title, and the label that marks orbs as paid or free.
#pragma once
#include "engine/ui/text_element.h"
#include "roster/thumbnails/any_thumbnail.h"

namespace velden {

struct CommonAllItem;
struct ItemBoxSection;
struct ItemSetRecord;
struct ShopContent;

class OrbChargeLabel : public Component {
 public:
  void Set(bool isPaid, const String& text) const;

 private:
  Part<GameObject> _paidMark{this, "_chargeObject"}, _freeMark{this, "_noChargeObject"};
  Part<TextElement> _text{this, "_txt"};
};

// It reuses its thumbnails.
class ItemLine : public Component {
 public:
  void LabelOrbs(bool labelsOrbs) { _labelsOrbs = labelsOrbs; }  // from the next fill on
  void Set(const ItemBoxSection& itemBox);
  void Set(const List<Ref<ItemSetRecord>>& presents);
  // What `amount` purchases bring. A null title leaves the old one.
  void Set(const List<Ref<ShopContent>>& itemList, std::uint32_t amount, const String& titleText, bool isFullyGrown);

 private:
  void ShowThumbnails(int count);
  void Fill(int index, EnumItemType itemType, const String& itemId, std::uint32_t itemAmount, bool isFullyGrown) const;

  OptionalPart<TextElement> _titleText{this, "_titleText"};
  Part<GameObject> _content{this, "_contentObj"};
  Template<AnyThumbnail> _thumbnailTemplate{this, "_childPrefab"};
  List<Ptr<AnyThumbnail>> _thumbnails = List<Ptr<AnyThumbnail>>::Empty();
  bool _labelsOrbs = false;
};

// An item with its name, and its rarity if it belongs to a tavrin. Its template is UI/Parts/Prefab/ItemRarityLine; no
// screen shows it yet.
class ItemRarityLine : public Component {
 public:
  void Set(const ShopContent& itemData) const;

 private:
  Part<AnyThumbnail> _anyThumbnail{this, "_allThumbnailController"};
  Part<TextElement> _nameText{this, "_textName"}, _amountText{this, "_textNum"};
};

// One player level of a level-up pack.
class LevelUpRewardRow : public Component {
 public:
  struct Marks {
    bool isBought = false;  // if false, the others don't show
    bool isReceivable = false, isReceived = false;
  };
  void Set(std::uint32_t level, const Array<Ref<CommonAllItem>>& itemArray, Marks marks);

 private:
  Part<TextElement> _itemName{this, "_itemName"};
  Part<GameObject> _receivableMark{this, "_getGuideObj"}, _receivedMark{this, "_receivedObj"};
  Part<GameObject> _content{this, "_contentObj"};
  Template<AnyThumbnail> _thumbnailTemplate{this, "_childPrefab"};
  std::vector<Ptr<AnyThumbnail>> _thumbnails;
};

}  // namespace velden
