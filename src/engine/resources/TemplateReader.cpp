#include <algorithm>
#include <map>

#include "engine/base/DevLog.h"
#include "engine/resources/Load.h"
#include "engine/resources/Palette.h"
#include "engine/resources/XmlFile.h"
#include "engine/scene/Scene.h"

// Turns the XML of a template into a tree of objects and settings: controls and includes are put in place, styles are
// resolved, and every attribute finds its component.
namespace {

constexpr int UI_LAYER = 5;
constexpr std::string_view CONTROLS = "Prefabs/GUI/Controls/";

// Attributes that stand for a property of a component of their own.
constexpr std::pair<std::string_view, std::string_view> SHORTHANDS[] = {
    {"prefer", "LayoutElement"}, {"flex", "LayoutElement"}, {"in-layout", "LayoutElement"},
    {"fit", "ContentFitter"},    {"clip", "Mask"},          {"opacity", "CanvasGroup"},
};

struct Value {
    std::string name;
    std::string text;
    std::string place;
};
using Values = std::vector<Value>;

// An element as it stands in its file, or as controls, includes and styles have put it together.
struct Part {
    std::string tag;
    Values values;
    struct Child {
        const XmlFile* file;
        pugi::xml_node node;
        std::shared_ptr<const Values> words;  // what $word stands for
        std::string insideControl;
        int depth = 0;  // of files inside files
    };
    std::vector<Child> children;
    std::string place;
};

const Value* Find(const Values& values, std::string_view name) {
    const auto found = std::ranges::find(values, name, &Value::name);
    return found == values.end() ? nullptr : &*found;
}

// The later one wins.
void Set(Values& values, Value value) {
    const auto present = std::ranges::find(values, value.name, &Value::name);
    if (present == values.end())
        values.push_back(std::move(value));
    else
        *present = std::move(value);
}

const XmlFile* FileAt(std::string_view path) {
    return Assets::File(path, XmlFile::ENDINGS) ? Load<XmlFile>(path).get() : nullptr;
}

// --- Styles

}

// Outside of the namespace, as messages tell its name.
struct Styles {
    static constexpr std::string_view HOMES[] = {""};
    static std::shared_ptr<Styles> Read(const std::string& path);

    std::map<std::string, Values, std::less<>> ByName;
};

std::shared_ptr<Styles> Styles::Read(const std::string& path) {
    auto styles = std::make_shared<Styles>();
    const XmlFile* const file = FileAt(path);
    if (!file) return styles;
    for (const pugi::xml_node node : file->Root().children("Style"))
        for (const pugi::xml_attribute attribute : node.attributes())
            if (std::string_view(attribute.name()) != "name")
                styles->ByName[node.attribute("name").value()].push_back(
                    {attribute.name(), attribute.value(), file->Place(node)});
    return styles;
}

