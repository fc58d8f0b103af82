#include <algorithm>
#include <map>

#include "engine/base/DevLog.h"
#include "engine/resources/Load.h"
#include "engine/resources/Palette.h"
#include "engine/resources/XmlFile.h"
#include "engine/scene/Scene.h"

// Parses the XML of a template into a tree of objects and settings: expands controls and includes, applies styles, and
// assigns each attribute to a component.
namespace {

constexpr int UI_LAYER = 5;
constexpr std::string_view CONTROLS = "Prefabs/GUI/Controls/";

// Attributes that add a component to the object and set a property of that component.
constexpr std::pair<std::string_view, std::string_view> SHORTHANDS[] = {
    {"prefer", "LayoutElement"}, {"flex", "LayoutElement"}, {"in-layout", "LayoutElement"},
    {"fit", "ContentFitter"},    {"clip", "Mask"},          {"opacity", "CanvasGroup"},
};

struct Value {
    std::string Name;
    std::string Text;
    std::string Source;  // file and line, for messages
};
using Values = std::vector<Value>;

// An XML element with its attributes and children, before or after controls, includes and styles have been applied.
struct Element {
    std::string Tag;
    Values Attributes;
    struct Child {
        const XmlFile* File;
        pugi::xml_node Node;
        std::shared_ptr<const Values> Words;  // values of the $word placeholders in the file
        std::string InsideControl;            // the control that the file defines, if any
        int Depth = 0;                        // nesting depth of files, to detect endless recursion
    };
    std::vector<Child> Children;
    std::string Source;
};

const Value* Find(const Values& values, std::string_view name) {
    const auto found = std::ranges::find(values, name, &Value::Name);
    return found == values.end() ? nullptr : &*found;
}

// Adds a value, or replaces the one that has the same name.
void Set(Values& values, Value value) {
    const auto present = std::ranges::find(values, value.Name, &Value::Name);
    if (present == values.end())
        values.push_back(std::move(value));
    else
        *present = std::move(value);
}

const XmlFile* FileAt(std::string_view path) {
    return Assets::File(path, XmlFile::EXTENSIONS) ? Load<XmlFile>(path).get() : nullptr;
}

// --- Styles

}

// Outside the unnamed namespace, as Assets::Load() writes the name of the type into warnings.
struct Styles {
    static constexpr std::string_view FOLDERS[] = {""};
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
                    {attribute.name(), attribute.value(), file->Source(node)});
    return styles;
}

