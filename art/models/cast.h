// The descriptions in cast.json and motions/, and the figures made from them.
#pragma once

#include "makers.h"
#include "motion.h"
#include "studio.h"

namespace figures {

struct Cast {
  explicit Cast(const std::filesystem::path& folder);

  MotionScript RiderMotions() const;
  MotionScript BeastMotions(const Looks& beast) const;
  // What a rider holds in his pictures: the right hand's piece, then the left one's.
  std::vector<Model> WeaponsOf(const Looks& rider) const;

  std::filesystem::path folder;
  std::map<std::string, Looks> riders, beasts, dyes, weapons, saddles, stages;
};

// Puts a rider into the studio with weapons in his hands.
std::vector<mat4> AddArmedRider(Studio& studio, const Model& rider, const std::vector<Model>& weapons,
                                const BonePlacements& placements, const mat4& place = mat4(1));
// Puts a tavrin into the studio with its saddle, and returns where its rider sits.
mat4 AddSaddledTavrin(Studio& studio, const Cast& cast, const Model& tavrin, const BonePlacements& placements,
                      const mat4& place = mat4(1));
BonePlacements Posed(const Model& model, const Pose& pose);
// Gives a beast the colors of one of the cast's dyes, just as the game's shader does with the factors from
// art/settings.
void Dye(Model& beast, const Looks& own, const Looks& dye);

// Pictures by their paths, without file endings.
using Album = std::map<std::string, Picture>;
Album RiderPictures(const Cast& cast, const std::string& id, const Model& rider);
// `dye` is one of the cast's dyes, or empty for the beast's own colors.
Album BeastPictures(const Cast& cast, const std::string& id, const std::string& dye, Model tavrin, Model enemy);
Album ExplanationPictures(const Cast& cast);
Picture RidingPicture(const Cast& cast, Model rider);
Picture RunningPicture(const Cast& cast, const Looks& looks, const Model& beast);

// For the artist: every figure from three sides, or strips of frames from the clips whose names contain one of the
// words.
Picture Sheet(const Cast& cast, const std::string& subject, const std::vector<std::string>& words);

}  // namespace figures
