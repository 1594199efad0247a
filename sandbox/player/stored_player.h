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
Player PlayerFromJson(std::string_view json);  // throws where it can't be read, NewerPlayer or anything else
bool AreEqual(const Player& one, const Player& other);

// For one who played while the clock was far ahead: what he did then counts as done yesterday. Otherwise it would lie
// in the future until the clock gets there.
void MoveFutureDeedsToYesterday(Player& player);

// The version of the file's form. Raise it with each field whose loss would cost the player something, such as a note
// that he was paid: an older program would drop that field, and so it refuses the file. Older forms are converted as
// they are read.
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
