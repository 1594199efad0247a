// The lights of stages and timelines. Each side of a battle has its own direction and its own layers.
#pragma once
#include "basics/singleton.h"
#include "engine/space/lighting.h"

namespace velden {

VELDEN_ENUM(LIGHT_LAYOUT_TYPE, PLAYER, ENEMY, HOME, NUM)
VELDEN_ENUM(LIGHT_CREATE_TYPE, STAGE, TIMELINE)

struct LightHandle {
  Ptr<GameObject> lightObj;
  Ptr<Light> light;
  LIGHT_LAYOUT_TYPE layout;
  LIGHT_CREATE_TYPE origin;

  void SetActive(bool isActive) const;
};

class LightManager : public SingletonSceneComponent<LightManager> {
 public:
  static constexpr std::array LightNameList{"player light", "enemy light", "home light"};
  static constexpr Vector3 PlayerLightRotation{165, 45, 0}, ENEMY_LIGHT_ROTATION{165, 135, 0};

  // It has its layout's direction in the world; later it turns with the parent, and goes with it.
  Ref<LightHandle> Create(LIGHT_LAYOUT_TYPE layout, LIGHT_CREATE_TYPE origin, Color color, GameObject* parent);
  void RemoveLight(Ref<LightHandle> handle);
  Ref<LightHandle> GetStageLight(LIGHT_LAYOUT_TYPE layout) const;  // the oldest; null: none
  void SetStageLightActive(bool isActive, LIGHT_LAYOUT_TYPE layout);
  static Vector3 GetLightRotation(LIGHT_LAYOUT_TYPE layout);

  static std::int32_t PlayerLightMask();
  static std::int32_t EnemyLightMask() { return WithLayer(0, "Enemy"); }
  static std::int32_t HomeLightMask() { return -1; }
  static std::int32_t WithLayer(std::int32_t mask, std::string_view layerName);
  static std::int32_t WithLayer(std::int32_t mask, std::int32_t layerMask) { return mask | layerMask; }

 private:
  std::vector<Ref<LightHandle>> lightHandles;
};

}  // namespace velden
