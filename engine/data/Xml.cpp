/*
 * Parses XML with libxml2 and copies it into a tree of XmlElement, after which the library's
 * document is freed. A schema, if given, is applied before the copying. The library's objects sit
 * in unique_ptrs with their own free functions, so an exception releases them too. Problems are
 * thrown with the line and message the library reports.
 */
#include "engine/data/Xml.h"

#include <libxml/parser.h>
#include <libxml/xmlschemas.h>

#include <memory>
#include <stdexcept>

namespace engine {

namespace {

std::string toText(const xmlChar* text) { return text ? reinterpret_cast<const char*>(text) : ""; }

XmlElement read(xmlNode* node) {
    XmlElement element{.name = toText(node->name), .line = int(xmlGetLineNo(node))};
    for (xmlAttr* each = node->properties; each; each = each->next)
        element.attributes.emplace_back(toText(each->name), each->children ? toText(each->children->content) : "");
    for (xmlNode* each = node->children; each; each = each->next) {
        if (each->type == XML_ELEMENT_NODE) element.children.push_back(read(each));
        // Only text directly inside counts: in <a>x<b>y</b>z</a>, a has "xz" and b has "y". CDATA
        // has a node type of its own and is added likewise.
        if (each->type == XML_TEXT_NODE || each->type == XML_CDATA_SECTION_NODE) element.text += toText(each->content);
    }
    return element;
}

// Schemas and documents may name further schemas: they stay where they are.
class NothingElse {
    // The loader is a setting of the whole process: while this object lives, other uses of the
    // library load no external entities either. The destructor puts the usual one back, even after
    // an exception.
    const xmlExternalEntityLoader _usual = xmlGetExternalEntityLoader();

public:
    NothingElse() { xmlSetExternalEntityLoader([](const char*, const char*, xmlParserCtxt*) -> xmlParserInput* { return nullptr; }); }
    ~NothingElse() { xmlSetExternalEntityLoader(_usual); }
};

void check(xmlDoc* document, std::string_view schema) {
    const NothingElse alone;
    std::string told;
    // Captures nothing, so that it converts to the plain function pointer the library takes; the
    // text arrives through the first parameter. Each error replaces the one before, so the last is
    // reported.
    const auto tell = [](void* told, auto* error) {
        *static_cast<std::string*>(told) = "line " + std::to_string(error->line) + ", " + (error->message ? error->message : "");
    };
    const std::unique_ptr<xmlSchemaParserCtxt, void (*)(xmlSchemaParserCtxt*)> parser(
        xmlSchemaNewMemParserCtxt(schema.data(), int(schema.size())), xmlSchemaFreeParserCtxt);
    xmlSchemaSetParserStructuredErrors(parser.get(), tell, &told);
    const std::unique_ptr<xmlSchema, void (*)(xmlSchema*)> rules(xmlSchemaParse(parser.get()), xmlSchemaFree);
    if (!rules) throw std::invalid_argument("no XML schema: " + told);
    // The validator uses the rules, and being declared after them it is freed before them.
    const std::unique_ptr<xmlSchemaValidCtxt, void (*)(xmlSchemaValidCtxt*)> judge(xmlSchemaNewValidCtxt(rules.get()), xmlSchemaFreeValidCtxt);
    xmlSchemaSetValidStructuredErrors(judge.get(), tell, &told);
    // Anything but 0 throws, be it a broken rule or a failure of the validation itself.
    if (xmlSchemaValidateDoc(judge.get(), document)) throw std::invalid_argument("XML that breaks its schema: " + told);
}

void addAll(const XmlElement& element, std::string_view name, std::vector<const XmlElement*>& found) {
    for (auto& child : element.children) {
        // An element is entered before those inside it, which gives the order of the document.
        // Matches are searched too, so nested ones of the same name are found.
        if (child.name == name) found.push_back(&child);
        addAll(child, name, found);
    }
}

}    // namespace

const std::string* XmlElement::Attribute(std::string_view wanted) const {
    for (auto& [key, value] : attributes) if (key == wanted) return &value;
    return nullptr;
}

std::vector<const XmlElement*> XmlElement::FindAll(std::string_view wanted) const& {
    std::vector<const XmlElement*> found;
    addAll(*this, wanted, found);
    return found;
}

XmlElement ParseXml(std::string_view text, std::string_view schema) {
    const std::unique_ptr<xmlParserCtxt, void (*)(xmlParserCtxt*)> parser(xmlNewParserCtxt(), xmlFreeParserCtxt);
    // The flags keep errors from being printed, but the parser still remembers the last one for
    // the message below.
    const std::unique_ptr<xmlDoc, void (*)(xmlDoc*)> document(
        xmlCtxtReadMemory(parser.get(), text.data(), int(text.size()), nullptr, nullptr,
                          XML_PARSE_NONET | XML_PARSE_NOERROR | XML_PARSE_NOWARNING), xmlFreeDoc);
    xmlNode* top = document ? xmlDocGetRootElement(document.get()) : nullptr;
    if (top && !schema.empty()) check(document.get(), schema);
    if (top) return read(top);
    const xmlError* error = xmlCtxtGetLastError(parser.get());
    const std::string what = error ? "line " + std::to_string(error->line) + ", " + error->message : "empty";
    throw std::invalid_argument("no XML: " + what);
}

}    // namespace engine
