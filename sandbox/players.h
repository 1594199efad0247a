// Players to begin with, made by playing the rules, and what their devices hold. They need a world, for its clock.
#pragma once
#include <filesystem>

#include "engine/values/callback.h"
#include "sandbox/player/player.h"

namespace velden {

struct TowerLocalData;

SandboxPlayer NewPlayer();                           // just registered
SandboxPlayer PlayerAt(std::uint32_t tutorialStep);  // who has followed the guides so far; throws where it is no step
// Past the tutorial and through the story on Normal, with full parties of a middle level and above, plenty of every
// item, eggs, accessories and presents. Some riders are still to be drawn, and every other quest still to be cleared.
// Today's login bonuses have been had and the beginner's missions are done; other missions wait to be received.
SandboxPlayer SeasonedPlayer();
SandboxPlayer PlayerInTower(std::uint32_t floor, std::uint32_t progress = 0);  // within the floor, per 10,000
// Another one, past the tower's top, who has what hardly anybody has: markup and emoji in his names, orbs of both
// platforms, quests without dates, fractions of a percent, and as much of everything as can be held.
SandboxPlayer PlayerWithOddities();
void FillEveryPouch(SandboxPlayer& player);  // until nothing fits any more; also in game.Change

// ---- the device, in the folders of the current Platform (device.cpp)

void PutAccountOnDevice(const SandboxPlayer& player);
void PutDataOnDevice(const std::filesystem::path& published);  // as a finished download leaves it
void MarkNewsAsSeen();                                         // today's
void MarkNoticesAsSeen();                                      // the news, first views, the story's releases
void MarkDeviceAsMeasured();
// Its scenario, opening and notices; `but` says what is still to be shown.
void MarkTowerAsVisited(const Action<TowerLocalData&>& but = {});

}  // namespace velden
