/*
 * Reads a layered drawing into slots and frames, fits it to its canvas and hands it to the atlas,
 * whole and in parts. A layer's frame leads from its local coordinates to the figure, and place_,
 * set by FitCanvas, leads from there to the final canvas. Pictures, eyes, mouths and joints all go
 * through place_, so FitCanvas has to run before AddTo if it is to have an effect. Layers hold
 * handles to XML nodes, which belong either to the source document or to the figure's own
 * document_.
 */
#include "Figure.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <cstdio>

#include "velmora/base/Exception.h"

namespace Content {

namespace {

// The neck joint, in the head's local coordinates.
constexpr double NeckX = -10;
constexpr double NeckY = 44;

// The farther eye is drawn a little smaller.
constexpr double FarEye = 0.95;

// These are the names that PartOf returns, and "eyes", which PartContent gathers across layers.
// AddTo adds the parts in this order.
constexpr std::array<std::string_view, 4> Parts{"tail", "torso", "head", "eyes"};
constexpr std::array<std::string_view, 5> TorsoSlots{"far", "back", "body", "near", "over"};

Frame FrameOf(const pugi::xml_node& layer) {
	Frame frame;
	const char* transform = layer.attribute("transform").value();
	// The scale is optional: "translate(10 20)" gives x 10, y 20 and scale 1. A comma between the
	// numbers stops the scan after the first one and is refused. No transform at all means the
	// identity.
	if (*transform != '\0' &&
		std::sscanf(transform, "translate(%lf %lf) scale(%lf)", &frame.x, &frame.y, &frame.scale) < 2)
		throw FormatException(fmt::format("A figure's layer has the transform \"{}\"", transform));
	return frame;
}

std::string_view PartOf(std::string_view slot, bool isOnePiece) {
	if (slot == "tail") return "tail";
	// In a one-piece figure everything but the tail moves with the torso. Otherwise a slot missing
	// from TorsoSlots, such as "ears", moves with the head.
	return isOnePiece || IsOneOf(slot, TorsoSlots) ? "torso" : "head";
}

pugi::xml_node FindEyes(const pugi::xml_node& layer) { return layer.find_child_by_attribute("class", "eyes"); }

// Serializes the layer with only its eyes, or without them.
std::string EyesOnly(const pugi::xml_node& layer, bool only) {
	// A node is a handle, so removing children directly would change the drawing itself. The work
	// is done on a copy.
	pugi::xml_document copy;
	pugi::xml_node changed = copy.append_copy(layer);
	const pugi::xml_node eyes = FindEyes(changed);
	for (pugi::xml_node child = changed.first_child(); child;) {
		const pugi::xml_node next = child.next_sibling();
		// With only set, this removes whatever is not the eyes; without it, just the eyes.
		if ((child == eyes) != only) changed.remove_child(child);
		child = next;
	}
	return ToText(changed);
}

} // namespace

bool IsOneOf(std::string_view slot, std::span<const std::string_view> slots) {
	return std::ranges::find(slots, slot) != slots.end();
}

// Keeps the frame and the node's attributes in step. Both attributes must already exist, since
// set_value does nothing on a missing one. The change reaches everyone who holds the same node.
void FigureLayer::Place(const Frame& place) {
	frame = place;
	node.attribute("transform")
		.set_value(fmt::format("translate({:.2f} {:.2f}) scale({:.4f})", place.x, place.y, place.scale).c_str());
	// Cancels the layer's scale: at 0.5 the font size is 12.8, which is drawn as 6.4 canvas units.
	node.attribute("font-size").set_value(fmt::format("{:.3f}", Figure::LineWidth / place.scale).c_str());
}

// The layers keep handles into the drawing's document, which must therefore outlive the figure.
Figure::Figure(const pugi::xml_node& drawing, std::string surroundings)
	: name_(drawing.attribute("id").value()),
	  canvas_(CanvasOf(drawing)),
	  ground_(drawing.attribute("data-ground").as_double()),
	  surroundings_(std::move(surroundings)),
	  drawing_(drawing) {
	for (const pugi::xml_node& layer : drawing.children("g")) {
		const std::string_view classes = layer.attribute("class").value();
		// The slot is the first class alone: "head round" gives "head".
		layers_.push_back({std::string(classes.substr(0, classes.find(' '))), FrameOf(layer), layer});
	}
	isOnePiece_ = std::ranges::find(layers_, "head", &FigureLayer::slot) == layers_.end();
	for (const FigureLayer& layer : layers_) {
		if (layer.slot == "body") torso_ = layer.frame;
		if (layer.slot == (isOnePiece_ ? "face" : "head")) head_ = layer.frame;
	}
	// The face of a one-piece baby is larger than its head, so the head's transform is given explicitly.
	const std::vector<double> stated = Numbers(drawing.attribute("data-head").value());
	if (isOnePiece_ && stated.size() == 3) head_ = {stated[0], stated[1], stated[2]};
}

// The delegated copy still shares the model's nodes and document. A new document is made first,
// then each layer is moved to its own copy in it; drawing_ still refers to the model's drawing.
Figure::Figure(const Figure& model, std::string name) : Figure(model) {
	name_ = std::move(name);
	document_ = std::make_shared<pugi::xml_document>();
	for (FigureLayer& layer : layers_) layer.node = Adopt(layer.node);
}

// Needs document_, which the constructor from a drawing leaves null, so this works on figures made
// from a model.
pugi::xml_node Figure::Adopt(const pugi::xml_node& layer) { return document_->append_copy(layer); }

void Figure::FitCanvas() {
	constexpr double margin = 4;
	constexpr double pixelsPerUnit = 0.5;
	// The sketch covers twice the canvas around the same middle, so that parts sticking out are
	// measured too. A canvas from 0 to 200 is sketched from -100 to 300, in 200 pixels. The layers
	// are drawn without place_, so a second call gives the same result.
	const Canvas wide{
		canvas_.left - canvas_.width / 2, canvas_.top - canvas_.height / 2, canvas_.width * 2, canvas_.height * 2};
	std::string content;
	for (const FigureLayer& layer : layers_) content += ToText(layer.node);
	const Bitmap sketch = Render(DocumentText(surroundings_, content, wide),
		static_cast<int>(wide.width * pixelsPerUnit), static_cast<int>(wide.height * pixelsPerUnit));
	const PixelArea area = VisibleArea(sketch);
	const double left = wide.left + area.left / pixelsPerUnit;
	const double right = wide.left + area.right / pixelsPerUnit;
	const double top = wide.top + area.top / pixelsPerUnit;

	// The 1.0 prevents enlarging. On a canvas 200 wide, a figure 240 wide gets (200 - 8) / 240 =
	// 0.8, unless the height above the ground demands less.
	const double scale = std::min(
		{1.0, (canvas_.width - 2 * margin) / (right - left), (ground_ - canvas_.top - margin) / (ground_ - top)});
	const double middle = canvas_.left + canvas_.width / 2;
	// Moves the middle of the visible area to the middle of the canvas and keeps the ground line
	// fixed: with the ground at 190 and scale 0.8, y is 38, and 38 + 190 * 0.8 is 190 again.
	place_ = {middle - (left + right) / 2 * scale, ground_ - ground_ * scale, scale};
}

// Applies place_ after the frame: a frame at x 10 with scale 0.5, under a place at x 5 with scale
// 0.8, ends at x 13 with scale 0.4.
Frame Figure::OnCanvas(const Frame& frame) const {
	return {place_.x + frame.x * place_.scale, place_.y + frame.y * place_.scale, frame.scale * place_.scale};
}

std::string Figure::PartContent(std::string_view part) const {
	std::string content;
	for (const FigureLayer& layer : layers_) {
		const bool hasEyes = !FindEyes(layer.node).empty();
		if (part == "eyes") {
			if (hasEyes) content += EyesOnly(layer.node, true);
		} else if (PartOf(layer.slot, isOnePiece_) == part) {
			// Eyes are left out of their layer's part because they form a part of their own.
			content += hasEyes ? EyesOnly(layer.node, false) : ToText(layer.node);
		}
	}
	return content;
}

void Figure::AddTo(AtlasBuilder& atlas, double pixelsPerUnit) const {
	std::string whole;
	for (const FigureLayer& layer : layers_) whole += ToText(layer.node);
	AddPicture(atlas, name_, whole, pixelsPerUnit);

	AtlasFigure figure;
	figure.name = name_;
	figure.width = static_cast<float>(canvas_.width);
	figure.height = static_cast<float>(canvas_.height);
	figure.ground = static_cast<float>(ground_ - canvas_.top);
	figure.eyes = Eyes();
	figure.mouths = Mouths();
	std::vector<std::string> sprites;
	for (const std::string_view part : Parts) {
		const std::string content = PartContent(part);
		// A figure without a tail or eyes gets no such sprite. Part relies on this check, and
		// sprites and figure.parts stay in the same order.
		if (content.empty()) continue;
		sprites.push_back(fmt::format("{}.{}", name_, part));
		figure.parts.push_back(Part(part));
		AddPicture(atlas, sprites.back(), content, 1);
	}
	atlas.Add(std::move(figure), sprites);
}

void Figure::AddPicture(AtlasBuilder& atlas, std::string name, const std::string& content, double pixelsPerUnit) const {
	const std::string placed = fmt::format(
		"<g transform=\"translate({:.3f} {:.3f}) scale({:.5f})\">{}</g>", place_.x, place_.y, place_.scale, content);
	AtlasRegion sprite;
	sprite.name = std::move(name);
	// The pivot is the ground line, as a fraction from the bottom edge: ground 190 on a canvas
	// from 0 to 200 gives 0.05. Parts are drawn on the full canvas like the whole, so they share
	// this pivot.
	sprite.pivotY = static_cast<float>(1 - (ground_ - canvas_.top) / canvas_.height);
	sprite.pixelsPerUnit = static_cast<float>(pixelsPerUnit);
	atlas.Add(std::move(sprite),
		Render(DocumentText(surroundings_, placed, canvas_), static_cast<int>(canvas_.width * pixelsPerUnit),
			static_cast<int>(canvas_.height * pixelsPerUnit)));
}

// The eyes' `data-at` holds the centres of both eyes and the radius of the nearer one.
std::vector<AtlasEye> Figure::Eyes() const {
	for (const FigureLayer& layer : layers_) {
		const std::vector<double> at = Numbers(FindEyes(layer.node).attribute("data-at").value());
		// A layer without eyes yields no numbers and is passed over; the first layer with all five
		// values decides.
		if (at.size() != 5) continue;
		const Frame face = OnCanvas(layer.frame);
		const Frame nearer = face.At(at[0], at[1]);
		const Frame farther = face.At(at[2], at[3]);
		const float radius = static_cast<float>(at[4] * face.scale);
		return {{static_cast<float>(nearer.x), static_cast<float>(nearer.y), radius},
			{static_cast<float>(farther.x), static_cast<float>(farther.y), radius * static_cast<float>(FarEye)}};
	}
	return {};
}

// A face that can open its mouth gives the mouth's centre and radius: data-mouth="12 27 9".
std::vector<AtlasEye> Figure::Mouths() const {
	for (const FigureLayer& layer : layers_) {
		const std::vector<double> at = Numbers(layer.node.attribute("data-mouth").value());
		if (at.size() != 3) continue;
		const Frame mouth = OnCanvas(layer.frame).At(at[0], at[1]);
		return {{static_cast<float>(mouth.x), static_cast<float>(mouth.y),
			static_cast<float>(at[2] * OnCanvas(layer.frame).scale)}};
	}
	return {};
}

// Gives the point that a part turns about, measured from the canvas's top left corner. The torso's
// is the middle of the ground line.
AtlasPart Figure::Part(std::string_view part) const {
	Frame joint = OnCanvas({canvas_.left + canvas_.width / 2, ground_, 1});
	if (part == "tail") {
		const auto tail = std::ranges::find(layers_, "tail", &FigureLayer::slot);
		// The tail layer is used without a check for its absence, so this may be called only for a
		// figure that has one.
		joint = OnCanvas(tail->frame).At(TailRootX, TailRootY);
	} else if (part != "torso") {
		// Head and eyes share the neck joint and so stay together. A head at (100, 60) with scale
		// 0.5 has its neck at (95, 82) before place_ is applied.
		joint = OnCanvas(head_).At(NeckX, NeckY);
	}
	return {
		std::string(part), 0, static_cast<float>(joint.x - canvas_.left), static_cast<float>(joint.y - canvas_.top)};
}

} // namespace Content
