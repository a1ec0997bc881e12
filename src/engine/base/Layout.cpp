/*
 * Turns layouts written in XML into trees of nodes with components, in two stages. Flattening
 * replaces each use of another layout by that layout's content, fills in its parameters and notes
 * on every element which file and line it came from. Building then makes all nodes and components
 * from the flat XML, queues handles and events on the way, and resolves them when the whole tree
 * stands. Problems are collected as texts while the work goes on, so one run shows many of them.
 * Nodes and templates share ownership of the parsed document, which is why parts can be built
 * again later.
 */
#include "engine/base/Layout.h"

#include "engine/base/ComponentClass.h"
#include "engine/base/ComponentHooks.h"
#include "engine/base/Guarded.h"
#include "engine/base/Log.h"
#include "engine/base/Nearest.h"
#include "engine/base/Trim.h"

#include <pugixml.hpp>
#include <sstream>

namespace engine
{

namespace
{

/// Where an element stood before it was put into another file, as "file:line".
constexpr const char* origin = "layout-line"; // no field can have such a name

// These belong to the node, not to a component. On a use element they replace those of the layout
// put in, and on an element that is node and component at once they are kept from the component's
// fields.
constexpr std::string_view nodeAttributes[] = {"name", "tag",    "active", "anchor", "at",
                                               "size", "margin", "pivot",  "scale",  "rotation"};

bool IsNodeAttribute(std::string_view name)
{
    return std::ranges::find(nodeAttributes, name) != std::end(nodeAttributes);
}

int LineAt(std::string_view text, std::ptrdiff_t offset)
{
    return 1 + static_cast<int>(std::ranges::count(text.substr(0, static_cast<std::size_t>(offset)), '\n'));
}

// Pieces are trimmed and empty ones left out, so "a | |b" gives a and b. They are views into the
// text and live no longer than it does.
template<class Visit>
void EachPiece(std::string_view text, char separator, Visit visit)
{
    for (;;)
    {
        const auto end = text.find(separator);
        if (const std::string_view piece = Trim(text.substr(0, end)); !piece.empty())
            visit(piece);
        if (end == std::string_view::npos)
            return;
        text.remove_prefix(end + 1);
    }
}

// ---- Putting templates in ----

class Flattener
{
public:
    // Keeps references only, so the reader and the error list must outlive it.
    Flattener(const Layout::Reader& read, std::vector<std::string>& errors) : _read(read), _errors(errors) {}

    /// `user` is where another layout asks for this one.
    bool Load(const std::string& path, pugi::xml_document& into, std::string_view user = {})
    {
        // Marks come before expanding: the offsets fit just the text this document was parsed
        // from, and elements put in later bring marks of their own file.
        const auto text = _read(path);
        if (!text)
        {
            // Names the place of the use where there is one, since that is where the wrong path
            // stands.
            _errors.push_back(fmt::format("{}: there is no layout {}", user.empty() ? path : user, path));
            return false;
        }
        const auto result = into.load_buffer(text->data(), text->size(), pugi::parse_default | pugi::parse_trim_pcdata);
        if (!result)
        {
            _errors.push_back(fmt::format("{}:{}: {}", path, LineAt(*text, result.offset), result.description()));
            return false;
        }
        Mark(into, path, *text);
        Expand(into);
        return true;
    }

private:
    using Values = std::map<std::string, std::string, std::less<>>;

    static void Mark(pugi::xml_node parent, const std::string& path, std::string_view text)
    {
        for (pugi::xml_node element : parent.children())
        {
            if (element.type() != pugi::node_element)
                continue;
            element.append_attribute(origin) = fmt::format("{}:{}", path, LineAt(text, element.offset_debug())).c_str();
            Mark(element, path, text);
        }
    }

    // Goes through the elements in depth. A layout put in is not visited again, as Load has
    // expanded it already.
    void Expand(pugi::xml_node parent)
    {
        for (pugi::xml_node element = parent.first_child(); element;)
        {
            // Taken beforehand, because Use removes the element from its parent.
            const pugi::xml_node next = element.next_sibling();
            if (std::string_view(element.name()) == "use")
                Use(parent, element);
            else
                Expand(element);
            element = next;
        }
    }

