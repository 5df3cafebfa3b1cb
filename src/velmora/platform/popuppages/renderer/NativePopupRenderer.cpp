/*
 * Builds the object tree of a page depth first: a node gets a rectangle sized from its parent,
 * then its components, then its position, and last its children, which read the finished
 * rectangle. RenderPopup first stores the click handler, debug flag and viewport in members that
 * the recursive calls use. Sprites are cached by image location and shared between nodes. Page
 * positions count downwards from the parent's top left corner, while the scene's y axis points up,
 * so vertical offsets are negated.
 */
#include "velmora/platform/popuppages/renderer/NativePopupRenderer.h"

#include "velmora/base/text/Text.h"
#include "velmora/engine/picture/Canvas.h"
#include "velmora/engine/ui/Button.h"
#include "velmora/engine/ui/Rectangle.h"
#include "velmora/engine/ui/Touchable.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/popuppages/page/DecodedImage.h"
#include "velmora/platform/popuppages/renderer/GifController.h"
#include "velmora/platform/popuppages/renderer/ObjectConfigViewer.h"
#include "velmora/platform/popuppages/renderer/Timer.h"
#include "velmora/platform/popuppages/renderer/VideoPlayer.h"

namespace velmora::Popups {

namespace {

constexpr float EffectDistance = 2; // in pixels: outline width, and shadow distance per unit of offset
// Upper limit of the outline width, as a share of the font size.
constexpr float WidestOutline = 0.16f;
constexpr Color Black = Color::Of(0x000000);
constexpr Vector2 VideoPanelSize{100, 100};
constexpr Vector3 VideoPanelScale{2.1f, 1.4f, 1};

// Indexed by TextPlacement.
constexpr std::string_view Placements[] = {"topleft", "topcenter", "topright", "middleleft", "middlecenter",
	"middleright", "bottomleft", "bottomcenter", "bottomright"};

// Accepts hexadecimal colours such as "#rrggbb" and the basic HTML colour names.
std::optional<Color> ParseHtmlColor(std::string_view text) {
	static constexpr std::pair<std::string_view, std::uint32_t> names[] = {{"black", 0x000000}, {"silver", 0xC0C0C0},
		{"gray", 0x808080}, {"grey", 0x808080}, {"white", 0xFFFFFF}, {"maroon", 0x800000}, {"red", 0xFF0000},
		{"purple", 0x800080}, {"fuchsia", 0xFF00FF}, {"green", 0x008000}, {"lime", 0x00FF00}, {"olive", 0x808000},
		{"yellow", 0xFFFF00}, {"navy", 0x000080}, {"blue", 0x0000FF}, {"teal", 0x008080}, {"aqua", 0x00FFFF},
		{"orange", 0xFFA500}};
	for (const auto& [name, value] : names)
		if (name == text) return Color::Of(value);
	// Returning nothing leaves the fallback to the caller: shadows become black, labels keep their
	// tint.
	if (Color color; text.starts_with('#') && TryParse(text, color)) return color;
	return std::nullopt;
}

// Rounded to whole pixels. 0 when the length is not set.
float ToPixels(SizeLength size, float parent) {
	constexpr float Largest = 1e6f;
	// The negated comparisons also turn NaN into 0. Only percentages need a positive parent, so
	// ApplyFont can pass 0 as the parent of a fixed size.
	if (!(size.length > 0) || !(parent > 0 || size.type == LengthType::Fixed)) return 0;
	// A third of a parent 400 pixels wide, 133.3, becomes 133.
	return std::min(Largest, std::trunc(size.type == LengthType::Fixed ? size.length : parent * size.length));
}

Object& MakeTextChild(Object& parent, const char* name) {
	Object& child = Object::Make(name, &parent);
	// Stretching ties the text area to the node, so it follows when an image component changes the
	// node's height later.
	child.Add<Rectangle>().Stretch();
	return child;
}

void ApplyShadow(Label& label, const TextShadowConfig& shadow) {
	const Color color = ParseHtmlColor(shadow.color).value_or(Black);
	// At font size 40 the share is 2 / 40 = 0.05. Below size 12.5 it exceeds 0.16, and an outline
	// is limited to that.
	const float share = EffectDistance / label.size(); // label effects are relative to the font size
	if (shadow.outline) return label.SetOutline(std::min(share, WidestOutline), color);
	// The configured y points down but the label's points up, hence the minus sign.
	label.SetShadow({shadow.offset.x * share, -shadow.offset.y * share}, color);
}

void RenderVideo(Object& object, const VideoConfig& config) {
	Object& panel = Object::Make("Panel", &object);
	// The panel does not depend on the node's size: scaled, it covers 100 * 2.1 = 210 by 100 * 1.4
	// = 140.
	panel.Add<Rectangle>().SetSize(VideoPanelSize);
	panel.transform().SetScale(VideoPanelScale);
	panel.Add<Image>().SetTint(Black);
	panel.Add<VideoPlayer>().url = config.url;
}

} // namespace

Object& NativePopupRenderer::RenderPopup(const PopupConfig& page, ClickHandler clickHandler, bool isDebugMode) {
	onClick = std::move(clickHandler);
	debugMode = isDebugMode;
	Object& root = Object::Make("Popup canvas");
	root.SurviveSceneLoads();
	auto& canvas = root.Add<Canvas>();
	canvas.SetHasOwnOrder(true);
	canvas.SetOrder(settings.sortingOrder);
	// Must precede reading the size below, which is the basis for "vw", "vh" and the percentages
	// of the topmost nodes.
	canvas.CoverScreen();
	// Done before any node is added, so that components never get the chance to start while the
	// page is being built.
	root.SetActive(false);
	const Vector2 size = root.Find<Rectangle>()->size();
	viewport = {std::trunc(size.x), std::trunc(size.y)};
	try {
		for (const ObjectConfig& node : page.objects) RenderObject(root, node);
	} catch (...) {
		// All nodes are descendants of the root, so this removes the partly built page. The caller
		// still gets the exception, for example the FormatException of a malformed size.
		root.Destroy();
		throw;
	}
	return root;
}

void NativePopupRenderer::RenderObject(Object& parent, const ObjectConfig& node) {
	const Vector2 parentSize = parent.Find<Rectangle>()->size();
	// The tag name becomes the object's name, which Timer compares with "timer" and "span" to
	// decide what to hide.
	Object& object = Object::Make(IsBlank(node.tagName) ? "object" : node.tagName, &parent);
	auto& rectangle = object.Add<Rectangle>();
	// Anchors at the parent's top left corner make the anchored position below an offset from that
	// corner.
	rectangle.SetAnchors({0, 1});
	rectangle.SetSize(SizeOf(node, parentSize));
	object.transform().SetAngles({0, 0, node.rotation});
	if (debugMode) object.Add<ObjectConfigViewer>().SetConfig(node);
	for (const auto& component : node.components) RenderComponent(object, *component);

	// Positioned last, since an image may have changed the height.
	const Vector2 size = rectangle.size();
	// Alignment to the centre or middle overrides the position on its axis. Otherwise a position
	// that is not set, -1, becomes 0 in ToPixels and the node sits at the parent's edge.
	const Vector2 position = node.position.GetPosition();
	const float left = node.horizontalAlign == "center" ? (parentSize.x - size.x) / 2
														: ToPixels({.length = position.x}, parentSize.x);
	const float top = node.verticalAlign == "middle" ? (parentSize.y - size.y) / 2
													 : ToPixels({.length = position.y}, parentSize.y);
	// The anchored position is that of the node's centre: left 10 and top 20 with a size of 100 by
	// 40 give (60, -40).
	rectangle.SetAnchoredPosition({left + size.x / 2, -top - size.y / 2});
	// Children come last because their percentages refer to this node's final size.
	for (const ObjectConfig& child : node.objects) RenderObject(object, child);
}

// Maximum sizes preserve the aspect ratio. If both apply, the maximum width takes precedence.
Vector2 NativePopupRenderer::SizeOf(const ObjectConfig& node, Vector2 parentSize) const {
	const SizeData wanted = node.size.GetSize(viewport);
	const SizeData maximum = node.size.GetMaxSize(viewport);
	const Vector2 size{ToPixels(wanted.x, parentSize.x), ToPixels(wanted.y, parentSize.y)};
	// Fixed ones are truncated only after the other side was derived from them.
	const auto capOf = [](SizeLength length, float parent) {
		return length.type == LengthType::Fixed ? length.length : ToPixels(length, parent);
	};
	const Vector2 cap{capOf(maximum.x, parentSize.x), capOf(maximum.y, parentSize.y)};
	// A maximum that is not set has length -1 and is skipped. For 400 by 200 with a maximum width
	// of 300.5, the height is 200 / 400 * 300.5 = 150.25, and the result 300 by 150. The divisor
	// is positive, since it exceeds a cap that is never negative.
	if (maximum.x.length > 0 && size.x > cap.x) return {std::trunc(cap.x), std::trunc(size.y / size.x * cap.x)};
	if (maximum.y.length > 0 && size.y > cap.y) return {std::trunc(size.x / size.y * cap.y), std::trunc(cap.y)};
	return size;
}

void NativePopupRenderer::RenderComponent(Object& object, const ComponentConfig& config) {
	// Must be checked first, since TimerConfig is also a LabelConfig.
	if (const auto* timer = dynamic_cast<const TimerConfig*>(&config)) return RenderTimer(object, *timer);
	// GifConfig takes this branch too; RenderImage tells the two apart.
	if (const auto* image = dynamic_cast<const ImageConfig*>(&config)) return RenderImage(object, *image);
	if (const auto* button = dynamic_cast<const ButtonConfig*>(&config)) return RenderButton(object, *button);
	if (const auto* video = dynamic_cast<const VideoConfig*>(&config)) return RenderVideo(object, *video);
	if (const auto* custom = dynamic_cast<const CustomConfig*>(&config)) return RenderCustom(object, *custom);
	if (const auto* label = dynamic_cast<const LabelConfig*>(&config)) AddText(MakeTextChild(object, "label"), *label);
}

void NativePopupRenderer::RenderTimer(Object& object, const TimerConfig& config) const {
	Object& child = MakeTextChild(object, "timer");
	DateTime deadline;
	// Without a readable end date or a countdown, the child stays empty: neither a timer nor its
	// text is added.
	if (!TryParse(config.endDateTime, deadline) && config.countdownTime == 0) return;
	auto& timer = child.Add<Timer>();
	timer.timerDeadline = deadline;
	timer.countdownTime = config.countdownTime;
	timer.endTimeBehavior = config.endTimeBehavior;
	timer.timerFormat = config.timerFormat;
	// The label starts with the configured text, which Timer replaces in OnStarted.
	timer.timeText = &AddText(child, config);
}

Label& NativePopupRenderer::AddText(Object& object, const LabelConfig& config) const {
	auto& label = object.Add<Label>();
	label.SetHasTags(false);
	label.SetText(config.text);
	// The font goes first, since ApplyShadow divides by the label's final size.
	if (config.font) ApplyFont(label, config);
	if (config.textShadow) ApplyShadow(label, *config.textShadow);
	return label;
}

void NativePopupRenderer::ApplyFont(Label& label, const LabelConfig& config) const {
	const FontConfig& font = *config.font;
	// Sizes are cut to whole pixels, 14.7 to 14. The minimum of 1 covers a size that is not set
	// and keeps the division in ApplyShadow valid.
	label.SetSize(std::max(1.0f, ToPixels({LengthType::Fixed, font.size}, 0)));
	// Makes the text area one font size taller than the node: at size 20, a node 50 pixels high
	// gets an area of 70.
	label.object().Find<Rectangle>()->SetSizeBeyondAnchors({0, label.size()});
	if (const auto color = ParseHtmlColor(font.color)) label.SetTint(*color);
	label.SetBold(font.bold);
	// Falls back from the requested family to the "default" entry, then to the font the label
	// already has.
	label.SetFont(settings.fonts.ValueOr(font.family, settings.fonts.ValueOr("default", label.font())));

	// The position in the table is the enum value: "middle" and "center" form "middlecenter",
	// which is found at index 4. Combinations not in the table, including empty ones, end up at
	// index 0.
	const auto* placement = std::ranges::find(Placements, config.verticalAlignment + config.horizontalAlignment);
	if (placement == std::end(Placements)) {
		settings.logger.LogWarning(
			"Unsupported combination of horizontal ({0}) and vertical ({1}) alignment. Using upper left; "
			"supported are left, center and right with top, middle and bottom.",
			{}, {config.horizontalAlignment, config.verticalAlignment});
		placement = Placements;
	}
	label.SetPlacement(static_cast<TextPlacement>(placement - Placements));
}

void NativePopupRenderer::RenderImage(Object& object, const ImageConfig& config) {
	const bool isGif = dynamic_cast<const GifConfig*>(&config);
	if (!config.data)
		return settings.logger.LogError(
			isGif ? "error while creating gif: null config data" : "error while creating image: null config data");
	std::vector<Sprite>& frames = cachedTextures[config.location];
	// Adds only the sprites still missing: a still image needs one, a GIF with the same location
	// adds the rest, and later uses add none. The picture pointer shares ownership of the whole
	// decoded image, so the frames live as long as a sprite refers to them. The data must contain
	// at least one frame.
	while (frames.size() < (isGif ? config.data->frames.size() : 1))
		frames.push_back(Sprite::Of(std::shared_ptr<const Picture>(config.data, &config.data->frames[frames.size()])));
	auto& image = object.Add<Image>();
	image.SetSprite(frames.front());
	image.SetTakesTouches(true); // prevents touches from reaching the game behind the popup
	if (isGif) object.Add<GifController>().Setup(frames, config.data->delays);
	if (!config.keepRatio) return;
	const Picture& picture = config.data->frames.front();
	Rectangle& rectangle = *object.Find<Rectangle>();
	// Replaces the height from SizeOf: a picture of 400 by 300 in a rectangle 200 wide gets 300 /
	// 400 * 200 = 150.
	rectangle.SetHeight(
		std::trunc(static_cast<float>(picture.height) / static_cast<float>(picture.width) * rectangle.width()));
}

void NativePopupRenderer::RenderButton(Object& object, const ButtonConfig& config) const {
	auto& button = object.Add<Button>();
	// RenderImage already makes its image take touches, so this is needed only if no earlier
	// component of the node added one.
	if (!object.Find<Image>()) object.Add<Touchable>();
	// Disabled and named buttons still exist as objects, but their clicks are not reported to the
	// handler.
	if (config.disabled || !config.name.empty() || !onClick) return;
	// The listener holds its own copies, since the next RenderPopup replaces the member and the
	// page may be gone by the time of the click.
	button.AddListener([onClick = onClick, click = PopupClick{config.action, config.event}] { onClick(click); });
}

void NativePopupRenderer::RenderCustom(Object& object, const CustomConfig& config) const {
	const std::string key = config.customRendererKey();
	// An unknown key yields null and is only logged, so the rest of the page still renders.
	if (const auto renderer = settings.customRenderers.ValueOr(key, nullptr)) return renderer->Create(config, object);
	settings.logger.LogError(
		"Custom render provider is either null or does not have a renderer registered with the '" + key + "' key.");
}

} // namespace velmora::Popups
