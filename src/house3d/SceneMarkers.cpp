#include "house3d/SceneMarkers.h"

#include "engine/resources/Material.h"
#include "engine/world/Mesh.h"

REGISTER_COMPONENT(Outliner)
REGISTER_COMPONENT(PartikelNummern)
REGISTER_COMPONENT(GizmoObject)

void Outliner::Describe(Kind& kind) {
    kind.Requires<Mesh>();
    kind.Property("mesh-color", &Outliner::MeshColor);
    kind.Property("outline-color", &Outliner::OutlineColor);
}

void Outliner::OnStart() {
    const Ref<Mesh> body = Get<Mesh>();
    const Ref<Object> outline = Scene::New("Outline");
    outline->SetParent(&Host(), Keep::Local);
    const Ref<Mesh> edge = outline->Add<Mesh>();
    edge->CastsShadow = edge->ReceivesShadow = false;
    edge->Shape = *body->Shape;
    for (const auto& [mesh, look, colour] :
         {std::tuple(body, Finish::OutlineBody, MeshColor), std::tuple(edge, Finish::OutlineEdge, OutlineColor)}) {
        const auto material = std::make_shared<Material>();
        material->Look = look;
        material->Color = colour;
        mesh->SetMaterials(std::vector(std::size_t(body->MaterialCount()), material));
    }
}

void PartikelNummern::Describe(Kind& kind) {
    kind.Requires<Mesh>();
    kind.Property("number", &PartikelNummern::Number);
}

void PartikelNummern::ShowPicture() {
    const Ref<Mesh> mesh = Get<Mesh>();
    if (!mesh || mesh->MaterialCount() == 0) return;  // the template is still being read
    constexpr float SIZE = 0.1f;                      // of a picture, as a share of the texture
    // The first column is 0. The first row is 1, as its lower edge counts.
    const int row = (Number + 9) / 10, column = (Number + 9) % 10;
    const std::shared_ptr<Material> material = mesh->OwnMaterial();
    material->Tiling = vec2(SIZE);
    material->Offset = {float(column) * SIZE, 1 - float(row) * SIZE};
}

void GizmoObject::OnStart() { Destroy(&Host()); }
