#pragma once

#include <memory>
#include <string>
#include <vector>

namespace pugi {
class xml_document;
class xml_node;
} // namespace pugi

namespace Content {

// A rectangle in a drawing's own coordinates.
struct Canvas {
	double left = 0;
	double top = 0;
	double width = 0;
	double height = 0;
};

// An SVG file with drawings. Every group with a `data-canvas` (left, top, width, height) is a drawing of its own, named
// by its id; whatever else the file holds only helps to look at it. A drawing may use the file's styles and
// definitions, and show drawings of other files: <use href="../items/icons.svg#icon-gem"/>. What the game needs to know
// besides the picture stands in further attributes:
//   data-scale   on the file or on a drawing: pixels for each unit of the canvas, 1 by default
//   data-atlas   on the file or on a drawing: with which pictures it is kept; those of its folder by default
//   data-slice   nine-slice borders: left, top, right, bottom
//   data-pivot   x and y on the canvas; the middle by default
//   data-touch   "opaque" keeps where the picture is opaque
class DrawingFile {
public:
	explicit DrawingFile(const std::string& path);
	~DrawingFile();
	DrawingFile(DrawingFile&&) noexcept;

	const std::string& path() const { return path_; }
	// Other files from which this one shows drawings.
	const std::vector<std::string>& shownFiles() const { return shownFiles_; }
	std::vector<pugi::xml_node> Drawings() const;

	// A document that shows the given node of this file on that canvas, with the file's styles and definitions.
	std::string Document(const pugi::xml_node& shown, const Canvas& canvas) const;

	// Styles and definitions, as they stand in the file.
	std::string Surroundings() const;

private:
	void TakeOverShownDrawings();

	std::string path_;
	std::vector<std::string> shownFiles_;
	std::unique_ptr<pugi::xml_document> document_;
};

Canvas CanvasOf(const pugi::xml_node& drawing);
double ScaleOf(const pugi::xml_node& drawing);
// Empty when it is the folder's.
std::string AtlasOf(const pugi::xml_node& drawing);
std::vector<double> Numbers(const char* text);
std::string ToText(const pugi::xml_node& node);
std::string DocumentText(const std::string& surroundings, const std::string& content, const Canvas& canvas);

} // namespace Content
