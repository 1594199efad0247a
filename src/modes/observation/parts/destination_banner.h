// A destination of observation teams, with its team and what that is doing. It counts down by itself, but shows a
// return only when it is told so. Its template is UI/Parts/Prefab/ObservationBanner.
#pragma once
#include "api/observation/observation_calls.h"
#include "engine/motion/animator.h"
#include "engine/ui/input/button.h"
#include "frame/sprites/latest_sprite.h"
#include "roster/thumbnails/tag_thumbnail.h"

namespace velden {

class ObservationTeam;
struct ObservationMember;

class DestinationBanner : public Component {
 public:
  enum class BannerType { IN_LIST, HEADING };  // in the list, with its team; as the heading of its screen
  using ClickedCallback = Action<DestinationBanner&>;
  int TeamIndex = 0;

  void Setup(int teamIndex, BannerType bannerType);
  void ChangeState(EnumObservationState newState);
  void SetTag(int memberIndex, const Ref<ObservationMember>& tag) const;
  void SetCallback(ClickedCallback callback) { _callback = std::move(callback); }
  void SetVisible(bool isVisible) { gameObject().SetActive(isVisible); }
  TagThumbnail* GetThumbnail(int index) const;  // null: there is no such slot

  void Created() override;
  void Update() override;

 private:
  void UpdateTimeLeft() const;

  Part<AtlasImage> _background{this, "_bgImage"};
  Part<TextElement> _fieldText{this, "_fieldText"}, _rewardAmountText{this, "_distanceText"};
  Part<GameObject> _requiredTimeLabel{this, "_requiredTimeLabel"}, _remainTimeLabel{this, "_remainTimeLabel"};
  Part<TextElement> _requiredTimeText{this, "_requiredTimeText"}, _remainingTimeText{this, "_remainTimeText"};
  PartList<TagThumbnail> _thumbnails{this, "_thumbnailList"};
  Part<GameObject> _returnedBadge{this, "BlockAlreadyReturned"}, _notSentBadge{this, "BlockDispatchable"};
  Part<GameObject> _awayBadge{this, "BlockNowDispatch"}, _awayFrame{this, "LineDispatched"};
  Part<GameObject> _exclamationMark{this, "NewBadge"}, _lockMark{this, "BlockLocked"};
  Part<TextElement> _lockText{this, "_lockText"};
  Part<Animator> _bannerAnimator{this, "BlockTagThumbnail"};
  Part<Button> _button{this, "_button"};

  ClickedCallback _callback;
  BannerType _bannerType = BannerType::IN_LIST;
  EnumObservationState _currentState{};
  Ref<ObservationTeam> _team;
  LatestSprite _picture;
};

}  // namespace velden
