/*
 * Loads an SVG file, finds the drawings in it and cuts out standalone SVG documents for rendering.
 * The constructor first pulls in drawings referenced from other files, so that the text made later
 * needs no file but its own. Nodes returned by Drawings are handles into the document that the
 * DrawingFile owns and must not outlive it. The free functions read the attributes of a drawing
 * and turn nodes into text.
 */
#include "Drawing.h"

#include <fmt/format.h>
#include <pugixml.hpp>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <map>
#include <set>
#include <sstream>

#include "Stamps.h"
#include "velmora/base/Exception.h"

namespace Content {

namespace {

// Walks the tree depth first and also descends into drawings already found, so a nested drawing is
// listed by itself, after the one around it.
void FindDrawings(const pugi::xml_node& parent, std::vector<pugi::xml_node>& found) {
	for (const pugi::xml_node& child : parent.children()) {
		if (child.attribute("data-canvas")) found.push_back(child);
		FindDrawings(child, found);
	}
}

// With neither attribute present the result is a null attribute, which reads as the caller's
// default or as empty text.
pugi::xml_attribute OwnOrOfFile(const pugi::xml_node& drawing, const char* name) {
	const pugi::xml_attribute own = drawing.attribute(name);
	return own ? own : drawing.root().first_child().attribute(name);
}

} // namespace

DrawingFile::DrawingFile(const std::string& path) : path_(path), document_(std::make_unique<pugi::xml_document>()) {
	const pugi::xml_parse_result result = document_->load_file(path.c_str());
	if (!result) {
		const auto line = 1 + std::ranges::count(ReadFile(path).substr(0, result.offset), '\n');
		throw FormatException(fmt::format("{}: line {}: {}", path, line, result.description()));
	}
	TakeOverShownDrawings();
	for (const pugi::xml_node& drawing : Drawings()) {
		if (!drawing.attribute("id")) throw FormatException(path + ": a drawing has no id");
	}
}

// Defined here because unique_ptr can destroy the document only where its type is complete; the
// header merely declares it.
DrawingFile::~DrawingFile() = default;
DrawingFile::DrawingFile(DrawingFile&&) noexcept = default;

// Inlines the drawings that <use> elements refer to in other files: copies them and their styles into this file's
// <defs> and rewrites the references.
void DrawingFile::TakeOverShownDrawings() {
	pugi::xml_node root = document_->document_element();
	std::map<std::string, DrawingFile> files;
	std::set<std::string> taken;
	for (const pugi::xpath_node& use : root.select_nodes("//use[contains(@href, '.svg#')]")) {
		pugi::xml_attribute reference = use.node().attribute("href");
		const std::string target = reference.value();
		const std::size_t hash = target.find('#');
		// References are relative to this file's folder. Normalizing removes the "..", so
		// different spellings of one path find the same entry in files.
		const std::string path = (std::filesystem::path(path_).parent_path() / target.substr(0, hash))
									 .lexically_normal();
		const std::string name = target.substr(hash + 1);
		// "../items/icons.svg#icon-gem" becomes "#icon-gem". The target was copied into a string
		// beforehand, because set_value replaces the text that value() points to.
		reference.set_value(target.c_str() + hash);
		// A second reference to the same target needs just the rewriting above; the copy is
		// already in place.
		if (!taken.insert(target).second) continue;

		auto file = files.find(path);
		if (file == files.end()) {
			file = files.emplace(path, DrawingFile(path)).first;
			shownFiles_.push_back(path);
			// Prepending leaves this file's own styles last, and in CSS the later of two equally
			// specific rules wins.
			for (const pugi::xml_node& style : file->second.document_->document_element().children("style"))
				root.prepend_copy(style);
		}
		const pugi::xml_node shown = file->second.document_->find_node(
			[&name](const pugi::xml_node& node) { return name == node.attribute("id").value(); });
		if (!shown) throw FormatException(fmt::format("{}: {} has no drawing \"{}\"", path_, path, name));
		pugi::xml_node definitions = root.prepend_child("defs");
		// Without data-canvas, Drawings does not list the copy as a drawing of this file.
		definitions.append_copy(shown).remove_attribute("data-canvas");
	}
}

std::vector<pugi::xml_node> DrawingFile::Drawings() const {
	std::vector<pugi::xml_node> drawings;
	FindDrawings(document_->document_element(), drawings);
	return drawings;
}

std::string DrawingFile::Document(const pugi::xml_node& shown, const Canvas& canvas) const {
	return DocumentText(Surroundings(), ToText(shown), canvas);
}

std::string DrawingFile::Surroundings() const {
	std::string text;
	for (const pugi::xml_node& child : document_->document_element().children()) {
		// Looks at direct children of the root only; a style nested in a group is not carried
		// along.
		const std::string_view name = child.name();
		if (name == "style" || name == "defs") text += ToText(child);
	}
	return text;
}

Canvas CanvasOf(const pugi::xml_node& drawing) {
	const std::vector<double> numbers = Numbers(drawing.attribute("data-canvas").value());
	// Callers divide by the width and height and derive picture sizes from them, so zero and
	// negative sizes are refused.
	if (numbers.size() != 4 || numbers[2] <= 0 || numbers[3] <= 0)
		throw FormatException(
			fmt::format("{}: data-canvas needs left, top, width and height", drawing.attribute("id").value()));
	return {numbers[0], numbers[1], numbers[2], numbers[3]};
}

double ScaleOf(const pugi::xml_node& drawing) { return OwnOrOfFile(drawing, "data-scale").as_double(1); }

std::string AtlasOf(const pugi::xml_node& drawing) { return OwnOrOfFile(drawing, "data-atlas").value(); }

std::vector<double> Numbers(const char* text) {
	std::vector<double> numbers;
	for (char* end = nullptr;; text = end) {
		while (*text == ' ' || *text == ',') ++text;
		const double number = std::strtod(text, &end);
		// strtod leaves end at text when it finds no number, which happens at the end of the text
		// and at the first thing that is not a number: "12 x 9" yields just 12. Callers therefore
		// check the count.
		if (end == text) return numbers;
		numbers.push_back(number);
	}
}

std::string ToText(const pugi::xml_node& node) {
	std::ostringstream text;
	// The raw format adds no indentation or line breaks that could become part of the drawing.
	node.print(text, "", pugi::format_raw);
	return text.str();
}

std::string DocumentText(const std::string& surroundings, const std::string& content, const Canvas& canvas) {
	return fmt::format("<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"{} {} {} {}\">{}{}</svg>", canvas.left,
		canvas.top, canvas.width, canvas.height, surroundings, content);
}

} // namespace Content
