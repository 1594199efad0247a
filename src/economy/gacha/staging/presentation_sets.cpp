// Fits the presentation's timelines to the draw: chooses sequences and effects, and gives the event clips their calls.
#include "economy/gacha/staging/presentation.h"
#include "economy/gacha/staging/timeline_event.h"
#include "economy/gacha/still_picture.h"
#include "master/riders/riders.h"
#include "sound/audio.h"

namespace velden {
namespace {

using PresentationLevel = GachaPresentation::PresentationLevel;
using EffectTracks = std::array<const char*, 3>;  // low, middle, high

constexpr auto EventClip = "GachaTimelineEventPlayableAsset";
constexpr double OneFrame = 1.0 / 60;

constexpr EffectTracks StarEffects[] = {{"ef_gacha_002", "ef_gacha_001", "ef_gacha_000"},
                                        {"ef_gacha_900_01", "ef_gacha_900_02", "ef_gacha_900_03"},
                                        {"ef_gacha_902_01", "ef_gacha_902_02", "ef_gacha_902_03"}};
constexpr EffectTracks RiderEffects[] = {{"ef_gacha_005", "ef_gacha_004", "ef_gacha_003"},
                                         {"ef_gacha_008", "ef_gacha_007", "ef_gacha_006"},
                                         {"ef_gacha_012", "ef_gacha_011", "ef_gacha_010"},
                                         {"ef_gacha_901_03", "ef_gacha_901_04", "ef_gacha_901_05"}};

// An invalid level plays as the low one.
int LevelIndex(PresentationLevel type) {
  return type == PresentationLevel::TYPE_HIGH ? 2 : type == PresentationLevel::TYPE_MIDDLE ? 1 : 0;
}

const TimelineTrack& TrackOf(const TimelinePlayer& set, const char* name) {
  const TimelineTrack* track = set.asset()->FindTrack(name);
  if (!track) throw std::invalid_argument(Format("the presentation has no track \"{0}\"", name).str());
  return *track;
}

const TimelineClip& ClipOf(const TimelinePlayer& set, const char* track, const char* name) {
  for (const TimelineClip& clip : TrackOf(set, track).clips)
    if (clip.name == name) return clip;
  throw std::invalid_argument(Format("the track \"{0}\" has no clip \"{1}\"", track, name).str());
}

void ChooseEffects(TimelinePlayer& set, std::span<const EffectTracks> effects, PresentationLevel type) {
  for (const EffectTracks& tracks : effects)
    for (int level = 0; level < std::ssize(tracks); ++level)
      set.Mute(TrackOf(set, tracks[level]), level != LevelIndex(type));
}

}  // namespace

void GachaPresentation::SetSkip(const TimelinePlayer& set, const TimelineClip& clip, SkipType type, double target) {
  TimeAfterSkip(type) = target;
  GachaTimelineEvent::Of(set, clip).prepareAction = Guard(this, [this, type] { SkipIfAsked(type); });
}

// The second set begins where the premium sequence would, or shortly before the end of that sequence.
void GachaPresentation::PlaceSecondSet() {
  constexpr float GachaPremiumStartTime = 6.6f, GachaSecondStartOffset = 0.5f;
  constexpr double IdleTail = 12;  // of the second set: it only keeps the screen dark
  TimelinePlayer &all = *_gachaAllPlayableDirector, &first = *_gachaFirstPlayableDirector;
  const TimelineClip& premium = ClipOf(first, "Gacha_Premium", "Gacha_06_Premium");
  first.MoveStart(premium, GachaPremiumStartTime);
  _premiumStart = first.StartOf(premium);
  double premiumEnd = _premiumStart + premium.duration;
  for (const char* track : {"Gacha_Premium", "premium_skip"}) first.Mute(TrackOf(first, track), !_isPremium);
  SetSkip(first, ClipOf(first, "premium_skip", "skip"), SkipType::TYPE_PREMIUM, premiumEnd);

  const TimelineClip& second = ClipOf(all, "Gacha_Second", "Gacha_Second");
  _secondSetStart = _isPremium ? premiumEnd - GachaSecondStartOffset : _premiumStart;
  _secondSetEnd = _secondSetStart + second.duration - IdleTail;
  all.MoveStart(second, _secondSetStart);
}

void GachaPresentation::FitFirstSet() {
  TimelinePlayer& set = *_gachaFirstPlayableDirector;
  const TimelineClip &tap = ClipOf(set, "Tap", "Tap"), &tapSkip = ClipOf(set, "skip", "skip1");
  _tapStart = tap.start;
  set.Bind(tap, _tap[LevelIndex(_omenLevel)]);
  set.Bind(ClipOf(set, "Dish", "Dish"), _dishes[LevelIndex(_starsLevel)]);
  ChooseEffects(set, StarEffects, _starsLevel);
  SetSkip(set, tapSkip, SkipType::TYPE_TAP, tapSkip.End() + OneFrame);
  SetSkip(set, ClipOf(set, "skip", "skip2"), SkipType::TYPE_STARS, _premiumStart);
  _gachaAllPlayableDirector->Evaluate();  // it replaces the still picture in this frame

  _loading.reset();
  DropStillPicture();
  _skipAllButton->gameObject().SetActive(true);
  _skipAllButton->interactable = _skipCollision->interactable = true;
  if (auto music = Audio::MenuMusicPlayer()) music->PlayMusic(SoundNumbers::SndBgmCom::SND_BGM_COM_DEMO_GACHA);
}

void GachaPresentation::FitSecondSet() {
  constexpr double LandingFade = 4.0 / 15;
  TimelinePlayer& set = *_gachaSecondPlayableDirector;
  set.Stop();  // its sequences and sounds start again
  PresentationLevel type = CurrentEntry().Level;
  set.Bind(ClipOf(set, "03_Kanpai_03", "Gacha_03_Kanpai_03"), _kanpai[LevelIndex(type)]);
  ChooseEffects(set, RiderEffects, type);
  FitSkill();
  FitCard();

  auto setSkip = [&](const char* name, SkipType skip, double pastEnd = 0) {
    const TimelineClip& clip = ClipOf(set, "skip", name);
    SetSkip(set, clip, skip, _secondSetStart + clip.End() + pastEnd);
  };
  SetSkip(set, ClipOf(set, "skip", "skip1"), SkipType::TYPE_LANDING,
          _secondSetStart + ClipOf(set, "fade", "Gacha_00_fadeout").start + LandingFade);
  setSkip("skip2", SkipType::TYPE_SKILL, OneFrame);
  setSkip("skip3", SkipType::TYPE_RESULT);
  setSkip("skip4", SkipType::TYPE_NEXT);
  _gachaAllPlayableDirector->Play();
}

void GachaPresentation::FitSkill() {
  TimelinePlayer& set = *_gachaSecondPlayableDirector;
  const TimelineClip& clip = ClipOf(set, "04_Riderwaza_Playable", EventClip);
  _skillStart = _secondSetStart + clip.start;
  _cardFade = _secondSetStart + ClipOf(set, "fade", "Gacha_00_fadeout2").start;
  set.Mute(TrackOf(set, "04_Riderwaza"), !CurrentEntry().SkillTimeline);

  GachaTimelineEvent& event = GachaTimelineEvent::Of(set, clip);
  event = {.playAction = Guard(this, [this] { SkipToCard(); })};
  if (!CurrentEntry().SkillTimeline) return;
  event.playAction = Guard(this, [this] { PlaySkill(); });
  event.prepareAction = Guard(this, [this] { HoldOrEndSkill(); });
  event.pauseAction = Guard(this, [this] { EndSkill(); });
}

void GachaPresentation::FitCard() {
  TimelinePlayer& set = *_gachaSecondPlayableDirector;
  const PresentedRider& entry = CurrentEntry();
  const TimelineClip& card = ClipOf(set, "05_RiderResult_05", "Gacha_05_RiderResult_05");
  int level = LevelIndex(entry.Level);
  _cardStart = _secondSetStart + card.start;
  set.Bind(card, _result[level]);
  _riderPlace = _result[level]->Find("Rider");
  _resultNameTexts[level]->text = entry.Rider->DisplayName;
  if (entry.RiderImage) entry.RiderImage->SetActive(true);

  GachaTimelineEvent& event = GachaTimelineEvent::Of(set, ClipOf(set, "05_RiderResult_Playable", EventClip));
  event.playAction = Guard(this, [this] { PlayCard(); });
  event.prepareAction = Guard(this, [this] { HoldCard(); });
  GachaTimelineEvent::Of(set, ClipOf(set, "jingle", "jingle")).playAction = Guard(this, [this] { PlayRarityJingle(); });
}

}  // namespace velden
