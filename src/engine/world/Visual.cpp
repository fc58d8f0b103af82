#include "engine/world/Visual.h"

#include "engine/resources/ResourceText.h"
#include "engine/scene/Scene.h"

std::vector<Visual*> Visual::s_shown;

bool FromText<Visual::Worn>::Read(std::string_view text, Visual::Worn& value, const Object* object) {
    value.Own = false;
    return FromText<std::shared_ptr<Material>>::Read(text, value.Piece, object);
}

const std::shared_ptr<Material>& Visual::MaterialAt(int index) const {
    static const std::shared_ptr<Material> NONE;
    return index >= 0 && index < MaterialCount() ? m_worn[index].Piece : NONE;
}

std::shared_ptr<Material> Visual::OwnMaterial(int index) {
    if (!MaterialAt(index)) SetMaterial(index, std::make_shared<Material>());
    Worn& worn = m_worn[index];
    if (!worn.Own) worn = {std::make_shared<Material>(*worn.Piece), true};
    return worn.Piece;
}

void Visual::SetMaterial(int index, std::shared_ptr<Material> material) {
    if (index < 0) throw std::out_of_range("material " + std::to_string(index));
    if (index >= MaterialCount()) m_worn.resize(index + 1);
    if (m_worn[index].Piece == material) return;
    m_worn[index] = {std::move(material), false};
    Changed();
}

void Visual::SetMaterials(const std::vector<std::shared_ptr<Material>>& materials) {
    if (int(materials.size()) < MaterialCount()) {
        m_worn.resize(materials.size());
        Changed();
    }
    for (int i = 0; i < int(materials.size()); ++i) SetMaterial(i, materials[i]);
}

void Visual::Changed() {
    ++m_changedAt;
    IsOld = true;
    if (Running()) Scene::Redraw();
}

void Visual::OnActivate() {
    m_place = s_shown.size();
    s_shown.push_back(this);
    IsOld = true;  // shape and materials may have changed while the visual was hidden
    Scene::Redraw();
}

void Visual::OnDeactivate() {
    s_shown[m_place] = s_shown.back();
    s_shown[m_place]->m_place = m_place;
    s_shown.pop_back();
    Scene::Redraw();
}
