// What the home screen tells anew in each month.
#pragma once
#include <string>

#include "sandbox/player/player.h"

namespace velden::sandbox {

void NoteNewsRead(Player& player);

// A device shows each offer once, so that of the festival is named by its month, too: "kazami-24321".
String FestivalAnnouncement();
std::string PageOfAnnouncement(const std::string& page);  // "offer/kazami-24321/…" is "offer/kazami/…"

}  // namespace velden::sandbox
