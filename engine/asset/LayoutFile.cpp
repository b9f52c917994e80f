/*
 * Reads layouts from XML into a Draft, and from there into data. Reader goes down through the
 * elements: Make creates an object, or takes a copy of another layout, and Apply puts the
 * element's attributes and then its children on top. A setting of a reused layout is passed on by
 * set to objects, attributes and parts below. ReadRect turns short descriptions of rectangles into
 * anchors and offsets, both in the order left, bottom, right, top.
 */
#include "engine/asset/LayoutFile.h"

#include "engine/data/Xml.h"

#include <charconv>
#include <cmath>

namespace engine {

namespace {

Data numbers(std::initializer_list<double> all) {
    Data::List list;
    for (double number : all) list.push_back(number);
    return list;
}

std::vector<std::string> words(std::string_view text) {
    std::vector<std::string> all;
    while (!text.empty()) {
        const auto end = std::min(text.find(' '), text.size());
        // Several spaces in a row give no empty words, so each word has a first character, on
        // which ReadRect relies.
        if (end > 0) all.emplace_back(text.substr(0, end));
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return all;
}

double number(const std::string& word) {
    double value = 0;
    const auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), value);
    // The whole word must be used up, so "12px" is an error and not 12.
    if (error != std::errc() || end != word.data() + word.size()) throw std::invalid_argument("\"" + word + "\" is no number");
    return value;
}

// ---- Rectangles ----------------------------------------------------------------------------------------------------

// The numbers behind the first word, 0 where they end.
struct Numbers {
    std::vector<double> all;
    double operator[](std::size_t i) const { return i < all.size() ? all[i] : 0; }
};

// A strip along one edge: how thick, how far from the edge, how far from both of its ends.
Data::Table strip(int axis, bool atEnd, const Numbers& n) {
    if (n.all.size() > 3) throw std::invalid_argument("a strip has three numbers");
    const double thick = n[0], away = n[1], side = n[2];
    const double edge = atEnd ? 1 : 0;
    // "right 144 10 5" gives from = -10 - 144 = -154 and to = -10. With both anchors at the right
    // edge the offsets are -154, 5, -10, -5: the last number shortens the strip at both ends.
    const double from = atEnd ? -away - thick : away, to = from + thick;
    if (axis == 0) return {{"anchors", numbers({edge, 0, edge, 1})}, {"offsets", numbers({from, side, to, -side})}};
    return {{"anchors", numbers({0, edge, 1, edge})}, {"offsets", numbers({side, from, -side, to})}};
}

// A box of a fixed size at one of nine places, moved by the rest: inwards from edges, right and up from the middle.
Data::Table box(double x, double y, const std::string& size, const Numbers& n) {
    const auto cross = size.find('x');
    if (cross == std::string::npos) throw std::invalid_argument("\"" + size + "\" is no size such as 300x200");
    const double width = number(size.substr(0, cross)), height = number(size.substr(cross + 1));
    const double moveX = x == 1 ? -n[0] : n[0], moveY = y == 1 ? -n[1] : n[1];
    // The box's own point at x, y lies on the anchor before it is moved. "top-right 300x200 10 20"
    // moves by -10 and -20, so left is -310 and bottom -220, and the offsets end at -10, -20.
    // "center 300x200 0 40" gives -150, -60, 150, 140.
    const double left = moveX - x * width, bottom = moveY - y * height;
    return {{"anchors", numbers({x, y, x, y})}, {"offsets", numbers({left, bottom, left + width, bottom + height})}};
}

// 0 is left or bottom, 1 is right or top. These serve both as anchors and as the share of the size
// that lies before the anchor.
struct Spot { std::string_view name; double x, y; };
constexpr Spot SPOTS[] = {{"center", 0.5, 0.5},   {"top-left", 0, 1},    {"top-center", 0.5, 1},    {"top-right", 1, 1}, {"middle-left", 0, 0.5},
                          {"middle-right", 1, 0.5}, {"bottom-left", 0, 0}, {"bottom-center", 0.5, 0}, {"bottom-right", 1, 0}};

// ---- Objects -------------------------------------------------------------------------------------------------------

// A record, a list of records, or a text.
Data valueOf(const XmlElement& element) {
    // An element with neither text, attributes nor children becomes an empty record.
    const bool isText = element.children.empty() && element.attributes.empty() && !element.text.empty();
    if (isText) return element.text;
    // The first child decides: if it is an Item, all the children are entries of a list.
    if (!element.children.empty() && element.children[0].name == "Item") {
        Data::List list;
        for (auto& item : element.children) list.push_back(valueOf(item));
        return list;
    }
    return ReadFields(element);
}

std::string_view trim(std::string_view text) {
    while (text.starts_with(' ')) text.remove_prefix(1);
    while (text.ends_with(' ')) text.remove_suffix(1);
    return text;
}

// Cuts off what stands before the mark, or all of it.
std::string_view cut(std::string_view& text, char mark) {
    // From "Label:Text.text" the mark ':' gives "Label" and leaves "Text.text". Without a mark all
    // is given and nothing left, which is how set knows that a target has no "=".
    const auto end = std::min(text.find(mark), text.size());
    const auto first = text.substr(0, end);
    text.remove_prefix(std::min(end + 1, text.size()));
    return first;
}

// Follows names such as "Panel/Label" downwards; an empty path is the object itself. Among
// children of the same name the first is taken. The reference holds only until a list on the way
// to it grows.
Draft& findBelow(Draft& layout, std::string_view path) {
    Draft* found = &layout;
    for (std::string_view rest = path; !rest.empty();) {
        const auto name = rest.substr(0, rest.find('/'));
        const auto child = std::ranges::find(found->below, name, &Draft::name);
        if (child == found->below.end()) throw std::invalid_argument("there is nothing at " + std::string(path));
        found = &*child;
        rest.remove_prefix(std::min(rest.size(), name.size() + 1));
    }
    return *found;
}

void markReused(Draft& layout) {
    // Set on the whole tree, because At and settings reach into it and setPart asks each object on
    // its own. Children that are added to it later aren't marked by this.
    layout.isReused = true;
    for (auto& child : layout.below) markReused(child);
}

struct Reader {
    const LayoutFinder& find;

