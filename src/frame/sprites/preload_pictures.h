// Decodes shipped pictures on the workers, in parallel. Pictures that a screen uses without this appear a little later.
#pragma once
#include <string>
#include <vector>

#include "engine/objects/task.h"

namespace velden {

class Component;

// Each path is a picture's, or an atlas's folder: "UI/Party/Image/party_bg", "UI/Party/Atlas".
Task PreloadPictures(Component& owner, std::vector<std::string> paths);

}  // namespace velden
