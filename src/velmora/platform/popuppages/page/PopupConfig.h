#pragma once

#include "velmora/base/collections/OrderedSet.h"
#include "velmora/engine/math/Geometry.h"
#include "velmora/platform/popups/records/ComponentConfig.h"
#include <memory>

namespace velmora::Popups {

struct DecodedImage;

enum class LengthType { Percentage, Fixed };

struct SizeLength {
	LengthType type = LengthType::Percentage;
	float length = -1; // a fraction of the parent, or pixels; -1: not set

	bool operator==(const SizeLength&) const = default;
};

struct SizeData {
	SizeLength x, y;
};

// A position in percent of the parent, from its top left corner.
struct PositionConfig {
	std::string x, y;

	// Returns fractions, or -1 if not set. Throws FormatException for units other than percent.
	Vector2 GetPosition() const;
};

// Sizes in "%", "vw" or "vh". Other units count as not set.
struct SizeConfig {
	std::string width, height, maxWidth, maxHeight;

	// With a viewport of -1, "vw" and "vh" count as not set. Throws FormatException if there is no number before the
	// unit.
	static SizeLength ParseSize(std::string_view raw, Vector2 viewport);
	SizeData GetSize(Vector2 viewport) const { return {ParseSize(width, viewport), ParseSize(height, viewport)}; }
	SizeData GetMaxSize(Vector2 viewport) const {
		return {ParseSize(maxWidth, viewport), ParseSize(maxHeight, viewport)};
	}
};

struct FontConfig {
	std::string family;
	float size = 0;
	std::string color;
	bool bold = false;
};

struct TextShadowConfig {
	bool outline = false;
	Vector2 offset; // y points down
	std::string color;
};

struct LabelConfig : ComponentConfig {
	std::optional<FontConfig> font;
	std::optional<TextShadowConfig> textShadow;
	std::string text, verticalAlignment, horizontalAlignment;
};

struct TimerConfig : LabelConfig {
	std::string endDateTime;
	int countdownTime = 0; // seconds; used without an end date
	std::string endTimeBehavior, timerFormat;
};

struct ImageConfig : ComponentConfig {
	std::string location; // as written in the page
	std::string fullPath;
	bool keepRatio = false; // derive the node's height from its width
	std::shared_ptr<const DecodedImage> data; // shared by all images with the same location
};

struct GifConfig : ImageConfig {};

struct ButtonConfig : ComponentConfig {
	std::string action; // "url" or "event"
	std::string event;  // the link target
	bool disabled = false;
	std::string name;
};

struct VideoConfig : ComponentConfig {
	std::string url;
};

// An element of a page, or a text node, whose tagName is empty.
struct ObjectConfig {
	std::string tagName;
	std::vector<std::shared_ptr<ComponentConfig>> components;
	PositionConfig position;
	SizeConfig size;
	float rotation = 0; // degrees, counterclockwise
	std::vector<ObjectConfig> objects;
	std::string verticalAlign, horizontalAlign;
};

// A popup page prepared for the native renderer. Plain data, so it can be created on any thread.
struct PopupConfig {
	std::vector<ObjectConfig> objects;
	OrderedSet<std::string> requiredFonts;
};

// Parses "25%" or "25". Throws FormatException for anything else.
float ParsePercentage(std::string_view text);

} // namespace velmora::Popups
