// For tests: sound tables written in place, whose clips are tones.
#pragma once
#include <string>

#include "engine/objects/world.h"
#include "sound/audio.h"

namespace velden {

// `programs` and `rows` are the items of their lists in JSON. Every element is a tone of `seconds`, and every row plays
// through the group of the interface unless it says otherwise.
Ref<AudioRequestTableAsset> ToneTable(const std::string& programs, const std::string& rows, double seconds = 1);
Ref<AudioStreamRequestTableAsset> ToneStreams(const std::string& rows, double seconds = 1);
void PlayToneAsMusic();  // until it is faded out, as the music of any table is

template <class Player, class Table>
Player& PlayerWith(const Ref<Table>& table, GameObject* object = nullptr) {
  Player* player = (object ? object : World::Current().New("player"))->Add<Player>();
  player->SetTable(table);
  player->RegisterTables();
  return *player;
}

}  // namespace velden