namespace {

// Own attributes win over styles, later styles over earlier ones.
void ApplyStyles(Part& part) {
    const Value* const style = Find(part.values, "style");
    if (!style) return;
    const auto styles = Load<Styles>("styles");
    Values values;
    static const Styles NONE;
    const Styles& known = styles ? *styles : NONE;  // none when the file is damaged
    SplitText(style->text, ' ', [&](std::string_view name) {
        const auto found = known.ByName.find(name);
        if (found == known.ByName.end())
            return DevLog::Warning(style->place + ": there is no style " + std::string(name));
        for (const Value& value : found->second) Set(values, value);
    });
    for (const Value& value : part.values)
        if (value.name != "style") Set(values, value);
    part.values = std::move(values);
}

// --- Controls and includes

Values ValuesOf(const XmlFile& file, pugi::xml_node node, const Values& words) {
    Values values;
    const std::string place = file.Place(node);
    for (const pugi::xml_attribute attribute : node.attributes()) {
        const std::string_view text = attribute.value();
        if (!text.starts_with('$'))
            values.push_back({attribute.name(), std::string(text), place});
        else if (const Value* const word = Find(words, text.substr(1)))
            values.push_back({attribute.name(), word->text, word->place});
    }
    return values;
}

// The words that a file uses are no attributes of its root.
void CollectWords(pugi::xml_node node, std::vector<std::string_view>& words) {
    for (const pugi::xml_attribute attribute : node.attributes())
        if (const std::string_view text = attribute.value(); text.starts_with('$')) words.push_back(text.substr(1));
    for (const pugi::xml_node child : node.children()) CollectWords(child, words);
}

Part PartOf(const Part::Child& child) {
    const pugi::xml_node node = child.node;
    Part part{node.name(), ValuesOf(*child.file, node, *child.words), {}, child.file->Place(node)};
    for (const pugi::xml_node below : node.children())
        if (below.type() == pugi::node_element)
            part.children.push_back({child.file, below, child.words, child.insideControl, child.depth});

    std::string path;
    if (part.tag == "Include") {
        const Value* const included = Find(part.values, "template");
        path = included ? included->text : "";
        std::erase_if(part.values, [](const Value& value) { return value.name == "template"; });
    } else if (Assets::Plain(part.tag) != child.insideControl) {
        path = std::string(CONTROLS) + part.tag;
    }
    const XmlFile* const file = path.empty() ? nullptr : FileAt(path);
    if (!file) {
        if (part.tag == "Include") DevLog::Warning(part.place + ": there is no template " + path);
        return part;
    }

    if (child.depth > 50) throw std::runtime_error(part.place + ": " + path + " contains itself");
    const bool isControl = part.tag != "Include";
    const std::string inside = isControl ? Assets::Plain(part.tag) : "";
    Part root = PartOf({file, file->Root(), std::make_shared<Values>(part.values), inside, child.depth + 1});
    std::vector<std::string_view> words;
    CollectWords(file->Root(), words);
    for (Value& value : part.values) {
        if (std::ranges::count(words, value.name)) continue;
        if (const Value* const style = value.name == "style" ? Find(root.values, "style") : nullptr)
            value.text = style->text + " " + value.text;
        Set(root.values, std::move(value));
    }
    if (isControl && !Find(root.values, "name")) root.values.push_back({"name", part.tag, part.place});
    root.children.insert(root.children.end(), part.children.begin(), part.children.end());
    return root;
}

// --- Objects

bool IsUi(const Kind& kind) {
    return kind.Name == "Rect" ||
           std::ranges::any_of(kind.Brought(), [](const Kind* brought) { return IsUi(*brought); });
}

// The component that takes an attribute: this one, else one that it brings.
std::pair<const Kind*, const Attribute*> Taker(const Kind& kind, std::string_view name) {
    if (const Attribute* const own = kind.Find(name)) return {&kind, own};
    for (const Kind* brought : kind.Brought())
        if (const auto taker = Taker(*brought, name); taker.second) return taker;
    return {};
}

class ObjectReader {
public:
    ObjectReader(Part part, bool insideUi) : m_part(std::move(part)) {
        ApplyStyles(m_part);
        m_object.Name = m_part.tag;
        static const Kind* const RECT = Kind::Named("Rect");
        const bool isPlain = m_part.tag == "Object" || m_part.tag == "Scene" || m_part.tag == "Rect";
        m_main = isPlain ? nullptr : Kind::Named(m_part.tag);
        if (!m_main && !isPlain) Warn(m_part.place, "nothing is called " + m_part.tag);
        m_isUi = RECT && (insideUi || m_part.tag == "Rect" || (m_main && IsUi(*m_main)));
        if (m_isUi) {
            m_object.Components.push_back(RECT);
            m_object.Layer = UI_LAYER;
        }
        if (m_main) AddComponent(*m_main);
        if (!m_main && m_isUi) m_main = RECT;
    }

    Template Read() {
        for (const Value& value : m_part.values) Take(value);
        for (const Part::Child& child : m_part.children) {
            const std::string_view tag = child.node.name();
            if (tag == "Item" || tag == "Part")
                AddItem(TakerOfItems(), child);
            else if (tag == "Component")
                AddWritten(child);
            else if (Part part = PartOf(child); part.tag != "Include")
                m_object.Children.push_back(ObjectReader(std::move(part), m_isUi).Read());
        }
        return std::move(m_object);
    }

private:
    void Warn(const std::string& place, const std::string& text) { DevLog::Warning(place + ": " + text); }

    void AddComponent(const Kind& kind) {
        if (!std::ranges::count(m_object.Components, &kind)) m_object.Components.push_back(&kind);
    }

    const Kind* Named(std::string_view name, const std::string& place) {
        const Kind* const kind = Kind::Named(name);
        if (!kind) Warn(place, "there is no component " + std::string(name));
        return kind;
    }

    void Set(const Kind* kind, std::string_view name, const Value& value) {
        if (!kind) return;
        const auto [taker, attribute] = Taker(*kind, name);
        if (attribute)
            m_object.Settings.push_back({taker, attribute, value.text, value.place});
        else
            Warn(value.place, kind->Name + " has no " + std::string(name));
    }

