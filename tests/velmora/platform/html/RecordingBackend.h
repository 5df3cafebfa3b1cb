#pragma once

#include "velmora/base/text/Format.h"
#include "velmora/base/text/Text.h"
#include "velmora/platform/html/drawing/RAdapter.h"
#include "velmora/platform/html/drawing/RGraphics.h"

#include <cmath>

namespace velmora::Html {

// A drawing backend that writes down what it is asked to draw. Every font has letters of 10 x 20 pixels, and an image
// file is its size as text, "40x30".

inline constexpr double LetterWidth = 10;

inline std::string Written(RRect area) { return Format("{0},{1} {2}x{3}", area.x, area.y, area.width, area.height); }
inline std::string Written(RColor color) {
	return Format("{0}.{1}.{2}.{3}", color.a(), color.r(), color.g(), color.b());
}

inline TextFit FitLetters(std::string_view text, double maxWidth) {
	const double letters = std::min<double>(std::floor(maxWidth / LetterWidth), text.size());
	return {static_cast<int>(letters), letters * LetterWidth};
}

struct FixedFont : RFont {
	FixedFont(std::string name, double points) : name(std::move(name)), points(points) {}
	std::string name;
	double points;

	double size() const override { return points; }
	double height() const override { return 20; }
	double underlineOffset() const override { return 18; }
	double leftPadding() const override { return 0; }
	double GetWhitespaceWidth(RGraphics&) const override { return LetterWidth; }
};

struct SizedImage : RImage {
	explicit SizedImage(RSize size) : size(size) {}
	RSize size;

	double width() const override { return size.width; }
	double height() const override { return size.height; }
};

// Pen, brush and path in one.
struct NamedTool : RPen, RBrush, RGraphicsPath {
	explicit NamedTool(std::string name) : name(std::move(name)) {}
	std::string name;
	double penWidth = 1;
	RDashStyle dashes = RDashStyle::Solid;

	static std::string Of(RBrush& brush) { return static_cast<NamedTool&>(brush).name; }
	static std::string Of(RGraphicsPath& path) { return static_cast<NamedTool&>(path).name; }
	static std::string Of(RPen& pen) {
		const auto& tool = static_cast<NamedTool&>(pen);
		return Format("{0} w{1}{2}", tool.name, tool.penWidth, tool.dashes == RDashStyle::Solid ? "" : " broken");
	}

	double width() const override { return penWidth; }
	void SetWidth(double width) override { penWidth = width; }
	void SetDashStyle(RDashStyle style) override { dashes = style; }
	void Start(double x, double y) override { name += Format("M{0},{1}", x, y); }
	void LineTo(double x, double y) override { name += Format(" L{0},{1}", x, y); }
	void ArcTo(double x, double y, double, Corner) override { name += Format(" A{0},{1}", x, y); }
};

struct RecordingMenu : RContextMenu {
	std::vector<std::string> items; // disabled ones in brackets
	std::map<std::string, std::function<void()>> actions;
	bool isOpen = false;

	int itemsCount() const override { return static_cast<int>(items.size()); }
	void AddDivider() override { items.push_back("-"); }
	void AddItem(std::string text, bool isEnabled, std::function<void()> onClick) override {
		items.push_back(isEnabled ? text : "(" + text + ")");
		actions[text] = std::move(onClick);
	}
	void RemoveLastDivider() override {
		if (items.back() == "-") items.pop_back();
	}
	void Show(RControl&, RPoint) override { isOpen = true; }
	void Dispose() override { isOpen = false; }
};

struct RecordingAdapter : RAdapter {
	std::string clipboard;
	std::string savedFile;
	std::shared_ptr<RecordingMenu> menu;

	std::any GetClipboardDataObject(const std::string&, const std::string& text) override { return text; }
	void SetToClipboard(const std::string& text) override { clipboard = text; }
	void SetToClipboard(const std::string&, const std::string& text) override { clipboard = text; }
	using RAdapter::SetToClipboard;
	std::shared_ptr<RContextMenu> GetContextMenu() override { return menu = std::make_shared<RecordingMenu>(); }
	void SaveToFile(const RImage&, const std::string& name, const std::string& extension) override {
		savedFile = name + " " + extension;
	}