    // The order matters: the caller's children are expanded first, then the other layout is loaded
    // and its parameters filled, and only then do the caller's attributes and children go in. So a
    // ${name} in what the caller gives is not filled from this use but left for the layout around
    // it.
    void Use(pugi::xml_node parent, pugi::xml_node use)
    {
        const std::string path = use.attribute("layout").value();
        // Holds the chain of layouts now being put in. The file that Flatten starts with is not on
        // it, so a layout using itself is noticed one round later, when it meets its own path.
        if (std::ranges::find(_open, path) != _open.end())
        {
            _errors.push_back(fmt::format("{}: {} uses itself", use.attribute(origin).value(), path));
            return;
        }
        Expand(use); // what the caller puts in may use the same layout
        _open.push_back(path);
        pugi::xml_document source;
        if (Load(path, source, use.attribute(origin).value()))
        {
            Values values;
            // Every attribute of the use serves as a parameter, also those that place the node.
            for (const pugi::xml_attribute attribute : use.attributes())
                values[attribute.name()] = attribute.value();

            // A deep copy, because the source document ends with this block.
            pugi::xml_node copy = parent.insert_copy_before(source.document_element(), use);
            Fill(copy, values, use);
            for (const pugi::xml_attribute attribute : use.attributes())
            {
                if (!IsNodeAttribute(attribute.name()))
                    continue;
                // Removed first so that the attribute does not stand there twice. A root with
                // size="100 20" used with size="200 20" gets the latter; the origin is no node
                // attribute, so the root keeps the mark of its own file.
                copy.remove_attribute(attribute.name());
                copy.append_attribute(attribute.name()) = attribute.value();
            }
            // The slot is searched before the children go in, so a slot attribute among them
            // survives: a layout can hand its own slot on into the one it uses. Without a slot,
            // all children go directly into the copied root.
            pugi::xml_node slot = copy.find_node([](pugi::xml_node inner) { return inner.attribute("slot"); });
            for (const pugi::xml_node child : use.children())
                (slot && std::islower(child.name()[0]) ? slot : copy).append_copy(child);
            // The marker goes away, or the component would look for a field of that name and a
            // layout further out would take this slot for its own.
            slot.remove_attribute("slot");
        }
        _open.pop_back();
        // Also done when loading failed; the error is noted by then and the rest of the layout can
        // still be built.
        parent.remove_child(use);
    }

    /// Puts the values in for ${name} and ${name=what stands there otherwise}.
    void Fill(pugi::xml_node element, const Values& values, pugi::xml_node use)
    {
        // For "a ${w=5} b" with no w given: start is 2, end is 7 and inner is "w=5", so the text
        // becomes "a 5 b" and the search goes on at 3. A given value wins over the default even
        // when it is empty. A parameter with neither is reported and replaced by nothing.
        for (pugi::xml_attribute attribute : element.attributes())
        {
            std::string text = attribute.value();
            // A value may itself be for the template around this one to fill, so it is not looked into.
            for (std::size_t start = 0; (start = text.find("${", start)) != std::string::npos;)
            {
                const std::size_t end = text.find('}', start);
                // An opening without its closing brace stays in the text as it is.
                if (end == std::string::npos)
                    break;
                const std::string_view inner = std::string_view(text).substr(start + 2, end - start - 2);
                const std::size_t equals = inner.find('=');
                // A string of its own, because inner looks into the text that is about to be
                // changed.
                std::string value;
                if (const auto given = values.find(inner.substr(0, equals)); given != values.end())
                    value = given->second;
                else if (equals != std::string_view::npos)
                    value = inner.substr(equals + 1);
                else
                    _errors.push_back(fmt::format("{}: {} needs {}", use.attribute(origin).value(),
                                                  use.attribute("layout").value(), inner));
                text.replace(start, end - start + 1, value);
                start += value.size();
            }
            attribute = text.c_str();
        }
        for (pugi::xml_node child : element.children())
            Fill(child, values, use);
    }

