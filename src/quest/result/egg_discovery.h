// Shows each egg that is new to the player, and the tavrin in it.
#pragma once
#include "engine/ui/text_element.h"
#include "frame/screens/staging.h"
#include "frame/sprites/atlas_image.h"
#include "sound/players/audio_request.h"
#include "sound/players/audio_stream_request.h"

namespace velden {

struct MasterTavrinCategoryRecord;
struct MasterTavrinRecord;

class DiscoveryEggTimelineController : public Component {
 public:
  static constexpr auto PREFAB = "UI/QuestCommon/Prefab/DiscoveryEgg";

  // Ends after the last one. Each waits for a tap, unless an auto lap runs.
  Task ShowAll(List<String> tavrinIdList, bool isAutoLap);

 private:
  Task ShowEgg(Ref<MasterTavrinRecord> tavrin, Ref<MasterTavrinCategoryRecord> category);
  Task LoadPictures(Ref<MasterTavrinCategoryRecord> category);
  void ShowNames(const MasterTavrinRecord& tavrin, const MasterTavrinCategoryRecord& category) const;
  Task Perform(bool isShaking);

  Layout<Staging> _btnSkip{this, "_btnSkip"};
  Layout<Animator> _timeline{this, "_timeline"};
  Layout<AudioStreamRequest> _audioDiscovery{this, "_audioDiscovery"};
  Layout<AudioRequest> _audioTavrinVoice{this, "_audioTavrinVoice"};
  Layout<AtlasImage> _iconFrameAtlas{this, "_iconFrameAtlas"}, _rarityStarAtlas{this, "_rarityStarAtlas"};
  Layout<AtlasImage> _eggIcon{this, "_eggIcon"}, _tavrinIcon{this, "_tavrinIcon"};
  Layout<AtlasImage> _tavrinPicture{this, "_tavrinPicture"}, _eggPicture{this, "_eggPicture"};
  Layout<TextElement> _titleText{this, "_titleText"}, _rarityText{this, "_rarityText"}, _nameText{this, "_nameText"};
  Layout<TextElement> _sentenceNameText{this, "_sentenceNameText"};
  Layout<GameObject> _eggCaption{this, "_eggCaption"}, _tapHint{this, "_tapHint"};

  bool _isAutoLap = false;
  std::int32_t _activeTavrinVoiceReqNo = -1;
};

// The show, on a screen of its own. Ends at once where there is none.
Task DiscoverEggs(List<String> tavrinIdList, bool isAutoLap);

}  // namespace velden
