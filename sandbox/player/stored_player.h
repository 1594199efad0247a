// Copies the player, and converts him to and from the text of his file.
#pragma once
#include "sandbox/player/player.h"

namespace velden {
struct Codec;
}

namespace velden::sandbox {

const Codec& PlayerCodec();           // for a Ref to him
Player CopyOf(const Player& player);  // shares no list or record with it
std::string ToJson(const Player& player);
Player PlayerFromJson(std::string_view json);  // throws if it can't be read
bool AreEqual(const Player& one, const Player& other);

struct StoredPlayers {
  List<Ref<Player>> players = List<Ref<Player>>::Empty();
};
std::string ToJson(const StoredPlayers& all);
StoredPlayers PlayersFromJson(std::string_view json);  // throws like PlayerFromJson

}  // namespace velden::sandbox