    // What the attributes and children of an element say, on top of what the object is already.
    void Apply(Draft& layout, const XmlElement& element) const {
        // Attributes come first, so a setting used here must have come with the reused layout; one
        // from a Sets child of this same element is too late.
        for (auto& [name, value] : element.attributes) setAttribute(layout, name, value);
        for (auto& child : element.children) {
            try {
                if (child.name == "Object" || child.name == "Use" || child.name == "Rest") layout.below.push_back(Make(child));
                else if (child.name == "At") Apply(findBelow(layout, textOf(child, "path")), child);
                else if (child.name == "Sets") for (auto& [name, target] : child.attributes) layout.settings[name] = target;
                else setPart(layout, ReadFields(child), child.name);
            } catch (const std::exception& error) {
                const std::string what = error.what();
                // The innermost element that fails gives its line, and the levels above pass the
                // message on as it is. An error in this element's own attributes gets its line
                // from the caller.
                if (what.starts_with("line ")) throw;
                throw std::invalid_argument("line " + std::to_string(child.line) + ": " + what);
            }
        }
    }

    Draft Make(const XmlElement& element) const {
        Draft layout;
        if (element.name == "Use") {
            const std::string name = textOf(element, "layout");
            // With an empty finder the call would fail without saying which layout was wanted.
            if (!find) throw std::invalid_argument("there is no layout " + name);
            // The finder gives a Draft by value, so what Apply changes in it stays with this one
            // use. It has to be there before Apply, which works on its children, parts and
            // settings.
            layout = find(name);
            markReused(layout);
        } else if (element.name == "Rest") {
            layout.name = "Rest";
            layout.isRest = true;
        }
        Apply(layout, element);
        return layout;
    }

private:
    static std::string textOf(const XmlElement& element, std::string_view attribute) {
        const std::string* text = element.Attribute(attribute);
        // A missing path is the same as an empty one, so an At without it changes the object that
        // it stands in.
        return text ? *text : "";
    }

    static void setAttribute(Draft& layout, const std::string& name, const std::string& value) {
        // Only anchors and offsets are replaced; a pivot or scale set before stays. The fixed
        // names are tried before the settings, so a setting called "name" would never be reached.
        // "layout" and "path" are let through at the end, since Make and Apply read them
        // themselves.
        if (name == "rect") for (auto& [key, item] : ReadRect(value)) layout.place[key] = item;
        else if (name == "pivot" || name == "position" || name == "turn" || name == "scale") layout.place[name] = value;
        else if (name == "name") layout.name = value;
        else if (name == "tag") layout.tag = value;
        else if (name == "layer") layout.layer = int(Data(value).Whole());
        else if (name == "active") layout.active = Data(value).Truth();
        else if (name == "drawn") layout.isDrawn = Data(value).Truth();
        else if (const auto setting = layout.settings.find(name); setting != layout.settings.end()) set(layout, setting->second, value);
        else if (name != "layout" && name != "path") throw std::invalid_argument("objects have no " + name);
    }

