#include "velmora/platform/popuppages/page/PageConverter.h"

#include "velmora/base/text/Numbers.h"
#include "velmora/base/text/Text.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/html/dom/DomParser.h"
#include <list>

namespace velmora::Popups {

namespace {

using Html::CssBox;
using enum Html::CssProperty;

constexpr std::string_view NodeTags[] = {
	"div", "a", "p", "span", "h1", "h2", "h3", "h4", "h5", "button", "img", "timer", "source"};

std::string Percent(float value) { return ToText(value) + "%"; }
bool IsSet(std::string_view value, std::string_view unset) { return !IsBlank(value) && value != unset; }
bool IsButton(const CssBox& box) { return box.IsElement("a") || box.IsElement("button"); }

bool IsTimer(const CssBox& box) {
	if (!(box.IsElement("span") || box.IsElement("timer")) || !box.HasAttribute("class")) return false;
	for (const auto& [name, value] : box.attributes())
		if (value == "timer") return true;
	return false;
}

void CopySizeAndPosition(const CssBox& box, ObjectConfig& node) {
	node.size.width = box[Width] == "auto" ? "100%" : box[Width];
	node.size.height = box[Height] == "auto" ? "100%" : box[Height];
	if (IsSet(box[MaxWidth], "none")) node.size.maxWidth = box[MaxWidth];
	if (IsSet(box[MaxHeight], "none")) node.size.maxHeight = box[MaxHeight];
	if (IsSet(box[Left], "auto")) node.position.x = box[Left];
	if (IsSet(box[Top], "auto")) node.position.y = box[Top];
}

// Handles one axis: positions relative to the far edge if only that is given, and centres if both are 0. A size in "vw"
// or "vh" counts as a share of the screen, which is right for elements of the page itself.
void PlaceBetween(std::string_view start, std::string_view end, SizeLength size, float screen, std::string& position) {
	const float length = size.type == LengthType::Fixed ? size.length / screen : size.length;
	if (!IsBlank(end) && start == "auto") position = Percent(100 - (ParsePercentage(end) + 100 * length));
	if (start == "0" && end == "0") position = Percent((1 - length) * 0.5f * 100);
}

void PlaceAbsolutely(const CssBox& box, ObjectConfig& node, Vector2 viewport) {
	if (box[Top] == "0" && box[Left] == "0" && box[Right] == "0" && box[Bottom] == "0") {
		node.position = {"0%", "0%"};
		node.size.width = node.size.height = "100%";
		return;
	}
	const SizeData size = node.size.GetSize(viewport);
	PlaceBetween(box[Left], box[Right], size.x, viewport.x, node.position.x);
	PlaceBetween(box[Top], box[Bottom], size.y, viewport.y, node.position.y);
}

void KeepInsideParent(ObjectConfig& node, Vector2 viewport) {
	const auto cut = [](SizeLength size, float position, std::string& text) {
		if (size.type == LengthType::Percentage && size.length > 0 && position + size.length > 1)
			text = Percent((1 - position) * 100);
	};
	const SizeData size = node.size.GetSize(viewport);
	const Vector2 position = node.position.GetPosition();
	cut(size.x, position.x, node.size.width);
	cut(size.y, position.y, node.size.height);
}

// Only the digits are read; sign and decimal point are ignored. Existing pages rely on this.
float RotationOf(std::string_view transform) {
	if (!transform.contains("rotate") || !transform.contains("deg")) return 0;
	std::string digits(transform);
	std::erase_if(digits, [](char character) { return character < '0' || character > '9'; });
	float degrees = 0;
	return TryParse(digits, degrees) ? -degrees : 0;
}

template<class T>
T& AddComponent(ObjectConfig& node, const char* type) {
	const auto component = std::make_shared<T>();
	component->type = type;
	node.components.push_back(component);
	return *component;
}

std::string JoinWords(const CssBox& run) {
	std::string text;
	text.reserve(run.text().value_or("").size());
	for (const Html::CssRect& word : run.words())
		text.append(&word == &run.words().front() ? "" : " ").append(word.text);
	return text;
}

void StyleLabel(const CssBox& box, LabelConfig& label) {
	const auto size = static_cast<float>(box.actualFont().size()); // first, since it sets the default font family
	label.font = {std::string(box[FontFamily]), size, std::string(box[Html::CssProperty::Color])};
	label.horizontalAlignment = IsBlank(box[TextAlign]) ? "left" : box[TextAlign];
	label.verticalAlignment = IsSet(box[VerticalAlign], "baseline") ? box[VerticalAlign] : "top";
	if (const auto shadow = box.textShadows())
		label.textShadow = {shadow->outline, {shadow->x, shadow->y}, shadow->color};
}

void AddButton(const CssBox& box, ObjectConfig& node) {
	auto& button = AddComponent<ButtonConfig>(node, "button");
	button.disabled = box.disabled();
	button.name = box.GetAttribute("id");
	if (IsBlank(box.hrefLink())) return;
	button.event = box.hrefLink();
	button.action = button.event.starts_with("http") ? "url" : "event";
}

class Converter {
public:
	explicit Converter(const PageSettings& settings) : settings(settings) {}

