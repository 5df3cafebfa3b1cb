#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include <pugixml.hpp>

#include "AtlasBuilder.h"
#include "Drawing.h"

namespace Content {

// A 2D transform from a layer's local coordinates to the canvas: a translation and a uniform scale.
struct Frame {
	double x = 0;
	double y = 0;
	double scale = 1;

	Frame At(double localX, double localY) const { return {x + localX * scale, y + localY * scale, scale}; }
};

bool IsOneOf(std::string_view slot, std::span<const std::string_view> slots);

// One layer of a figure: its slot (the first CSS class: "tail", "body", "ears" ...), its transform and its SVG node.
struct FigureLayer {
	std::string slot;
	Frame frame;
	pugi::xml_node node;

	void Place(const Frame& place);
};

// A drawing made of named layers, placed relative to the torso or the head: critters, bosses and merged critters. It is
// rasterized both whole and as the separate parts that cut-out animation moves.
class Figure {
public:
	// The stroke width in canvas units, independent of a layer's scale.
	static constexpr double LineWidth = 6.4;
	// The tail joint, in the torso's local coordinates.
	static constexpr double TailRootX = -46;
	static constexpr double TailRootY = 10;

	Figure(const pugi::xml_node& drawing, std::string surroundings);
	// A deep copy, whose layers can be changed without affecting the model.
	Figure(const Figure& model, std::string name);

	const std::string& name() const { return name_; }
	const Canvas& canvas() const { return canvas_; }
	const std::string& surroundings() const { return surroundings_; }
	const Frame& torso() const { return torso_; }
	const Frame& head() const { return head_; }
	const std::vector<FigureLayer>& layers() const { return layers_; }
	bool IsOnePiece() const { return isOnePiece_; }
	const pugi::xml_node& drawing() const { return drawing_; }

	void SetSurroundings(std::string text) { surroundings_ = std::move(text); }
	void SetLayers(std::vector<FigureLayer> layers) { layers_ = std::move(layers); }
	pugi::xml_node Adopt(const pugi::xml_node& layer);

	// Centres the figure horizontally on its canvas. One that is too large is scaled down about the ground line.
	void FitCanvas();

	// Adds the whole picture under the figure's name, and each part as "<name>.<part>".
	void AddTo(AtlasBuilder& atlas, double pixelsPerUnit) const;

private:
	std::string PartContent(std::string_view part) const;
	void AddPicture(AtlasBuilder& atlas, std::string name, const std::string& content, double pixelsPerUnit) const;
	std::vector<AtlasEye> Eyes() const;
	std::vector<AtlasEye> Mouths() const;
	AtlasPart Part(std::string_view part) const;
	Frame OnCanvas(const Frame& frame) const;

	std::string name_;
	Canvas canvas_;
	double ground_ = 0;
	bool isOnePiece_ = false;
	Frame torso_;
	Frame head_;
	Frame place_; // of the whole figure
	std::string surroundings_;
	std::shared_ptr<pugi::xml_document> document_; // owns the nodes of adopted layers
	pugi::xml_node drawing_;
	std::vector<FigureLayer> layers_;
};

} // namespace Content