    void Take(const Value& value) {
        const std::string_view name = value.name, text = value.text;
        if (name == "name") {
            m_object.Name = text;
        } else if (name == "active") {
            if (!FromText<bool>::Read(text, m_object.Active, nullptr))
                Warn(value.place, "active=\"" + value.text + "\" is neither true nor false");
        } else if (name == "tag") {
            m_object.Tag = text;
        } else if (name == "layer") {
            if (!FromText<int>::Read(text, m_object.Layer))
                Warn(value.place, "layer=\"" + value.text + "\" is no number");
        } else if (name == "components") {
            SplitText(text, ' ', [&](std::string_view kind) {
                if (const Kind* const found = Named(kind, value.place)) AddComponent(*found);
            });
        } else if (const auto dot = name.find('.'); dot != name.npos) {
            if (const Kind* const kind = Named(name.substr(0, dot), value.place)) {
                if (!std::ranges::any_of(m_object.Components, [&](const Kind* has) { return Brings(*has, *kind); }))
                    AddComponent(*kind);
                Set(kind, name.substr(dot + 1), value);
            }
        } else if (m_main && Taker(*m_main, name).second) {
            Set(m_main, name, value);
        } else if (const auto shorthand =
                       std::ranges::find(SHORTHANDS, name, &std::pair<std::string_view, std::string_view>::first);
                   shorthand != std::end(SHORTHANDS)) {
            if (const Kind* const kind = Named(shorthand->second, value.place)) {
                AddComponent(*kind);
                Set(kind, name, value);
            }
        } else if (m_isUi) {
            Set(Kind::Named("Rect"), name, value);
        } else if (name == "at" || name == "turn" || name == "scale") {
            vec3& place = name == "at" ? m_object.At : name == "turn" ? m_object.Turn : m_object.Scale;
            if (!FromText<vec3>::Read(text, place, nullptr)) Warn(value.place, value.name + " takes three numbers");
        } else {
            Warn(value.place, m_part.tag + " has no " + value.name);
        }
    }

    static bool Brings(const Kind& kind, const Kind& other) {
        return &kind == &other ||
               std::ranges::any_of(kind.Brought(), [&](const Kind* brought) { return Brings(*brought, other); });
    }

    // <Component kind="CircularLayer" ...> with items of its own
    void AddWritten(const Part::Child& child) {
        const Values values = ValuesOf(*child.file, child.node, *child.words);
        const Value* const name = Find(values, "kind");
        const Kind* const kind = Named(name ? name->text : "", child.file->Place(child.node));
        if (!kind) return;
        AddComponent(*kind);
        for (const Value& value : values)
            if (value.name != "kind") Set(kind, value.name, value);
        for (const pugi::xml_node item : child.node.children())
            if (item.type() == pugi::node_element) AddItem(kind, {child.file, item, child.words, child.insideControl});
    }

    static const Kind* ReaderOfItems(const Kind& kind) {
        if (kind.ReadItem) return &kind;
        for (const Kind* brought : kind.Brought())
            if (const Kind* const found = ReaderOfItems(*brought)) return found;
        return nullptr;
    }

    // The tag's component, else the first other one that takes some.
    const Kind* TakerOfItems() const {
        if (m_main && ReaderOfItems(*m_main)) return m_main;
        const auto taker =
            std::ranges::find_if(m_object.Components, [](const Kind* one) { return ReaderOfItems(*one); });
        return taker == m_object.Components.end() ? nullptr : *taker;
    }

    void AddItem(const Kind* kind, const Part::Child& child) {
        const std::string place = child.file->Place(child.node);
        const Kind* const taker = kind ? ReaderOfItems(*kind) : nullptr;
        if (!taker) return Warn(place, m_part.tag + " takes no items");
        Template::Item item{taker, {}, place};
        for (Value& value : ValuesOf(*child.file, child.node, *child.words))
            item.attributes.emplace_back(std::move(value.name), std::move(value.text));
        m_object.Items.push_back(std::move(item));
    }

    Part m_part;
    Template m_object;
    const Kind* m_main = nullptr;  // the tag's component
    bool m_isUi = false;
};

}

std::shared_ptr<Template> Template::Read(const std::string& path) {
    const XmlFile* const file = FileAt(path);
    if (!file) return nullptr;
    ReadPalette();
    // A control's own file is not taken for a use of it.
    const std::string controls = Assets::Plain(CONTROLS);
    const std::string inside = path.starts_with(controls + "/") ? path.substr(controls.size() + 1) : "";
    return std::make_shared<Template>(
        ObjectReader(PartOf({file, file->Root(), std::make_shared<Values>(), inside}), false).Read());
}
