#include "engine/world/Visual.h"

#include "engine/resources/ResourceText.h"
#include "engine/scene/Scene.h"

std::vector<Visual*> Visual::s_shown;

bool FromText<Visual::MaterialSlot>::Read(std::string_view text, Visual::MaterialSlot& value, const Object* object) {
    value.Own = false;
    return FromText<std::shared_ptr<Material>>::Read(text, value.Value, object);
}

const std::shared_ptr<Material>& Visual::MaterialAt(int index) const {
    static const std::shared_ptr<Material> NONE;
    return index >= 0 && index < MaterialCount() ? m_materials[index].Value : NONE;
}

std::shared_ptr<Material> Visual::OwnMaterial(int index) {
    if (!MaterialAt(index)) SetMaterial(index, std::make_shared<Material>());
    MaterialSlot& slot = m_materials[index];
    if (!slot.Own) slot = {std::make_shared<Material>(*slot.Value), true};
    return slot.Value;
}

void Visual::SetMaterial(int index, std::shared_ptr<Material> material) {
    if (index < 0) throw std::out_of_range("material " + std::to_string(index));
    if (index >= MaterialCount()) m_materials.resize(index + 1);
    if (m_materials[index].Value == material) return;
    m_materials[index] = {std::move(material), false};
    Changed();
}

void Visual::SetMaterials(const std::vector<std::shared_ptr<Material>>& materials) {
    if (int(materials.size()) < MaterialCount()) {
        m_materials.resize(materials.size());
        Changed();
    }
    for (int i = 0; i < int(materials.size()); ++i) SetMaterial(i, materials[i]);
}

void Visual::Changed() {
    ++m_changeCount;
    IsOld = true;
    if (Running()) Scene::Redraw();
}

void Visual::OnActivate() {
    m_index = s_shown.size();
    s_shown.push_back(this);
    IsOld = true;  // a shared material may have changed while the visual was hidden
    Scene::Redraw();
}

void Visual::OnDeactivate() {
    s_shown[m_index] = s_shown.back();
    s_shown[m_index]->m_index = m_index;
    s_shown.pop_back();
    Scene::Redraw();
}
