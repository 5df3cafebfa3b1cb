#pragma once

#include "velmora/platform/html/HtmlContainerInt.h"
#include "velmora/platform/html/RecordingBackend.h"

namespace velmora::Html {

// A host that shows pages 200 pixels wide on the recording backend, and remembers what the container reports.
struct PageHost {
	RecordingAdapter adapter;
	RecordingGraphics graphics{adapter};
	RecordingControl control{adapter};
	HtmlContainerInt container{adapter};
	std::vector<std::string> errors;
	std::vector<bool> refreshes; // whether each asked for layout

	PageHost() {
		container.maxSize = {200, 0};
		container.SetPageSize({1000, 10000});
		container.renderError().Bind(
			[this](const HtmlRenderErrorEventArgs& error) { errors.push_back(error.message); });
		container.refresh().Bind([this](const HtmlRefreshEventArgs& refresh) { refreshes.push_back(refresh.layout); });
	}

	// Lays out and paints; returns what was drawn.
	std::string Draw() {
		graphics.drawn.clear();
		container.PerformLayout(graphics);
		container.PerformPaint(graphics);
		return Join(graphics.drawn, "; ");
	}

	std::string Show(std::string_view html) {
		container.SetHtml(html);
		return Draw();
	}

	// Keeps pages from the files and the network.
	void AnswerAllRequests() {
		container.imageLoad().Bind([](const std::shared_ptr<HtmlImageLoadEventArgs>& load) {
			if (!load->src.starts_with("data:image"))
				load->CallbackWithImage(RSize{static_cast<double>(load->src.size() % 4), 7});
		});
		container.linkClicked().Bind(
			[](const std::shared_ptr<HtmlLinkClickedEventArgs>& link) { link->handled = true; });
	}

	// Everything that a host can do with a page. The settings vary with the page's length.
	void Exercise(std::string_view html) {
		container.SetPageSize({300, 70});
		container.maxSize.width = html.size() % 2 == 0 ? 200 : 0;
		container.avoidImagesLateLoading = html.size() % 3 == 0;
		container.selectionForeColor = html.size() % 5 == 0 ? RColor::White : RColor::Empty;
		Show(html);
		Select({5, 5}, {25, 35});
		Select({45, 25}, {12, 8});
		Draw();
		OpenMenu({5, 5});
		container.HandleMouseDoubleClick(control, {15, 15});
		container.GetLinks();
		container.GetAttributeAt({15, 15}, "id");
		container.HandleKeyDown(control, {true, true, true});
		Draw();
	}

private:
	void Select(RPoint from, RPoint to) {
		control.isLeftDown = true;
		container.HandleMouseDown(control, from);
		for (const RPoint point : {from, to}) container.HandleMouseMove(control, point);
		control.isLeftDown = false;
		container.HandleMouseUp(control, to, {true});
		container.HandleKeyDown(control, {.control = true, .cKeyCode = true});
		container.HandleMouseMove(control, from);
	}

	void OpenMenu(RPoint point) {
		control.isRightDown = true;
		container.HandleMouseDown(control, point);
		control.isRightDown = false;
	}
};

} // namespace velmora::Html
