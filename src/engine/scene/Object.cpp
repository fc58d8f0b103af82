#include "engine/scene/Object.h"

#include <cxxabi.h>

#include <glm/gtx/matrix_decompose.hpp>

#include "engine/scene/Scene.h"
#include "engine/scene/SceneTree.h"

Object::~Object() = default;

// Moving or hiding an object requests a redraw of the interface only. Visible 3D components request their own, and
// draw/World.cpp checks by itself whether cameras and lights have moved.

// --- Activity

void Object::ActiveChanged() {
    RefreshActive();
    if (m_parent) m_parent->NotifyChildrenChanged();
}

void Object::RefreshActive() {
    const bool active = Active && (!m_parent || m_parent->m_activeInScene);
    if (active == m_activeInScene || Destroyed()) return;
    m_activeInScene = active;
    Scene::RedrawInterface();
    const auto components = m_components;
    const auto children = m_children;
    for (Component* component : components) component->RefreshRunning();
    for (Object* child : children) child->RefreshActive();
}

void Object::LayerChanged() { Scene::Redraw(); }

// --- Tree

void Object::SetParent(Ref<Object> parent, Keep keep) {
    Object* const next = parent.Raw();
    if (next == m_parent || Destroyed()) return;
    if (next && next->Destroyed()) return Destroy(Ref(this));  // like all children of `next`
    if (next && next->IsBelow(*this)) throw std::logic_error("an object can't stand below itself: " + Name);
    const bool keepsWorld = keep == Keep::World;
    const vec3 position = keepsWorld ? Position() : vec3(0), scale = keepsWorld ? Scale() : vec3(1);
    const quat turn = keepsWorld ? Rotation() : quat(1, 0, 0, 0);

    std::erase(SceneTree::Get().SiblingsOf(*this), this);
    Object* const before = m_parent;
    m_parent = next;
    SceneTree::Get().SiblingsOf(*this).push_back(this);
    PlaceChanged();
    if (m_placement) m_placement->ParentChanged();
    if (keepsWorld) {
        if (!m_placement) {
            SetRotation(turn);
            const vec3 outer = next ? next->Scale() : vec3(1);
            for (int i = 0; i < 3; ++i)
                if (outer[i] != 0) m_scale[i] = scale[i] / outer[i];
        }
        SetPosition(position);
        PlaceChanged();
    }
    if (before) before->NotifyChildrenChanged();
    if (next) next->NotifyChildrenChanged();
    RefreshActive();
    Scene::RedrawInterface();
}

std::vector<Ref<Object>> Object::Children() const { return {m_children.begin(), m_children.end()}; }

