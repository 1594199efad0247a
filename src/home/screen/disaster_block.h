// The disaster event beside the home screen's quest button: its name, the plays left and the gauge of its points.
#pragma once
#include "engine/motion/animator.h"
#include "engine/objects/fields.h"
#include "engine/objects/game_object.h"
#include "engine/space/particle_system.h"
#include "engine/ui/image.h"
#include "engine/ui/input/button.h"
#include "engine/ui/text_element.h"
#include "frame/sprites/atlas_image.h"
#include "frame/sprites/latest_sprite.h"
#include "modes/disaster/disaster_band.h"

namespace velden {

struct RunningDisaster;
struct QuestNodeInfo;

class HomeDisasterBlock : public Component {
 public:
  static constexpr float GaugeWidthMax = 200;

  // On arrival it shows the points won since the last time.
  void ShowEvent(bool isArrival);
  void MakeRoomForBeginnerMissions(bool areShown);  // their button takes the block's usual place

  void Created() override;

 private:
  void SetBlockVisible(bool isShown);
  void ShowBackground(bool isBurning);
  void ShowPlays(const QuestNodeInfo& node);
  void ShowNextEvent();
  void OpenDisaster();

  void ShowRequestGauge(std::uint32_t newPoints);
  Task FillGauge();
  void ShowFinalGauge();
  void SetGauge(Image& bar, float value) const;
  void SetParticleAlpha(float alpha);
  void AnimateButton(const String& trigger);

  using Object = Part<GameObject>;
  using Text = Part<TextElement>;
  Object _disasterBlock{this, "_blockCertificate"}, _eventNameBlock{this, "_blockEventName"};
  Object _background{this, "_blockBg"}, _disasterRays{this, "_blockDodevoDidivaDisasterBg"};
  Object _disasterFire{this, "_eftDodevoDidivaDisasterBg"};  // fire and fog
  Object _gaugeBlock{this, "_blockGauge"}, _gaugeEffectBlock{this, "_blockGaugeEffect"};
  Object _playsBlock{this, "_blockPlays"};
  Text _descriptionText{this, "_dodevoDidivaDisasterDescriptionText"};  // in place of the plays
  Text _infoText{this, "_dodevoDidivaDisasterInfoText"};
  Text _infoNumText{this, "_dodevoDidivaDisasterInfoNumText"};
  Text _pointNumText{this, "_dodevoDidivaDisasterPointNumText"};
  Text _pointMinText{this, "_dodevoDidivaDisasterPointMinText"};
  Text _pointMaxText{this, "_dodevoDidivaDisasterPointMaxText"};
  Part<Button> _infoButton{this, "_dodevoDidivaDisasterInfoButton"};
  Part<Button> _infoChangeButton{this, "_dodevoDidivaDisasterInfoChangeButton"};
  Part<Button> _gaugeButton{this, "_dodevoDidivaDisasterGaugeBtn"};
  Part<AtlasImage> _disasterButtonPicture{this, "_questDodevoDidivaDisasterAtlas"};
  Part<AtlasImage> _pointIcon{this, "_subjugationRequestAtlas"}, _rewardAtlas{this, "_rewardAtlas"};
  Part<Image> _gaugeBar{this, "_subjugationGaugeBarTrans"};
  Part<Image> _subjugationGaugeUnderBar{this, "_subjugationGaugeUnderBarTrans"};
  Part<ParticleSystem> _gaugeParticle{this, "_gaugeParticle"}, _gaugeParticleSmall{this, "_gaugeParticleSmall"};
  Part<Animator> _gaugeButtonAnimator{this, "_gaugeButtonAnim"};

  LatestSprite _pointSprite, _rewardSprite;
  int _eventIndex = 0;
  Ref<RunningDisaster> _event;  // that is shown
  DisasterBand _band;
  StartedTask _gaugeFilling;
};

}  // namespace velden
