#pragma once

#include "platform/html/HtmlContainerInt.h"
#include "platform/html/RecordingBackend.h"

namespace Velmora::Html {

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

	// Everything that a host can do with a page, without touching files or the network.
	void Exercise(std::string_view html) {
		container.imageLoad().Bind([](const std::shared_ptr<HtmlImageLoadEventArgs>& load) {
			if (!load->src.starts_with("data:image"))
				load->CallbackWithImage(RSize{static_cast<double>(load->src.size() % 4), 7});
		});
		container.linkClicked().Bind(
			[](const std::shared_ptr<HtmlLinkClickedEventArgs>& link) { link->handled = true; });
		container.SetPageSize({300, 70});
		container.maxSize.width = html.size() % 2 == 0 ? 200 : 0;
		Show(html);
		control.isLeftDown = true;
		container.HandleMouseDown(control, {5, 5});
		for (const RPoint point : {RPoint{5, 5}, RPoint{25, 35}}) container.HandleMouseMove(control, point);
		container.HandleMouseUp(control, {25, 35}, {true});
		container.selectedHtml();
		container.HandleKeyDown(control, {true, true, true});
		Draw();
	}
};

} // namespace Velmora::Html