    const Layout::Reader& _read;
    std::vector<std::string>& _errors;
    // A stack of the layouts being put in, innermost last.
    std::vector<std::string> _open;
};

// ---- The rectangle ----

struct Anchor
{
    // Corners as fractions of the parent's rectangle, with y pointing up, so the top edge is 1.
    // Where min and max agree on an axis the node keeps its own size there; where they differ it
    // stretches with the parent.
    std::string_view name;
    Vec2 min, max;
};

// The first entry must stay top-left: Place falls back to the start of the table for an unknown
// name, and it is the default as well.
constexpr Anchor anchors[] = {
    {"top-left", {0, 1}, {0, 1}},           {"top", {0.5f, 1}, {0.5f, 1}},
    {"top-right", {1, 1}, {1, 1}},          {"left", {0, 0.5f}, {0, 0.5f}},
    {"center", {0.5f, 0.5f}, {0.5f, 0.5f}}, {"right", {1, 0.5f}, {1, 0.5f}},
    {"bottom-left", {0, 0}, {0, 0}},        {"bottom", {0.5f, 0}, {0.5f, 0}},
    {"bottom-right", {1, 0}, {1, 0}},       {"fill", {0, 0}, {1, 1}},
    {"fill-top", {0, 1}, {1, 1}},           {"fill-bottom", {0, 0}, {1, 0}},
    {"fill-left", {0, 0}, {0, 1}},          {"fill-right", {1, 0}, {1, 1}},
    {"fill-middle", {0, 0.5f}, {1, 0.5f}},  {"fill-center", {0.5f, 0}, {0.5f, 1}},
};

// The target may be destroyed before the event comes, and then nothing is called. The description
// tests it again, since the called method may itself destroy the component.
void CallBound(const Ptr<Component>& target, const ComponentMethod& method, std::string_view argument)
{
    const auto who = [&] { return fmt::format("{} in {}", method.name, target ? Describe(*target) : "what is gone"); };
    if (target)
        Guarded(who, [&] { method.call(*target, argument); });
}

// The reverse of Held: makes a pugixml handle from the raw element that the shared pointer
// carries.
pugi::xml_node ElementOf(const std::shared_ptr<void>& held)
{
    return pugi::xml_node(static_cast<pugi::xml_node_struct*>(held.get()));
}

bool IsTemplate(pugi::xml_node element)
{
    return std::string_view(element.name()) == "template";
}

pugi::xml_node FirstElementIn(pugi::xml_node parent)
{
    return parent.find_child([](pugi::xml_node child) { return child.type() == pugi::node_element; });
}

} // namespace

/// Makes one copy: first all nodes and components, then what refers to others.
class Layout::Builder
{
public:
    /// `surroundings` is the node below which the copy will stand, if that is known.
    Builder(const Layout& layout, std::vector<std::string>& errors, Node* surroundings, bool wantsAllBound = false)
        : _layout(layout), _errors(errors), _surroundings(surroundings), _wantsAllBound(wantsAllBound)
    {
    }

    // Bindings run once the whole tree stands, so a handle may name a node that comes later in the
    // file. They need _root, which is set just before, and must not queue further bindings while
    // the loop runs over the list. The checks come last, when components can see their handles.
    Node& Build(pugi::xml_node element)
    {
        Node& root = MakeNode(element);
        _root = &root;
        for (const auto& bind : _bindings)
            bind();
        for (const auto& [element, component] : _toCheck)
        {
            std::vector<std::string> problems;
            component->Check(problems);
            for (const std::string& problem : problems)
                Error(element, "{}", problem);
        }
        return root;
    }

private:
    template<class... Args>
    void Error(pugi::xml_node element, fmt::format_string<Args...> text, Args&&... args)
    {
        // Goes outwards to the nearest element with a mark, so that the message can name a file
        // and line.
        while (element && !element.attribute(origin))
            element = element.parent();
        _errors.push_back(
            fmt::format("{}: {}", element.attribute(origin).value(), fmt::format(text, std::forward<Args>(args)...)));
    }