int Object::Index() const {
    const auto& siblings = SceneTree::Get().SiblingsOf(*this);
    return int(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void Object::MoveTo(int index) {
    auto& siblings = SceneTree::Get().SiblingsOf(*this);
    index = std::clamp(index, 0, int(siblings.size()) - 1);
    if (siblings[index] == this) return;
    std::erase(siblings, this);
    siblings.insert(siblings.begin() + index, this);
    if (m_parent) m_parent->NotifyChildrenChanged();
    Scene::RedrawInterface();
}

void Object::NotifyChildrenChanged() {
    if (m_placement) m_placement->ChildrenChanged();
    if (m_building) return;
    const auto components = m_components;  // a copy: OnChildren may add components
    for (Component* component : components)
        if (component->LifeOf()->IsAlive && component->KindOfThis().Overrides(Callback::Children))
            Guarded(*component, "OnChildren", [&] { component->OnChildren(); });
}

bool Object::IsBelow(const Object& other) const {
    for (const Object* object = this; object; object = object->m_parent)
        if (object == &other) return true;
    return false;
}

// --- Parts

Object* Object::At(std::string_view path) const {
    const auto end = path.find('/');
    const std::string_view name = path.substr(0, end);
    for (Object* child : m_children) {
        if (child->Name != name) continue;
        if (end == path.npos) return child;
        if (Object* found = child->At(path.substr(end + 1))) return found;
    }
    return nullptr;
}

std::vector<Object*> Object::PartsAt(std::string_view path) const {
    std::vector<Object*> found;
    if (Object* part = At(path)) found.push_back(part);
    for (const Object* child : m_children)
        for (Object* part : child->PartsAt(path)) found.push_back(part);
    return found;
}

Ref<Object> Object::TryFind(std::string_view path) const {
    if (Object* part = At(path)) return part;
    const std::vector<Object*> parts = PartsAt(path);
    return parts.size() == 1 ? parts[0] : nullptr;
}

Ref<Object> Object::Find(std::string_view path) const {
    if (const Ref<Object> part = TryFind(path)) return part;
    ThrowMissing(path, typeid(Object));
}

void Object::ThrowMissing(std::string_view path, const std::type_info& part) const {
    const std::unique_ptr<char, void (*)(void*)> type(abi::__cxa_demangle(part.name(), nullptr, nullptr, nullptr),
                                                      free);
    const bool isUnclear = !At(path) && PartsAt(path).size() > 1;
    throw std::logic_error(Name + (isUnclear ? " has more than one " : " has no ") + std::string(path) + " (" +
                           (type ? type.get() : part.name()) + ")");
}

Ref<Component> Object::Add(const Kind& kind) { return SceneTree::Get().AddComponent(*this, kind); }

// --- Place

void Object::PlaceChanged() {
    if (m_activeInScene) Scene::RedrawInterface();
    if (m_worldIsOld) return;
    m_worldIsOld = true;
    for (Component* component : m_components)
        if (component->KindOfThis().Overrides(Callback::Move)) component->OnMove();
    for (Object* child : m_children) child->PlaceChanged();
}

const mat4& Object::ToWorld() const {
    if (m_placement) m_placement->Settle();
    if (m_worldIsOld) {
        const mat4 local = glm::translate(mat4(1), LocalPosition()) * mat4_cast(m_turn) * glm::scale(mat4(1), m_scale);
        m_world = m_parent ? m_parent->ToWorld() * local : local;
        m_worldIsOld = false;
    }
    return m_world;
}

vec3 Object::ToLocal(vec3 worldPoint) const {
    // Divides by the scale axis by axis, so that a scale of 0 gives 0 and not infinity.
    vec3 point = m_parent ? m_parent->ToLocal(worldPoint) : worldPoint;
    point = glm::inverse(m_turn) * (point - LocalPosition());
    for (int i = 0; i < 3; ++i) point[i] = m_scale[i] != 0 ? point[i] / m_scale[i] : 0;
    return point;
}

vec3 Object::LocalPosition() const { return m_placement ? m_placement->LocalPosition() : m_position; }

void Object::SetLocalPosition(vec3 position) {
    if (m_placement) return m_placement->SetLocalPosition(position);
    if (position == m_position) return;
    m_position = position;
    PlaceChanged();
}

vec3 Object::Position() const { return m_parent ? vec3(ToWorld()[3]) : LocalPosition(); }
void Object::SetPosition(vec3 position) { SetLocalPosition(m_parent ? m_parent->ToLocal(position) : position); }

quat Object::Rotation() const { return m_parent ? m_parent->Rotation() * m_turn : m_turn; }
void Object::SetRotation(quat turn) { SetLocalRotation(m_parent ? glm::inverse(m_parent->Rotation()) * turn : turn); }

void Object::SetLocalRotation(quat turn) {
    if (turn == m_turn) return;
    m_turn = turn;
    PlaceChanged();
}

vec3 Object::Scale() const { return m_parent ? m_parent->Scale() * m_scale : m_scale; }

void Object::SetLocalScale(vec3 scale) {
    if (scale == m_scale) return;
    m_scale = scale;
    PlaceChanged();
}

vec3 Object::Angles() const { return AnglesOf(Rotation()); }
void Object::SetAngles(vec3 degrees) { SetRotation(RotationOf(degrees)); }
vec3 Object::LocalAngles() const { return AnglesOf(m_turn); }
void Object::SetLocalAngles(vec3 degrees) { SetLocalRotation(RotationOf(degrees)); }

void Object::RotateAbout(vec3 point, vec3 axis, float degrees) {
    const quat turn = glm::angleAxis(glm::radians(degrees), glm::normalize(axis));
    SetPosition(point + turn * (Position() - point));
    SetRotation(turn * Rotation());
}

vec3 Blend(vec3 a, vec3 b, float share) { return glm::mix(a, b, glm::clamp(share, 0.0f, 1.0f)); }
quat Blend(quat a, quat b, float share) { return glm::slerp(a, b, glm::clamp(share, 0.0f, 1.0f)); }

quat RotationOf(vec3 degrees) {
    const vec3 angle = glm::radians(degrees);
    return glm::angleAxis(angle.y, vec3(0, 1, 0)) * glm::angleAxis(angle.x, vec3(1, 0, 0)) *
           glm::angleAxis(angle.z, vec3(0, 0, 1));
}

vec3 AnglesOf(quat turn) {
    const glm::mat3 m = mat3_cast(turn);  // m[column][row]
    const float sine = glm::clamp(-m[2][1], -1.0f, 1.0f);
    vec3 angle;
    angle.x = std::asin(sine);
    if (std::abs(sine) < 0.99999f) {
        angle.y = std::atan2(m[2][0], m[2][2]);
        angle.z = std::atan2(m[0][1], m[1][1]);
    } else {  // gimbal lock, looking straight up or down: all rotation is about y
        angle.y = std::atan2(-m[0][2], m[0][0]);
        angle.z = 0;
    }
    angle = glm::degrees(angle);
    for (int i = 0; i < 3; ++i) {
        if (std::abs(angle[i]) < 1e-4f) angle[i] = 0;
        if (angle[i] < 0) angle[i] += 360;
    }
    return angle;
}

quat RotationTowards(vec3 direction, vec3 up) {
    const vec3 forward = glm::normalize(direction);
    if (std::abs(glm::dot(forward, glm::normalize(up))) > 0.99999f)
        up = std::abs(forward.y) > 0.9f ? vec3(0, 0, 1) : vec3(0, 1, 0);
    const vec3 right = glm::normalize(glm::cross(up, forward));
    return glm::quat_cast(glm::mat3(right, glm::cross(forward, right), forward));
}
