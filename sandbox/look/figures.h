// Riders, monsters and stages as the game assembles them. Each has a name, and may have options:
//
//   rider:rider_aoi   weapon=two001  type=TALK  motion=ATTACK  action=PATH  state=12  face=GLAD  talk=1
//                     ride=RIDE_WAIT (on the monster named before)
//   tavrin:0001, enemy:0102, raid:0104   type=HOME  color=ICE  motion=DIE  action=PATH  state=2  form=1
//   stage:st_002_001_A   type=HOME (with its fog and lights)
//   any effect           place=SLEEP (of that kind, on the monster named before)
#pragma once
#include <map>
#include <string>

#include "engine/objects/game_object.h"

namespace velden {

using FigureOptions = std::map<std::string, std::string>;

GameObject* AssembleFigure(const std::string& thing, const FigureOptions& options);  // null: it names no figure
void StartFigure(GameObject& figure, const FigureOptions& options, GameObject* previous);
void PlaceEffect(GameObject& effect, const FigureOptions& options, GameObject& monster);

}  // namespace velden