    // An element named node is a bare node; another lower-case name is short for a node with that
    // component, so button makes a node with a Button. Child nodes are complete before they get
    // their parent, which takes them over; the root is left to the caller.
    Node& MakeNode(pugi::xml_node element)
    {
        Node& node = *new Node(element.attribute("name").value());
        // Remembers the element so that Node::Copy can build this part again.
        node._element = Held(element);
        Place(element, node);
        const std::string_view kind = element.name();
        if (kind != "node")
        {
            std::string component(kind);
            component[0] = static_cast<char>(std::toupper(component[0]));
            MakeComponent(element, component, node, true);
        }
        for (const pugi::xml_node child : element.children())
        {
            if (child.type() != pugi::node_element)
                continue;
            // The first letter decides: upper case is a component on this node, lower case a child
            // node. Templates are no part of the tree; a strict build tries them out after the
            // tree is finished.
            if (std::isupper(child.name()[0]))
                MakeComponent(child, child.name(), node, false);
            else if (!IsTemplate(child))
                MakeNode(child).SetParent(node);
            else if (_wantsAllBound)
                _bindings.push_back([this, child, &node] { CheckTemplate(child, node); });
        }
        return node;
    }

    // Points at the element but shares ownership of the whole document, so the element stays valid
    // as long as somebody holds it.
    std::shared_ptr<void> Held(pugi::xml_node element) const { return {_layout._root, element.internal_object()}; }

    void CheckTemplate(pugi::xml_node element, Node& holder)
    {
        const pugi::xml_node root = FirstElementIn(element);
        // The first element must also be the last child, so a second element or a text behind it
        // is refused, and so is a component in place of a node.
        if (!root || root != element.last_child() || std::isupper(root.name()[0]))
            return Error(element, "the template {} should hold one node", element.attribute("name").value());
        // A trial build with the same strictness, whose problems go to the same list. The holder
        // stands in as surroundings, so names outside the template can be found; the copy is then
        // destroyed.
        Builder(_layout, _errors, &holder, true).Build(root).DestroyNow();
    }

    /// The nearest one of that name: inside the element first, then further and further out.
    std::shared_ptr<const Layout> FindTemplate(pugi::xml_node element, std::string_view name)
    {
        const auto isIt = [name](pugi::xml_node one)
        { return IsTemplate(one) && one.attribute("name").value() == name; };
        // Each round searches everything below one ancestor, so the template closest in the tree
        // wins. The layout made from it shares this document. If the template has no element
        // inside, its root is null and building it reports an empty layout.
        for (pugi::xml_node around = element; around; around = around.parent())
            if (const pugi::xml_node found = around.find_node(isIt))
                return std::make_shared<Layout>(
                    Layout(fmt::format("{}#{}", _layout._name, name), Held(FirstElementIn(found))));
        Error(element, "there is no template {}", name);
        return nullptr;
    }

    void Place(pugi::xml_node element, Node& node)
    {
        // Tells whether the attribute is there, not whether it could be read; a bad one is
        // reported. Without the attribute the given defaults stay.
        const auto numbers = [&](const char* name, std::span<float> into)
        {
            const pugi::xml_attribute attribute = element.attribute(name);
            if (attribute && !ParseNumbers(attribute.value(), into))
                Error(element, "{}=\"{}\" should be {} numbers", name, attribute.value(), into.size());
            return static_cast<bool>(attribute);
        };

        const std::string_view anchorName = element.attribute("anchor").as_string("top-left");
        const auto* anchor = std::ranges::find(anchors, anchorName, &Anchor::name);
        if (anchor == std::end(anchors))
        {
            Error(element, "there is no anchor \"{}\"", anchorName);
            anchor = anchors;
        }
        float at[2] = {}, size[2] = {}, margin[4] = {}, pivot[2] = {0.5f, 0.5f}, scale[2] = {1, 1};
        numbers("at", at);
        numbers("size", size);
        numbers("margin", margin);
        numbers("pivot", pivot);
        if (numbers("scale", scale))
            node.SetScale({scale[0], scale[1], 1});
        node.SetRotation(element.attribute("rotation").as_float());

        // The corner or side that the anchor names is what "at" places, to the right and downwards.
        const Vec2 min = anchor->min;
        const Vec2 max = anchor->max;
        // For bottom-right with size 100 by 40 and at "-10 -5": low is (-10 - 100, 5 - 0) = (-110,
        // 5) and high is (-10, 45), which is 10 left of the right edge and 5 above the bottom. The
        // sign of y is turned because layouts count downwards and offsets upwards.
        Vec2 low{at[0] - min.x * size[0], -at[1] - min.y * size[1]};
        Vec2 high{low.x + size[0], low.y + size[1]};
        // On a stretched axis the margins replace "at" and "size". They are given as left, top,
        // right, bottom, and the right and top ones are negated to point inwards. With fill-top
        // the width comes from the margins, the height still from the size.
        if (min.x != max.x)
        {
            low.x = margin[0];
            high.x = -margin[2];
        }
        if (min.y != max.y)
        {
            low.y = margin[3];
            high.y = -margin[1];
        }
        node.SetPivot({pivot[0], pivot[1]});
        node.SetAnchors(min, max);
        node.SetOffsets(low, high);

        node.tag = element.attribute("tag").value();
        if (!element.attribute("active").as_bool(true))
            node.SetActive(false);
    }

