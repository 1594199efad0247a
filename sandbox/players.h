// Players for a test or a first start, made by playing the rules, and what their devices hold. Both need a World, for
// its clock.
#pragma once
#include <filesystem>

#include "engine/values/callback.h"
#include "sandbox/player/player.h"

namespace velden {

struct TowerLocalData;

SandboxPlayer NewPlayer();  // just registered
// A player who has just reached this step; throws if there is no such step.
SandboxPlayer PlayerAtTutorialStep(std::uint32_t tutorialStep);
// Has finished the tutorial, and the story on Normal up to its newest chapter, with full parties of middle and higher
// levels, and plenty of every item, eggs, accessories and presents. Some riders are still to be drawn, and all other
// quests are still to be cleared. He has received today's login bonuses and finished the beginner's missions; other
// missions' rewards wait.
SandboxPlayer SeasonedPlayer();
SandboxPlayer PlayerInTower(std::uint32_t floor, std::uint32_t progress = 0);  // within the floor, per 10,000
// A seasoned player past the tower's top, with what hardly anybody has: markup and emoji in his names, orbs of both
// platforms, quests without dates, fractions of a percent, and as much of everything as he can hold.
SandboxPlayer PlayerWithOddities();
void GiveAllThatFits(SandboxPlayer& player);  // fills up every item that he has to what he can hold

// ---- the device, in the folders of the current Platform (device.cpp)

void PutAccountOnDevice(const SandboxPlayer& player);
void PutDownloadsOnDevice(const std::filesystem::path& published);  // as after a finished download
void MarkNewsAsSeen();                                              // today's
void MarkNoticesAsSeen();                                           // the news, first views, the story's releases
void MarkDeviceAsMeasured();
// Marks its story, opening and notices as seen. `change` may remove marks from what is still to be shown.
void MarkTowerAsVisited(const Action<TowerLocalData&>& change = {});

}  // namespace velden
