// What changes on the home screen every month.
#pragma once
#include <string>

#include "sandbox/player/player.h"

namespace velden::sandbox {

void NoteNewsRead(Player& player);

// The festival's id for this month, such as "kazami-24321": a device shows each announcement only once.
String FestivalAnnouncementId();
std::string PageOfAnnouncement(const std::string& page);  // "offer/kazami-24321/…" is "offer/kazami/…"

}  // namespace velden::sandbox