    void MakeComponent(pugi::xml_node element, const std::string& name, Node& node, bool sharesElement)
    {
        const ComponentClass* type = ComponentClass::Find(name);
        // A registered class that cannot be created counts as unknown too. The node then stays
        // without the component and building goes on.
        if (!type || !type->create)
        {
            std::vector<std::string> names;
            for (const ComponentClass* known : ComponentClass::All())
                names.push_back(known->name);
            Error(element, "there is no component {}{}", name, Nearest(name, names));
            return;
        }
        Component& component = *type->create();
        node.Attach(component);
        const RecordType& fields = type->Fields();
        for (const pugi::xml_attribute attribute : element.attributes())
        {
            const std::string_view attributeName = attribute.name();
            // On a component's own element, size or scale may be ordinary fields, so the node's
            // attributes are passed over only when node and component share the element.
            if (attributeName == origin || (sharesElement && IsNodeAttribute(attributeName)))
                continue;
            if (attributeName == "enabled")
                component.SetEnabled(attribute.as_bool());
            else
                SetByPath(element, component, fields, &component, attributeName, attribute.value());
        }
        // The children of a shared element are nodes and components, not fields, and MakeNode
        // deals with them.
        if (!sharesElement)
            FillRecord(element, component, fields, &component);
        // After all fields, because it compares them with what was noted in _bound on the way. The
        // component's own check has to wait longer, until the handles are bound.
        if (_wantsAllBound)
            ReportUnbound(element, name, fields, &component);
        if (const auto* checking = _wantsAllBound ? dynamic_cast<SelfChecking*>(&component) : nullptr)
            _toCheck.emplace_back(element, checking);
    }

    // Goes into records and lists of records as well, and extends the name on the way, like
    // "Owner.group.field". A handle counts as bound by its address.
    void ReportUnbound(pugi::xml_node element, const std::string& owner, const RecordType& type, void* record)
    {
        for (const RecordType::Field& field : type.fields)
        {
            void* at = field.In(record);
            const std::string name = owner + "." + field.name;
            if (field.type->bind && !field.type->mayStayUnbound && !_bound.contains(at))
                Error(element, "{} is not bound: name its node, or declare it an OptionalPtr", name);
            else if (field.type->kind == FieldKind::Record)
                ReportUnbound(element, name, field.type->record(), at);
            else if (field.type->kind == FieldKind::List && field.type->item->kind == FieldKind::Record)
                for (void* item : ItemsOf(*field.type, at))
                    ReportUnbound(element, name, field.type->item->record(), item);
        }
    }

    // The addresses hold until the list grows, so it has to be called after the last append.
    static std::vector<void*> ItemsOf(const FieldType& list, void* at)
    {
        std::vector<void*> items;
        list.each(at, &items, [](void* all, std::string_view, void* item)
                  { static_cast<std::vector<void*>*>(all)->push_back(item); });
        return items;
    }

