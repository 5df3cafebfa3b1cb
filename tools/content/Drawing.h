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

// An SVG file with drawings. Every group with a `data-canvas` (left, top, width, height) is one drawing, named by its
// id; anything else in the file is only there for viewing it in an editor. A drawing may use the file's styles and
// definitions, and refer to drawings of other files: <use href="../items/icons.svg#icon-gem"/>. Sprite metadata is
// given in attributes:
//   data-scale   on the file or on a drawing: pixels for each unit of the canvas, 1 by default
//   data-atlas   on the file or on a drawing: the atlas that it goes into; by default the one named after its folder
//   data-slice   nine-slice borders: left, top, right, bottom
//   data-pivot   x and y on the canvas; the middle by default
//   data-touch   "opaque" stores a mask of the opaque pixels for hit tests
class DrawingFile {
public:
	explicit DrawingFile(const std::string& path);
	~DrawingFile();
	DrawingFile(DrawingFile&&) noexcept;

	const std::string& path() const { return path_; }
	// The other files that this one refers to: its build dependencies.
	const std::vector<std::string>& shownFiles() const { return shownFiles_; }
	std::vector<pugi::xml_node> Drawings() const;

	// A standalone SVG document of one node, with the canvas as its viewBox and the file's styles and definitions.
	std::string Document(const pugi::xml_node& shown, const Canvas& canvas) const;

	// The file's <style> and <defs> elements as XML text.
	std::string Surroundings() const;

private:
	void TakeOverShownDrawings();

	std::string path_;
	std::vector<std::string> shownFiles_;
	std::unique_ptr<pugi::xml_document> document_;
};

Canvas CanvasOf(const pugi::xml_node& drawing);
double ScaleOf(const pugi::xml_node& drawing);
// Empty when the drawing goes into its folder's atlas.
std::string AtlasOf(const pugi::xml_node& drawing);
std::vector<double> Numbers(const char* text);
std::string ToText(const pugi::xml_node& node);
std::string DocumentText(const std::string& surroundings, const std::string& content, const Canvas& canvas);

} // namespace Content
