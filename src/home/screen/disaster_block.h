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
  void MakeRoomForBeginnerMissions(bool areShown);  // whose button takes the block's usual place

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
  Object _disasterBlock{this, "_blockCertificate"}, _blockEventName{this, "_blockEventName"};
  Object _blockBg{this, "_blockBg"}, _disasterRays{this, "_blockDodevoDidivaDisasterBg"};
  Object _disasterFire{this, "_eftDodevoDidivaDisasterBg"};  // fire and fog
  Object _blockGauge{this, "_blockGauge"}, _blockGaugeEffect{this, "_blockGaugeEffect"};
  Object _blockPlays{this, "_blockPlays"};
  Object _dodevoDidivaDisasterDescriptionText{this, "_dodevoDidivaDisasterDescriptionText"};
  Text _dodevoDidivaDisasterInfoText{this, "_dodevoDidivaDisasterInfoText"};
  Text _dodevoDidivaDisasterInfoNumText{this, "_dodevoDidivaDisasterInfoNumText"};
  Text _dodevoDidivaDisasterPointNumText{this, "_dodevoDidivaDisasterPointNumText"};
  Text _dodevoDidivaDisasterPointMinText{this, "_dodevoDidivaDisasterPointMinText"};
  Text _dodevoDidivaDisasterPointMaxText{this, "_dodevoDidivaDisasterPointMaxText"};
  Part<Button> _dodevoDidivaDisasterInfoButton{this, "_dodevoDidivaDisasterInfoButton"};
  Part<Button> _dodevoDidivaDisasterInfoChangeButton{this, "_dodevoDidivaDisasterInfoChangeButton"};
  Part<Button> _dodevoDidivaDisasterGaugeBtn{this, "_dodevoDidivaDisasterGaugeBtn"};
  Part<AtlasImage> _disasterButtonPicture{this, "_questDodevoDidivaDisasterAtlas"};
  Part<AtlasImage> _pointIcon{this, "_subjugationRequestAtlas"}, _rewardAtlas{this, "_rewardAtlas"};
  Part<Image> _gaugeBar{this, "_subjugationGaugeBarTrans"};
  Part<Image> _subjugationGaugeUnderBar{this, "_subjugationGaugeUnderBarTrans"};
  Part<ParticleSystem> _gaugeParticle{this, "_gaugeParticle"}, _gaugeParticleSmall{this, "_gaugeParticleSmall"};
  Part<Animator> _gaugeButtonAnim{this, "_gaugeButtonAnim"};

  LatestSprite _pointSprite, _rewardSprite;
  int _eventIndex = 0;
  Ref<RunningDisaster> _event;  // that is shown
  DisasterBand _band;
  StartedTask _gaugeFilling;
};

}  // namespace velden