    const RecordType::Field* FindField(pugi::xml_node element, const RecordType& type, std::string_view name)
    {
        const RecordType::Field* field = type.Find(name);
        // Members with a leading underscore can be written without it: label finds _label.
        if (!field)
            field = type.Find(fmt::format("_{}", name));
        if (!field)
        {
            std::vector<std::string> names;
            for (const RecordType::Field& known : type.fields)
                names.push_back(known.name);
            Error(element, "{} has no field {}{}", element.name(), name, Nearest(name, names));
        }
        return field;
    }

    /// A field, or one inside it: "subSounds.buttonSeOff".
    void SetByPath(pugi::xml_node element, Component& component, const RecordType& type, void* record,
                   std::string_view path, std::string_view value)
    {
        // Each call takes off one step: for "subSounds.buttonSeOff" the dot is at 9, so the record
        // subSounds is found and the call repeated inside it with "buttonSeOff".
        const auto dot = path.find('.');
        const RecordType::Field* field = FindField(element, type, path.substr(0, dot));
        if (!field)
            return;
        void* at = field->In(record);
        if (dot == std::string_view::npos)
            SetValue(element, component, field->name, *field->type, at, value);
        else if (field->type->kind == FieldKind::Record)
            SetByPath(element, component, field->type->record(), at, path.substr(dot + 1), value);
        else
            Error(element, "{} has no fields of its own", field->name);
    }

    /// Child elements of a component are its fields: a record, or a list of <item/>.
    void FillRecord(pugi::xml_node element, Component& component, const RecordType& type, void* record)
    {
        // Works together with FillItem, which sets an element's attributes and comes back here for
        // its children, so records can be nested to any depth.
        for (const pugi::xml_node child : element.children())
        {
            if (child.type() != pugi::node_element)
                continue;
            const RecordType::Field* field = FindField(element, type, child.name());
            if (!field)
                continue;
            if (field->type->kind == FieldKind::List && field->type->item->kind == FieldKind::Record)
            {
                // Handles inside the items are bound by address, so the list gets its full length first.
                const auto items = child.children("item");
                const auto count = std::distance(items.begin(), items.end());
                for (long i = 0; i < count; ++i)
                    field->type->append(field->In(record));
                const std::vector<void*> places = ItemsOf(*field->type, field->In(record));
                // Items that were in the list before stay in front. With 2 there and 3 added,
                // places holds 5 and filling starts at index 2.
                std::size_t place = places.size() - static_cast<std::size_t>(count);
                for (const pugi::xml_node item : items)
                    FillItem(item, component, field->type->item->record(), places[place++]);
            }
            else if (field->type->kind == FieldKind::Record)
                FillItem(child, component, field->type->record(), field->In(record));
            else
                Error(child, "{} is neither a record nor a list of records", field->name);
        }
    }

    void FillItem(pugi::xml_node element, Component& component, const RecordType& type, void* record)
    {
        for (const pugi::xml_attribute attribute : element.attributes())
            if (std::string_view(attribute.name()) != origin)
                SetByPath(element, component, type, record, attribute.name(), attribute.value());
        FillRecord(element, component, type, record);
    }

    // Plain values are set at once, while handles and events wait in _bindings until the tree is
    // complete. What waits keeps the address of the field and a view of the XML text, so the field
    // must not move in the meantime; the document is kept alive by the layout.
    void SetValue(pugi::xml_node element, Component& component, std::string_view name, const FieldType& type, void* at,
                  std::string_view value)
    {
        if (type.bind)
        {
            if (type.mayStayUnbound && Trim(value).empty())
                return; // a template's parameter that was left out
            // Noted when the name is given, not when it is found: ReportUnbound runs before the
            // bindings, and a name without a node gets its own message from BindHandle.
            if (_wantsAllBound)
                _bound.insert(at);
            _bindings.push_back([=, this, &component, &type] { BindHandle(element, component, type, at, value); });
        }
        else if (type.refersTo == &typeTag<Layout> && value.starts_with('#'))
            *static_cast<std::shared_ptr<const Layout>*>(at) = FindTemplate(element, value.substr(1));
        else if (type.listen)
            _bindings.push_back([=, this, &component, &type] { BindEvent(element, component, type, at, value); });
        else if (type.kind == FieldKind::List)
        {
            // An attribute replaces the whole list. It is brought to full length before the first
            // item is set, because the items may be handles whose addresses are kept; "A | B"
            // makes two items and sets each by its own type.
            std::vector<std::string_view> pieces;
            EachPiece(value, '|', [&](std::string_view piece) { pieces.push_back(piece); });
            type.clear(at);
            for (std::size_t i = 0; i < pieces.size(); ++i)
                type.append(at);
            const std::vector<void*> items = ItemsOf(type, at);
            for (std::size_t i = 0; i < pieces.size(); ++i)
                SetValue(element, component, name, *type.item, items[i], pieces[i]);
        }
        else if (!ParseField(type, value, at))
            Error(element, "{}=\"{}\" is not of the field's type", name, value);
    }

