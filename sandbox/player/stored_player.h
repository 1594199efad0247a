// The player as a whole: copied, and as the text of its file.
#pragma once
#include <stdexcept>

#include "sandbox/player/player.h"

namespace velden {
struct Codec;
}

namespace velden::sandbox {

const Codec& PlayerCodec();           // of a Ref to him
Player CopyOf(const Player& player);  // shares no list or record with it
std::string ToJson(const Player& player);
Player PlayerFromJson(std::string_view json);  // throws, and NewerPlayer
bool AreEqual(const Player& one, const Player& other);

// The clock was far ahead when he last played: what was done then was done yesterday, or it would lie ahead for as
// long.
void ForgetFuture(Player& player);

// The form of his file. Raised with each field whose loss would cost him something, such as a note that he was paid: an
// older program would drop it, and so refuses the file. What an older form meant otherwise is converted as it is read.
inline constexpr std::uint32_t PlayerForm = 2;
struct NewerPlayer : std::runtime_error {
  using runtime_error::runtime_error;
};

struct StoredPlayers {
  std::uint32_t form = PlayerForm;
  List<Ref<Player>> players = List<Ref<Player>>::Empty();
};
std::string ToJson(const StoredPlayers& all);
StoredPlayers PlayersFromJson(std::string_view json);  // as PlayerFromJson

}  // namespace velden::sandbox