namespace {

// Replaces the attribute `style` by the values of the styles that it names. The element's own attributes take
// precedence over styles, and later styles over earlier ones.
void ApplyStyles(Element& element) {
    const Value* const style = Find(element.Attributes, "style");
    if (!style) return;
    const auto styles = Load<Styles>("styles");
    Values values;
    static const Styles NONE;
    const Styles& known = styles ? *styles : NONE;  // `styles` is null if the file is damaged
    SplitText(style->Text, ' ', [&](std::string_view name) {
        const auto found = known.ByName.find(name);
        if (found == known.ByName.end())
            return DevLog::Warning(style->Source + ": there is no style " + std::string(name));
        for (const Value& value : found->second) Set(values, value);
    });
    for (const Value& value : element.Attributes)
        if (value.Name != "style") Set(values, value);
    element.Attributes = std::move(values);
}

// --- Controls and includes

// The word of a placeholder, which may have a default: "$word" or "$word=default".
std::string_view WordOf(std::string_view placeholder) { return placeholder.substr(1, placeholder.find('=') - 1); }

Values ValuesOf(const XmlFile& file, pugi::xml_node node, const Values& words) {
    Values values;
    const std::string source = file.Source(node);
    for (const pugi::xml_attribute attribute : node.attributes()) {
        const std::string_view text = attribute.value();
        if (!text.starts_with('$'))
            values.push_back({attribute.name(), std::string(text), source});
        else if (const Value* const word = Find(words, WordOf(text)))
            values.push_back({attribute.name(), word->Text, word->Source});
        else if (const auto mark = text.find('='); mark != text.npos)
            values.push_back({attribute.name(), std::string(text.substr(mark + 1)), source});
    }
    return values;
}

// Collects the names of the $word placeholders in a file. Attributes of these names are not passed on to its root.
void CollectWords(pugi::xml_node node, std::vector<std::string_view>& words) {
    for (const pugi::xml_attribute attribute : node.attributes())
        if (const std::string_view text = attribute.value(); text.starts_with('$')) words.push_back(WordOf(text));
    for (const pugi::xml_node child : node.children()) CollectWords(child, words);
}

Element ElementOf(const Element::Child& child) {
    const pugi::xml_node node = child.Node;
    Element element{node.name(), ValuesOf(*child.File, node, *child.Words), {}, child.File->Source(node)};
    for (const pugi::xml_node below : node.children())
        if (below.type() == pugi::node_element)
            element.Children.push_back({child.File, below, child.Words, child.InsideControl, child.Depth});

    std::string path;
    if (element.Tag == "Include") {
        const Value* const included = Find(element.Attributes, "template");
        path = included ? included->Text : "";
        std::erase_if(element.Attributes, [](const Value& value) { return value.Name == "template"; });
    } else if (Assets::Plain(element.Tag) != child.InsideControl) {
        path = std::string(CONTROLS) + element.Tag;
    }
    const XmlFile* const file = path.empty() ? nullptr : FileAt(path);
    if (!file) {
        if (element.Tag == "Include") DevLog::Warning(element.Source + ": there is no template " + path);
        return element;
    }

    if (child.Depth > 50) throw std::runtime_error(element.Source + ": " + path + " contains itself");
    const bool isControl = element.Tag != "Include";
    const std::string inside = isControl ? Assets::Plain(element.Tag) : "";
    Element root =
        ElementOf({file, file->Root(), std::make_shared<Values>(element.Attributes), inside, child.Depth + 1});
    std::vector<std::string_view> words;
    CollectWords(file->Root(), words);
    for (Value& value : element.Attributes) {
        if (std::ranges::count(words, value.Name)) continue;
        if (const Value* const style = value.Name == "style" ? Find(root.Attributes, "style") : nullptr)
            value.Text = style->Text + " " + value.Text;
        Set(root.Attributes, std::move(value));
    }
    if (isControl && !Find(root.Attributes, "name")) root.Attributes.push_back({"name", element.Tag, element.Source});
    root.Children.insert(root.Children.end(), element.Children.begin(), element.Children.end());
    return root;
}

// --- Objects

bool IsUi(const Kind& kind) {
    return kind.Name == "Rect" ||
           std::ranges::any_of(kind.Required(), [](const Kind* required) { return IsUi(*required); });
}

// Finds the component that has an attribute: `kind` itself, else one that `kind` requires.
std::pair<const Kind*, const Attribute*> FindAttribute(const Kind& kind, std::string_view name) {
    if (const Attribute* const own = kind.Find(name)) return {&kind, own};
    for (const Kind* required : kind.Required())
        if (const auto found = FindAttribute(*required, name); found.second) return found;
    return {};
}

class ObjectReader {
public:
    ObjectReader(Element element, bool insideUi) : m_element(std::move(element)) {
        ApplyStyles(m_element);
        m_object.Name = m_element.Tag;
        static const Kind* const RECT = Kind::Named("Rect");
        const bool isPlain = m_element.Tag == "Object" || m_element.Tag == "Scene" || m_element.Tag == "Rect";
        m_main = isPlain ? nullptr : Kind::Named(m_element.Tag);
        if (!m_main && !isPlain) Warn(m_element.Source, "nothing is called " + m_element.Tag);
        m_isUi = RECT && (insideUi || m_element.Tag == "Rect" || (m_main && IsUi(*m_main)));
        if (m_isUi) {
            m_object.Components.push_back(RECT);
            m_object.Layer = UI_LAYER;
        }
        if (m_main) AddComponent(*m_main);
        if (!m_main && m_isUi) m_main = RECT;
    }

    Template Read() {
        for (const Value& value : m_element.Attributes) Take(value);
        for (const Element::Child& child : m_element.Children) {
            const std::string_view tag = child.Node.name();
            if (tag == "Item" || tag == "Part")
                AddItem(child);
            else if (Element element = ElementOf(child); element.Tag != "Include")
                m_object.Children.push_back(ObjectReader(std::move(element), m_isUi).Read());
        }
        return std::move(m_object);
    }

private:
    void Warn(const std::string& source, const std::string& text) { DevLog::Warning(source + ": " + text); }

    void AddComponent(const Kind& kind) {
        if (!std::ranges::count(m_object.Components, &kind)) m_object.Components.push_back(&kind);
    }

    const Kind* Named(std::string_view name, const std::string& source) {
        const Kind* const kind = Kind::Named(name);
        if (!kind) Warn(source, "there is no component " + std::string(name));
        return kind;
    }