    /// The component's own node is ".", else the nearest one of that name: below it first, then in the whole layout,
    /// then around that.
    Node* FindNode(const Component& component, std::string_view path)
    {
        Node& own = component.GetNode();
        if (path == ".")
            return &own;
        if (Node* below = own.Find(path))
            return below;
        // Begins at the root of this copy, not at the component's next parent, and then climbs
        // through the surroundings. The root is compared by name here, apart from the search below
        // it.
        for (Node* around = _root; around; around = Above(*around))
            if (Node* found = path == around->name ? around : around->Find(path))
                return found;
        return nullptr;
    }

    // While building, the root has no parent yet, so the step from it to the surroundings is made
    // by hand; without surroundings the climb ends there.
    Node* Above(const Node& node) const { return &node == _root ? _surroundings : node.Parent(); }

    void BindHandle(pugi::xml_node element, Component& component, const FieldType& type, void* at,
                    std::string_view value)
    {
        Node* node = FindNode(component, Trim(value));
        if (!node)
        {
            Error(element, "there is no node {}", value);
            return;
        }
        // A handle to a node takes the node itself; any other kind takes the first component on it
        // that is an instance of the wanted class.
        if (type.refersTo == &typeTag<Node>)
        {
            type.bind(at, node);
            return;
        }
        const ComponentClass* wanted = ComponentClass::FindByTag(type.refersTo);
        for (Component* candidate : node->Components())
            if (wanted && wanted->IsInstance(*candidate))
            {
                type.bind(at, candidate);
                return;
            }
        // Without a registered class there is no name to show, hence the general wording.
        Error(element, "node {} has no {}", value, wanted ? wanted->name : "component of a registered type");
    }

    /// "OnClickOk", "OnClickTab(2)" or "Header:OnClickBack"; several separated by ";".
    void BindEvent(pugi::xml_node element, Component& component, const FieldType& type, void* at,
                   std::string_view value)
    {
        EachPiece(value, ';',
                  [&](std::string_view call)
                  {
                      // With a name in front only that node is searched; without one the search
                      // starts at the component's own node and goes outwards until a component has
                      // the method. A name that finds no node leaves node null and ends in the
                      // error below.
                      const auto colon = call.find(':');
                      const Node* node = &component.GetNode();
                      if (colon != std::string_view::npos)
                      {
                          node = FindNode(component, call.substr(0, colon));
                          call.remove_prefix(colon + 1);
                      }
                      // Owned text, because the listener outlives this build and must not look
                      // into the XML.
                      std::string argument;
                      std::string_view name = call;
                      // "OnClickTab(2)" has its bracket at 10 and is 13 long, so the name is the
                      // first 10 characters and the argument is 1 character from 11 on: "2".
                      if (const auto open = call.find('('); open != std::string_view::npos && call.ends_with(')'))
                      {
                          name = call.substr(0, open);
                          argument = call.substr(open + 1, call.size() - open - 2);
                      }
                      std::vector<std::string> others;
                      for (; node; node = colon == std::string_view::npos ? Above(*node) : nullptr)
                          for (Component* target : node->Components())
                          {
                              if (const ComponentMethod* method = ComponentClass::FindMethod(*target, name))
                              {
                                  if (!method->accepts(argument))
                                      Error(element, "{} cannot take \"{}\"", name, argument);
                                  // Holds the target by Ptr, so that CallBound can notice when it
                                  // is gone.
                                  type.listen(at, [target = Ptr<Component>(target), method, argument]
                                              { CallBound(target, *method, argument); });
                                  // Ends the search for this call alone; the next one behind the
                                  // ";" is still bound.
                                  return;
                              }
                              // Gathers the names passed on the way out, so that the error can
                              // suggest a similar one.
                              for (const ComponentMethod& method : ComponentClass::Of(*target).methods)
                                  others.push_back(method.name);
                          }
                      Error(element, "nothing here has a method {}{}", name, Nearest(name, others));
                  });
    }

