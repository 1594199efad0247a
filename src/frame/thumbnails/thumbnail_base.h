// The small pictures of riders, tavrins, eggs, items, accessories, emblems and tags.
#pragma once
#include "engine/ui/text_element.h"
#include "frame/input/long_press.h"
#include "frame/screens/screen_controller.h"
#include "frame/sprites/atlas_image.h"

namespace velden {

// A derived thumbnail remembers what it has been told to show and calls RequestLoad, which hides it. In the next frame,
// BeginLoad is called and starts a task:
//
//   void BeginLoad() override { StartLoading(Load()); }
//
// The task loads with `lifeSpan`, fills the parts, calls OfferDetails and finally FinishLoading, which shows the
// thumbnail. If it is cut off, because a list reuses the thumbnail or switches it off, it begins again.
class ThumbnailBase : public Component {
 public:
  VELDEN_ENUM_IN(UPDATE_STATE, STATE_NONE, STATE_LOAD, STATE_SHOWN)
  std::uint64_t lifeSpan = 1;  // LifeSpan::UNTIL_FOLDER_CHANGES
  bool IsFocused = false;

  // The background, by what is shown.
  void ShowBg() const;
  void HideBg() const;
  void SetRarityBg(std::uint32_t rarity) const;
  void SetBgWithoutRarity() const;
  void SetBlankBg() const;
  void SetUnknownBg() const;  // not obtained yet
  void SetTavrinBg() const;

  void ShowRarityIcon() const;
  void HideRarityIcon() const;
  void SetRarityIcon(std::uint32_t rarityId, const String& rarityText) const;

  // Up to two texts on the picture: the main info, such as a level, and the sub info.
  void ShowInfoBlock() const;
  void HideInfoBlock() const;
  void SetMainInfo(bool isShown, const String& text) const;
  void SetSubInfo(bool isShown, const String& text) const;
  void SetMainInfoColor(Color color) const;
  virtual void ShowOrderMark(bool isActive) = 0;
  virtual void ShowPassMark(bool isActive) = 0;

  void SetFocus(bool focus, bool isOneOfSeveral);  // a frame if it is chosen; `isOneOfSeveral`: another frame
  void SetDisabled(bool isDisabled);
  void Show() const;
  void Hide() const;
  Ptr<GameObject> GetOwnerObject() const { return &gameObject(); }

  bool IsLoading() const { return _updateState == UPDATE_STATE::STATE_LOAD || _isLoading; }
  void ResetLoading();

  // The details open after a hold, when its animation has played, or by a tap. These flags take effect with the next
  // OfferDetails.
  void SetHasNoDetails(bool hasNoDetails) { _hasNoDetails = hasNoDetails; }
  void SetMayOpenByTap(bool mayOpen) { _mayOpenByTap = mayOpen; }
  void SetMayOpenByHold(bool mayOpen) { _mayOpenByHold = mayOpen; }
  void OfferDetails();
  void OfferOnlyDetails();  // what a press did before is forgotten
  void AnimatePresses();    // without opening anything; OfferDetails does this too
  Ptr<LongPressButton> GetButton() const { return _longPressButton ? &*_longPressButton : nullptr; }
  void ClearPressListeners() const;
  void EnableLongPress(bool isEnabled) const;

  void Enabled() override;
  void Disabled() override;
  void Update() override;

 protected:
  virtual void BeginLoad() = 0;
  virtual void OpenDetailModal() {}
  // Only one view of details can be open. Null: one is open already, or the template is missing.
  GameObject* CreateDetailView(const String& path, std::int32_t openSe) const;
  void RequestLoad();
  void StartLoading(Task task);
  void FinishLoading();

  UPDATE_STATE _updateState = UPDATE_STATE::STATE_NONE;
  bool _isLoading = false;
  OptionalPart<LongPressButton> _longPressButton{this, "_longPressButton"};
  OptionalPart<AtlasImage> _background{this, "_bg"};
  OptionalPart<GameObject> _selectedMark{this, "_selectedObj"};
  OptionalPart<GameObject> _multiSelectedMark{this, "_multiTapObj"};
  OptionalPart<GameObject> _rarityBlock{this, "_blockRarity"};
  OptionalPart<AtlasImage> _rarityIcon{this, "_rarityIcon"};
  OptionalPart<TextElement> _rarityText{this, "_rarityText"};
  OptionalPart<GameObject> _infoBlock{this, "_blockInfo"};
  OptionalPart<TextElement> _mainInfoText{this, "_mainInfoText"};  // its parent is the frame around it
  OptionalPart<TextElement> _subInfoText{this, "_subInfoText"};
  bool _hasNoDetails = false, _mayOpenByTap = false, _mayOpenByHold = true;

 private:
  void SetBg(const String& spriteName) const;
  static void SetInfo(const OptionalPart<TextElement>& info, bool isShown, const String& text);
  StartedTask _load;
  Action<> _openByHold;
  bool _isDisabled = false;
};

}  // namespace velden
