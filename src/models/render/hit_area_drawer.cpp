#include "models/render/hit_area_drawer.h"

#include "engine/objects/templates.h"
#include "engine/space/mesh_renderer.h"

namespace velden {

VELDEN_COMPONENT(HitAreaDrawer)

HitAreaDrawer* HitAreaDrawer::Instantiate(GameObject& parent) {
  MeshRenderer& sphere = MeshRenderer::Create("Sphere", parent);
  sphere.OwnMaterial()->SetColor("_Color", {1, 0, 1});
  auto* drawer = sphere.gameObject().Add<HitAreaDrawer>();
  drawer->_meshRenderer = &sphere;
  drawer->SetVisible(false);
  return drawer;
}

void HitAreaDrawer::SetVisible(bool isVisible) {
  if (!_meshRenderer) return;
  _meshRenderer->SetEnabled(isVisible);
  Vector3 outer = gameObject().parent() ? gameObject().parent()->transform.WorldScale() : Vector3{1, 1, 1};
  if (outer.x > 0 && outer.y > 0) transform().scale = {1 / outer.x, 1 / outer.y, outer.z == 0 ? 1 : 1 / outer.z};
}

}  // namespace velden
