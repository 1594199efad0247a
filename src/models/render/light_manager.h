// The lights of stages and timelines. Each side of a battle has its own direction and its own layers.
#pragma once
#include "basics/singleton.h"
#include "engine/space/lighting.h"

namespace velden {

VELDEN_ENUM(LightSide, PLAYER, ENEMY, HOME, COUNT)
VELDEN_ENUM(LightOrigin, STAGE, TIMELINE)

struct LightHandle {
  Ptr<GameObject> lightObject;
  Ptr<Light> light;
  LightSide side;
  LightOrigin origin;

  void SetActive(bool isActive) const;
};

class LightManager : public SingletonSceneComponent<LightManager> {
 public:
  static constexpr std::array LightNames{"player light", "enemy light", "home light"};
  static constexpr Vector3 PlayerLightRotation{165, 45, 0}, EnemyLightRotation{165, 135, 0};

  // The light starts with its side's direction in the world. From then on it turns with the parent, and goes with it.
  Ref<LightHandle> Create(LightSide side, LightOrigin origin, Color color, GameObject* parent);
  void RemoveLight(Ref<LightHandle> handle);
  Ref<LightHandle> GetStageLight(LightSide side) const;  // the oldest; null: none
  void SetStageLightActive(bool isActive, LightSide side);
  static Vector3 GetLightRotation(LightSide side);

  static std::int32_t PlayerLightMask();
  static std::int32_t EnemyLightMask() { return WithLayer(0, "Enemy"); }
  static std::int32_t HomeLightMask() { return -1; }  // every layer
  static std::int32_t WithLayer(std::int32_t mask, std::string_view layerName);
  static std::int32_t WithLayer(std::int32_t mask, std::int32_t layerMask) { return mask | layerMask; }

 private:
  std::vector<Ref<LightHandle>> _lights;
};

}  // namespace velden