    const Layout& _layout;
    std::vector<std::string>& _errors;
    // Null when the copy is built without a known parent; names are then searched in the copy
    // alone.
    Node* _surroundings;
    bool _wantsAllBound;
    // Addresses of handles that were given a name; filled only in a strict build.
    std::set<const void*> _bound;
    std::vector<std::function<void()>> _bindings;
    std::vector<std::pair<pugi::xml_node, const SelfChecking*>> _toCheck;
    // Null until all nodes are made; FindNode and Above depend on it, so they may be called only
    // from bindings.
    Node* _root = nullptr;
};

std::string Layout::Flatten(const std::string& path, const Reader& read, std::vector<std::string>& errors)
{
    pugi::xml_document document;
    // The outcome is not passed on: a failure is seen in errors, and the text returned may then be
    // empty or incomplete.
    Flattener(read, errors).Load(path, document);
    std::ostringstream out;
    // The marks are saved along with the elements, so a layout read from this text can still name
    // the files and lines it was put together from.
    document.save(out, "", pugi::format_raw | pugi::format_no_declaration);
    return out.str();
}

Layout::Layout(std::string name, std::string_view flatText) : _name(std::move(name))
{
    const auto document = std::make_shared<pugi::xml_document>();
    if (const auto result = document->load_buffer(flatText.data(), flatText.size()); !result)
        LogError("layout {}: {}", _name, result.description());
    // Shares ownership of the document while pointing at its first element. When there is none the
    // pointer is null, which Build and BuildStrictly test for.
    _root = {document, document->document_element().internal_object()};
}

// Read straight from the XML, so the size is known without building anything.
Vec2 Layout::Size() const
{
    float size[2] = {};
    return ParseNumbers(ElementOf(_root).attribute("size").value(), size) ? Vec2{size[0], size[1]} : Vec2();
}

Node& Layout::Build(std::vector<std::string>& errors) const
{
    return Build(errors, nullptr);
}

Node& Layout::Build(std::vector<std::string>& errors, Node* surroundings) const
{
    if (!_root)
    {
        errors.push_back(_name + ": the layout is empty");
        // Callers get a reference in every case, so an empty layout yields a bare node with the
        // layout's name.
        return *new Node(_name);
    }
    return Builder(*this, errors, surroundings).Build(ElementOf(_root));
}

// Also reports unbound handles, faulty templates and what components find in their own checks.
// There are no surroundings, so a name that would be found only outside the layout is an error
// here.
Node& Layout::BuildStrictly(std::vector<std::string>& errors) const
{
    return _root ? Builder(*this, errors, nullptr, true).Build(ElementOf(_root)) : Build(errors);
}

// The parent serves as surroundings during the build, but the node joins it only when it is
// complete. Problems are logged and the node is used all the same.
Node& Layout::Instantiate(Node& parent) const
{
    LogInfo("building layout {}", _name);
    std::vector<std::string> errors;
    Node& node = Build(errors, &parent);
    for (const std::string& error : errors)
        LogError("layout {}: {}", _name, error);
    node.SetParent(parent);
    return node;
}

// Builds again from the XML element, so changes made to this node since then are not in the copy.
// The layout made here is temporary; the nodes themselves keep the document alive.
Node& Node::Copy(Node& parent) const
{
    if (!_element)
        throw std::logic_error(Path() + " comes from no layout, so it cannot be copied");
    Node& copy = Layout(name, _element).Instantiate(parent);
    // The element may be written with active="false", as a pattern that is not shown itself, yet
    // its copies should appear.
    copy.SetActive(true);
    return copy;
}

} // namespace engine
