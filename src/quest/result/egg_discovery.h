// Shows each egg that is new to the player, and the tavrin in it.
#pragma once
#include "engine/ui/text_element.h"
#include "frame/screens/staging.h"
#include "frame/sprites/atlas_image.h"
#include "sound/players/sound_player.h"
#include "sound/players/stream_player.h"

namespace velden {

struct MasterTavrinCategoryRecord;
struct MasterTavrinRecord;

class EggDiscoveryTimeline : public Component {
 public:
  static constexpr auto PREFAB = "UI/QuestCommon/Prefab/DiscoveryEgg";

  // Ends after the last egg. Each waits for a tap, unless auto laps are running.
  Task ShowAll(List<String> tavrinIdList, bool isAutoLap);

 private:
  Task ShowEgg(Ref<MasterTavrinRecord> tavrin, Ref<MasterTavrinCategoryRecord> species);
  Task LoadPictures(Ref<MasterTavrinCategoryRecord> species);
  void ShowNames(const MasterTavrinRecord& tavrin, const MasterTavrinCategoryRecord& species) const;
  Task Perform(bool comesByWhistle);

  Part<Staging> _staging{this, "_btnSkip"};
  Part<Animator> _timeline{this, "_timeline"};
  Part<StreamPlayer> _audioDiscovery{this, "_audioDiscovery"};
  Part<SoundPlayer> _audioTavrinVoice{this, "_audioTavrinVoice"};
  Part<AtlasImage> _iconFrameAtlas{this, "_iconFrameAtlas"}, _rarityStarAtlas{this, "_rarityStarAtlas"};
  Part<AtlasImage> _eggIcon{this, "_monEggAtlas"}, _tavrinIcon{this, "_monIconAtlas"};
  Part<AtlasImage> _tavrinPicture{this, "_monsterSprite"}, _eggPicture{this, "_eggSprite"};
  Part<TextElement> _titleText{this, "_titleText"}, _rarityText{this, "_rarityText"}, _nameText{this, "_nameText"};
  Part<TextElement> _sentenceNameText{this, "_sentenceNameText"};
  Part<GameObject> _eggCaption{this, "_eggCaption"}, _tapHint{this, "_tapHint"};

  bool _isAutoLap = false;
  std::int32_t _tavrinVoiceNumber = -1;
};

// Opens a screen for them. Ends at once if there are no eggs.
Task DiscoverEggs(List<String> tavrinIdList, bool isAutoLap);

}  // namespace velden