	PopupConfig Convert(std::string_view html) {
		const Html::Viewport viewport{CutToWhole(settings.viewport.x), CutToWhole(settings.viewport.y)};
		WalkChildren(*Html::ParsePage(html, viewport, isLandscape() ? "landscape" : "portrait"), nullptr);
		if (!firstOfBody) throw FormatException("The page has no body element.");
		const auto first = std::next(topLevel.begin(), static_cast<std::ptrdiff_t>(*firstOfBody));
		page.objects.assign(std::make_move_iterator(first), std::make_move_iterator(topLevel.end()));
		return std::move(page);
	}

private:
	bool isLandscape() const { return settings.viewport.y < settings.viewport.x; }

	void WalkChildren(CssBox& box, ObjectConfig* parent) {
		if (parent) parent->objects.reserve(box.boxes().size());
		// Each box is freed immediately, so that its memory is reused while still in the CPU cache.
		box.ConsumeBoxes([this, parent](CssBox& child) { CreateObjectConfig(parent, child); });
	}

	void CreateObjectConfig(ObjectConfig* parent, CssBox& box) {
		if (!box.htmlTag()) return parent ? AddText(box, *parent) : void();
		const std::string& tag = box.htmlTag()->name();
		if (tag == "body") firstOfBody = topLevel.size();
		if (std::ranges::count(NodeTags, tag) == 0) return WalkChildren(box, nullptr);
		if (!firstOfBody) throw FormatException("The element <" + tag + "> stands outside the body.");
		ObjectConfig& node = parent ? parent->objects.emplace_back() : topLevel.emplace_back();
		node.tagName = tag;
		Place(box, node);
		AddComponents(box, node);
		WalkChildren(box, &node);
	}

	void Place(const CssBox& box, ObjectConfig& node) const {
		CopySizeAndPosition(box, node);
		if (box.position() == "absolute") {
			PlaceAbsolutely(box, node, settings.viewport);
		} else {
			node.horizontalAlign = box[TextAlign];
			node.verticalAlign = box[VerticalAlign];
		}
		KeepInsideParent(node, settings.viewport);
		node.rotation = RotationOf(box[Html::CssProperty::Transform]);
	}

	void AddComponents(const CssBox& box, ObjectConfig& node) const {
		if (box.HasAttribute("custom-renderer")) return AddCustom(box, node);
		AddImage(box, node);
		if (box.IsElement("source") && box.GetAttribute("type").contains("video"))
			AddComponent<VideoConfig>(node, "video").url = box.src();
		if (IsButton(box)) AddButton(box, node);
		if (IsTimer(box)) AddTimer(box, node);
	}

	void AddCustom(const CssBox& box, ObjectConfig& node) const {
		if (IsButton(box) && settings.logger)
			settings.logger->LogError("Custom renderers must NOT be used to render links and buttons.");
		auto& custom = AddComponent<CustomConfig>(node, "custom");
		custom.tagName = node.tagName;
		custom.attributes = box.attributes();
	}

	void AddImage(const CssBox& box, ObjectConfig& node) const {
		const std::string_view oriented = box[isLandscape() ? BackgroundImageLandscape : BackgroundImagePortrait];
		const bool hasBackground = IsSet(box[BackgroundImage], "none");
		const bool hasOriented = IsSet(oriented, "none");
		if (!box.IsElement("img") && !hasBackground && !hasOriented) return;
		const std::string_view general = hasBackground ? box[BackgroundImage] : box.src();
		ImageConfig& image = general.ends_with(".gif") ? AddComponent<GifConfig>(node, "image")
													   : AddComponent<ImageConfig>(node, "image");
		image.keepRatio = box[Height] == "auto";
		image.location = hasOriented && !hasBackground ? oriented : general;
	}

	void AddTimer(const CssBox& box, ObjectConfig& node) const {
		auto& timer = AddComponent<TimerConfig>(node, "timer");
		StyleLabel(box, timer);
		timer.text = " ";
		timer.endDateTime = box.GetAttribute("endDateTime");
		timer.timerFormat = box.GetAttribute("timerFormat");
		timer.endTimeBehavior = box.GetAttribute("endTimeBehavior");
		timer.countdownTime = settings.closeBlockTimeInSeconds;
	}

	void AddText(const CssBox& run, ObjectConfig& parent) {
		std::string text = JoinWords(run);
		if (IsBlank(text)) return;
		for (const auto& component : parent.components) {
			if (auto* custom = dynamic_cast<CustomConfig*>(component.get())) {
				custom->internalText = std::move(text);
				return;
			}
		}
		ObjectConfig& node = parent.objects.emplace_back();
		node.position = {"0%", "0%"};
		node.size.width = node.size.height = "100%";
		auto& label = AddComponent<LabelConfig>(node, "label");
		StyleLabel(run, label);
		label.font->bold = run.actualFontStyle() == Html::RFontStyle::Bold;
		label.text = std::move(text);
		page.requiredFonts.Add(label.font->family);
	}

	const PageSettings& settings;
	PopupConfig page;
	// A list, since references to its elements must stay valid while descendants are added.
	std::list<ObjectConfig> topLevel;
	std::optional<std::size_t> firstOfBody; // if there is another body, earlier nodes are discarded
};

} // namespace

PopupConfig ConvertPage(std::string_view html, const PageSettings& settings) {
	return Converter(settings).Convert(html);
}

} // namespace velmora::Popups
