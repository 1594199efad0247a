// Players for a test or a first start, made by playing the rules, and what their devices hold. Both need a World, for
// its clock.
#pragma once
#include <filesystem>

#include "engine/values/callback.h"
#include "sandbox/player/player.h"

namespace velden {

struct TowerLocalData;

SandboxPlayer NewPlayer();  // just registered
// Who has just reached it; throws where there is no such step.
SandboxPlayer PlayerAtTutorialStep(std::uint32_t tutorialStep);
// Past the tutorial and through the story on Normal, with full parties of a middle level and above, plenty of every
// item, eggs, accessories and presents. Some riders are still to be drawn, and every other quest still to be cleared.
// Today's login bonuses have been had and the beginner's missions are done; other missions wait to be received.
SandboxPlayer SeasonedPlayer();
SandboxPlayer PlayerInTower(std::uint32_t floor, std::uint32_t progress = 0);  // within the floor, per 10,000
// A seasoned player past the tower's top who has what hardly anybody has: markup and emoji in his names, orbs of both
// platforms, quests without dates, fractions of a percent, and as much of everything as can be held.
SandboxPlayer PlayerWithOddities();
void GiveAllThatFits(SandboxPlayer& player);  // gives of every item that he has as much as he can hold

// ---- the device, in the folders of the current Platform (device.cpp)

void PutAccountOnDevice(const SandboxPlayer& player);
void PutDownloadsOnDevice(const std::filesystem::path& published);  // as a finished download leaves it
void MarkNewsAsSeen();                                              // today's
void MarkNoticesAsSeen();                                           // the news, first views, the story's releases
void MarkDeviceAsMeasured();
// Marks its story, opening and notices as seen. `change` may take marks back, for what is still to be shown.
void MarkTowerAsVisited(const Action<TowerLocalData&>& change = {});

}  // namespace velden
