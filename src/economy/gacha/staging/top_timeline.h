// Introduces the current banner's pick-up riders, inside the banner: each in turn shows a skill in a small film, beside
// a card. Its template, UI/Gacha/Prefab/GachaTopTimeLine, is made by art/gacha.
#pragma once
#include "economy/gacha/staging/showcase.h"
#include "engine/motion/timeline_player.h"
#include "engine/ui/image.h"
#include "engine/ui/text_element.h"

namespace velden {

class RenderTarget;
struct MasterRiderCategoryRecord;

class GachaTopTimeLineController : public Component {
 public:
  static constexpr double PLAY_TIME_OFFSET = 10;  // seconds from the end of a load until it begins by itself
  static constexpr int PICKUP_RIDER_MAX = 3;

  std::int32_t _count() const { return _index; }  // of the rider on show

  Task ReloadPickupData();  // the caller stops the load before, if that still runs

  void PlayTimeline(bool isStart);  // the rider on show, with or without the lead-in
  void NextTimeLine();
  void StopTimeLine();  // until the next load has ended
  void HideRiderModel() const;
  void SetBannerImage(const Ref<Sprite>& sprite) { _banner->sprite = sprite; }
  bool IsEndOrStopTimeline() const { return _updateState >= TYPE_STOP; }

  void Created() override;
  void Update() override;
  void Destroyed() override;

 private:
  enum class UpdateType { TYPE_INIT, TYPE_WAIT, TYPE_START, TYPE_PLAY, TYPE_STOP, TYPE_STOPPED };
  using enum UpdateType;

  struct PickupRiderData {
    Ref<MasterRiderRecord> rider;
    Ref<MasterRiderCategoryRecord> category;
    RiderShowcase showcase;
    Ptr<GameObject> imgChara;
    Ref<Sprite> AttrImage, RoleImage;
  };

  Task LoadPickupData();
  Task LoadRider(Ref<PickupRiderData> data);
  void DestroyPickupData();

  bool UpdateGachaIntro();  // sets up the rider on show; false: there is none to show
  void FilmSkill(const PickupRiderData& data);
  void FillCard(const PickupRiderData& data);
  void DestroySkill();
  void UpdatePlay();
  void Rewind() const;

  Layout<TimelinePlayer> _gachaTopTimeLinePrefab{this, "_gachaTopTimeLinePrefab"};
  Layout<GameObject> _safeAreaPanel{this, "_safeAreaPanel"}, _blockImgChara{this, "_blockImgChara"};
  Layout<RawImage> _rawImage{this, "_rawImage"};
  Layout<Image> _banner{this, "_banner"};
  Layout<Image> _riderAttrIcon{this, "_riderAttrIcon"}, _riderRollIcon{this, "_riderRollIcon"};
  Layout<TextElement> _riderAttrText{this, "_riderAttrText"}, _riderRollText{this, "_riderRollText"};
  Layout<TextElement> _nameText{this, "_nameText"}, _saleText{this, "_saleText"};
  Layout<TextElement> _voiceActorNameText{this, "_voiceActorNameText"};

  std::vector<Ref<PickupRiderData>> _pickupRiderData;
  std::int32_t _index = 0;
  Ptr<TimelineCreateInfo> _timelineCreateInfo;  // the skill of the rider on show
  Ptr<GameObject> _studio;                      // where it is played
  std::shared_ptr<RenderTarget> _film;
  double _loopFrame = 0, _loopEndFrame = 0;  // one rider's section of the timeline
  double _playTime = 0;
  std::int64_t _forwardMemory = 0;
  UpdateType _updateState = TYPE_INIT;
  bool _isResourceLoadEnd = false;
  bool _isTimelinePlay = false;   // the skill is waiting for its cue
  bool _isCheckTimeline = false;  // it is playing
};

}  // namespace velden
