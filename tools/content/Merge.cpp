#include "Merge.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <cstdlib>
#include <iterator>
#include <utility>

namespace Content {

namespace {

// Draw order, back to front. A body that is one piece with its head hides what grows behind the head.
constexpr std::array<std::string_view, 13> Order{
	"tail", "far", "back", "body", "near", "over", "crown", "ears", "head", "earsf", "front", "face", "acc"};
constexpr std::array<std::string_view, 13> OnePieceOrder{
	"tail", "far", "behind", "back", "crown", "ears", "body", "near", "over", "earsf", "front", "face", "acc"};

constexpr std::array<std::string_view, 3> TorsoSlots{"tail", "back", "over"};
constexpr std::array<std::string_view, 8> PassedSlots{"tail", "back", "over", "crown", "ears", "earsf", "front", "acc"};

// Palette classes that make up the colour of the whole critter: main, shade, highlight and the lines.
constexpr std::array<std::string_view, 7> MainColours{"m", "s", "h", "o", "t", "k", "tm"};

// The offsets of wings and of a shell or blanket on another species' body, relative to its torso.
constexpr double WingX = -12;
constexpr double WingY = -18;
constexpr double WingScale = 1.2;
constexpr double BurdenX = -40;
constexpr double BurdenY = 6;
constexpr double BurdenScale = 0.9;

// The slot's weight in a list like "body:1 ears:3", or -1 when it is not listed.
int Weight(std::string_view weights, std::string_view slot) {
	if (slot == "earsf") slot = "ears";
	const std::string key = fmt::format(" {}:", slot);
	const std::string list = fmt::format(" {}", weights);
	const std::size_t at = list.find(key);
	return at == std::string::npos ? -1 : std::atoi(list.c_str() + at + key.size());
}

std::string PaletteOf(const Figure& figure) {
	const std::string_view classes = figure.layers().front().node.attribute("class").value();
	return std::string(classes.substr(classes.find(' ') + 1));
}

pugi::xml_node FindGroup(const pugi::xml_node& node, const char* name) {
	const auto isNamed = [name](const pugi::xml_node& inner) {
		return std::string_view(inner.attribute("class").value()) == name;
	};
	return node.find_node(isNamed);
}

pugi::xml_node FindPattern(const std::vector<FigureLayer>& layers, const char* name) {
	for (const FigureLayer& layer : layers) {
		if (const pugi::xml_node pattern = FindGroup(layer.node, name)) return pattern;
	}
	return {};
}

} // namespace

Merge::Merge(const Figure& first, const Figure& second, const char* firstWeights, const char* secondWeights)
	: base_(&first), other_(&second), baseWeights_(firstWeights), otherWeights_(secondWeights) {
	if (Weight(secondWeights, "body") > Weight(firstWeights, "body")) {
		std::swap(base_, other_);
		std::swap(baseWeights_, otherWeights_);
	}
}

Figure Merge::Compose(std::string name) const {
	Figure merged(*base_, std::move(name));
	std::vector<FigureLayer> layers = merged.layers();
	std::erase_if(layers,
		[this](const FigureLayer& layer) { return IsOneOf(layer.slot, PassedSlots) && ComesFromOther(layer.slot); });
	for (const FigureLayer& model : other_->layers()) {
		if (!IsOneOf(model.slot, PassedSlots) || !ComesFromOther(model.slot)) continue;
		FigureLayer layer = model;
		layer.node = merged.Adopt(model.node);
		MoveIntoBase(layer);
		layers.push_back(std::move(layer));
	}
	MixPatterns(layers);

	std::vector<FigureLayer> ordered;
	for (const std::string_view slot : base_->IsOnePiece() ? OnePieceOrder : Order)
		std::ranges::copy_if(
			layers, std::back_inserter(ordered), [slot](const FigureLayer& layer) { return layer.slot == slot; });
	merged.SetLayers(std::move(ordered));
	merged.SetSurroundings(MixColours());
	merged.FitCanvas();
	return merged;
}

bool Merge::ComesFromOther(std::string_view slot) const {
	const int weight = Weight(otherWeights_, slot);
	return weight >= 0 && weight >= Weight(baseWeights_, slot);
}

void Merge::MoveIntoBase(FigureLayer& layer) const {
	const bool onTorso = IsOneOf(layer.slot, TorsoSlots);
	const Frame& from = onTorso ? other_->torso() : other_->head();
	const Frame& to = onTorso ? base_->torso() : base_->head();
	const double growth = to.scale / from.scale;
	Frame place{
		to.x + (layer.frame.x - from.x) * growth, to.y + (layer.frame.y - from.y) * growth, layer.frame.scale * growth};

	if (layer.slot == "tail") {
		// A tail is not scaled up with a large body; it is scaled back about its joint.
		const double scale = place.scale / std::max(to.scale, 1.0);
		place.x += Figure::TailRootX * (place.scale - scale);
		place.y += Figure::TailRootY * (place.scale - scale);
		place.scale = scale;
		const std::vector<double> shift = Numbers(base_->drawing().attribute("data-tail").value());
		if (shift.size() == 2) {
			place.x += shift[0];
			place.y += shift[1];
		}
	} else if (layer.slot == "back" && other_->drawing().attribute("data-wings")) {
		place = {to.x + WingX, to.y + WingY, layer.frame.scale * WingScale};
	} else if (layer.slot == "over" && base_->IsOnePiece()) {
		// On a one-piece body, which carries the face, it would cover the eyes.
		layer.slot = "behind";
		place = {place.x + BurdenX * to.scale, place.y + BurdenY * to.scale, place.scale * BurdenScale};
	}
	layer.Place(place);
}

void Merge::MixPatterns(std::vector<FigureLayer>& layers) const {
	if (!ComesFromOther("pattern")) return;
	for (const char* name : {"tpattern", "hpattern"}) {
		// A pattern drawn for a separate torso would cover the face of a one-piece body.
		if (base_->IsOnePiece() && !other_->IsOnePiece() && std::string_view(name) == "tpattern") continue;
		pugi::xml_node pattern = FindPattern(layers, name);
		const pugi::xml_node model = FindPattern(other_->layers(), name);
		if (!pattern || !model) continue;
		pattern.remove_children();
		pugi::xml_node group = pattern.append_child("g");
		group.append_attribute("class").set_value(PaletteOf(*other_).c_str());
		for (const pugi::xml_node& child : model.children()) group.append_copy(child);
	}
}

// The style sheets of both parents, with the base's main colours overridden by the other's.
std::string Merge::MixColours() const {
	const std::string baseClass = fmt::format(".{} .", PaletteOf(*base_));
	const std::string otherClass = fmt::format(".{} .", PaletteOf(*other_));
	std::string mixed;
	const std::string& styles = other_->surroundings();
	for (std::size_t at = styles.find(otherClass); at != std::string::npos; at = styles.find(otherClass, at + 1)) {
		const std::size_t name = at + otherClass.size();
		const std::size_t end = styles.find('}', name) + 1;
		if (IsOneOf(std::string_view(styles).substr(name, styles.find(' ', name) - name), MainColours))
			mixed += baseClass + styles.substr(name, end - name);
	}
	return fmt::format("{}<style>{}</style>{}", base_->surroundings(), mixed, styles);
}

} // namespace Content