    // "Label:Text.text; Icon:active=true": what stands below is given the value, or always the same one.
    static void set(Draft& layout, std::string_view targets, const std::string& value) {
        // With the value "Go", "Label:Text.text; Icon:active=true" first finds Label and sets the
        // field text of its part Text to "Go". Then it finds Icon and sets its attribute active to
        // "true", whatever the value is. A point tells a part's field from an attribute.
        while (!targets.empty()) {
            std::string_view target = cut(targets, ';');
            Draft& object = target.find(':') != target.npos ? findBelow(layout, trim(cut(target, ':'))) : layout;
            const std::string what(trim(cut(target, '=')));
            const std::string given = target.empty() ? value : std::string(trim(target));
            if (const auto dot = what.find('.'); dot == what.npos) setAttribute(object, what, given);
            else setPart(object, {{what.substr(dot + 1), given}}, what.substr(0, dot));
        }
    }

    // A part of a class that a reused object has already is changed, any other is added.
    static void setPart(Draft& layout, const Data::Table& fields, const std::string& type) {
        const auto part = std::ranges::find(layout.parts, type, &Draft::Part::is);
        // In an object that isn't reused, a second element of the same class makes a second part.
        // In a reused one the first part of that class is changed, and fields not named here keep
        // their values.
        if (!layout.isReused || part == layout.parts.end()) return layout.parts.push_back({type, fields});
        for (auto& [name, value] : fields) part->with[name] = value;
    }
};

}    // namespace

Data::Table ReadFields(const XmlElement& element) {
    Data::Table fields;
    for (auto& [name, value] : element.attributes) fields[name] = value;
    // Children come after the attributes, so a child replaces an attribute of the same name.
    for (auto& child : element.children) fields[child.name] = valueOf(child);
    return fields;
}

Data::Table ReadRect(std::string_view text) {
    const auto all = words(text);
    if (all.empty()) throw std::invalid_argument("an empty rectangle");
    const std::string& kind = all[0];
    const auto spot = std::ranges::find(SPOTS, std::string_view(kind), &Spot::name);
    const bool isBox = spot != std::end(SPOTS) || std::isdigit(static_cast<unsigned char>(kind[0]));
    Numbers n;
    // Behind the name of a spot stands the size, so its numbers begin with the third word. In all
    // other cases, also for "300x200 0 40", they begin with the second.
    for (std::size_t i = isBox && spot != std::end(SPOTS) ? 2 : 1; i < all.size(); ++i) n.all.push_back(number(all[i]));

    if (kind == "fill") {    // margins: all four, or sides and then top and bottom, or one for all
        // "fill 10 20" gives the offsets 10, 20, -10, -20: right and top are turned around, since
        // they count from the far edges.
        const double left = n[0], bottom = n.all.size() > 1 ? n[1] : left;
        const double right = n.all.size() > 2 ? n[2] : left, top = n.all.size() > 3 ? n[3] : bottom;
        return {{"anchors", numbers({0, 0, 1, 1})}, {"offsets", numbers({left, bottom, -right, -top})}};
    }
    if (kind == "left") return strip(0, false, n);
    if (kind == "right") return strip(0, true, n);
    if (kind == "bottom") return strip(1, false, n);
    if (kind == "top") return strip(1, true, n);
    if (kind == "anchors" && n.all.size() == 8)
        return {{"anchors", numbers({n[0], n[1], n[2], n[3]})}, {"offsets", numbers({n[4], n[5], n[6], n[7]})}};
    // A spot without a size matches nothing here and ends in the error below.
    if (spot != std::end(SPOTS) && all.size() > 1) return box(spot->x, spot->y, all[1], n);
    if (isBox && spot == std::end(SPOTS)) return box(0.5, 0.5, kind, n);
    throw std::invalid_argument("\"" + std::string(text) + "\" is no rectangle");
}

Draft ReadLayout(const XmlElement& element, const LayoutFinder& find) {
    try {
        return Reader{find}.Make(element);
    } catch (const std::exception& error) {
        const std::string what = error.what();
        // Errors from children have their line already; what is left comes from the outermost
        // element itself.
        throw std::invalid_argument(what.starts_with("line ") ? what : "line " + std::to_string(element.line) + ": " + what);
    }
}

Data ReadLayout(std::string_view xml, const LayoutFinder& find) { return ReadLayout(ParseXml(xml), find).ToData(); }

}    // namespace engine
