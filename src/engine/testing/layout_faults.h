// Finds what is wrong with a layout. Each fault is a line that names its element.
#pragma once
#include <string>
#include <vector>

namespace velden {

class GameObject;

constexpr float SmallestText = 28;  // for players' texts, in units of a canvas 1080 wide

// For a template without its data, even while it is faded out. Finds stand-ins, characters that no font has, small
// texts, and controls outside the screen.
std::vector<std::string> TemplateFaults(const GameObject& root, float smallestText = SmallestText);

// For the topmost window and everything in front of it, at this moment. Also finds controls that overlap or that no
// touch reaches, texts that don't fit or leave the screen, numbers without commas, and scroll views without room. What
// a mask clips is ignored, and so is a MayOverlap. A window begins with a picture that covers the screen and takes its
// touches, such as a modal's backdrop.
std::vector<std::string> ScreenFaults();

bool TellsOfMissingContent(std::string_view logged);  // a sprite, an asset, a template or a message

}  // namespace velden