	RColor GetColorInt(std::string_view name) override {
		return name == "black" ? RColor::Black : name == "red" ? RColor::FromArgb(255, 0, 0) : RColor::Empty;
	}
	std::unique_ptr<RPen> CreatePen(RColor color) override { return std::make_unique<NamedTool>(Written(color)); }
	std::unique_ptr<RBrush> CreateSolidBrush(RColor color) override {
		return std::make_unique<NamedTool>(Written(color));
	}
	std::unique_ptr<RBrush> CreateLinearGradientBrush(RRect, RColor from, RColor to, double angle) override {
		return std::make_unique<NamedTool>(Format("{0}>{1}@{2}", Written(from), Written(to), angle));
	}
	std::shared_ptr<RImage> ConvertImageInt(const std::any& image) override {
		return std::make_shared<SizedImage>(std::any_cast<RSize>(image));
	}
	std::shared_ptr<RImage> ImageFromStreamInt(std::string_view bytes) override {
		if (bytes.starts_with("\x89PNG")) return std::make_shared<SizedImage>(RSize{12, 13});
		const std::vector<std::string> sides = Split(bytes, "x");
		return std::make_shared<SizedImage>(RSize{std::stod(sides.front()), std::stod(sides.back())});
	}
	// The family "plain" has the regular style only.
	std::shared_ptr<RFont> CreateFontInt(std::string_view family, double size, RFontStyle style) override {
		if (family == "plain" && style != RFontStyle::Regular) throw ArgumentException("no such style");
		return std::make_shared<FixedFont>(Format("{0} {1}", family, static_cast<int>(style)), size);
	}
	std::shared_ptr<RFont> CreateFontInt(const RFontFamily& family, double size, RFontStyle style) override {
		return CreateFontInt("registered " + family.name(), size, style);
	}
};

struct RecordingGraphics : RGraphics {
	explicit RecordingGraphics(RAdapter& adapter) : RGraphics(adapter, {0, 0, 10000, 10000}) {}
	std::vector<std::string> drawn;

	std::size_t clipDepth() const { return clipStack.size(); }
	void PopClip() override { clipStack.pop_back(); }
	void PushClip(RRect clip) override { clipStack.push_back(clip); }
	void PushClipExclude(RRect) override { clipStack.push_back(GetClip()); }
	std::any SetAntiAliasSmoothingMode() override { return true; }
	void ReturnPreviousSmoothingMode(const std::any&) override {}
	std::unique_ptr<RBrush> GetTextureBrush(const RImage&, RRect, RPoint origin) override {
		return std::make_unique<NamedTool>(Format("tiles@{0},{1}", origin.x, origin.y));
	}
	std::unique_ptr<RGraphicsPath> GetGraphicsPath() override { return std::make_unique<NamedTool>(""); }
	RSize MeasureString(std::string_view text, const RFont& font) override {
		return {LetterWidth * static_cast<double>(Utf16Length(text)), font.height()};
	}
	TextFit MeasureString(std::string_view text, const RFont&, double maxWidth) override {
		return FitLetters(text, maxWidth);
	}

	void DrawString(std::string_view text, const RFont&, RColor, RRect place, bool) override {
		if (text == "unpaintable") throw ArgumentException("no glyphs");
		drawn.push_back(Format("{0}@{1},{2}", text, place.x, place.y));
	}
	void DrawLine(RPen& pen, RPoint from, RPoint to) override {
		drawn.push_back(Format("line {0},{1}-{2},{3} {4}", from.x, from.y, to.x, to.y, NamedTool::Of(pen)));
	}
	void DrawRectangle(RPen&, RRect area) override { drawn.push_back("outline " + Written(area)); }
	void DrawRectangle(RBrush& brush, RRect area) override {
		drawn.push_back("fill " + Written(area) + " " + NamedTool::Of(brush));
	}
	void DrawImage(const RImage&, RRect to, RRect from) override {
		drawn.push_back("image " + Written(to) + " of " + Written(from));
	}
	void DrawImage(const RImage&, RRect to) override { drawn.push_back("image " + Written(to)); }
	void DrawPath(RPen&, RGraphicsPath& path) override { drawn.push_back("stroke " + NamedTool::Of(path)); }
	void DrawPath(RBrush&, RGraphicsPath& path) override { drawn.push_back("fill " + NamedTool::Of(path)); }
	void DrawPolygon(RBrush& brush, std::span<const RPoint> points) override {
		std::string text = "polygon ";
		for (const RPoint point : points) text += Format("{0},{1} ", point.x, point.y);
		drawn.push_back(text + NamedTool::Of(brush));
	}
};

struct RecordingControl : RControl {
	using RControl::RControl;
	bool isLeftDown = false;
	bool isRightDown = false;
	std::string cursor;
	std::string dragged;

	bool leftMouseButton() const override { return isLeftDown; }
	bool rightMouseButton() const override { return isRightDown; }
	RPoint mouseLocation() const override { return {}; }
	void SetCursorDefault() override { cursor = "default"; }
	void SetCursorHand() override { cursor = "hand"; }
	void SetCursorIBeam() override { cursor = "beam"; }
	void DoDragDropCopy(const std::any& data) override { dragged = std::any_cast<std::string>(data); }
	TextFit MeasureString(std::string_view text, const RFont&, double maxWidth) override {
		return FitLetters(text, maxWidth);
	}
	void Invalidate() override {}
};

} // namespace velmora::Html
