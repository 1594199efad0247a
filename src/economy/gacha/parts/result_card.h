// A card of a gacha's result: the prize enters, and turns into what the servers have made of it. Its template is
// UI/Parts/Prefab/GachaResultCard.
#pragma once
#include "engine/motion/animator.h"
#include "engine/objects/templates.h"
#include "roster/thumbnails/item_thumbnail.h"

namespace velden {

struct CommonGachaDrawnItem;

// Puts the glow for five or four stars into `block`, or hides `block` for any other rarity. True: it glows.
bool ShowRarityGlow(GameObject& block, std::uint32_t rarity);

class GachaResultCard : public Component {
 public:
  // With `isSkipped` it shows its final state at once; else it waits for Reveal.
  void Set(const Ref<CommonGachaDrawnItem>& result, bool showsHoldings, bool isSkipped);
  bool IsLoading() const { return _thumbnail && _thumbnail->IsLoading(); }
  void Reveal();  // does nothing while it loads
  bool HasEnded() const { return _hasEnded; }
  void EnableLongPress(bool isOn) const;

 private:
  Task Enter();
  Task Convert();
  Task Skip();
  void End();
  Task PlayUntil(String state, float part);
  void ShowDrawn();
  void ShowConverted();
  void ShowItem(std::uint32_t type, const String& id, std::uint32_t amount);
  void ReplaceThumbnail(ThumbnailBase& thumbnail);
  void ShowScales() const;
  std::uint32_t ShownRarity() const;
  void ShowGlow(bool withSound) const;

  Part<Animator> _animator{this, "_animator"};
  Part<GameObject> _thumbnailBlock{this, "_blockThumb"}, _effectBlock{this, "_blockEffect"};
  Part<GameObject> _newItemMark{this, "_itemNewObj"}, _scalesBlock{this, "_icnPotentialThumb"};
  Part<ItemThumbnail> _scaleThumbnail{this, "_itemThumbnailController"};
  Part<TextElement> _scalesAmount{this, "_potentialNum"};

  Ref<CommonGachaDrawnItem> _result;
  Ptr<ThumbnailBase> _thumbnail;
  bool _showsHoldings = true, _hasEnded = true;
};

}  // namespace velden
