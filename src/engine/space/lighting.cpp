#include "engine/space/lighting.h"

#include "engine/objects/templates.h"
#include "engine/objects/world.h"

namespace velden {

VELDEN_COMPONENT(Light)

namespace {
constinit Global<std::vector<const Light*>> lights;  // the oldest first
constinit Global<RenderSettings> renderSettings;
}  // namespace

const Light* Light::For(const GameObject& object) {
  for (const Light* light : *lights)
    if (light->IsActive() && light->cullingMask >> (object.layer & 31) & 1) return light;
  return nullptr;
}

void Light::Created() { lights->push_back(this); }
void Light::Destroyed() { std::erase(*lights, this); }

RenderSettings& RenderSettings::Current() { return *renderSettings; }

}  // namespace velden
