// Presents the results of a draw, then goes on to the scene "GachaResult". art/gacha makes its template and timelines.
//
// The "all" timeline plays two sets. The first is the opening: the omen ("Tap", a bell that the player rings), the
// stars that answer ("Dish") and sometimes the premium dawn. The second is played once for each rider: a star lands
// ("Kanpai"), a new rider of five stars shows a skill ("Riderwaza"), and the card tells name and stars.
#pragma once
#include <array>

#include "economy/gacha/staging/showcase.h"
#include "engine/motion/timeline_player.h"
#include "engine/space/mesh_renderer.h"
#include "engine/ui/input/button.h"
#include "engine/ui/text_element.h"
#include "frame/popups/loading_holds.h"

namespace velden {

class StreamPlayer;
class RiderMotionPlayer;
struct Sprite;

class GachaPresentation : public Component {
 public:
  static constexpr auto PREFAB = "UI/Gacha/Prefab/GachaPerformanceTimelineController";
  static constexpr int PerformanceRiderMax = 10;  // further ones appear only on the result screen
  enum class PresentationLevel : std::uint32_t { TYPE_NONE, TYPE_LOW, TYPE_MIDDLE, TYPE_HIGH, TYPE_MAX };
  VELDEN_ENUM_IN(SkipType, TYPE_NONE, TYPE_TAP, TYPE_STARS, TYPE_LANDING, TYPE_SKILL, TYPE_RESULT, TYPE_NEXT,
                 TYPE_PREMIUM, TYPE_MAX)

  static void GoToResult(Component& from);

  void Created() override;
  void FirstFrame() override;
  void Update() override;
  void Destroyed() override;

 private:
  enum class STATE_TYPE {
    STATE_NONE,
    STATE_LOAD,
    STATE_FIRST_SET,
    STATE_TAP_LOOP,
    STATE_SECOND_SET,
    STATE_SECOND_CHECK
  };
  using enum STATE_TYPE;

  struct PresentedRider {
    Ref<MasterRiderRecord> Rider;
    std::uint32_t Rarity = 0;
    PresentationLevel Level{};  // for the landing and the card
    HiddenRider CardModel;
    Ptr<RiderMotionPlayer> Motions;
    RiderShowcase Showcase;
    Ptr<StagedAction> SkillTimeline;  // null: no showcase
    Ptr<GameObject> RiderImage;       // the cut-in, and the home city, of five stars
    Ref<Sprite> CityImage;
    bool IsMotionDue = true;  // the card's motion is still to come
    bool HasMotionEnded = false;

    void Rest() const;  // on the card he stands friendly; in WAIT he looks ready to fight
    void Destroy();
  };

  // ---- presentation.cpp: states, taps and skips
  void ChangeState(STATE_TYPE state);
  void UpdateTapLoop();
  void UpdateSecondCheck();
  bool IsCardOver() const;
  void OnWindowTap() { _hasTapped = true; }
  void SkipIfAsked(SkipType type);
  void Skip(SkipType type);
  void RingBell();
  void SkipCardEntrance();
  void SkipAll();
  void End();
  double& TimeAfterSkip(SkipType type) { return _timesAfterSkip.at(static_cast<std::size_t>(type)); }
  PresentedRider& CurrentEntry() { return *_entries.at(_entryIndex); }  // the rider who is being presented

  // ---- presentation_loading.cpp
  Task LoadResource();
  Task LoadStage();
  Task LoadSounds();
  Task LoadEntry(Ref<PresentedRider> entry, bool isNew);
  Task LoadMotions(Ref<PresentedRider> entry);
  Task LoadCardPictures(Ref<PresentedRider> entry);
  void ChooseOpening(float effectScore);

  // ---- presentation_sets.cpp: fits the timelines to the draw
  void PlaceSecondSet();
  void FitFirstSet();
  void FitSecondSet();
  void FitSkill();
  void FitCard();
  void SetSkip(const TimelinePlayer& set, const TimelineClip& clip, SkipType type, double target);

  // ---- presentation_rider.cpp: what the second set calls
  void PlaySkill();
  void HoldOrEndSkill();
  void EndSkill();
  void SkipToCard();
  void PlayCard();
  Task PlayCardMotion();
  Task DelayVoice();
  void HoldCard();
  void PlayRarityJingle();
  void PlayGachaSound(std::int32_t soundNumber);

  Part<TimelinePlayer> _gachaAllPlayableDirector{this, "_gachaAllPlayableDirector"};
  Part<TimelinePlayer> _gachaFirstPlayableDirector{this, "_gachaFirstPlayableDirector"};
  Part<TimelinePlayer> _gachaSecondPlayableDirector{this, "_gachaSecondPlayableDirector"};
  // The sequences, and the cards' names: low, middle and high.
  PartList<GameObject> _tap{this, "_tap", 3}, _dishes{this, "_dish", 3};
  PartList<GameObject> _kanpai{this, "_kanpai", 3}, _result{this, "_result", 3};
  PartList<TextElement> _resultNameTexts{this, "_resultNameText", 3};
  Part<GameObject> _resultRiderCutIn{this, "_resultRiderCutin"};
  Part<MeshRenderer> _cityImage{this, "_result05CityImage"};
  Part<GameObject> _tapPrompt{this, "_tapPrompt"}, _tapRipple{this, "_tapRipple"};  // before and after the tap
  Part<Button> _skipAllButton{this, "_skipAllButton"};                              // skips all
  Part<Button> _skipCollision{this, "_skipCollision"};                              // covers the whole screen

  PresentationLevel _omenLevel{}, _starsLevel{};
  bool _isPremium = false;
  std::vector<Ref<PresentedRider>> _entries;
  std::size_t _entryIndex = 0;

  // Times in the "all" timeline, in seconds.
  double _secondSetStart = 0, _secondSetEnd = 0, _premiumStart = 0, _tapStart = 0;
  double _skillStart = 0, _cardFade = 0, _cardStart = 0;
  std::array<double, static_cast<std::size_t>(SkipType::TYPE_MAX)> _timesAfterSkip{};

  std::optional<LoadingHold> _loading;
  STATE_TYPE _updateState = STATE_NONE;  // STATE_NONE again after the end
  bool _hasTapped = false;               // a tap is waiting for a clip that responds to it
  bool _isInOpening = true;
  bool _hasBellRung = false;
  bool _isVoiceDue = false;
  bool _ignoresSounds = false;  // doesn't wait for voice and jingle
  std::int32_t _voiceNo = -1, _soundNo = -1;
  Ptr<StreamPlayer> _voices, _sounds;
  Ptr<GameObject> _riderPlace;
  StartedTask _load, _cardMotion, _voiceDelay;
};

}  // namespace velden