    void Set(const Kind* kind, std::string_view name, const Value& value) {
        if (!kind) return;
        const auto [owner, attribute] = FindAttribute(*kind, name);
        if (attribute)
            m_object.Settings.push_back({owner, attribute, value.Text, value.Source});
        else
            Warn(value.Source, kind->Name + " has no " + std::string(name));
    }

    void Take(const Value& value) {
        const std::string_view name = value.Name, text = value.Text;
        if (name == "name") {
            m_object.Name = text;
        } else if (name == "active") {
            if (!FromText<bool>::Read(text, m_object.Active, nullptr))
                Warn(value.Source, "active=\"" + value.Text + "\" is neither true nor false");
        } else if (name == "tag") {
            m_object.Tag = text;
        } else if (name == "layer") {
            if (!FromText<int>::Read(text, m_object.Layer))
                Warn(value.Source, "layer=\"" + value.Text + "\" is no number");
        } else if (name == "components") {
            SplitText(text, ' ', [&](std::string_view kind) {
                if (const Kind* const found = Named(kind, value.Source)) AddComponent(*found);
            });
        } else if (const auto dot = name.find('.'); dot != name.npos) {
            if (const Kind* const kind = Named(name.substr(0, dot), value.Source)) {
                if (!std::ranges::any_of(m_object.Components,
                                         [&](const Kind* has) { return IsOrRequires(*has, *kind); }))
                    AddComponent(*kind);
                Set(kind, name.substr(dot + 1), value);
            }
        } else if (m_main && FindAttribute(*m_main, name).second) {
            Set(m_main, name, value);
        } else if (const auto shorthand =
                       std::ranges::find(SHORTHANDS, name, &std::pair<std::string_view, std::string_view>::first);
                   shorthand != std::end(SHORTHANDS)) {
            if (const Kind* const kind = Named(shorthand->second, value.Source)) {
                AddComponent(*kind);
                Set(kind, name, value);
            }
        } else if (m_isUi && Kind::Named("Rect")->Find(name)) {
            Set(Kind::Named("Rect"), name, value);
        } else if (name == "at" || name == "turn" || name == "scale") {
            vec3& place = name == "at" ? m_object.At : name == "turn" ? m_object.Turn : m_object.Scale;
            if (!FromText<vec3>::Read(text, place, nullptr)) Warn(value.Source, value.Name + " takes three numbers");
        } else {
            Warn(value.Source, m_element.Tag + " has no " + value.Name);
        }
    }

    static bool IsOrRequires(const Kind& kind, const Kind& other) {
        return &kind == &other || std::ranges::any_of(kind.Required(), [&](const Kind* required) {
            return IsOrRequires(*required, other);
        });
    }

    static const Kind* ReaderOfItems(const Kind& kind) {
        if (kind.ReadItem) return &kind;
        for (const Kind* required : kind.Required())
            if (const Kind* const found = ReaderOfItems(*required)) return found;
        return nullptr;
    }

    // The component for <Item> elements: that of the tag if it takes items, else the first one that does.
    const Kind* TakerOfItems() const {
        const Kind* taker = m_main ? ReaderOfItems(*m_main) : nullptr;
        for (const Kind* component : m_object.Components)
            if (!taker) taker = ReaderOfItems(*component);
        return taker;
    }

    void AddItem(const Element::Child& child) {
        const std::string source = child.File->Source(child.Node);
        const Kind* const taker = TakerOfItems();
        if (!taker) return Warn(source, m_element.Tag + " takes no items");
        Template::Item item{taker, {}, source};
        for (Value& value : ValuesOf(*child.File, child.Node, *child.Words))
            item.Attributes.emplace_back(std::move(value.Name), std::move(value.Text));
        m_object.Items.push_back(std::move(item));
    }

    Element m_element;
    Template m_object;
    const Kind* m_main = nullptr;  // the component that the tag names
    bool m_isUi = false;
};

}

std::shared_ptr<Template> Template::Read(const std::string& path) {
    const XmlFile* const file = FileAt(path);
    if (!file) return nullptr;
    ReadPalette();
    // In the file that defines a control, the control's tag means the component, not another use of the control.
    const std::string controls = Assets::Plain(CONTROLS);
    const std::string inside = path.starts_with(controls + "/") ? path.substr(controls.size() + 1) : "";
    return std::make_shared<Template>(
        ObjectReader(ElementOf({file, file->Root(), std::make_shared<Values>(), inside}), false).Read());
}
