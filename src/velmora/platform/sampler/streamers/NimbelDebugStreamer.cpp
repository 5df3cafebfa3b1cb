#include "velmora/platform/sampler/streamers/NimbelDebugStreamer.h"

#include "velmora/base/text/Format.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/platform/sampler/streamers/OverlayElement.h"

namespace velmora::Sampler {

constexpr float RowPitch = 34;
constexpr float RowHeight = 24;
constexpr float Margin = 10;
constexpr float NameShare = 0.66f; // fraction of the width

void NimbelDebugStreamer::OnStarted() {
	const float width = std::floor(object().Find<Rectangle>()->width() / 3);
	Image& image = AddOverlayElement<Image>(object(), {0, 0}, {width, 0});
	image.SetTint({0.25f, 0.25f, 0.25f, 0.75f});
	background = image.object().Find<Rectangle>();
}

void NimbelDebugStreamer::OnLateUpdate() {
	if (!background) return;
	std::size_t count = 0;
	ShowRow(count++, "Markers");
	for (const std::string& marker : markers) ShowRow(count++, marker);
	ShowRow(count++, "Latest Readings");
	for (const auto& [name, reading] : latestReadings) ShowRow(count++, name, ToText(reading, "F3"));
	background->SetHeight(static_cast<float>(count) * RowPitch + 2 * Margin);
	while (count < rows.size()) ShowRow(count++, {});
}

void NimbelDebugStreamer::ShowRow(std::size_t index, const std::string& name, const std::string& value) {
	if (index == rows.size()) {
		const float width = background->width();
		const float y = Margin + static_cast<float>(index) * RowPitch;
		rows.push_back({&AddOverlayLabel(object(), {Margin / 2, y}, {width, RowHeight}),
			&AddOverlayLabel(object(), {NameShare * width + Margin, y}, {(1 - NameShare) * width, RowHeight})});
	}
	rows[index].name->SetText(name);
	rows[index].value->SetText(value);
}

} // namespace velmora::Sampler
