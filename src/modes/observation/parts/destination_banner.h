// A place that observation teams go to, with its team and what that is doing. It turns to "returned" only when it is
// told so, but counts down by itself. Its template is UI/Parts/Prefab/ObservationBanner.
#pragma once
#include "api/observation/observation_calls.h"
#include "engine/motion/animator.h"
#include "engine/ui/input/button.h"
#include "frame/sprites/latest_sprite.h"
#include "roster/thumbnails/tag_thumbnail.h"

namespace velden {

class ObservationTeam;
struct ObservationMember;

// Formerly UIParts049Controller.
class ObservationBanner : public Component {
 public:
  enum class BannerType { NORMAL, TITLE };  // in the list, with its team; as the heading of its screen
  using ClickedCallback = Action<ObservationBanner&>;
  int TeamIndex = 0;

  void Setup(int teamIndex, BannerType bannerType);
  void ChangeState(EnumObservationState newState);
  void SetTag(int memberIndex, const Ref<ObservationMember>& tag) const;
  void SetCallback(ClickedCallback callback) { _callback = std::move(callback); }
  void SetVisible(bool isVisible) { gameObject().SetActive(isVisible); }
  TagThumbnailController* GetThumbnail(int index) const;  // null: there is no such slot

  void Created() override;
  void Update() override;

 private:
  void UpdateTimeLeft() const;

  Layout<AtlasImage> _bgImage{this, "_bgImage"};
  Layout<TextElement> _fieldText{this, "_fieldText"}, _distanceText{this, "_distanceText"};
  Layout<GameObject> _requiredTimeLabel{this, "_requiredTimeLabel"}, _remainTimeLabel{this, "_remainTimeLabel"};
  Layout<TextElement> _requiredTimeText{this, "_requiredTimeText"}, _remainTimeText{this, "_remainTimeText"};
  Layouts<TagThumbnailController> _thumbnailList{this, "_thumbnailList"};
  Layout<GameObject> _observeEndedBadge{this, "BlockAlreadyReturned"}, _enableObserveBadge{this, "BlockDispatchable"};
  Layout<GameObject> _observingBadge{this, "BlockNowDispatch"}, _observingFrame{this, "LineDispatched"};
  Layout<GameObject> _exclamationMark{this, "NewBadge"}, _lockMark{this, "BlockLocked"};
  Layout<TextElement> _lockText{this, "_lockText"};
  Layout<Animator> _bannerAnim{this, "BlockTagThumbnail"};
  Layout<Button> _button{this, "_button"};

  ClickedCallback _callback;
  BannerType _bannerType = BannerType::NORMAL;
  EnumObservationState _currentState{};
  Ref<ObservationTeam> _team;
  LatestSprite _field;
};

}  // namespace velden
