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

// Where a layer's own coordinates lie on the canvas: point (0, 0) and the size of one unit.
struct Frame {
	double x = 0;
	double y = 0;
	double scale = 1;

	Frame At(double localX, double localY) const { return {x + localX * scale, y + localY * scale, scale}; }
};

bool IsOneOf(std::string_view slot, std::span<const std::string_view> slots);

// A layer of a figure: what it shows (its first class: "tail", "body", "ears" ...), where, and its drawing.
struct FigureLayer {
	std::string slot;
	Frame frame;
	pugi::xml_node node;

	void Place(const Frame& place);
};

// A drawing made of named layers in two frames, torso and head: critters, bosses and everything merged from them. It
// can be drawn whole, or cut into the parts that move on their own.
class Figure {
public:
	// A line is this wide on the canvas, whatever the scale of its layer.
	static constexpr double LineWidth = 6.4;
	// Where the tail grows from the torso, in units of its frame.
	static constexpr double TailRootX = -46;
	static constexpr double TailRootY = 10;

	Figure(const pugi::xml_node& drawing, std::string surroundings);
	// A copy to change: its layers are its own.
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

	// Puts the whole figure in the middle of its canvas; one that is too large shrinks towards the ground.
	void FitCanvas();

	// Adds the whole picture, called like the figure, and its parts, "<name>.<part>".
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
	std::shared_ptr<pugi::xml_document> document_; // of layers that were adopted
	pugi::xml_node drawing_;
	std::vector<FigureLayer> layers_;
};

} // namespace Content
