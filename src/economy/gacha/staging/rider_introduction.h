// Introduces the current banner's pick-up riders, inside the banner. Each in turn shows a skill in a small film, next
// to a card. Its template, UI/Gacha/Prefab/GachaTopTimeLine, is made by art/gacha.
#pragma once
#include "economy/gacha/staging/showcase.h"
#include "engine/motion/timeline_player.h"
#include "engine/ui/image.h"
#include "engine/ui/text_element.h"

namespace velden {

class RenderTarget;
struct MasterRiderCategoryRecord;

class GachaRiderIntroduction : public Component {
 public:
  static constexpr float SecondsUntilStart = 10;  // after the riders have loaded
  static constexpr float SecondsUntilReload = 4;  // after a window that interrupted the load has closed
  static constexpr int PickupRiderMax = 3;

  std::int32_t ShownRiderIndex() const { return _index; }

  void Introduce(const Ref<Sprite>& banner);  // loads the riders of the current banner, and begins by itself
  void SkipToNext();                          // for a tap; does nothing while they load
  void BreakOffLoad();                        // if they are still loading
  // For the end of a window or a drag: restarts an interrupted load, and shows a hidden rider again.
  void Resume(float reloadDelay = SecondsUntilReload);
  void StopTimeLine();
  bool IsLoading() const { return !_load.IsOver(); }
  bool HasShownAll() const { return _isOver; }

  void Created() override;
  void Destroyed() override;

 private:
  struct IntroducedRider {
    Ref<MasterRiderRecord> rider;
    Ref<MasterRiderCategoryRecord> person;
    RiderShowcase showcase;
    Ptr<GameObject> illustration;
    Ref<Sprite> attributeIcon, roleIcon;
  };

  void Start(Task show);  // replaces the running one
  Task BeginByItself();
  Task Reload(float delay);
  Task ShowNext();
  Task PlayTimeline(bool withLeadIn);
  Task PlaySkill();

  Task LoadRiders();
  Task LoadRider(Ref<IntroducedRider> introduced);
  void DestroyRiders();

  bool IntroduceRider();  // sets up the rider on show; false: there is none to show
  void FilmSkill(const IntroducedRider& introduced);
  void FillCard(const IntroducedRider& introduced);
  void DestroySkill();
  void HideRiderModel() const;
  void Rewind() const;

  Part<TimelinePlayer> _timeline{this, "_gachaTopTimeLinePrefab"};
  Part<GameObject> _safeAreaPanel{this, "_safeAreaPanel"}, _illustrationParent{this, "_blockImgChara"};
  Part<RawImage> _rawImage{this, "_rawImage"};
  Part<Image> _banner{this, "_banner"};
  Part<Image> _riderAttributeIcon{this, "_riderAttrIcon"}, _riderRoleIcon{this, "_riderRollIcon"};
  Part<TextElement> _riderAttributeText{this, "_riderAttrText"}, _riderRoleText{this, "_riderRollText"};
  Part<TextElement> _nameText{this, "_nameText"}, _saleText{this, "_saleText"};
  Part<TextElement> _voiceActorNameText{this, "_voiceActorNameText"};

  std::vector<Ref<IntroducedRider>> _riders;
  std::int32_t _index = 0;
  Ptr<StagedAction> _skill;  // the skill of the rider on show
  Ptr<GameObject> _studio;   // where it is performed
  std::shared_ptr<RenderTarget> _film;
  double _sectionStart = 0, _sectionEnd = 0;  // one rider's section of the timeline
  std::int64_t _memoryBefore = 0;
  StartedTask _show, _load;
  bool _isLoaded = false, _isOver = false;
};

}  // namespace velden
