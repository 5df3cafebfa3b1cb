/*
 * Converts colours between four floats, text and JSON, and puts these conversions into the type's
 * descriptor. TryParse reads palette names and # digits and leaves the colour untouched on
 * failure, while ReadColor reports success for whatever JSON it gets. Text is rounded to bytes by
 * ToText, but JSON keeps the floats as they are.
 */
#include "velmora/engine/math/Color.h"

#include "velmora/base/json/Json.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/assets/Palette.h"

#include <array>
#include <charconv>

namespace velmora {

namespace {

// Clamping comes first, so 1.7 gives 255 and not an overflowing byte; 0.5 gives 127.5, which
// rounds to 128.
std::uint32_t ToByte(float part) { return static_cast<std::uint32_t>(std::lround(std::clamp(part, 0.0f, 1.0f) * 255)); }

// A colour in JSON is an object with r, g, b and a, or a text: hexadecimal digits, with or without #, or three or four
// numbers joined by commas. Whatever is none of these is white, so that a mistyped colour never hides an offer.
Color ColorFromText(const std::string& text) {
	Color color;
	const bool isHexadecimal = text.starts_with('#') || text.size() == 6 || text.size() == 8;
	// The # put in front keeps a bare six-letter word out of the palette. A text such as 1,0,.5
	// also has six characters; it fails here and goes on to the split.
	if (isHexadecimal && TryParse(text.starts_with('#') ? text : "#" + text, color)) {
		return color;
	}
	const std::vector<std::string> parts = Split(text, ",");
	if (parts.size() < 3) {
		return Color::White;
	}
	const auto part = [&](std::size_t index) {
		float value = 0;
		if (!TryParse(parts[index], value))
			Log::Warning("Failed to parse " + std::string(Trim(parts[index])) + " as Float, returning default value.");
		return value;
	};
	// A missing fourth number means opaque, and numbers after the fourth are ignored.
	return {part(0), part(1), part(2), parts.size() > 3 ? part(3) : 1};
}

float* PartNamed(Color& color, std::string_view name) {
	const std::array<std::pair<std::string_view, float*>, 4> parts{
		{{"r", &color.red}, {"g", &color.green}, {"b", &color.blue}, {"a", &color.alpha}}};
	for (const auto& [partName, part] : parts) {
		if (EqualsIgnoreCase(name, partName)) {
			return part;
		}
	}
	return nullptr;
}

bool ReadColor(void* value, const JsonValue& json) {
	// Starts from white, so channels that an object leaves out stay 1: r = 0 alone gives 0, 1, 1,
	// 1.
	Color color;
	if (json.IsText()) {
		color = ColorFromText(json.AsText());
	}
	for (const JsonMember& member : json.members()) {
		if (float* part = PartNamed(color, member.name)) {
			*part = member.value.IsNumber() ? static_cast<float>(member.value.AsNumber()) : 0;
		}
	}
	*static_cast<Color*>(value) = color;
	return true;
}

void WriteColor(const void* value, JsonValue& json) {
	const Color& color = *static_cast<const Color*>(value);
	json = JsonValue::Object();
	json["r"] = color.red;
	json["g"] = color.green;
	json["b"] = color.blue;
	json["a"] = color.alpha;
}

constexpr TypeDescriptor ColorDescriptor() {
	TypeDescriptor descriptor = CustomDescriptor<Color>(
		[](void* value, std::string_view text) { return TryParse(text, *static_cast<Color*>(value)); },
		[](const void* value) { return static_cast<const Color*>(value)->ToText(); },
		"a colour of colors.csv, such as ink or ink/50, or #FFAA00");
	descriptor.readJson = &ReadColor;
	descriptor.writeJson = &WriteColor;
	return descriptor;
}

} // namespace

constinit const TypeDescriptor DescriptorOf<Color>::descriptor = ColorDescriptor();

std::string Color::ToText() const {
	constexpr std::string_view digits = "0123456789ABCDEF";
	std::string text = "#";
	for (const float part : {red, green, blue, alpha}) {
		const std::uint32_t byte = ToByte(part);
		text += digits[byte >> 4];
		text += digits[byte & 0xF];
	}
	// The last two digits are alpha. They are dropped whenever alpha rounds to 255, so 0.999 is
	// written as opaque too.
	return text.ends_with("FF") ? text.substr(0, 7) : text;
}

bool TryParse(std::string_view text, Color& color) {
	if (!text.starts_with('#')) {
		const std::optional<Color> named = Palette::Find(text);
		if (named) color = *named;
		return named.has_value();
	}
	text.remove_prefix(1);
	const bool isShort = text.size() == 3 || text.size() == 4;
	if (!isShort && text.size() != 6 && text.size() != 8) {
		return false;
	}
	std::uint32_t digits = 0;
	const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), digits, 16);
	// Parsing stops at the first character that is no hexadecimal digit, so the end must be
	// checked to refuse 12G456.
	if (error != std::errc() || end != text.data() + text.size()) {
		return false;
	}
	const std::uint32_t width = isShort ? 4 : 8;
	const std::uint32_t most = isShort ? 0xF : 0xFF;
	// Only lengths 3 and 6 lack alpha; an opaque one is appended: FA0 becomes FA0F.
	if (text.size() % 4 != 0) {
		digits = digits << width | most;
	}
	const auto part = [&](std::uint32_t shift) {
		// Dividing a short digit by 15 equals doubling it: A is 10 / 15, the same as AA, 170 /
		// 255.
		return static_cast<float>(digits >> shift * width & most) / static_cast<float>(most);
	};
	color = {part(3), part(2), part(1), part(0)};
	return true;
}

} // namespace velmora
